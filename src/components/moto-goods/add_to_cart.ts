import { $openApi } from '@/api/open_api'
import { isLost, showRefusal } from '@/api/refusal'
import { useSecondChance } from '@/common/asking/second_chance'
import { isInvalid } from '@/components/moto-order/cart_rows'
import { emit, on, showToast, storage } from '@/runtime'
import type { OrderGoods, ShoppingCar } from '@/types/order'

const { motorShopCar } = $openApi

interface Addition {
  /** The pieces that were in the cart before. */
  before: number
  isLost?: boolean
  /** Called with the cart's count. */
  added: (count: number) => void
}
/** Additions whose outcome the rider hasn't been told yet, by `skuCode`. */
const untold = new Map<string, Addition>()
let prepared: Promise<ShoppingCar | undefined> | undefined
on('logout', () => {
  untold.clear()
  prepared = undefined
})

async function readCart() {
  const answer = await motorShopCar.getShoppingCarGoodsList().catch(() => undefined)
  return answer?.code === 200 ? answer.data : undefined
}
/** Reads the cart while the rider still chooses, so that adding to it takes one call. */
export const prepareCart = () => void (prepared = readCart())

const piecesIn = ({ goodsList }: ShoppingCar, skuCode: string) =>
  goodsList?.find((line) => line.skuCode === skuCode)?.quantity ?? 0

/** The number of lines, as the cart itself counts them. */
const countIn = ({ goodsList = [] }: ShoppingCar) =>
  goodsList.filter((line) => !isInvalid(line)).length

function tellAdded(count: number, text = '添加成功') {
  storage.set('SHOPPING_CART_COUNT', count)
  emit('SHOP_CAR_REFRESH')
  showToast(text, { icon: 'success' })
}

/** Tells the outcome of additions whose answer was lost, as soon as the cart can be read. */
async function tellLost() {
  const lost = [...untold].filter(([, { isLost }]) => isLost)
  const cart = lost.length ? await readCart() : undefined
  const due = lost.filter(([skuCode, addition]) => untold.get(skuCode) === addition)
  if (!cart || !due.length) return
  for (const [skuCode] of due) untold.delete(skuCode)
  const areAllThere = due.every(([skuCode, { before }]) => piecesIn(cart, skuCode) > before)
  if (!areAllThere) return showToast('有商品没有加入购物车，请重新添加', { duration: 3000 })
  for (const [, { added }] of due) added(countIn(cart))
  tellAdded(countIn(cart))
}
const hasLost = () => [...untold.values()].some(({ isLost }) => isLost)
useSecondChance(() => (hasLost() ? 'lost' : undefined), tellLost)

/**
 * Adds goods to the cart and tells the outcome, even after the rider has left. Until it is known,
 * no more of the same are added. False where he has to tap again; `added` gets the cart's count.
 */
export async function addToCart(line: OrderGoods, added: (count: number) => void) {
  const { skuCode } = line
  const former = untold.get(skuCode)
  if (former && !former.isLost) {
    showToast('刚才的商品还在添加，请稍候')
    return false
  }
  const addition: Addition = { before: 0, added }
  untold.set(skuCode, addition)
  /** False once the login has ended. */
  const isMine = () => untold.get(skuCode) === addition

  const cart = (!former && (await prepared)) || (await readCart())
  prepared = undefined
  if (!isMine()) return false
  if (!cart) {
    if (former) untold.set(skuCode, former)
    else untold.delete(skuCode)
    showToast('网络连接失败，请重新添加')
    return false
  }
  addition.before = piecesIn(cart, skuCode)
  if (former && addition.before > former.before) {
    untold.delete(skuCode)
    tellAdded(countIn(cart), '刚才的商品已添加成功，需要更多请再点一次')
    return false
  }

  const answer = await motorShopCar
    .addGoodsInShoppingCar({ ...line, isComputePrice: false })
    .catch(() => undefined)
  prepared = undefined
  if (!isMine()) return answer?.code === 200
  if (isLost(answer)) {
    addition.isLost = true
    await tellLost()
    if (isMine()) showToast('网络不稳定，恢复后会告诉您商品是否已加入购物车', { duration: 3000 })
    // The page's own view of the cart may be outdated too.
    emit('screenOutdated')
    return true
  }
  untold.delete(skuCode)
  if (answer.code !== 200) {
    showRefusal(answer, '添加失败，请稍后再试')
    return false
  }
  added(answer.data.shoppingCarCount)
  tellAdded(answer.data.shoppingCarCount)
  return true
}
