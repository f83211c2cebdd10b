import { showToast } from '@/runtime'

/** For a tap on what hasn't come yet: a page says neither that there is none nor that the line is dead. */
export const tellNotLoaded = () => showToast('还没有加载完成，请稍候')
