import { settings } from '@/settings'
import { articleBase } from './base'

/** The maker's mini program shows the code of a WeChat group, or with 1 that of its own staff. */
export const openQrCode = (uuid: string | number) =>
  articleBase.openMiniProgram(
    settings.miniProgram,
    `/pages/main/qr-code?uuid=${encodeURIComponent(uuid)}`,
  )
