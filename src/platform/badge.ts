import { isPhone } from './shell'

/** The number on the app's icon. */
export let badge = 0

/** 0 and less take the badge away. */
export function setBadge(count: number) {
  badge = Math.max(0, count)
  if (isPhone) void show(badge).catch((error) => console.log('badge', error))
}

async function show(count: number) {
  const { Badge } = await import('@capawesome/capacitor-badge')
  await (count ? Badge.set({ count }) : Badge.clear())
}
