import { ref, watch } from 'vue'
import { usePage } from '@/runtime'

/** A bar over a header picture: light keys and status-bar text until it turns white. */
export function useNavMode(mode: () => string, fontColor: () => string) {
  const { state } = usePage()
  const opacity = ref(0)
  const color = ref(fontColor())
  watch(fontColor, (chosen) => (color.value = chosen))
  watch(
    mode,
    (now) => {
      if (now !== 'white' && now !== 'transparent') return
      const white = now === 'white'
      state.lightStatusBar = !white
      opacity.value = white ? 1 : 0
      color.value = white ? '#000' : fontColor()
    },
    { immediate: true },
  )
  return { opacity, color }
}
