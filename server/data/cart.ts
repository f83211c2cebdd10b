import { picture } from './pictures'
import { skus } from './skus'

/** One line of a rider's cart. */
export interface CartLine {
  id: number
  owner: string
  shopId: number
  skuCode: string
  quantity: number
  /** 1 can be bought, 2 has to be chosen again, 4 is sold no longer. */
  status: number
  /** The product under which the app finds its styles, where that is another one. */
  spuCode?: string
}

export const shops = [
  { shopId: 100_011, shopName: '山野骑士装备店', shopLogo: picture('d2') },
  { shopId: 100_012, shopName: '老街机车用品专营店', shopLogo: picture('d5') },
]

/** Shop | what | how many | status. */
const rows = `
0|KB100001M|3|1
0|KB100001L|1|1
0|K91001|2|1
0|KB100006L|1|2
1|KE100002|3|1
1|K91008|1|1
1|KX100003|2|1
0|KA100009M|1|4
1|K91017|1|4
0|KC100004|5|1
0|KB100006M|2|1
1|KH100008|1|1`

const own = rows
  .trim()
  .split('\n')
  .map((row, i): CartLine => {
    const [shop, skuCode, quantity, status] = row.split('|')
    return {
      id: 100_021 + i,
      owner: 'rider',
      shopId: shops[Number(shop)].shopId,
      skuCode,
      quantity: Number(quantity),
      status: Number(status),
      // Its own style isn't among those of that product.
      ...(skuCode === 'KH100008' && { spuCode: 'SPU94000' }),
    }
  })

/** A workshop buys for all its customers. */
const many = skus.slice(-120).map(({ skuCode }, i): CartLine => ({
  id: 100_101 + i,
  owner: 'workshop',
  shopId: shops[i % 2].shopId,
  skuCode,
  quantity: 1 + (i % 4),
  status: 1,
}))

export const cart = [...own, ...many]
