import { emit, usePage } from '@/runtime'
import type { MotorModelRow, TypeChoice } from '@/types/model'

/** Hands a choice to the page that asked for it, once, and closes the selector. */
export function useModelAnswer() {
  const page = usePage()
  let isDone = false

  function once(send: () => void) {
    if (isDone) return
    isDone = true
    send()
    page.close()
  }
  const infoOf = ({ modelImageUrl, brandName, modelName, modelId, isTest }: MotorModelRow) => ({
    modelImageUrl,
    brandName,
    modelName,
    modelId,
    isTest,
  })
  return {
    once,
    answerModel: (model: MotorModelRow) => once(() => emit('select_model', infoOf(model))),
    answerMotor: (model: MotorModelRow, choice: TypeChoice) =>
      once(() => emit('select_motor', { ...infoOf(model), ...choice })),
  }
}
