import { ref } from 'vue'
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { $api } from '@/api/api'
import { usePictureChoice } from '@/components/moto-lib/media/picture_choice'
import MotoImageItem from '@/components/moto-lib/media/moto-image-item.vue'
import ModelImagePreview from '@/pages/moto-lib/model-image-preview.vue'
import ModelImages from '@/pages/moto-lib/model-images.vue'
import { emit, goBack, topPage } from '@/runtime'
import type { ModelColours } from '@/types/model_media'
import { mount } from './mount'

const ok = (data: any): any => ({ code: 200, data, message: '' })
const colour = (colorId: number) => ({ colorId, colorName: `色${colorId}`, colorData: ['red'] })
const version = (motorId: number, typeYear: string, ...colorIdList: number[]) => {
  const motorName = `${typeYear}款 ${motorId}`
  return { motorId, motorName, typeYear, price: 0, saleStatus: Number(motorId === 1), colorIdList }
}
const colours: Required<ModelColours> = {
  colorList: [1, 2, 3].map(colour),
  motorList: [version(1, '2023', 1, 2), version(2, '2024', 2), version(4, '2023', 1)],
}
const group = (motorId: number, count: number) => ({
  motorId,
  motorName: `车${motorId}`,
  colorId: 1,
  colorName: '色1',
  price: 0,
  motorImageList: Array.from({ length: count }, (_, i) => {
    const imageId = motorId * 100 + i
    return { imageId, imageUrl: `/static/image/empty-data.png?${imageId}` }
  }),
})

let pictures: any
beforeEach(() => {
  vi.spyOn($api, 'getMotorImageColorDetail').mockResolvedValue(ok(colours))
  const dataList = [group(1, 12), group(2, 0), group(4, 2)]
  pictures = vi.spyOn($api, 'getMotorImageListV2').mockResolvedValue(ok({ dataList }))
})
afterEach(() => void vi.restoreAllMocks())
const conditions = () => pictures.mock.calls.map(([{ page: _, size: __, ...query }]: any) => query)

test.each([
  ['2023款 4', 4, 4, ['2023款', 1]],
  ['2023款 4', 9, 0, ['在售', 0]],
  ['4', 4, 0, ['在售', 0]],
])('"%s" with id %i begins with version %i', async (motorName, motorId, chosen, [name, place]) => {
  const detail = ref<ModelColours>()
  const choice = usePictureChoice(detail, { motorId, motorName })
  detail.value = colours
  await vi.waitFor(() => expect(choice.version.value.motorId).toBe(chosen))
  expect([choice.groups.value[choice.groupIndex.value]!.name, choice.groupIndex.value]).toEqual([
    name,
    place,
  ])
})

test('only a colour and a version that go together are chosen', () => {
  const choice = usePictureChoice(ref(colours), { motorId: 0, motorName: '' })
  const [first, second] = colours.motorList
  choice.chooseColour(colours.colorList[0])
  choice.chooseVersion(second)
  expect(choice.result()).toMatchObject({ motorId: 0, motorName: '全部车款', colorId: 1 })
  choice.chooseVersion(first)
  choice.chooseColour(colours.colorList[2])
  expect(choice.result()).toMatchObject({ motorId: 1, colorId: 1 })
  choice.chooseColour()
  choice.chooseVersion(second)
  expect(choice.result()).toMatchObject({ motorId: 2, colorId: 0, colorName: '不限颜色' })
})

test.each([
  [12, 0, 9, '+3展开'],
  [12, 1, 12, ''],
  [9, 0, 9, ''],
])('of %i pictures, narrowed to version %i, %i show', async (count, motorId, shown, more) => {
  const { host } = await mount(MotoImageItem, { imageInfo: group(1, count), motorId })
  expect(host.querySelectorAll('.cell')).toHaveLength(shown)
  const fold = host.querySelector<HTMLElement>('.cell button')
  expect(fold?.textContent!.replace(/[\s\ue000-\uf8ff]/g, '') ?? '').toBe(more)
  fold?.click()
  await vi.waitFor(() => expect(host.querySelectorAll('.cell')).toHaveLength(count))
})

