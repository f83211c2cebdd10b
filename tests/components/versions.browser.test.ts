/*
 * Checks the pages that show, compare, choose and price versions, from the request to what is
 * drawn. Choosing a version mostly runs through another page: a tap opens the selector, an event
 * tells the choice, and the page below asks the server again. Many tests let one request fail or
 * be refused, to show that the old content and the old choice stay usable. The compare list lives
 * in the shared store and is emptied before each test.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { $api } from '@/api/api'
import { $openApi } from '@/api/open_api'
import ModelSynthesisCompare from '@/components/compare/model-synthesis-compare.vue'
import MotoParamsDetailV2 from '@/components/compare/moto-params-detail-v2.vue'
import SelectModalMotoType from '@/components/moto-select/select-modal-moto-type.vue'
import ModelParamsPkSelect from '@/pages/moto-lib/model-params-pk-select.vue'
import ModelPriceCount from '@/pages/moto-lib/model-price-count.vue'
import MotoSelectModel from '@/pages/moto-lib/moto-select-model.vue'
import MotoTypeDetail from '@/pages/moto-lib/moto-type-detail.vue'
import { emit, on, topPage } from '@/runtime'
import { delPkMotoId, setLogin, setLogout, setPkMotoId, store } from '@/store'
import { mount } from './mount'

beforeEach(() => {
  vi.restoreAllMocks()
  store.pkMotoIdList.forEach(delPkMotoId)
})
const ok = (data: any): any => ({ code: 200, data, message: '' })
/**
 * A refusal is an answer that arrives with a bad code. It resolves, unlike a lost request, which
 * rejects, so pages have to handle the two separately.
 */
const refused: any = { code: 500, data: null, message: '' }
const body = () => document.body.textContent
/**
 * Elements without a box are left out, so rows that are merely hidden by style do not count as
 * shown.
 */
const texts = (host: Element, selector: string) =>
  [...host.querySelectorAll(selector)]
    .filter((el) => el.getClientRects().length)
    .map((el) => el.textContent!.trim())
/**
 * The click throws while the element is absent, and `waitFor` then tries again, so a tap also
 * waits for its target.
 */
const tap = (host: ParentNode, selector: string, place = 0) =>
  vi.waitFor(() => host.querySelectorAll<HTMLElement>(selector)[place]!.click())

/** Chooses a version in the selector that the last tap opened. */
async function select(motorId: number) {
  // The selector must be on top first, as `close` acts on whatever page is there. The event goes
  // out before the page closes.
  await vi.waitFor(() => expect(topPage()!.route).toBe('pages/moto-select/base'))
  emit('select_motor', { modelId: 1, modelName: '烈风', motorId, motorName: `V${motorId}` } as any)
  topPage()!.close()
}

/** Versions that agree on 产地 alone. */
const paramsOf = (ids: number[]) =>
  ok({
    motorParamsList: ids.map((id) => ({
      motorId: id,
      modelId: 7,
      motorName: `V${id}`,
      motorParams: { place: '重庆', weight: String(id) },
    })),
    motorParamsKey: {
      place: { name: '产地', params_class: 1, params_class_name: '基本参数' },
      weight: { name: '质量', params_class: 5, params_class_name: '车体' },
    },
    motorConfigureKey: {},
    motorSaleStatusList: [1, 0],
  })
const versions = (host: Element) => texts(host, '.version')

