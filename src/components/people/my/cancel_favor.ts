import { $api } from '@/api/api'
import { $openApi } from '@/api/open_api'
import { isLost } from '@/api/refusal'
import { changeMark } from '@/common/asking/marks'
import { emit, on, showModal, showToast } from '@/runtime'
import type { ReleaseCard } from '@/types/content'

/** Goods are known by their code alone. */
const idOf = ({ id, itemCode }: ReleaseCard) => itemCode ?? id

/** Tells the rows of a list of favourites apart. */
export const favorKey = (row: ReleaseCard) => `${row.type}-${idOf(row)}`

/** Keeps a list of favourites up to date, wherever the rider adds or removes one. */
export function followFavors(remove: (keys: string[]) => void, reload: () => void) {
  on('delFavor', ({ articleType, articleId }) => remove([`${articleType}-${articleId}`]))
  on('setFavor', reload)
}

/** Takes a favourite away once the rider has agreed. */
export async function cancelFavor(row: ReleaseCard) {
  if (!(await showModal({ title: '提示', content: '确定要取消收藏吗？' }))) return
  const { type, itemCode } = row
  const articleId = idOf(row)
  await changeMark('favor', type, articleId, async () => {
    const call = itemCode
      ? $openApi.motorStoreOperate.delFavorItem(itemCode)
      : $api.unfavorV2({ type, linkId: articleId })
    const answer = await call
    if (isLost(answer)) return answer
    if (answer.code === 200) emit('delFavor', { articleId, articleType: type })
    else showToast(`操作失败 \n${answer.message}`)
  })
}
