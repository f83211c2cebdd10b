import * as tables from './data'

type Answer = string | { code: number; message?: string; data?: unknown }

function createWorld() {
  return {
    ...structuredClone({ ...tables }),
    /** Answers that the next calls on a path get, set by tests. */
    answers: new Map<string, Answer[]>(),
    lastId: 900_000,
  }
}

export type World = ReturnType<typeof createWorld>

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