test('a model shows all versions, those of one status, and what they differ in', async () => {
  const call = vi.spyOn($api, 'getMotorParams').mockResolvedValue(paramsOf([1, 2]))
  const { host } = await mount(MotoParamsDetailV2, { modelId: 7 })
  await expect.poll(() => versions(host)).toEqual(['V1', 'V2'])
  expect(call).toHaveBeenLastCalledWith(expect.objectContaining({ modelId: 7, saleType: '' }))
  const names = () => texts(host, '[data-section] .name')
  await tap(host, '[role=switch]')
  await expect.poll(names).toEqual(['质量'])

  const marked = () => texts(host, '.statuses .active')
  // After the refusal both the marked status and the rows must still be those of the last good
  // answer.
  call.mockResolvedValueOnce(refused)
  await tap(host, '.statuses button', 1)
  await expect.poll(() => call.mock.calls.length).toBe(2)
  expect([marked(), names()]).toEqual([['在售车款'], ['质量']])
  call.mockResolvedValueOnce(paramsOf([3]))
  // Until the refusal has come, a tap does nothing.
  await expect
    .poll(() => {
      host.querySelectorAll<HTMLElement>('.statuses button')[1]!.click()
      return marked()
    })
    .toEqual(['停产车款'])
  // Just one version is left, so there is nothing to differ in and both rows are shown again.
  expect(names()).toEqual(['产地', '质量'])

  // With a single version the switch is refused, and so is removing the last one.
  await tap(host, '[role=switch]')
  await expect.poll(body).toContain('至少要2款车以上才能生效')
  await tap(host, '[aria-label=移除]')
  await expect.poll(body).toContain('至少要保留一款车哦！')
  await tap(host, '.pk')
  await expect.poll(() => texts(host, '.pk')).toEqual(['取消对比'])
  expect(store.pkMotoIdList).toEqual([3])
})

test('a table that shows differences alone is not drawn anew', async () => {
  const answer = paramsOf([1, 2])
  // Fifty rows with equal values join the two of `paramsOf`, which makes 52 rows, of which one
  // differs.
  for (let n = 0; n < 50; n++)
    answer.data.motorParamsKey[`n${n}`] = { name: `N${n}`, params_class: 5, params_class_name: '' }
  let drawn = 0
  for (const version of answer.data.motorParamsList) {
    const { motorId, motorParams } = version
    for (let n = 0; n < 50; n++) motorParams[`n${n}`] = '1'
    // Every cell asks for the version that it belongs to.
    Object.defineProperty(version, 'motorId', { get: () => (drawn++, motorId) })
  }
  vi.spyOn($api, 'getMotorParams').mockResolvedValue(answer)
  const { host } = await mount(MotoParamsDetailV2, { modelId: 7 })
  await expect.poll(() => texts(host, '[data-section] .name')).toHaveLength(52)
  // Reset after the first drawing, so that only the work of the switch is counted. Drawing 52 rows
  // for two versions anew would read the id at least 104 times, well above the limit of 50.
  drawn = 0
  await tap(host, '[role=switch]')
  await expect.poll(() => texts(host, '[data-section] .name')).toEqual(['质量'])
  expect(drawn).toBeLessThan(50)
})

test('compared versions come and go with the answer of the server', async () => {
  // Answers with exactly the versions that were asked for: '1,2' gives V1 and V2.
  const call = vi
    .spyOn($api, 'getMotorParams')
    .mockImplementation(async ({ motorIds }) => paramsOf(motorIds!.split(',').map(Number)))
  const ids = vi.fn()
  const { host } = await mount(MotoParamsDetailV2, {
    isPk: true,
    ids: [1, 2],
    'onUpdate:ids': ids,
  })
  await expect.poll(() => versions(host)).toEqual(['V1', 'V2'])
  // A comparison needs two versions, so here the limit for removing is two and not one.
  await tap(host, '[aria-label=移除]')
  await expect.poll(body).toContain('至少要保留两款车哦！')

  // The refused version 3 must not remain in the list: adding it again later has to work and not
  // be reported as a duplicate, as happens with version 2.
  call.mockResolvedValueOnce(refused)
  await tap(host, '.add')
  await select(3)
  await expect.poll(() => call.mock.calls.length).toBe(2)
  expect(versions(host)).toEqual(['V1', 'V2'])
  await tap(host, '.add')
  await select(2)
  await expect.poll(body).toContain('该车型已在对比列表中')
  await tap(host, '.add')
  await select(3)
  await expect.poll(() => versions(host)).toEqual(['V1', 'V2', 'V3'])
  expect(ids).toHaveBeenLastCalledWith([1, 2, 3])
})

