/*
 * Lists the shortcuts out of the second-hand market as plain records: a name, two icons and an
 * `open` function. The entries for selling, favourites and own listings go through `openMine`; the
 * guide and the feedback page do not.
 */
import { openMine } from '@/common/as_member'
import { $openPage } from '@/common/open_page'
import { openPage } from '@/runtime'

const guide = 1978

/** The ways from the market, which have other icons on the vehicle tab. */
export const quickAction = [
  {
    name: '我要卖车',
    tabIcon: 'image/menu_icon_carsale',
    icon: 'ui/v2/second/sh',
    // `void` drops the promise, so a caller can't wait for the page.
    open: () => void openMine('pages/article-pub/second-article'),
  },
  {
    name: '我的收藏',
    tabIcon: 'ui/v2/my/mine_icon_mark',
    icon: 'ui/v2/second/road',
    open: () => void openMine('pages/moto-second/favor-second'),
  },
  {
    name: '我的发布',
    tabIcon: 'image/menu_icon_published',
    icon: 'ui/v2/second/circle_rank',
    open: () => void openMine('pages/moto-second/pub-second'),
  },
  {
    name: '使用说明',
    tabIcon: 'image/menu_icon_instructions',
    icon: 'ui/v2/second/local',
    open: () => $openPage.openArticle(guide, 'ARTICLE'),
  },
  {
    name: '反馈建议',
    tabIcon: 'image/menu_icon_feedback',
    icon: 'ui/v2/second/my_circle',
    open: () => void openPage('pages/common/feedback'),
  },
]
