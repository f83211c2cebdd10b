/*
 * Checks how measured test results are drawn, compared, ranked and shared, from single cards and
 * composables up to whole pages. Answers come from spies; where the order of answers matters, the
 * promises are kept and resolved by hand. Many rows reuse the same points or value on purpose, so
 * that a difference on screen can come from nothing but the test class, the id or the unit.
 */
import { expect, test, vi } from 'vitest'
import { h, nextTick, reactive } from 'vue'
import { $api } from '@/api/api'
import { $openApi } from '@/api/open_api'
import MeasuredTestCard from '@/components/moto-lib/test/measured-test-card.vue'
import SelectModalMotoRank from '@/components/moto-lib/test/select-modal-moto-rank.vue'
import { useDynoComparison } from '@/components/moto-lib/test/dyno_comparison'
import { useMeasuredVersion } from '@/components/moto-lib/test/measured_version'
import TestedRankCard from '@/components/moto-lib/test/tested-rank-card.vue'
import ModelTest from '@/pages/moto-lib/model-test.vue'
import ModelTestCenter from '@/pages/moto-lib/model-test-center.vue'
import { stackRoutes, topPage } from '@/runtime'
import { mount } from './mount'

const ok = (data: unknown) => ({ code: 200, message: '', data }) as any
/**
 * Two points with both power and torque, enough for two curves of two points.
 */
const dyno = '[{"rpm":1500,"power":5,"torque":9},{"rpm":3000,"power":9,"torque":12}]'
const rows = [
  { modelId: 1, brandName: 'K', modelName: 'A', testValue: 1, testValue2: 2, isCurrent: true },
  { modelId: 2, brandName: 'K', modelName: 'B', testValue: 3, testValue2: 4, isCurrent: false },
]

// The class decides what is drawn, not the data: braking gets the same points as power and still
// draws no curve. Points that are missing or can't be parsed leave a card without curves or
// details, but the card and its ranking still work.
test.each([
  ['acceleration', 1, '[{"time":0,"speed":0,"g":0},{"time":1,"speed":30,"g":0.6}]', 2, false],
  ['power', 4, dyno, 2, true],
  ['power without points', 4, '', 0, false],
  ['broken points', 4, '[{"rpm":', 0, false],
  ['braking', 2, dyno, 0, false],
])('the card of %s', async (_, testClass, dataSource, curves, hasDetails) => {
  const value = { testId: 5, motorId: 6, testName: 't', testClass, testValueList: [], dataSource }
  const { host } = await mount(MeasuredTestCard, {
    test: { ...value, motorRankList: rows },
    modelId: 1,
  })
  await expect.poll(() => host.querySelectorAll('path.line').length).toBe(curves)
  expect(host.textContent!.includes('查看详情')).toBe(hasDetails)

  const [own, other] = host.querySelectorAll<HTMLElement>('tbody tr')
  // The first row is the model already shown, so tapping it must open nothing. Had it opened a
  // page as well, the stack would hold three routes.
  own!.click()
  other!.click()
  await expect.poll(() => topPage()?.route).toBe('pages/moto-lib/model-test')
  expect(topPage()!.query).toMatchObject({ id: '2' })
  expect(stackRoutes()).toHaveLength(2)
})

/**
 * Versions made here differ in motorId alone, so names can't tell their curves apart.
 */
const version = (motorId: number) => ({
  motorTypeInfo: { motorId, brandName: 'K', motorName: '标准版', modelName: 'A', price: 0 },
  motorRealTestList: [{ dataSource: dyno, testValueList: [] }],
})

test('curves of versions with one name stay apart, and another tap waits for the answer', async () => {
  const answers: ((answer: unknown) => void)[] = []
  const ask = vi
    .spyOn($openApi.motorLib, 'getmotorRealTestImagePk')
    .mockImplementation(() => new Promise((resolve) => answers.push(resolve as any)))
  // The comparison asks for its first version at once, which is why answers[0] exists on the next
  // line.
  const { series, versions, compare } = useDynoComparison(7)
  answers[0]!(ok([version(7)]))
  await expect.poll(() => series.value.map(({ name }) => name)).toEqual(['A马力', 'A扭矩'])

  // Version 7 is already compared, so no second request goes out.
  await compare(7)
  expect(ask).toHaveBeenCalledOnce()
  const added = compare(8)
  // This tap falls into the time when 8 is still awaited and is dropped: no request with 9 appears
  // in the list at the end.
  void compare(9)
  answers[1]!(ok([version(7), version(8)]))
  await added
  expect(versions.value!.map((one) => one.motorTypeInfo.motorId)).toEqual([7, 8])
  // Two versions with two curves each need four different colours, as the names repeat.
  expect(new Set(series.value.map(({ color }) => color)).size).toBe(4)
  expect(series.value.every(({ points }) => points.length === 2)).toBe(true)

  // Zero goes back to the first version alone, so the ids asked for are '7' again. The call isn't
  // awaited because nobody answers it.
  void compare(0)
  expect(ask.mock.calls.map(([{ motorIds }]) => motorIds)).toEqual(['7', '7,8', '7'])
})