test('the list forgets versions that are gone, and compares, adds and deletes the others', async () => {
  // The server knows nothing of 99, so it has to leave both the rows and the store.
  for (const id of [1, 2, 99]) setPkMotoId(id)
  vi.spyOn($api, 'getMotorInfoByIdList').mockResolvedValue(
    ok([2, 1].map((motorId) => ({ motorId, motorName: `V${motorId}`, brandName: 'K' }))),
  )
  const { host } = await mount(ModelParamsPkSelect)
  const rows = () => texts(host, '[role=checkbox] h3')
  await expect.poll(rows).toEqual(['KV2', 'KV1'])
  expect(store.pkMotoIdList).toEqual([2, 1])

  // Chooses V2 alone, which is one too few to compare.
  await tap(host, '[role=checkbox]')
  await tap(host, '.start')
  await expect.poll(body).toContain('车型pk数量至少2个哦')
  await tap(host, '.add')
  await select(3)
  // An added version goes to the top and is chosen at once, so the comparison below starts with 3
  // and 2 without another tap.
  await expect.poll(rows).toEqual(['烈风 V3', 'KV2', 'KV1'])
  await tap(host, '.start')
  await expect.poll(() => topPage()!.query.motoIdList).toBe('3,2')
  topPage()!.close()
  // Taken out on its own page, and chosen anew.
  delPkMotoId(3)
  // The row of V3 is still on the page although the store has lost it. Adding it again must
  // restore the store without drawing a second row.
  await tap(host, '.add')
  await select(3)
  await expect.poll(() => store.pkMotoIdList[0]).toBe(3)
  expect(rows()).toEqual(['烈风 V3', 'KV2', 'KV1'])

  await tap(host, '.edit')
  // Editing begins with nothing chosen, so versions picked for comparing are not deleted by
  // accident.
  expect(texts(host, '.start')).toEqual(['删除(0)'])
  await tap(host, '[role=checkbox]', 1)
  await tap(host, '.start')
  await expect.poll(rows).toEqual(['烈风 V3', 'KV1'])
  await tap(host, '.all')
  await tap(host, '.start')
  // Once the last row is deleted, the page leaves the editing mode by itself.
  await expect.poll(() => texts(host, '.start')).toEqual(['开始对比(0)'])
  expect(store.pkMotoIdList).toEqual([])
})

test('a model that the rider follows offers its versions, also under its other name', async () => {
  setLogin({ userInfo: {} as any, token: 'rider' })
  // The favourite comes with `id` and `motorName` in place of `modelId` and `modelName`, and still
  // has to lead to a request for model 7.
  vi.spyOn($api, 'getMotoFav').mockResolvedValue(
    ok({ motorModelList: [{ id: 7, motorName: 'M' }] }),
  )
  const types = vi.spyOn($api, 'getMotorTypeList').mockResolvedValue(ok([]))
  const { host } = await mount(ModelParamsPkSelect)
  await tap(host, '.tabs [role=tab]', 1)
  await expect.poll(() => texts(host, 'h3')).toEqual(['M'])
  // The panels of the other tabs are inert, so this finds the heading in the shown one.
  await tap(host, '.panel:not([inert]) h3')
  await expect.poll(() => types.mock.calls).toEqual([[{ modelId: 7 }]])
  // The hook before each test does not log out, so the login has to be undone here.
  setLogout()
})

test('a version added while the list was lost stands there once after it has come', async () => {
  // The first request is lost while version 1 is in the store. Version 2 is then added by hand and
  // is also part of the later answer, so the two sources must be merged into one row.
  setPkMotoId(1)
  vi.spyOn($api, 'getMotorInfoByIdList')
    .mockRejectedValueOnce(new Error('lost'))
    .mockResolvedValue(ok([2, 1].map((motorId) => ({ motorId, motorName: `V${motorId}` }))))
  const { host } = await mount(ModelParamsPkSelect)
  await vi.waitFor(() => expect(host.querySelector('.failed')).toBeTruthy())
  await tap(host, '.add')
  await select(2)
  await expect.poll(() => texts(host, '[role=checkbox] h3')).toEqual(['烈风 V2', 'V1'])
})

