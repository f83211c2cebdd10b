import { computed, onScopeDispose, ref } from 'vue'
import { $api } from '@/api/api'
import { showToast, storage } from '@/runtime'

const pause = 60_000
const now = ref(Date.now())
const end = ref(storage.get('sms-code') ?? 0)

function start() {
  now.value = Date.now()
  end.value = now.value + pause
  storage.set('sms-code', end.value)
}

/** Asks for SMS codes; the minute between two of them runs on from page to page. */
export function useSmsCode() {
  const timer = setInterval(() => (now.value = Date.now()), 500)
  onScopeDispose(() => clearInterval(timer))

  /** Seconds; 0 once the next code can be asked for. */
  const wait = computed(() => {
    const left = end.value - now.value
    return left > 0 && left <= pause ? Math.ceil(left / 1000) : 0
  })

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
