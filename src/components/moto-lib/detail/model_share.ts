/*
 * Gives a page the function that opens the share menu of its model, and listens for the event that
 * asks for a poster. That event fetches the equipment of the model first and then opens the poster
 * page with it. Both paths read `model.value` only when they run, so a record that arrives after
 * setup is still used.
 */
import type { Ref } from 'vue'
import { $openApi } from '@/api/open_api'
import { useAction } from '@/common/asking/action'
import { $openPage } from '@/common/open_page'
import { squareOf } from '@/common/texts/picture_style'
import { on, openPage, usePage } from '@/runtime'
import type { MotorModelInfo } from '@/types/model'
import { priceLine } from './model_texts'

/** Opens the menu of a model; "图片分享" there leads to its poster. */
export function useModelShare(model: Readonly<Ref<MotorModelInfo>>) {
  const page = usePage()

  const openPoster = useAction(async ({ ask }) => {
    const { modelId, motorTestValueList, brandName, modelName, newMotorType } = model.value
    const { rankMapList, modelClass, modelImage, motorParams } = model.value
    // The other fields were read before this wait, so the poster shows the model as it was when
    // the poster was asked for.
    const motorShareConfigures = await ask(
      $openApi.motorLib.getShareMotorConfigures({ modelId }),
      '分享失败',
    )
    const motoData = {
      motorTestValueList,
      brandName,
      modelName,
      newMotorType,
      rankMapList,
      modelClass,
      modelImage,
      motorParams,
      motorShareConfigures,
    }
    void openPage('pages/moto-lib/model-image-share', { motoData })
  })
  // All pages get this event, after the pop-up has closed: only the one in front had opened it.
  on('shareWithImage', () => {
    if (page.shown) void openPoster()
  })

  return function openAction(isFavor: boolean) {
    const { modelId, modelImage, brandName, modelName } = model.value
    // The model from `useModelRecord` has id 0 until its record has come; the menu doesn't open
    // before that.
    if (!modelId) return
    $openPage.openUserOperate({
      articleId: modelId,
      articleType: 'MOTOR_MODEL',
      shareImageUrl: squareOf(modelImage),
      shareTitle: `${brandName} ${modelName} - 车型详情`,
      shareContent: priceLine(model.value),
      operateList: ['IMAGESHARE'],
      circleId: '',
      isFavor,
    })
  }
}
