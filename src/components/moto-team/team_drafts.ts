import { storage } from '@/runtime'
import type { TeamForm } from './team_form'

/** The draft of a new team, or the changes to the one with this id. */
export function useTeamDraft(id?: string) {
  const edits = () => storage.get('team_edits') ?? {}
  if (!id)
    return {
      read: () => storage.get('team_cache'),
      write: (form: TeamForm) => storage.set('team_cache', form),
      remove: () => storage.remove('team_cache'),
    }
  return {
    read: () => edits()[id],
    write: (form: TeamForm) => storage.set('team_edits', { ...edits(), [id]: form }),
    remove() {
      const { [id]: _, ...others } = edits()
      storage.set('team_edits', others)
    },
  }
}
