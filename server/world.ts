import * as tables from './data'

type Answer = string | { code: number; message?: string; data?: unknown }

/** What riders publish while the server runs counts on from here. */
const firstNewId = 900_000

function createWorld() {
  return {
    ...structuredClone({ ...tables }),
    /** Answers that the next calls on a path get, set by tests. */
    answers: new Map<string, Answer[]>(),
    lastId: firstNewId,
  }
}

export type World = ReturnType<typeof createWorld>

export const nextId = (world: World) => ++world.lastId
export const isNew = (id: number) => id > firstNewId

const worlds = new Map<string, World>()

export function worldOf(name = '') {
  const world = worlds.get(name) ?? createWorld()
  worlds.delete(name)
  worlds.set(name, world)
  const [oldest] = worlds.keys()
  if (worlds.size > 100) worlds.delete(oldest)
  return world
}

export const resetWorld = (name = '') => worlds.delete(name)
