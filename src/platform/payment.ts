import { registerPlugin } from '@capacitor/core'
import { settings } from '@/settings'
import { phoneOnly } from './phone_only'
import { isPhone } from './shell'

interface AlipayPlugin {
  /** Rejects unless the payment was made. */
  pay(order: { prepay: string }): Promise<object>
}
const alipay = registerPlugin<AlipayPlugin>('Alipay')

/** Pays an order in Alipay with the text that the server issued for it. */
export async function payByAlipay(prepay: string) {
  if (settings.dev && !isPhone) return (await import('./dev/alipay')).playAlipay(prepay)
  return phoneOnly({
    name: 'alipay',
    title: '支付宝付款',
    run: () => alipay.pay({ prepay }),
    sample: {},
  })
}