test('each of two swaps counts, and a refused one leaves the pair', async () => {
  // Version 99 is left out of the answer, so a pair with it comes back with a good code but just
  // one model. That has to count as refused too.
  const pair = (ids: string) =>
    ok({
      depathPkModelList: ids
        .split(',')
        .filter((id) => id !== '99')
        .map((id) => ({ motorName: `V${id}`, brandName: '', goodTags: [] })),
    })
  const call = vi
    .spyOn($openApi.motorLib, 'depthMotorPk')
    .mockImplementation(async ({ motorIds }) => pair(motorIds))
  // Three ids are given, and the first two make the pair.
  const { host, page } = await mount(ModelSynthesisCompare, { ids: [1, 2, 3] })
  const names = () => texts(host, 'h3')
  await expect.poll(names).toEqual(['V1', 'V2'])

  let answer = () => {}
  // The answer is held back so that the waiting state of the page can be seen before the pair
  // changes.
  call.mockImplementationOnce(() => new Promise((resolve) => (answer = () => resolve(pair('4,2')))))
  await tap(host, '.swap')
  await select(4)
  await expect.poll(() => page.waits.length).toBe(1)
  answer()
  await expect.poll(names).toEqual(['V4', 'V2'])
  const column = host.querySelector<HTMLElement>('.column')!
  // A fixed height makes the column scrollable. The check of 100 proves that it really moved, as
  // the later check for 0 would otherwise mean nothing.
  column.style.height = '300px'
  column.scrollTo({ top: 100 })
  expect(column.scrollTop).toBe(100)
  await tap(host, '.swap', 1)
  await select(5)
  // V4 from the first swap is kept by the second, so a swap builds on the current pair and not on
  // the ids given at the start.
  await expect.poll(names).toEqual(['V4', 'V5'])
  await expect.poll(() => column.scrollTop).toBe(0)
  await tap(host, '.swap')
  await select(99)
  // The request shows that 5 was kept as the partner. Waiting for it ensures that the refused swap
  // was really sent.
  await expect.poll(() => call.mock.lastCall![0].motorIds).toBe('99,5')
  expect(names()).toEqual(['V4', 'V5'])
})

test('a version belongs to the model that is told with it, also after a refused change', async () => {
  let isRefused = false
  // The id of a version is its model's id times 100, so model 1 has version 100 and model 2 has
  // version 200. A version told with the wrong model then shows in the numbers.
  vi.spyOn($api, 'getMotorPrice').mockImplementation(async ({ modelId }) =>
    isRefused
      ? refused
      : ok([{ motorTypeId: Number(modelId) * 100, motorTypeName: '标准版', typeYear: '2024' }]),
  )
  const chosen: unknown[] = []
  on('onChooseModel', ({ modelId, motorTypeId }) => chosen.push([modelId, motorTypeId]))
  const motoData = JSON.stringify({ modelId: 1, modelName: '烈风' })
  const { host } = await mount(MotoSelectModel, {}, { motoData, showChooseOtherBrand: 'true' })
  await expect.poll(() => texts(host, '.type')).toContain('标准版')

  // The change to model 2 is refused, after which the page may not mix the new model with the
  // versions of the old one.
  isRefused = true
  await tap(host, 'header .wide-key')
  await vi.waitFor(() => expect(topPage()!.route).toBe('pages/moto-select/base'))
  emit('select_model', { modelId: 2, modelName: '山脊' } as any)
  topPage()!.close()
  await expect.poll(body).toContain('加载失败')

  isRefused = false
  // A login makes the page load again, which is the third request after the first load and the
  // refused one.
  emit('login')
  await expect.poll(() => vi.mocked($api.getMotorPrice).mock.calls.length).toBe(3)
  await expect.poll(() => texts(host, '.type')).toContain('标准版')
  await tap(host, '.type', texts(host, '.type').indexOf('标准版'))
  const [[modelId, motorTypeId]] = chosen as [[number, number]]
  // Whichever model the page holds now, the pair must agree: 1 with 100, or 2 with 200.
  expect(motorTypeId).toBe(modelId * 100)
})

const types = [2023, 2024].map((typeYear) => ({
  motorTypeId: typeYear,
  motorTypeName: `V${typeYear}`,
  typeYear: String(typeYear),
}))

