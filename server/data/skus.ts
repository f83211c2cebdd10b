import { cartSkus } from './cart_goods'
import { goods } from './goods'
import { serviceSkus } from './service_parts'

/** What can be bought of a style, one for each size. */
export interface Sku {
  skuCode: string
  itemCode: string
  size: string
  price: number | string
  inventory: number
  channelId: number
}

/** Of the products with a page of their own: style | size | price | stock | channel. */
const rows = `
A91001|S|599|5|1
A91001|M|599|150|1
A91001|L|699|0|1
A91001|XL|899|99|2
A91002|S|599|8|2
A91002|M|599|20|2
A91002|L|599|9|2
C92001||19.9|150|1
C92003||86.90|30|1
C92003||86.90|25|2
C92004||99.90|0|1
C92005||112.90|3|1
C92006||125.90|99|1
C92007||138.90|12|1
C92008||151.90|60|1
C92009||164.90|7|1
M93001||268|40|1
H94001||318|15|1`

const own = rows
  .trim()
  .split('\n')
  .map((row, i): Sku => {
    const [itemCode, size, price, inventory, channelId] = row.split('|')
    return {
      skuCode: `K${91_001 + i}`,
      itemCode,
      size,
      // The gloves' amounts come as text.
      price: itemCode.startsWith('C') ? price : Number(price),
      inventory: Number(inventory),
      channelId: Number(channelId),
    }
  })

/** Helmets and what is worn come in sizes. */
export const sizesOf = (itemCode: string) =>
  'ABCD'.includes(itemCode[0]) ? ['S', 'M', 'L', 'XL'] : []

const byRule = goods
  .filter(({ price }) => price)
  .flatMap(({ itemCode, price }) =>
    (itemCode < 'E' ? sizesOf(itemCode) : ['']).map((size, i): Sku => ({
      skuCode: `K${itemCode}${size}`,
      itemCode,
      size,
      price: price + (i === 3 ? 50 : 0),
      inventory: 20 + i * 45,
      channelId: 1,
    })),
  )

export const skus = [...own, ...cartSkus, ...serviceSkus, ...byRule]