test('a refused version leaves the tests that stand', async () => {
  const tested = (motorId: number) => ok({ motorTypeInfo: { motorId }, motorRealTestList: [] })
  const ask = vi.spyOn($api, 'getMotoRealTestList').mockResolvedValueOnce(tested(11))
  const { record, choose } = useMeasuredVersion(1, 0)
  // A version of 0 means none was chosen, and the request then names the model alone.
  expect(ask).toHaveBeenCalledWith({ modelId: 1 })
  await expect.poll(() => record.value?.motorTypeInfo?.motorId).toBe(11)
  ask.mockResolvedValueOnce({ code: 500 } as any)
  // A refusal is told by the returned false, while the record of version 11 stays in place.
  expect(await choose(12)).toBe(false)
  expect(record.value!.motorTypeInfo!.motorId).toBe(11)
})

test('a tested model can be shared without a picture, too', async () => {
  const motorModelInfo = { modelId: 1, brandName: 'K', modelName: 'A', motorName: 'K A' }
  vi.spyOn($api, 'getMotoRealTestList').mockResolvedValue(ok({ motorModelInfo }))
  const { host } = await mount(ModelTest, {}, { id: '1' })
  // The share button appears once the record has loaded; until then the missing element throws and
  // waitFor tries again.
  await vi.waitFor(() => host.querySelector<HTMLElement>('[aria-label=share]')!.click())
  await expect.poll(() => topPage()!.route).toBe('pages/common/modal/operate')
})

test('a ranking keeps its class for another kind of test, and an empty one asks again', async () => {
  const asked: unknown[] = []
  vi.spyOn($api, 'getRank').mockImplementation(async ({ page, reqRankParams }: any) => {
    asked.push([page, reqRankParams.searchClass, reqRankParams.type2])
    // Rows exist for class 0 with type 5 alone; any other pair gets an empty ranking.
    const found = reqRankParams.searchClass === 0 && reqRankParams.type2 === 5
    const row = { modelId: 1, brandName: 'K', modelName: 'A', motorName: 'K A', testValue: 44 }
    return ok({ motorModelRankModelList: found ? [row] : [] })
  })
  let sheet: any
  const state = reactive({ kind: 5 })
  // Vue also calls a ref function with null, for instance while it renews the ref on a new render,
  // so the last real sheet is kept.
  const { host } = await mount(() =>
    h(SelectModalMotoRank, { ref: (it) => void (sheet = it ?? sheet), testType: state.kind }),
  )
  const text = () => host.textContent!
  sheet.open()
  await expect.poll(text).toContain('马力排行榜')
  await expect.poll(text).toContain('44ps')
  expect(text()).toContain('K\u00a0A')
  sheet.close()
  await nextTick()
  sheet.open()
  await nextTick()
  // Opening the sheet again with rows in it sends no second request.
  expect(asked).toEqual([[1, 0, 5]])
  ;[...host.querySelectorAll<HTMLElement>('[role=tab]')]
    .find((tab) => tab.textContent === '街车')!
    .click()
  await expect.poll(text).toContain('暂无内容')
  sheet.close()
  // The kind changes while the sheet is closed. The next request starts at page 1 with the new
  // type 4 but keeps class 1 from the tab chosen before.
  state.kind = 4
  await expect.poll(() => asked.at(-1)).toEqual([1, 1, 4])
  // Counted after the empty answer, so that a further request can only come from opening the sheet
  // again.
  const before = asked.length
  await expect.poll(text).toContain('暂无内容')
  sheet.open()
  await expect.poll(() => asked.length).toBeGreaterThan(before)
})

test('the test centre tells each ranking by its own codes, and no value as a dash', async () => {
  const row = { modelId: 3, brandName: 'K', modelName: 'A', motorName: 'v', testValue: '9' }
  const rankList = [1, 4, 5, 2].map((code) => ({ name: `n${code}`, testClass: code, list: [row] }))
  // Keys that look like integers come first in an object, in rising order, so the entries run 1,
  // 2, b however they are written here. Both the number 0 and the empty text must show as a dash.
  const values = { b: ['油耗', 0, 'L'], 2: ['制动', '38', 'm'], 1: ['加速', '', 's'] } as const
  const motorRealTestValueMap = Object.fromEntries(
    Object.entries(values).map(([key, [name, value, unit]]) => [key, { name, value, unit }]),
  )
  const realTestModelList = [{ motorModelInfo: { modelId: 3 }, motorRealTestValueMap }]
  vi.spyOn($openApi.motorLib, 'getRealTestHome').mockResolvedValue(
    ok({ rankList, realTestModelList }),
  )
  // Losing the brands must not keep the test figures off the page.
  vi.spyOn($api, 'getRecommendBrandV2').mockRejectedValue(new Error('lost'))
  const { host } = await mount(ModelTestCenter)
  const figures = () => [...host.querySelectorAll('.figures > span')].map((el) => el.textContent)
  await expect.poll(figures).toEqual(['-加速', '38m制动', '-油耗'])
  const ranked = []
  // One value of 9 gets its unit and label from the ranking's code. Fuel use is code 5 here but
  // key b in the map above, so the two sets of codes can't be swapped.
  for (const block of rankList) {
    const { host: card } = await mount(TestedRankCard, { block, index: 0 })
    ranked.push(card.querySelector('.figure')!.textContent)
  }
  expect(ranked).toEqual(['9s零百加速', '9m刹车距离', '9L百公里油耗', '9ps轮上马力'])
})