test('a choice of version and colour goes for all classes; back closes the picker alone', async () => {
  const query = { modelId: '7', index: '3', motorId: '4', motorName: '2023款 4' }
  const { host, page } = await mount(ModelImages, {}, query)
  await expect.poll(() => host.querySelectorAll('.cell').length).toBe(14)
  expect(conditions()).toEqual([{ modelId: 7, imageClass: 1, motorId: 4 }])
  const filter = host.querySelector<HTMLElement>('.filter')!
  expect(filter.textContent).toContain('2023款 4/不限颜色')
  const find = (text: string) =>
    [...document.querySelectorAll('button')].find((key) => key.textContent!.trim() === text)!
  filter.click()
  await expect.poll(() => find('色1')).toBeTruthy()
  goBack()
  await expect.poll(() => find('确定').checkVisibility()).toBe(false)
  expect(topPage()).toBe(page)
  filter.click()
  find('色1').click()
  find('确定').click()
  await expect.poll(() => filter.textContent).toContain('2023款 4/色1')
  await expect.poll(() => conditions()[1]).toMatchObject({ imageClass: 1, motorId: 4, colorId: 1 })
  host.querySelectorAll<HTMLElement>('[role=tab]')[4]!.click()
  await expect.poll(() => conditions()[2]).toMatchObject({ imageClass: 2, motorId: 4, colorId: 1 })
})

test('the viewer begins at the tapped picture, in its colour; the next class has all colours', async () => {
  const info = { modelId: 7, current: 3, imageId: 401, motorId: 4, colorId: 1 }
  const { host } = await mount(ModelImagePreview, {}, { info: JSON.stringify(info) })
  await expect.poll(() => host.textContent).toContain('14/14')
  expect(host.querySelector('.caption')!.textContent).toContain('车4')
  const tabs = host.querySelectorAll<HTMLElement>('[role=tab]')
  tabs[3]!.click()
  await expect.poll(() => host.textContent).toContain('1/14')
  tabs[2]!.click()
  await expect.poll(() => pictures.mock.calls.length).toBe(3)
  expect(conditions()).toEqual([
    { modelId: 7, imageClass: 1, motorId: 4, colorId: 1 },
    { modelId: 7, imageClass: 2 },
    { modelId: 7, imageClass: 1, motorId: 1 },
  ])
})

test('who looks at the photos of riders loads no official ones', async () => {
  const dataList = [{ imageUrl: '/static/image/empty-data.png', authorInfo: {} }]
  vi.spyOn($api, 'getCarFriendAlbum').mockResolvedValue(ok({ total: 1, dataList }))
  const { host } = await mount(ModelImagePreview, {}, { info: '{"modelId":7,"current":0}' })
  await expect.poll(() => host.textContent).toContain('1/1')
  emit('login')
  await new Promise((resolve) => setTimeout(resolve, 50))
  expect(pictures).not.toHaveBeenCalled()
  host.querySelectorAll<HTMLElement>('[role=tab]')[1]!.click()
  await expect.poll(() => host.textContent).toContain('1/14')
})

test('a lost answer leaves the back key and another try', async () => {
  pictures.mockRejectedValueOnce(new Error())
  const { host } = await mount(ModelImagePreview, {}, { info: '{"modelId":7,"current":2}' })
  await expect.poll(() => host.querySelector('.failed')).toBeTruthy()
  expect(host.querySelector('[aria-label=返回]')).toBeTruthy()
  host.querySelector<HTMLElement>('.failed')!.click()
  await expect.poll(() => host.textContent).toContain('1/14')
})

test('one tap leaves the picture alone on the screen, a double tap zooms only', async () => {
  const { host } = await mount(ModelImagePreview, {}, { info: '{"modelId":7,"current":2}' })
  const bar = () => host.querySelector('.caption')
  await expect.poll(() => host.querySelector('.screen img')?.checkVisibility()).toBe(true)
  const image = host.querySelector<HTMLElement>('.screen img')!
  const scale = () => /scale\((.+)\)/.exec(image.style.transform)![1]
  image.click()
  image.click()
  await expect.poll(scale).not.toBe('1')
  image.click()
  await expect.poll(bar).toBeNull()
  image.click()
  await expect.poll(bar).not.toBeNull()
})
