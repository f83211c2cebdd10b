/*
 * Keeps a poll's ballot as a mark under its vote id, and sends the rider's choice to the server.
 * The mark's state is built from the poll's own record. An accepted vote writes a new state under
 * the same kind and id, and `hasVoted` follows from its `on`, which bars a second vote.
 */
import { computed } from 'vue'
import { $openApi } from '@/api/open_api'
import { startLogin } from '@/api/session'
import { changeMark, setMark, useMark, type MarkState } from '@/common/asking/marks'
import { showToast } from '@/runtime'
import { store } from '@/store'
import type { VoteInfo } from '@/types/vote'

/** `on` once the rider has voted. */
interface Ballot extends MarkState {
  chosen?: number | null
  /** Votes by item. */
  itemCounts: Record<number, number>
  /** All votes together. */
  count: number
}

/** Lets a rider vote once in each poll; all screens that show the post follow. */
export function useVote(info: () => VoteInfo) {
  const ballot = useMark<Ballot>('vote', () => {
    const { voteId, voteItemList = [], voteCount, chooseVoteItemId } = info()
    // A missing, null or 0 `chooseVoteItemId` counts as not voted.
    const state = {
      on: Boolean(chooseVoteItemId),
      chosen: chooseVoteItemId,
      itemCounts: Object.fromEntries(voteItemList.map((item) => [item.voteItemId, item.itemCount])),
      count: voteCount,
    }
    return { kind: 'VOTE', id: voteId, state }
  })

  const hasVoted = computed(() => ballot.value.on)

  function vote(voteItemId: number) {
    if (!store.isLogin) return startLogin()
    if (hasVoted.value) return showToast('您已参与过该投票')
    const { voteId } = info()
    void changeMark('vote', 'VOTE', voteId, async () => {
      const answer = await $openApi.motorCircle.toArticleVote({ voteId, voteItemId })
      // A refused vote leaves before `setMark`, so no count is raised for it.
      if (answer.code !== 200) return answer
      const newCounts = (answer.data.voteItemsCountList ?? []).map((item) => [
        item.voteItemId,
        item.voteItemCount,
      ])
      // Counts from the answer replace those of the same item, and items it leaves out keep
      // theirs. The total is raised here by one, say from 41 to 42, not taken from the answer.
      setMark<Ballot>('vote', 'VOTE', voteId, {
        on: true,
        chosen: voteItemId,
        itemCounts: { ...ballot.value.itemCounts, ...Object.fromEntries(newCounts) },
        count: ballot.value.count + 1,
      })
      return answer
    })
  }

  return { ballot, hasVoted, vote }
}
