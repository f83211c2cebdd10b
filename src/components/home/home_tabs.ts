import { computed, shallowReactive, shallowRef } from 'vue'
import { storage } from '@/runtime'
import type { HomeConfig } from '@/types/app'

export interface HomeTab {
  key: string
  name: string
  /** On a dark ground the bars have light texts. */
  navMode: 'light' | 'dark'
  tabUrl?: string
  tabSelectUrl?: string
  tabDarkUrl?: string
  activityId?: number
}

const table = {
  HEED: '关注',
  RECOMMEND: '推荐',
  EXCLUSIVE: '独家',
  NEWMOTO: '热点',
  SHORTVIDEO: '小视频',
  EDITMOTO: '改装',
  EXP: '经验',
  WOMAN: '女骑',
  SHARE: '晒照',
  TRAVEL: '摩旅',
  OFFROAD: '越野',
  CONTEST: '赛事',
}
const dark = ['EXCLUSIVE', 'SHORTVIDEO']

export function useHomeTabs() {
  const tabs = shallowRef(
    Object.entries(table).map(([key, name]): HomeTab => {
      const plain = key === 'RECOMMEND' && storage.get('personalized_recommendations') === false
      return { key, name: plain ? '首页' : name, navMode: dark.includes(key) ? 'dark' : 'light' }
    }),
  )
  const nCurrentTab = shallowRef(1)
  const tab = computed(() => tabs.value[nCurrentTab.value]!)

  /** px that the list of each tab is scrolled. */
  const scrollTop = shallowReactive<Record<string, number>>({})
  const showBackToTop = computed(() => (scrollTop[tab.value.key] ?? 0) > 100)

  /** The server's activity has a tab behind the recommended feed; the rider stays on his tab. */
  function setActivity(activity: HomeConfig['activityTab']) {
    if (!activity?.activityId) return
    const { title: name, ...rest } = activity
    const entry: HomeTab = { ...rest, key: 'ACTIVE', name, navMode: 'light' }
    const isThere = tabs.value[2]!.key === 'ACTIVE'
    tabs.value = tabs.value.toSpliced(2, isThere ? 1 : 0, entry)
    if (!isThere && nCurrentTab.value >= 2) nCurrentTab.value++
  }

  return { tabs, nCurrentTab, tab, scrollTop, showBackToTop, setActivity }
}
