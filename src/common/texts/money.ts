import { Big } from 'big.js'

/** Yuan, as a record or a field has it. One that is missing or no number counts as nothing. */
export type Amount = number | string | null | undefined

function read(amount: Amount) {
  try {
    return new Big(amount ?? '')
  } catch {
    return undefined
  }
}
const known = (amount: Amount) => read(amount) ?? new Big(0)

/** sum(0.1, 0.2) is 0.3 */
export const sum = (...amounts: Amount[]) =>
  amounts.reduce<Big>((total, amount) => total.plus(known(amount)), new Big(0)).toNumber()

export const product = (price: Amount, count: Amount) => known(price).times(known(count)).toNumber()

/** How many whole parts fill an amount: 2.1 takes three of 0.7. Nothing unless both are above 0. */
export function partsIn(amount: Amount, part: Amount) {
  const [whole, each] = [known(amount), known(part)]
  if (whole.lte(0) || each.lte(0)) return
  return whole.div(each).round(0, Big.roundUp).toNumber()
}

/** Below, at or above 0, as `sort` takes it. */
export const compare = (one: Amount, other: Amount) => known(one).cmp(known(other))
/** Whether there is an amount at all. */
export const isSome = (amount: Amount) => compare(amount, 0) !== 0

export const magnitude = (amount: Amount) => known(amount).abs().toNumber()

/** '59.70' reads 59.7; empty where there is no amount, so that a page can say so. */
export const moneyText = (amount: Amount) => read(amount)?.toFixed() ?? ''

/** The same to the cent, as orders show it: 59.7 reads 59.70. */
export function centsText(amount: Amount) {
  const [yuan, cents = ''] = (moneyText(amount) || '0').split('.')
  return `${yuan}.${cents.padEnd(2, '0')}`
}
