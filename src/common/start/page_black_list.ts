import type { PageRoute } from '@/routes'

/** Over these pages no start-up ad opens. */
export const adFreePages: readonly PageRoute[] = [
  'pages/common/modal/operate',
  'pages/common/modal/passshare',
  'pages/common/modal/share',
  'pages/common/modal/update',
  'pages/common/login/login-bind-phone',
  'pages/common/login/login-sms',
  'pages/common/ad',
]

/** Over these pages a tapped push or a share code opens nothing. */
export const PAGE_BLACK_LIST: readonly string[] = [
  ...adFreePages,
  'pages/common/chat/group-chat',
  'pages/common/chat/single-chat',
  'pages/common/popup-lottery-help',
] satisfies PageRoute[]
