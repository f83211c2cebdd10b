import { asMember } from '@/common/as_member'
import type { PageRoute } from '@/routes'
import { showToast, usePage } from '@/runtime'

/**
 * Opens an editor in place of the pop-up that offers it; the pop-up waits while a guest logs in.
 */
export function useMemberEditor() {
  const page = usePage()
  return (route: PageRoute) => void asMember(() => page.replace(route))
}

/** Things that riders can add to the map. */
export function useMapEntries() {
  const openEditor = useMemberEditor()
  return [
    {
      title: '创建打卡点',
      subtitle: '成为打卡点创建者',
      picture: 'popups_icon_marks',
      act: () => openEditor('pages/article-pub/point-base'),
    },
    {
      title: '创建路书',
      subtitle: '分享你的骑行路线',
      picture: 'popups_icon_route',
      act: () => showToast('请更新至最新版本,才可使用此功能'),
    },
  ]
}
