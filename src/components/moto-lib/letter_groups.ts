import { known, useAnswer } from '@/common/answer'
import { groupByLetter } from '@/common/letters'
import type { MotorBrandInfo } from '@/types/model'

/** Brands for a list under letters, as the file host lists them. */
export const useLetterGroups = (read: () => Promise<MotorBrandInfo[]>) =>
  useAnswer(async () => known(groupByLetter(await read())))
