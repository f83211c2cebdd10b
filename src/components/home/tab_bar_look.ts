import { watch, type Ref } from 'vue'
import { tabBar } from '@/catalogue'
import { setTabStyle, usePage } from '@/runtime'

const icons = [
  '',
  'tabbar_icon_circleb',
  'tabbar_icon_modelsb',
  'tabbar_icon_goods_w',
  'tabbar_icon_userb',
]
const dark = {
  color: '#fff',
  background: '#252A34',
  icons: icons.map((name, i) => (name ? `/static/ui/v2/tab/${name}.png` : tabBar[i]!.icon)),
}

/** The bar is dark below a dark tab, and as usual on every other page. */
export function useTabBarLook(isDark: Ref<boolean>) {
  const { state } = usePage()
  watch(
    () => isDark.value && !state.covered,
    (now) => setTabStyle(now ? dark : {}),
    { immediate: true },
  )
  watch(isDark, (now) => (state.lightStatusBar = now))
}
