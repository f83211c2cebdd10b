// The codes with which riders ask their friends for help in a lottery.
import { type Lottery, prizePicture } from './data/lotteries'
import type { World } from './world'

export const entryOf = (lottery: Lottery, rider?: { openId: string }) =>
  lottery.entries.find(({ openId }) => openId === rider?.openId)

/** One that was printed somewhere. */
const known: Record<string, string> = { Ab12Cd34: 'lin 51' }

/**
 * Only a rider who has entered the lottery gets a code: L, three digits for the lottery, four for
 * the rider's place in riders. Lottery 7 and place 12 give L0070012. Nothing is stored, so a code
 * holds only while riders keep their places.
 */
export function codeFor({ lotteries, riders }: World, lotteryId: string, openId = '') {
  const lottery = lotteries.find(({ id }) => id === Number(lotteryId))
  if (!lottery || !entryOf(lottery, { openId })) return undefined
  const place = riders.findIndex((rider) => rider.openId === openId)
  return `L${lotteryId.padStart(3, '0')}${String(place).padStart(4, '0')}`
}

export function invitation({ lotteries, riders }: World, code: string) {
  // Text that doesn't fit leaves id and place undefined; both turn into NaN below and match
  // nothing.
  const [, id, place] = /^L(\d{3})(\d{4})$/.exec(code) ?? []
  const [openId, lotteryId] = known[code]?.split(' ') ?? [riders[Number(place)]?.openId, id]
  const lottery = lotteries.find((one) => one.id === Number(lotteryId))
  // The digits alone prove no entry, so it is looked up again.
  return lottery && entryOf(lottery, { openId }) && { lottery, openId }
}

/** What the invited friend sees. */
export function invitationCard(world: World, code: string) {
  const found = invitation(world, code)
  if (!found) return undefined
  const { lottery, openId } = found
  const { avatarUrl, name: nickName } = world.riders.find((rider) => rider.openId === openId)!
  const { price } = lottery.prize
  return { avatarUrl, nickName, articleId: lottery.id, imageUrl: prizePicture(lottery), price }
}
