// The windows that are logged in to the messaging service, and what they have yet to hear.
import type { World } from './world'

interface Event {
  name: string
  data: unknown
}

interface Window {
  owner: string
  events: Event[]
  /** How many events have been taken and forgotten. */
  taken: number
  wake?: () => void
}

const windows = new WeakMap<World, Map<string, Window>>()

function windowsOf(world: World) {
  const all = windows.get(world) ?? new Map<string, Window>()
  windows.set(world, all)
  return all
}

/** Tells all windows of a rider but `except`; `data` is made only when there is one. */
export function tell(world: World, owner: string, name: string, data: () => unknown, except = '') {
  for (const [id, window] of windowsOf(world)) {
    if (window.owner !== owner || id === except) continue
    window.events.push({ name, data: data() })
    window.wake?.()
  }
}

/** Two windows a rider: a third one throws out the first. */
export function openWindow(world: World, id: string, owner: string) {
  const all = windowsOf(world)
  all.set(id, { owner, events: [], taken: 0 })
  const [first, ...others] = [...all].filter(([, window]) => window.owner === owner)
  if (others.length < 2) return
  first![1].events.push({ name: 'kickedOut', data: { type: 'multipleDevice' } })
  first![1].wake?.()
  first![1].owner = ''
}

export const closeWindow = (world: World, id: string) => windowsOf(world).delete(id)

/** Answers as soon as there is something after number `after`, or with nothing after a while. */
export async function nextEvents(world: World, id: string, after: number) {
  const window = windowsOf(world).get(id)
  if (!window) return undefined
  window.events.splice(0, after - window.taken)
  window.taken = after
  if (!window.events.length)
    await new Promise<void>((resolve) => {
      const timer = setTimeout(resolve, 20_000)
      timer.unref()
      window.wake = () => (clearTimeout(timer), resolve())
    })
  return { events: [...window.events], last: after + window.events.length }
}

/** The server has news for a rider's counters. */
export const refreshInteract = (world: World, owner: string) =>
  tell(world, owner, 'onMessageReceived', () => [
    {
      ID: `notice-${Date.now()}`,
      conversationID: 'C2Cadministrator',
      conversationType: 'C2C',
      from: 'administrator',
      flow: 'in',
      type: 'TIMCustomElem',
      payload: { data: 'refreshInteract', description: '', extension: '' },
      time: Math.floor(Date.now() / 1000),
    },
  ])
