/*
 * Gives the lottery page its ways to pass on an invitation, all built from the lottery in `info`
 * and one share code kept here. `shareWithWechat` and `copyshareCode` run through `withCode`,
 * which gets the code first and shows a toast instead of inviting if there is none. `prepare` can
 * be called earlier, so that a later tap finds the code ready.
 */
import type { Ref } from 'vue'
import { $openApi } from '@/api/open_api'
import { useAction } from '@/common/asking/action'
import { useChoice } from '@/common/asking/answer'
import { copyText } from '@/common/texts/copy_text'
import { $openPage } from '@/common/open_page'
import { squareOf } from '@/common/texts/picture_style'
import { useShare } from '@/common/user_operate/share'
import { writeClipboard } from '@/platform/clipboard'
import { on, showToast } from '@/runtime'
import { store } from '@/store'
import type { LotteryInfo } from '@/types/lottery'

/** Invites friends to help the rider. His share code tells the server for whom they help. */
export function useInvitation(info: Readonly<Ref<LotteryInfo | undefined>>) {
  const {
    data: shareCode,
    load,
    forget,
  } = useChoice(() =>
    $openApi.motorLottery.getPassshareCode({
      linkId: info.value!.lotteryId,
      type: 'MOTOR_LOTTERY',
    }),
  )
  // The code stands for one rider: kept past a logout, it would credit friends' help to the former
  // account.
  on('logout', forget)
  // A code already held is used again without a request; otherwise the result of `load` decides
  // whether `withCode` goes on.
  const prepare = async () => Boolean(shareCode.value) || load()

  /** Without a code the friend's help would be lost. */
  const withCode = (invite: () => Promise<unknown>) =>
    useAction(async ({ wait }) => {
      if (await wait(prepare())) await wait(invite())
      else showToast('获取口令失败，请稍后再试')
    })

  const picture = () => info.value?.lotteryImageUrls?.[0] ?? ''
  // A function, because `info` may still be undefined during setup; the lottery must be there once
  // it runs. Without a picture, `shareImageUrl` stays an empty string and `squareOf` is skipped.
  const { shareWeixin } = useShare(() => ({
    articleId: info.value!.lotteryId,
    articleType: 'MOTOR_LOTTERY',
    shareTitle: '我正在参与抽奖活动，邀请您帮我助力',
    shareContent: info.value!.lotteryTitle,
    shareImageUrl: picture() && squareOf(picture()),
    shareCode: shareCode.value,
  }))

  return {
    prepare,
    shareWithWechat: withCode(async () => {
      // A copied invitation of his own would be offered to the rider on his return.
      await writeClipboard('').catch(() => {})
      await shareWeixin()
    }),
    copyshareCode: withCode(async () => {
      const { lotteryTitle } = info.value!
      const text =
        `我正在参加 ${lotteryTitle}，${store.userInfo.nickName}邀请您助力 Quorvel暗号 ` +
        `#${shareCode.value}# \n复制此段文字打开Quorvelapp帮他助力吧！！`
      await copyText(text, '口令复制成功')
    }),
    // Does nothing until the lottery is there.
    openShare() {
      if (!info.value) return
      $openPage.openUserOperate({
        articleId: info.value.lotteryId,
        articleType: 'MOTOR_LOTTERY',
        shareImageUrl: picture(),
        shareTitle: 'QuorvelAPP抽奖活动',
        shareContent: info.value.lotteryTitle,
        shareCode: shareCode.value,
        showOperate: false,
      })
    },
  }
}
