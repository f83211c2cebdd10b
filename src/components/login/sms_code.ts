import { computed, ref } from 'vue'
import { $api } from '@/api/api'
import { useCountdown } from '@/common/countdown'
import { showToast, storage } from '@/runtime'

const pause = 60
const end = ref(storage.get('sms-code') ?? 0)

function start() {
  end.value = Date.now() + pause * 1000
  storage.set('sms-code', end.value)
}

/** Asks for SMS codes; the minute between two of them runs on from page to page. */
export function useSmsCode() {
  const seconds = useCountdown(() => end.value)
  /** 0 once the next code can be asked for, or when the phone's clock was put back. */
  const wait = computed(() => (seconds.value > pause ? 0 : seconds.value))

  async function send(phone: number | string) {
    const { code } = await $api.sendSMS({ phone }).catch(() => ({ code: 0 }))
    if (code === 200) {
      showToast('验证码已发送')
      start()
    } else if (code !== 402) showToast('验证码发送失败')
    return code === 200
  }

  return { wait, start, send }
}
