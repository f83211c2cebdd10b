import { openMine } from '@/common/as_member'
import { $openPage } from '@/common/open_page'
import { openPage } from '@/runtime'

const guide = 1978

/** The ways from the market, with the icon of the vehicle tab and that of the market's own pages. */
export const quickAction = [
  {
    name: '我要卖车',
    icons: ['image/menu_icon_carsale', 'ui/v2/second/sh'],
    open: () => void openMine('pages/article-pub/second-article'),
  },
  {
    name: '我的收藏',
    icons: ['ui/v2/my/mine_icon_mark', 'ui/v2/second/road'],
    open: () => void openMine('pages/moto-second/favor-second'),
  },
  {
    name: '我的发布',
    icons: ['image/menu_icon_published', 'ui/v2/second/circle_rank'],
    open: () => void openMine('pages/moto-second/pub-second'),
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
