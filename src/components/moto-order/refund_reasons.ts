export interface RefundReason {
  type: string
  name: string
}

const reasons: RefundReason[] = [
  { type: 'noReason', name: '七天无理由' },
  { type: 'quality', name: '质量问题' },
  { type: 'size', name: '尺寸不合适' },
  { type: 'apparence', name: '外观不合适' },
  { type: 'other', name: '其他' },
]

/** Only some goods can be returned without a reason. */
export const reasonsFor = (guarantees: string[] = []) =>
  guarantees.includes('SEVEN_DAY_NO_REASON') ? reasons : reasons.slice(1)
