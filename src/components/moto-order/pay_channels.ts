export interface PayType {
  type: string
  name: string
  icon: string
}

export const payTypes: PayType[] = [
  { type: 'ALI_PAY', name: '支付宝', icon: '/static/image/pay_icon_alipay.png' },
  { type: 'WX_PAY', name: '微信支付', icon: '/static/image/pay_icon_weipay.png' },
]

/** The channels that an order can be paid with, in our order. */
export const offeredPayTypes = (supported: string[] = []) =>
  payTypes.filter(({ type }) => supported.includes(type))

export const payTypeName = (channel?: string) =>
  payTypes.find(({ type }) => type === channel)?.name ?? ''
