/*
 * Decides which labels a point's card carries and in what tone. The candidates are first listed in
 * display order, without a name where they don't apply, and the nameless ones are dropped at the
 * end. A set of words can therefore hide a label by leaving its word out.
 */
import { motoConst } from '@/common/moto_const'
import type { Labelled } from '@/types/riding'

/** The names of shops on a kind of card; without a name there is no label. */
export interface Words {
  certified?: string
  SHOP: string
  MOTO_SHOP: string
  sticker?: string
}
export const cardWords: Words = { certified: '认证商家', SHOP: '商家', MOTO_SHOP: '商家' }
export const rankWords: Words = { ...cardWords, certified: '商家' }
export const smallWords: Words = { SHOP: '商家', MOTO_SHOP: '经销商', sticker: '贴纸' }

interface Label {
  name?: string
  tone: 'blue' | 'orange' | 'grey'
}

/** The labels of a riding point, in their order. */
export function pointLabels(point: Labelled, words = cardWords): Label[] {
  const { type = '', shopCert, pointClass = 0, projectList = [], isSticker } = point
  const isShop = type === 'SHOP' || type === 'MOTO_SHOP'
  // `smallWords` has no `certified`, so a certified MOTO_SHOP gets its orange 经销商 there, while
  // `cardWords` gives it a blue 认证商家.
  const saysCertified = isShop && shopCert === 1 && Boolean(words.certified)
  const shopName = isShop ? words[type] : undefined
  const labels: Label[] = [
    saysCertified ? { name: words.certified, tone: 'blue' } : { name: shopName, tone: 'orange' },
    { name: pointClass ? motoConst.MOTO_POINT_CLASS[pointClass]?.name : undefined, tone: 'orange' },
    { name: isSticker ? words.sticker : undefined, tone: 'orange' },
    ...projectList.map((code): Label => ({
      name: motoConst.MOTO_POINT_PROJECT[code]?.name,
      tone: 'grey',
    })),
  ]
  return labels.filter(({ name }) => name)
}
