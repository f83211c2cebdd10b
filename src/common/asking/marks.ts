import { computed, shallowReactive, type ComputedRef } from 'vue'
import { CallFailure } from '@/api/client'
import { isLost, sayConnectionFailed, showRefusal } from '@/api/refusal'
import { isOffline } from '@/platform/network'
import { emit, fingerTap, on, showBusy, type Tap } from '@/runtime'
import type { Answer, Id } from '@/types/envelope'

// What the rider has liked, followed or joined since a record came from the server: one truth for all screens.

type Mark =
  | 'like'
  | 'favor'
  | 'heed'
  | 'join'
  | 'vote'
  | 'top'
  | 'level'
  | 'claim'
  | 'solved'
  | 'mute'
  | 'block'

/** More fields where a mark has them, such as the numbers of a vote. */
export interface MarkState {
  /** Absent where the record doesn't tell. */
  on?: boolean
  count?: number
}

interface Change {
  state: MarkState
  /** Tells which came later, a change or a record. */
  at: number
  /** An answer was lost since: the next record tells what is true. */
  isInDoubt?: boolean
}
const changes = shallowReactive(new Map<string, Change>())
/** Counts the changes. Not reactive: a record keeps the time at which it was drawn. */
let clock = 0

/** An id as text is another thing than the same id as a number. */
const keyOf = (mark: Mark, kind: string, id: Id) => JSON.stringify([mark, kind, id])

/** Call it when the server has confirmed. */
export function setMark<S extends MarkState>(mark: Mark, kind: string, id: Id, state: S) {
  changes.set(keyOf(mark, kind, id), { state, at: ++clock })
}

interface Marked<S> {
  kind: string
  id: Id
  /** As the record tells it. */
  state: S
}

/** The present state of a thing, whichever screen changed it. */
export function useMark<S extends MarkState>(mark: Mark, thing: () => Marked<S>): ComputedRef<S> {
  const record = computed(() => {
    const { kind, id, state } = thing()
    return { key: keyOf(mark, kind, id), state, at: clock }
  })
  return computed(() => {
    const { key, state, at } = record.value
    const change = changes.get(key)
    if (!change) return state
    // Only the rider changes a mark. So a later record that disagrees was read before his change, and the
    // change holds; but not where its answer was lost.
    const isUpToDate = at >= change.at && (change.isInDoubt || state.on === change.state.on)
    if (isUpToDate) return state
    if (change.state.count !== undefined || state.count === undefined) return change.state as S
    // A pop-up that knows no number has changed it: the record's number goes up or down by the rider.
    const difference = Number(change.state.on ?? false) - Number(state.on ?? false)
    return { ...change.state, count: state.count + difference } as S
  })
}

const underWay = new Set<string>()
/** ms in which a second tap of the same key belongs to the first, and would undo it. */
const doubleTapTime = 500
let lastTap: Tap | undefined

function isSecondTap() {
  const tap = fingerTap()
  if (!tap) return false
  if (tap.key === lastTap?.key && tap.at - lastTap.at < doubleTapTime) return true
  lastTap = tap
  return false
}

/**
 * Drops a second tap, and every other while a call for the same mark of the same thing is under way.
 * `call` hands on what the server has answered, or nothing where nothing is left to tell. Tells of a failure,
 * and rejects after a lost answer, which needs no catch; the screen asks what is true.
 */
export async function changeMark(
  mark: Mark,
  kind: string,
  id: Id,
  call: () => Promise<Answer | undefined>,
) {
  const key = keyOf(mark, kind, id)
  if (isSecondTap() || underWay.has(key)) return
  underWay.add(key)
  const login = logins
  const wasOffline = isOffline()
  try {
    const answer = await showBusy(call())
    if (answer && isLost(answer)) throw new CallFailure('no answer')
    if (answer && answer.code !== 200) showRefusal(answer, '操作失败')
  } catch (error) {
    // Offline nothing has left the phone, so nothing is in doubt.
    if (!wasOffline) {
      // A record that comes now may equal the one before his last change, and so go unnoticed.
      changes.delete(key)
      emit('screenOutdated')
    }
    sayConnectionFailed(error)
  } finally {
    underWay.delete(key)
    if (login !== logins) changes.delete(key)
  }
}

const markAs =
  (mark: Mark, isOn: boolean) => (e: { articleType: string; articleId: Id; count?: number }) =>
    setMark(mark, e.articleType, e.articleId, { on: isOn, count: e.count })

on('setLike', markAs('like', true))
on('delLike', markAs('like', false))
on('setFavor', markAs('favor', true))
on('delFavor', markAs('favor', false))
on('heedUser', (openId) => setMark('heed', 'USER', openId, { on: true }))
on('cancelHeedUser', (openId) => setMark('heed', 'USER', openId, { on: false }))

/** From now on newer records tell what is true. */
function doubt() {
  clock++
  for (const [key, change] of changes) changes.set(key, { ...change, at: clock, isInDoubt: true })
}
on('screenOutdated', doubt)

// Another rider has other marks.
let logins = 0
for (const event of ['logout', 'login'] as const)
  on(event, () => {
    changes.clear()
    logins++
  })
