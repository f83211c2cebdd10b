import { expect, test } from 'vitest'
import ModelImageShare from '@/pages/moto-lib/model-image-share.vue'
import { mount } from './mount'

const named = (...names: string[]) => names.map((name) => ({ name, value: 1, unit: '' }))
const rich = {
  brandName: 'K',
  modelName: 'A & B',
  modelClass: 1,
  newMotorType: { typeYear: '2024' },
  rankMapList: [{ name: '性能榜', rankValue: 3 }],
  motorTestValueList: named('0-400加速', '零百加速', '制动距离', '轮上马力', '最大G值'),
  motorParams: named('1', '2', '3', '4', '5', '6', '7'),
  motorShareConfigures: [2, 46, 29, 6, 94, 18, 32, 26, 33, 3, 77].map((configureId) => ({
    configureId,
  })),
}
const poor = { brandName: 'K', modelName: 'C', motorTestValueList: named('续航里程') }

test.each([
  ['a well-known model', rich, ['2024款', '性能榜NO.3', '街车'], 3, 6, 10, [1, 2, 3, 5, 6, 7, 9]],
  ['a model without tests', poor, [''], 0, 0, 0, []],
])('the poster of %s', async (_, model, tags, tests, params, equipment, dividers) => {
  const { host } = await mount(ModelImageShare, {}, { motoData: JSON.stringify(model) })
  const count = (selector: string) => host.querySelectorAll(selector).length
  const texts = [...host.querySelectorAll('.tags span')].map((tag) => tag.textContent!.trim())
  expect(texts).toEqual(tags)
  expect([count('.tests > div'), count('.params > div')]).toEqual([tests, params])
  expect(count('.gap')).toBe(tests ? 0 : 1)
  expect(count('.equipment > div')).toBe(equipment)
  const line = [...(host.querySelector('.equipment')?.children ?? [])].map(({ tagName }) => tagName)
  const places = line.flatMap((tag, i) =>
    tag === 'HR' ? line.slice(0, i).filter((other) => other === 'DIV').length : [],
  )
  expect(places).toEqual(dividers)
  await expect.poll(() => count('img[alt=长图]')).toBe(1)
})
