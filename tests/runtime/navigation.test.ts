/*
 * Hands openRoute unknown paths, foreign addresses and a tab page, and expects a rejection that
 * names the reason.
 */
import { expect, test } from 'vitest'
import { openRoute } from '@/runtime'

test.each([
  ['/pages/moto-point/point-signin', 'is not found'],
  ['https://elsewhere.example/', 'is not found'],
  ['javascript:alert(1)', 'is not found'],
  ['/pages/main/lib', 'tabbar page'],
])('the route %s is turned down: %s', async (route, reason) => {
  await expect(openRoute(route)).rejects.toThrow(reason)
})