test('a version chosen in the pop-up closes it; the next opening begins at the first tab', async () => {
  vi.spyOn($api, 'getMotorTypeList').mockResolvedValue(ok(types))
  const events: unknown[] = []
  let picker: any
  await mount(SelectModalMotoType, {
    // Vue calls a ref function with null on unmounting, and `??` keeps the last instance then.
    ref: (made: any) => (picker = made ?? picker),
    modelId: 7,
    modelName: '烈风'.repeat(20),
    // Both callbacks write to one list, so the order is checked as well: opened, version told,
    // closed.
    onSelect: ({ motorId }: any) => events.push(motorId),
    onPupIsShow: (isShown: boolean) => events.push(isShown),
  })
  picker.open()
  const tabs = () => [...document.querySelectorAll<HTMLElement>('.picker [role=tab]')]
  await expect.poll(() => tabs().map((tab) => tab.textContent)).toEqual(['2023款', '2024款'])
  const header = document.querySelector<HTMLElement>('.picker header')!
  // A long name stays on one line, beside the key.
  expect(header.offsetHeight).toBeLessThan(header.querySelector('button')!.offsetHeight * 1.5)
  tabs()[1]!.click()
  // The second section belongs to the tab 2024款. Choosing there leaves that tab selected, which
  // makes the return to the first tab visible at the next opening.
  await tap(document, '.picker section:nth-of-type(2) .type')
  await expect.poll(() => events).toEqual([true, 2024, false])
  picker.open()
  await expect.poll(() => tabs()[0]!.ariaSelected).toBe('true')
})

test('the price on the road is that of the version chosen last', async () => {
  vi.spyOn($api, 'getMotorTypeList').mockResolvedValue(ok(types))
  const modelInfo = { motorName: 'V1', modelName: '烈风', modelId: 7 }
  const call = vi
    .spyOn($api, 'getMotoPriceCount')
    .mockResolvedValue(ok({ basePrice: 33800.2, mustPrice: 4210.1, modelInfo }))
  const { host } = await mount(ModelPriceCount, {}, { modelId: '7' })
  // 33800.2 + 4210.1 = 38010.3, shown without the fraction and with a separator.
  await expect.poll(() => texts(host, '.total p')).toEqual(['38,010'])
  expect(call).toHaveBeenLastCalledWith({ modelId: '7' })

  // A sum of 0 is told as a missing price and not as the figure 0, and the price rows vanish with
  // it.
  call.mockResolvedValue(ok({ basePrice: 0, mustPrice: 0, modelInfo }))
  await tap(host, '.total button')
  await tap(document, '.picker .type')
  await expect.poll(() => texts(host, '.total p')).toEqual(['暂无报价'])
  // The first request names the model alone; the choice adds the id of the version.
  expect(call).toHaveBeenLastCalledWith({ modelId: '7', motorId: 2023 })
  expect(texts(host, '.row b')).toEqual(['车款'])
})

test('pictures stand under their class, and a refused version leaves the old one', async () => {
  vi.spyOn($api, 'getMotorTypeList').mockResolvedValue(ok(types))
  const pixel = 'data:image/gif;base64,R0lGODlhAQABAAAAACwAAAAAAQABAAA='
  // The class may come as a number or as text, so '3' must find its tab just like 1 does. Class 9
  // gets no tab of its own.
  const call = vi.spyOn($api, 'getMotorTypeInfo').mockResolvedValue(
    ok({
      motorId: 1,
      modelId: 7,
      motorName: 'V1',
      brandName: 'K',
      imageModalList: [1, 9, '3'].map((imageClass) => ({ imageClass, imageUrl: pixel })),
      operateList: [{ name: 'motorParams' }],
    }),
  )
  const { host } = await mount(MotoTypeDetail, {}, { motoId: '1' })
  const album = () => [texts(host, '.area [aria-selected=true]')[0], texts(host, '.count')[0]]
  // The count runs through the pages of all tabs, so three pictures make six pages. The tab 官图
  // leads to the sixth, and a tap on it passes on the index 5, counted from 0.
  await expect.poll(album).toEqual(['全部', '1/6'])
  expect(texts(host, '.area [role=tab]')).toEqual(['全部', '外观', '官图'])
  await tap(host, '.area [role=tab]', 2)
  await expect.poll(album).toEqual(['官图', '6/6'])
  await tap(host, '.pager section:nth-of-type(6) img')
  await expect.poll(() => topPage()!.query.index).toBe('5')
  topPage()!.close()

  call.mockResolvedValue(refused)
  await tap(host, '[aria-label=更换车款]')
  await tap(document, '.picker .type')
  // Waits until the refused version has been asked for. The key below must then still lead to
  // version 1, whose data is on the page.
  await expect.poll(() => call.mock.lastCall).toEqual([{ motorId: 2023 }])
  await tap(host, '.actions button', 1)
  await expect.poll(() => topPage()!.query.motorId).toBe('1')
})
