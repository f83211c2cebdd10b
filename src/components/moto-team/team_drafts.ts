import { storage } from '@/runtime'
import { store } from '@/store'
import type { Row } from '@/types/envelope'

/** The rider's draft of a new team; a guest's goes to the next rider who logs in. */
function newTeamDraft() {
  function drafts(): Record<string, Row> {
    const stored = storage.get('team_cache') ?? {}
    // Earlier versions kept a single draft, without its rider.
    return 'title' in stored ? { '': stored } : stored
  }
  // His text stays his own when the login ends while he writes.
  const writer = store.userInfo.openId
  const riderId = () => writer ?? store.userInfo.openId ?? ''
  function draftsOfOthers() {
    const { [riderId()]: _own, '': _guest, ...others } = drafts()
    return others
  }
  return {
    // A guest's draft is the newer one, since any text of a rider replaces it.
    read: () => drafts()[''] ?? drafts()[riderId()],
    write: (form: Row) => storage.set('team_cache', { ...draftsOfOthers(), [riderId()]: form }),
    remove: () => storage.set('team_cache', draftsOfOthers()),
  }
}

function changesTo(id: string) {
  const edits = () => storage.get('team_edits') ?? {}
  return {
    read: () => edits()[id],
    write: (form: Row) => storage.set('team_edits', { ...edits(), [id]: form }),
    remove() {
      const { [id]: _, ...others } = edits()
      storage.set('team_edits', others)
    },
  }
}

/** The draft of a new team, or the changes to the one with this id. */
export const useTeamDraft = (id?: string) => (id ? changesTo(id) : newTeamDraft())
