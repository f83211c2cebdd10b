/*
 * Checks the search list in which a rider picks a model or one of its versions. The tests submit a
 * text with `confirm`, tap the headings found by `shown` and look at the events or the view that
 * follow. The spies are set once for the whole module, so the version list stays the same while
 * each test gives `search` its own answer.
 */
import { nextTick } from 'vue'
import { expect, test, vi } from 'vitest'
import { $api } from '@/api/api'
import MotoMotorSearchList from '@/components/moto-select/moto-motor-search-list.vue'
import { on } from '@/runtime'
import { mount } from './mount'

const ok = { code: 200, message: '' }
const model = { modelId: 7, brandName: 'KORVANT', modelName: '烈风', modelImageUrl: '/a.jpg' }
const version = { motorTypeId: 701, motorTypeName: '标准版', price: 9800, saleStatus: 1 }

const finds = (name: string) => ({
  ...ok,
  data: { motorModelList: [{ ...model, name, isTest: false, saleStatus: 1 }] },
})
const search = vi.spyOn($api, 'globalSearch')
vi.spyOn($api, 'getMotorTypeList').mockResolvedValue({
  ...ok,
  data: [{ ...version, isTest: true }],
})

async function confirm(text: string) {
  const field = document.querySelector<HTMLInputElement>('[role=search] input')!
  field.value = text
  field.dispatchEvent(new InputEvent('input'))
  await nextTick()
  // Unlike `submit()`, this fires the submit event that a component can listen to.
  field.form!.requestSubmit()
}
const shown = (text: string) =>
  [...document.querySelectorAll<HTMLElement>('[role=search] h3')].find((name) =>
    name.textContent!.includes(text),
  )

test.each([
  ['selectModel', { select_model: { ...model, isTest: false } }],
  [
    'selectMotor',
    { select_motor: { ...model, motorId: 701, motorName: '标准版', price: 9800, isTest: true } },
  ],
])('mode %s answers once and closes the page', async (mode, expected) => {
  search.mockResolvedValue(finds('烈风') as any)
  const answers: object[] = []
  on('select_model', (answer) => answers.push({ select_model: answer }))
  on('select_motor', (answer) => answers.push({ select_motor: answer }))

  const { page } = await mount(MotoMotorSearchList, { mode, isSelectSearchMotor: true })
  await confirm('烈风')
  await expect.poll(() => shown('烈风')).toBeTruthy()
  shown('烈风')!.click()
  if (mode === 'selectMotor') {
    await expect.poll(() => shown('标准版')).toBeTruthy()
    shown('标准版')!.click()
    // The second tap on the same version must not send a second answer.
    shown('标准版')!.click()
  }
  await page.gone
  expect(answers).toEqual([expected])
})

test('results that come late leave the model in view that was tapped meanwhile', async () => {
  search.mockResolvedValueOnce(finds('烈风') as any)
  await mount(MotoMotorSearchList, { mode: 'selectMotor', isSelectSearchMotor: true })
  await confirm('烈风')
  await expect.poll(() => shown('烈风')).toBeTruthy()

  // Holds back the second search until the versions of the first model are in view.
  let answer!: (found: any) => void
  search.mockReturnValueOnce(new Promise((resolve) => (answer = resolve)))
  await confirm('蓝海')
  shown('烈风')!.click()
  await expect.poll(() => shown('标准版')).toBeTruthy()
  answer(finds('蓝海'))
  // Something that should not happen cannot be polled for, so the late results get 50 ms to show.
  await new Promise((resolve) => setTimeout(resolve, 50))
  expect(shown('标准版')).toBeTruthy()
})
