import { startLogin } from '@/api/session'
import { $openPage } from '@/common/open_page'
import type { PageRoute } from '@/routes'
import { openPage } from '@/runtime'
import { store } from '@/store'

const guide = 1978

const openAsMember = (route: PageRoute) => () =>
  store.isLogin ? void openPage(route) : startLogin()

/** The ways from the market, with the icon of the vehicle tab and that of the market's own pages. */
export const quickAction = [
  {
    name: '我要卖车',
    icons: ['image/menu_icon_carsale', 'ui/v2/second/sh'],
    open: openAsMember('pages/article-pub/second-article'),
  },
  {
    name: '我的收藏',
    icons: ['ui/v2/my/mine_icon_mark', 'ui/v2/second/road'],
    open: openAsMember('pages/moto-second/favor-second'),
  },
  {
    name: '我的发布',
    icons: ['image/menu_icon_published', 'ui/v2/second/circle_rank'],
    open: openAsMember('pages/moto-second/pub-second'),
  },
  {
    name: '使用说明',
    icons: ['image/menu_icon_instructions', 'ui/v2/second/local'],
    open: () => $openPage.openArticle(guide, 'ARTICLE'),
  },
  {
    name: '反馈建议',
    icons: ['image/menu_icon_feedback', 'ui/v2/second/my_circle'],
    open: () => void openPage('pages/common/feedback'),
  },
]
