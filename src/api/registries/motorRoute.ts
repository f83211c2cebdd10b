/*
 * Offers one untyped post, with null as its second argument.
 */
import { post } from '../calls'

export const motorRoute = {
  pushRoute: post('motorRoute/pushRoute', null),
}
