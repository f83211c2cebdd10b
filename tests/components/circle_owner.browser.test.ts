/*
 * Checks which actions the owner's card offers for a post, how the podium fills its places, and
 * how guide prices are rounded.
 */
import { expect, test } from 'vitest'
import CardCircleRelease from '@/components/moto-circle/card-circle-release.vue'
import MemberPodium from '@/components/moto-circle/member-podium.vue'
import ModifyMotor from '@/components/moto-circle/modify-motor.vue'
import { mount } from './mount'

/**
 * Reads just the last child node of each button, so that whatever stands before the label does not
 * count.
 */
const keys = (host: HTMLElement) =>
  [...host.querySelectorAll('footer button')].map((key) => key.lastChild!.textContent!.trim())

// With status 1 both actions are offered, except that a CIRCLE_ISSUE cannot be pinned. Status 0
// leaves only its own label, and status 2 nothing, whatever level and isTop say.
test.each([
  [{ type: 'CIRCLE', status: 1, level: 0, isTop: 0 }, ['加精', '置顶']],
  [{ type: 'CIRCLE_VIDEO', status: 1, level: 2, isTop: 1 }, ['已加精', '已置顶']],
  [{ type: 'CIRCLE_ISSUE', status: 1, level: 0, isTop: 1 }, ['加精']],
  [{ type: 'CIRCLE', status: 0, level: 1, isTop: 1 }, ['已下架']],
  [{ type: 'CIRCLE', status: 2, level: 1, isTop: 1 }, []],
])('an owner may do to %o: %o', async (row, offered) => {
  const { host } = await mount(CardCircleRelease, { data: { id: 7, title: '标题', ...row } })
  expect(keys(host)).toEqual(offered)
  expect(host.textContent).toContain('暂无图片')
})

test('a place without a member is nobody, least of all the owner', async () => {
  const member = { openId: 'a', name: '阿木木', avatarUrl: '' }
  const { host } = await mount(MemberPodium, { members: [{ member, intValueStr: '98' }] })
  const places = [...host.querySelectorAll('.place')].map((place) => place.textContent)
  // The places come in document order, and the first member stands in the middle one.
  expect(places).toEqual(['', '阿木木贡献值98', ''])
})

// Prices are shown in units of 10000: 15800 is 1.58 and reads 1.6, 12500 is 1.25 and reads 1.3.
// 11500 is 1.15, which as a binary fraction lies just below the half and so reads 1.1. A null
// counts as 0.
test.each([
  [15_800, 12_500, '1.6-1.3w'],
  [11_500, null, '1.1-0.0w'],
])('guide prices from %s to %s read %s', async (minPrice, maxPrice, text) => {
  const { host } = await mount(ModifyMotor, { motor: { minPrice, maxPrice } })
  expect(host.textContent).toContain(`指导价: ${text}`)
})
