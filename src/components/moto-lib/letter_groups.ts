import { known, useAnswer } from '@/common/asking/answer'
import { groupByLetter } from '@/common/texts/letters'
import type { MotorBrandInfo } from '@/types/model'

/** Brands for a list under letters, as the file host lists them. */
export const useLetterGroups = (read: () => Promise<MotorBrandInfo[]>) =>
  useAnswer(async () => known(groupByLetter(await read())))
