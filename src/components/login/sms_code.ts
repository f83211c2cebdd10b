import { computed, ref } from 'vue'
import { $api } from '@/api/api'
import { whenConfirmed, useAction } from '@/common/asking/action'
import { useCountdown } from '@/common/timing/countdown'
import { now } from '@/platform/clock'
import { showToast, storage } from '@/runtime'

/** Seconds between two codes. */
const pause = 60
const pauseEnd = ref(storage.get('sms-code') ?? 0)

function startPause() {
  pauseEnd.value = now() + pause * 1000
  storage.set('sms-code', pauseEnd.value)
}

/** Asks for SMS codes; the minute between two of them runs on from page to page. */
export function useSmsCode() {
  const seconds = useCountdown(() => pauseEnd.value)
  /** 0 once the next code can be asked for, or when the phone's clock was put back. */
  const secondsLeft = computed(() => (seconds.value > pause ? 0 : seconds.value))
  /** On the key that asks for a code. */
  const tips = computed(() =>
    secondsLeft.value ? `${secondsLeft.value}秒后重新获取` : '获取验证码',
  )

  /** True once the code is on its way. */
  const send = useAction(async ({ ask }, phone: number | string) => {
    await ask(whenConfirmed($api.sendSMS({ phone }), startPause), '验证码发送失败')
    showToast('验证码已发送')
    return true
  })

  return { secondsLeft, tips, startPause, send }
}
