import { expect, test } from 'vitest'
import { cardWords, pointLabels, rankWords, smallWords } from '@/components/moto-point/point_labels'

const shop = { type: 'SHOP', pointClass: 1, projectList: [1004, 9999], isSticker: true }

test.each([
  ['a shop', shop, cardWords, '商家 跑山 看日出'],
  ['a certified dealer', { type: 'MOTO_SHOP', shopCert: 1 }, cardWords, '认证商家'],
  ['the same in a ranking', { type: 'MOTO_SHOP', shopCert: 1 }, rankWords, '商家'],
  ['the same on a small card', { type: 'MOTO_SHOP', shopCert: 1 }, smallWords, '经销商'],
  ['a sticker', { ...shop, projectList: [] }, smallWords, '商家 跑山 贴纸'],
  ['an ordinary point', { type: 'POINT', shopCert: 1, pointClass: 0 }, cardWords, ''],
])('%s is labelled by its kind of card', (_, point, words, labels) => {
  expect(
    pointLabels(point, words)
      .map(({ name }) => name)
      .join(' '),
  ).toBe(labels)
})
