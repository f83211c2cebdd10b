import { nextTick } from 'vue'
import { beforeEach, expect, test, vi } from 'vitest'
import MotoCardBase from '@/components/moto-lib/moto-card-base.vue'
import MotoCardType from '@/components/moto-lib/moto-card-type.vue'
import MotoTypeCard from '@/components/moto-lib/moto-type-card.vue'
import { topPage } from '@/runtime'
import { delPkMotoId, setPkMotoId, store } from '@/store'
import { mount } from './mount'

const model = { modelId: 7, brandName: 'KORVANT', modelName: '烈风', saleStatus: 1 }

test.each([
  [{ priceStr: '3.38万元', reviewScore: 8 }, '8.0指导价：3.38万元'],
  [{ priceStr: '暂无价格', reviewScore: 0, saleStatus: 0 }, '暂无价格停产'],
  [{ saleStatus: 2 }, '暂无价格即将上市'],
])('a model with %j reads %s', async (more, text) => {
  const { host } = await mount(MotoCardBase, { item: { ...model, ...more } })
  const stars = /\ue6d8/g
  expect(host.textContent!.replace(stars, '')).toBe(`KORVANT\u00a0烈风${text}`)
})

test('a model opens its page unless the list wants the tap', async () => {
  const onClick = vi.fn()
  const listed = await mount(MotoCardBase, { item: model, navigate: false, onClick })
  listed.host.querySelector('img')!.click()
  expect(onClick).toHaveBeenCalledOnce()
  expect(topPage()?.route).toBe('pages/common/report')

  const { host } = await mount(MotoCardBase, { item: { name: 'TESSARO 远帆', modelId: 8 } })
  host.querySelector('img')!.click()
  await expect.poll(() => topPage()?.route).toBe('pages/moto-lib/model-detail')
  const initDate = { energyType: 'FUEL', modelName: '', brandName: 'TESSARO 远帆' }
  expect(topPage()?.data).toEqual({ initDate })
})

test('a version is handed on under the names that its receivers read', async () => {
  const onSelect = vi.fn()
  const item = { motorTypeId: 10101, motorTypeName: '标准版', price: 0, isTest: true }
  const { host } = await mount(MotoCardType, { item, onSelect })
  expect(host.textContent).toContain('暂无报价')
  host.querySelector('h3')!.click()
  const choice = { motorId: 10101, motorName: '标准版', price: 0, isTest: true }
  expect(onSelect).toHaveBeenCalledExactlyOnceWith(choice)
})

beforeEach(() => store.pkMotoIdList.forEach(delPkMotoId))

test('ten versions can be compared; one too many is refused, and any can be taken out', async () => {
  for (let id = 1; id <= 9; id++) setPkMotoId(id)
  const { host } = await mount(MotoTypeCard, { data: { motorTypeId: 50, price: 33800 } })
  const tap = async () => {
    host.querySelector('button')!.click()
    await nextTick()
  }
  await tap()
  expect(store.pkMotoIdList[0]).toBe(50)
  expect(host.textContent).toContain('取消对比')
  await tap()
  expect(store.pkMotoIdList).toHaveLength(9)

  setPkMotoId(10)
  await tap()
  expect(store.pkMotoIdList).not.toContain(50)
  expect(document.body.textContent).toContain('车型PK数量已达上限,请删除一些')
  expect(topPage()?.route).toBe('pages/common/report')
})
