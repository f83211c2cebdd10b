/*
 * Keeps a few products as rows of text and derives two lists from them as the module loads: the
 * styles, and the sizes each is sold in. Both read the same split rows by position, so a style and
 * its sizes agree on code and price, and a new column has to go into both patterns.
 */
import { picture } from './pictures'
import type { Style } from './products'
import type { Sku } from './skus'

/** Style | product | brand | name | colour | picture | size=stock, … | price. None of it on sale: no sizes. */
const rows = `
B100001|SPU100001|DUSTY|防摔裤 凯夫拉&棉 100%护具 30"|炭黑|g3|M=150 L=40|299.9
E100002|SPU100002|DUSTY|夏季冰丝面罩|灰色|g15|=60|69.9
X100003|SPU100003|LOCKA|反光钥匙扣|橙色||=300|15.5
C100004|SPU100004|GRIPPA|冬季加热手套|黑色|g2|=2|459
C100005|SPU100004|GRIPPA|冬季加热手套|红色|g16||459
B100006|SPU100006|DUSTY|网眼骑行服|沙漠黄|g3|M=12 L=8|788
B100007|SPU100006|DUSTY|网眼骑行服|海军蓝|g3|XL=6|788
H100008|SPU100008|SLIKO|冷却液 -35℃|2L|g10|=18|58
A100009|SPU100009|OLDMAN|碳纤半盔|亮黑|g16|M=9|1299`

const table = rows
  .trim()
  .split('\n')
  .map((row) => row.split('|'))

/**
 * Handed out from the front: the first style gets all four, row i after it 1 + i % 3, so row 2 has
 * three and row 3 one.
 */
const privileges = ['QUALITY_SECURITY', 'SEVEN_DAY_NO_REASON', 'POST_TIME_48', 'CUSTOMER_SERVICE']

/** What riders have in their carts beside the goods of the lists. */
export const cartStyles = table.map(
  ([itemCode, spuCode, brandName, spuName, itemName, image, , price], i): Style => ({
    itemCode,
    spuCode,
    brandName,
    spuName,
    itemName,
    price: Number(price),
    guidePrice: Number(price),
    previewItemImageUrl: image && picture(image),
    itemImageUrl: image && picture(image),
    browseCount: 320,
    favorCount: 12,
    score: 8.6,
    goodsPrivilegeList: privileges.slice(0, i ? 1 + (i % 3) : 4),
  }),
)

/**
 * An empty column splits into one empty string, which the filter drops, so C100005 yields nothing
 * here.
 */
export const cartSkus = table.flatMap(([itemCode, , , , , , sizes, price]) =>
  sizes
    .split(' ')
    .filter(Boolean)
    .map((offer): Sku => {
      // "M=150" gives KB100001M; "=60" has an empty size, which leaves KE100002 without a suffix.
      const [size, stock] = offer.split('=')
      return {
        skuCode: `K${itemCode}${size}`,
        itemCode,
        size,
        price: Number(price),
        inventory: Number(stock),
        channelId: itemCode === 'B100001' ? 1 : 2,
      }
    }),
)
