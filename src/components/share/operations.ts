/*
 * Decides which actions a pop-up offers for one item and carries them out. `offered` filters the
 * fixed table by the server's permissions, the present marks and the favourite state; `operate`
 * looks the chosen key up in `actions`. Many of these close the pop-up themselves, some at once
 * and some after a delay, so the order of closing, telling other pages and opening the next one
 * matters.
 */
import { computed, ref } from 'vue'
import { $motoApi } from '@/api/moto_api'
import { startLogin } from '@/api/session'
import { whenDeleted, useAction } from '@/common/asking/action'
import { useMark } from '@/common/asking/marks'
import { $openPage, type OperateInfo } from '@/common/open_page'
import { contentEditors } from '@/common/tables/editors'
import { useFavor } from '@/common/user_operate/favor'
import { managePost, type OwnerOperation } from '@/common/user_operate/manage_post'
import type { PageRoute } from '@/routes'
import { emit, openPage, showModal, showToast, usePage } from '@/runtime'
import { store } from '@/store'

/** In the order in which they stand. */
const operations = [
  { key: 'IMAGESHARE', name: '图片分享', icon: '\ue653' },
  { key: 'EDIT', name: '编辑', icon: '\ue63e' },
  { key: 'DELETE', name: '删除', icon: '\ue62f' },
  { key: 'TOP', name: '置顶', icon: '\ue78d' },
  { key: 'DEL_TOP', name: '取消置顶', icon: '\ue78c' },
  { key: 'LEVEL', name: '加精', icon: '\ue78e' },
  { key: 'DEL_LEVEL', name: '取消加精', icon: '\ue78f' },
  { key: 'COLLECT', name: '收藏', icon: '\ue635' },
  { key: 'DEL_COLLECT', name: '取消收藏', icon: '\ue636', color: '#ff6100' },
  { key: 'REPORT', name: '举报', icon: '\ue610' },
  { key: 'EXIT_TEAM', name: '退出组队', icon: '\ue767' },
  { key: 'SHOP_CAR', name: '购物车', icon: '\ue7b2' },
  { key: 'ORDERS', name: '我的订单', icon: '\ue7c2' },
] as const
/**
 * Taken from the table, so a new row there doesn't compile until `actions` has an entry for it.
 */
type Key = (typeof operations)[number]['key']

/** The actions on the item that a pop-up page is about. */
export function useOperations({
  articleId,
  articleType,
  circleId = '',
  operateList: permitted = ['REPORT'],
  isFavor: wasFavor = false,
}: OperateInfo) {
  const page = usePage()
  const item = { articleId, articleType }

  /** What the server lists of a key and the one that undoes it. */
  function useOwnerKeys(mark: 'top' | 'level', set: Key, undo: Key) {
    const listed = [set, undo].filter((key) => permitted.includes(key))
    // Being allowed to undo means that the mark is set: a list with 'DEL_TOP' starts as on. If the
    // mark has been taken off since, `present` says so and 'TOP' is offered instead. With both
    // keys or neither listed, the list stands as it is.
    const state = { on: listed.includes(undo) }
    const present = useMark(mark, () => ({ kind: articleType, id: articleId, state }))
    // The list came with the post; the owner may have pinned or featured it since.
    return computed(() => (listed.length === 1 ? [present.value.on ? undo : set] : listed))
  }
  const pinKeys = useOwnerKeys('top', 'TOP', 'DEL_TOP')
  const featureKeys = useOwnerKeys('level', 'LEVEL', 'DEL_LEVEL')

  // `isFavor` decides which key is shown and can change, while `wasFavor` stays as the pop-up was
  // opened and picks the call in `collect`.
  const isFavor = ref(wasFavor)
  const { setFavor, delFavor } = useFavor(() => ({ ...item, isFavor: wasFavor }))

  function isOffered(key: Key) {
    switch (key) {
      case 'TOP':
      case 'DEL_TOP':
        return pinKeys.value.includes(key)
      case 'LEVEL':
      case 'DEL_LEVEL':
        return featureKeys.value.includes(key)
      case 'COLLECT':
        // Favourites don't depend on `permitted`; exactly one of the two keys is offered at a
        // time.
        return !isFavor.value
      case 'DEL_COLLECT':
        return isFavor.value
      case 'EDIT':
        // The `!` in `EDIT` below relies on this check that the type has an editor.
        return permitted.includes(key) && articleType in contentEditors
      default:
        return permitted.includes(key)
    }
  }

  const closeIn = (ms: number) => setTimeout(page.close, ms)

  const manage = useAction(async (steps, key: OwnerOperation) => {
    // Without a truthy result the pop-up stays open.
    if (await managePost(steps, key, { circleId, ...item }, page)) closeIn(500)
  })

  // Declining the question ends it before any request. After success the notice and the wait both
  // last 500 ms; then the pop-up closes, followed by the page that opened it, if there is one.
  const remove = useAction(async ({ ask, wait }) => {
    if (!(await showModal({ title: '删除', content: '确定要删除吗？' }, page))) return
    const tell = () => emit('delectArticle', articleId, articleType)
    await ask(whenDeleted($motoApi.delArticle(articleId, articleType), tell), '删除失败')
    showToast('删除成功', { duration: 500 })
    await wait(500)
    page.close()
    page.opener?.close()
  })

  // Never reset: after the first accepted tap, further ones do nothing during the second until the
  // pop-up closes. A tap without a login returns earlier and doesn't use it up.
  let isClosing = false
  /** Adds the item to the favourites or takes it out, then closes the pop-up. */
  function collect() {
    if (!store.isLogin) return startLogin()
    if (isClosing) return
    isClosing = true
    closeIn(1000)
    if (articleType === 'STORE_ITEM') {
      // Goods are flipped here and the new value is announced, so false becomes true and true is
      // emitted. Other items go through `useFavor`.
      isFavor.value = !isFavor.value
      emit('setGoodsFavor', articleId, isFavor.value)
    } else if (wasFavor) delFavor()
    else setFavor()
  }

  function leaveFor(route: PageRoute) {
    if (!store.isLogin) return startLogin()
    page.close()
    void openPage(route)
  }

  const actions: Record<Key, () => unknown> = {
    IMAGESHARE() {
      page.close()
      // The event waits until the pop-up is gone.
      void page.gone.then(() => emit('shareWithImage'))
    },
    EDIT() {
      page.close()
      void openPage(contentEditors[articleType]!, { id: articleId })
    },
    DELETE: remove,
    TOP: () => manage('TOP'),
    DEL_TOP: () => manage('DEL_TOP'),
    LEVEL: () => manage('LEVEL'),
    DEL_LEVEL: () => manage('DEL_LEVEL'),
    COLLECT: collect,
    DEL_COLLECT: collect,
    REPORT: () => $openPage.openReport(articleId, articleType),
    EXIT_TEAM() {
      emit('EXIT_TEAM', articleId)
      page.close()
    },
    SHOP_CAR: () => leaveFor('pages/moto-goods/shop-car'),
    ORDERS: () => leaveFor('pages/moto-order/order-list'),
  }

  return {
    // A function rather than a fixed list, so each call reads the present marks and favourite
    // state.
    offered: () => operations.filter(({ key }) => isOffered(key)),
    operate: (key: Key) => void actions[key](),
  }
}
