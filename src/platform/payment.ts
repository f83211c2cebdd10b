import { registerPlugin } from '@capacitor/core'
import { phoneOnly } from './phone_only'

interface AlipayPlugin {
  /** Rejects unless the payment was made. */
  pay(order: { prepay: string }): Promise<object>
}
const alipay = registerPlugin<AlipayPlugin>('Alipay')

/** Pays an order in Alipay with the text that the server issued for it. */
export const payByAlipay = (prepay: string) =>
  phoneOnly({
    name: 'alipay',
    title: '支付宝付款',
    run: () => alipay.pay({ prepay }),
    sample: {},
  })
