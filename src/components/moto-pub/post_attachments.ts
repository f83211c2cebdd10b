import { computed, reactive, toRef, watch } from 'vue'
import { $api } from '@/api/api'
import { useChoice } from '@/common/asking/answer'
import { useChoosePlace } from '@/common/places/choose_place'
import type { Id, Row } from '@/types/envelope'
import type { Place } from '@/types/place'
import type {
  ArticleClass,
  CircleChoice,
  ModifyForm,
  ModifyItem,
  TopicChoice,
  VoteForm,
} from '@/types/post'
import { chooseCircle } from './circle_choice'
import { articleClassList } from './post_classes'

/** How the kinds of posts differ. Stored drafts rely on the `topicNames`. */
const kinds = {
  CIRCLE: { topicNames: 'selcetTopicList', newestFirst: true, voteAlways: true, place: {} },
  CIRCLE_BIG_ARTICLE: {
    topicNames: 'selectTopicList',
    newestFirst: false,
    voteAlways: false,
    place: { type: 3 },
  },
  /** Short videos have no vote, no parts and no drafts. */
  CIRCLE_VIDEO: { topicNames: 'selcetTopicList', newestFirst: true, voteAlways: false, place: {} },
} as const

// Posts may have no vote and no parts, and stored records of them may lack their list.
const asVote = (vote?: Partial<VoteForm>): VoteForm => ({
  editFlag: false,
  ...vote,
  voteItemList: vote?.voteItemList ?? [],
})
const asParts = (parts?: Partial<ModifyForm>): ModifyForm => ({
  editFlag: false,
  ...parts,
  modifyItemList: parts?.modifyItemList ?? [],
})
const noAttachments = () => ({
  circle: null as CircleChoice | null,
  location: null as Place | null,
  articleClassObj: null as ArticleClass | null,
  topics: [] as TopicChoice[],
  voteInfo: asVote(),
  modifyInfo: asParts(),
})

const optionTexts = ({ voteItemList }: VoteForm) =>
  JSON.stringify(voteItemList.map(({ itemText }) => itemText))

/** The topics, vote, parts, place and circle of a post. */
export function usePostAttachments(kind: keyof typeof kinds) {
  const { topicNames, newestFirst, voteAlways, place } = kinds[kind]
  const state = reactive(noAttachments())
  const circleInfo = useChoice((circleId: Id) => $api.getCircleInfo({ circleId }))
  watch(circleInfo.data, (circle) => {
    if (!circle || Number(circle.circleId) !== Number(state.circle?.circleId)) return
    state.circle = { circleId: circle.circleId, circleName: circle.circleName }
  })

  function changeParts(change: Partial<ModifyForm>) {
    state.modifyInfo = { ...state.modifyInfo, ...change, editFlag: true }
  }

  function chooseGroup(modifyClass?: number) {
    if (modifyClass !== state.modifyInfo.modifyClass) changeParts({ modifyClass })
  }

  const choosePlace = useChoosePlace()
  return {
    state,
    modifyInfo: toRef(state, 'modifyInfo'),
    /** There is a vote or a part: worth a draft without any other text. */
    isFilled: () =>
      state.voteInfo.voteItemList.length > 0 || state.modifyInfo.modifyItemList.length > 0,
    selectTopicList: computed(() => state.topics.map(({ topicTagName }) => topicTagName)),

    addTopic(topic: TopicChoice) {
      state.topics = newestFirst ? [topic, ...state.topics] : [...state.topics, topic]
    },
    removeTopic(index: number) {
      state.topics.splice(index, 1)
    },

    addClass(chosen: ArticleClass, group?: number) {
      state.articleClassObj = chosen
      if (group) chooseGroup(group)
    },
    chooseGroup,
    addLocation(place: Place | null) {
      state.location = place
    },
    async toLocation() {
      state.location = (await choosePlace(state.location)) ?? state.location
    },
    addCircle(circle: CircleChoice | null) {
      state.circle = circle
    },
    async selectCircle() {
      state.circle = (await chooseCircle()) ?? state.circle
    },

    addVote(vote: VoteForm) {
      const { voteTitle, voteItemList } = vote
      const before = state.voteInfo
      const editFlag = voteTitle !== before.voteTitle || optionTexts(vote) !== optionTexts(before)
      state.voteInfo = { ...before, voteTitle, voteItemList, editFlag }
    },
    removeVote() {
      state.voteInfo = asVote()
    },

    /** Adds a list of goods, or one part of the rider's own, which may replace that at `index`. */
    addModify(items: ModifyItem[] | ModifyItem, index?: number) {
      const parts = state.modifyInfo.modifyItemList
      if (!Array.isArray(items)) {
        changeParts({ modifyItemList: parts.toSpliced(index ?? parts.length, 1, items) })
        return
      }
      const codes = new Set(parts.map(({ itemCode }) => itemCode))
      const newGoods = items.filter(({ itemCode }) => !codes.has(itemCode))
      changeParts({ modifyItemList: [...parts, ...newGoods] })
    },
    removeModify: (name: string) =>
      changeParts({
        modifyItemList: state.modifyInfo.modifyItemList.filter(({ itemName }) => itemName !== name),
      }),

    forDraft: () => ({
      circle: state.circle,
      location: state.location,
      articleClassObj: state.articleClassObj,
      [topicNames]: state.topics.map(({ topicTagName }) => topicTagName),
      topicTagIdList: state.topics.map(({ topicTagId }) => topicTagId),
      voteInfo: state.voteInfo,
      modifyInfo: state.modifyInfo,
    }),
    /** Fills in a draft's record; an empty one clears everything. */
    restore(draft: Row = {}) {
      // Some drafts hold a topic twice; others only its name, with which it can't be published.
      const ids = [...new Set<number>(draft.topicTagIdList)]
      const topics = [...new Set<string>(draft[topicNames])]
        .slice(0, ids.length)
        .map((topicTagName, index) => ({ topicTagId: ids[index]!, topicTagName }))
      const { circle = null, location = null, articleClassObj = null } = draft
      const voteInfo = asVote(draft.voteInfo)
      const modifyInfo = asParts(draft.modifyInfo)
      Object.assign(state, { topics, circle, location, articleClassObj, voteInfo, modifyInfo })
    },

    /** Fills in a published post. */
    edit(post: Row) {
      Object.assign(state, noAttachments(), {
        location: post.location ?? null,
        topics: post.topicTagList ?? [],
        articleClassObj:
          articleClassList.find(({ articleClass }) => articleClass === post.articleClass) ?? null,
        voteInfo: asVote(post.voteInfo),
        modifyInfo: asParts(post.modifyInfo),
      })
      if (!post.circleId) return
      // The circle's name may fail to come; the post stays in it all the same.
      state.circle = { circleId: post.circleId, circleName: '圈子' }
      void circleInfo.load(post.circleId)
    },

    forPublishing() {
      const { circle, topics, articleClassObj, voteInfo, modifyInfo } = state
      const hasVote = voteAlways || voteInfo.voteItemList.length > 0
      const hasParts = modifyInfo.modifyItemList.length > 0
      return {
        circleId: circle?.circleId ?? null,
        location: state.location && { ...state.location, ...place },
        topicTagIdList: topics.map(({ topicTagId }) => topicTagId),
        ...(articleClassObj && { articleClass: articleClassObj.articleClass }),
        ...(hasVote && { voteInfo }),
        ...(hasParts && { modifyInfo }),
      }
    },
  }
}
