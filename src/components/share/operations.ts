import { computed, ref } from 'vue'
import { $motoApi } from '@/api/moto_api'
import { startLogin } from '@/api/session'
import { confirmed, useAction } from '@/common/action'
import { useMark } from '@/common/marks'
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
  { key: 'TOP', name: '置顶', icon: '\ue78d', mark: 'top', on: false },
  { key: 'DEL_TOP', name: '取消置顶', icon: '\ue78c', mark: 'top', on: true },
  { key: 'LEVEL', name: '加精', icon: '\ue78e', mark: 'level', on: false },
  { key: 'DEL_LEVEL', name: '取消加精', icon: '\ue78f', mark: 'level', on: true },
  { key: 'COLLECT', name: '收藏', icon: '\ue635', mark: 'favor', on: false },
  { key: 'COLLECT', name: '取消收藏', icon: '\ue636', mark: 'favor', on: true, color: '#ff6100' },
  { key: 'REPORT', name: '举报', icon: '\ue610' },
  { key: 'EXIT_TEAM', name: '退出组队', icon: '\ue767' },
  { key: 'SHOP_CAR', name: '购物车', icon: '\ue7b2' },
  { key: 'ORDERS', name: '我的订单', icon: '\ue7c2' },
] as const
type Key = (typeof operations)[number]['key']

/** What a rider can do to the item that a pop-up page is about. */
export function useOperations({ articleId, articleType, circleId = '', ...info }: OperateInfo) {
  const page = usePage()
  const item = { articleId, articleType }
  const allowed = (info.operateList ?? ['REPORT']).filter(
    (key) => key !== 'EDIT' || articleType in contentEditors,
  )
  const isFavor = ref(info.isFavor ?? false)
  const { setFavor, delFavor } = useFavor(() => ({ ...item, isFavor: info.isFavor }))

  const closeIn = (ms: number) => setTimeout(page.close, ms)

  // The page below keeps the list that its post came with, also after a change made here.
  function useTurned(mark: 'top' | 'level', set: string, undo: string) {
    const on = allowed.includes(undo) || (allowed.includes(set) ? false : undefined)
    const state = useMark(mark, () => ({ kind: articleType, id: articleId, state: { on } }))
    return computed(() => state.value.on)
  }
  const isOn = {
    favor: isFavor,
    top: useTurned('top', 'TOP', 'DEL_TOP'),
    level: useTurned('level', 'LEVEL', 'DEL_LEVEL'),
  }

  const manage = useAction(async (steps, key: OwnerOperation) => {
    if (await managePost(steps, key, { circleId, ...item }, page)) closeIn(500)
  })

  const remove = useAction(async ({ ask, wait }) => {
    if (!(await showModal({ title: '删除', content: '确定要删除吗？' }, page))) return
    const tell = () => emit('delectArticle', articleId, articleType)
    await ask(confirmed($motoApi.delArticle(articleId, articleType), tell), '删除失败')
    showToast('删除成功', { duration: 500 })
    await wait(500)
    page.close()
    page.opener?.close()
  })

  let chosen = false
  function collect() {
    if (!store.isLogin) return startLogin()
    if (chosen) return
    chosen = true
    closeIn(1000)
    if (articleType === 'STORE_ITEM') {
      isFavor.value = !isFavor.value
      emit('setGoodsFavor', articleId, isFavor.value)
      return
    }
    if (info.isFavor) delFavor()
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
    REPORT: () => $openPage.openReport(articleId, articleType),
    EXIT_TEAM() {
      emit('EXIT_TEAM', articleId)
      page.close()
    },
    SHOP_CAR: () => leaveFor('pages/moto-goods/shop-car'),
    ORDERS: () => leaveFor('pages/moto-order/order-list'),
  }

  return {
    offered: () =>
      operations.filter((entry) =>
        'mark' in entry ? isOn[entry.mark].value === entry.on : allowed.includes(entry.key),
      ),
    operate: (key: Key) => void actions[key](),
  }
}
