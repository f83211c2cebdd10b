/*
 * Fills, reads, prices and empties the cart through signed calls, with paths under motorOrder/.
 * Removing lines and moving them to the favourites both work on shoppingCarIds.
 */
import type { Row } from '@/types/envelope'
import type {
  CartForm,
  ChangedCartLine,
  ShoppingCar,
  ShoppingCarPrice as Price,
} from '@/types/order'
import type { ServicePrice } from '@/types/service'
import { delSignedIds, getSigned, getSignedIds, postSigned } from '../calls'

/** The shopping cart. */
export const motorShopCar = {
  addGoodsInShoppingCar: postSigned<CartForm, ChangedCartLine>('motorOrder/addGoodsInShoppingCar'),
  // Supplies the empty query itself, so callers pass nothing; the request function is built on
  // each call.
  getShoppingCarGoodsList: () =>
    getSigned<object, ShoppingCar>('motorOrder/getShoppingCarGoodsList', {})({}),
  delGoodsInShoppingCar: delSignedIds('motorOrder/delGoodsInShoppingCar', 'shoppingCarIds'),
  calculateShoppingCarPrice: postSigned<Row, Price & ServicePrice>(
    'motorOrder/calculateShoppingCarPrice',
  ),
  moveToMyFavor: getSignedIds('motorOrder/moveToMyFavor', 'shoppingCarIds'),
}
