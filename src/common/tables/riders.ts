/*
 * Supplies fixed lists about riders: level privileges, interests and ready-made replies. An
 * interest gets its number from its place, so 改装 is 1 and 金卡纳 is 8, and its picture from its
 * encoded name. As profiles hold these numbers, a new interest belongs at the end; put in earlier,
 * it would shift all that follow.
 */
import { settings } from '@/settings'

/** Privileges of the user levels, in the order of the page. */
export const MOTO_USER_BENIFIT = [
  { privilege: 'SINGLE_CHAT', name: '私信聊天', isShow: true, icon: '\ue76a' },
  { privilege: 'MOTOR_CP', name: '匹配摩友', isShow: true, icon: '\ue768' },
  { privilege: 'VIP_TAG', name: '专属标签', isShow: true, icon: '\ue771' },
  { privilege: 'GOLD_COMSUME', name: '积分兑换', isShow: true, icon: '\ue76b' },
  { privilege: 'APPLY_CIRCLE_MASTER', name: '申请圈主', isShow: true, icon: '\ue766' },
  { privilege: 'CONTRIBUTION_WALL', name: '贡献墙', isShow: true, icon: '\ue76c' },
  { privilege: 'VIP_NICKNAME', name: '昵称高亮', isShow: true, icon: '\ue76f' },
  { privilege: 'OFFICIAL_ACTION', name: '官方活动', isShow: true, icon: '\ue770' },
  { privilege: 'VIP_SERVICE', name: '官方对接', isShow: true, icon: '\ue76e' },
  { privilege: 'CREATE_CIRCLE', name: '创建圈子', isShow: true, icon: '\ue71a' },
]

/** Riders' interests; a profile holds the `type` numbers. */
export const interests = [
  '改装',
  '复古',
  '越野',
  '摩旅',
  '赛道',
  '钓鱼',
  '摄影',
  '金卡纳',
  '露营',
].map((name, index) => ({
  name,
  type: index + 1,
  isChoose: false,
  imageUrl: `${settings.fileOrigin}/logo/${encodeURIComponent(name)}.jpg`,
}))

/**
 * Bare texts without codes. Most emoji count double in `length`: '🤙🤙🤙' has 6.
 */
export const quickReplies = [
  '帅',
  '哈哈',
  '🤙🤙🤙',
  '🐮🍺',
  '有点东西',
  '学习参考一下',
  '梦中情车',
  'KTM天下第一',
  '大冤种🤣',
  '还不错哦',
  '666',
  '栓Q🥰',
  '芭比Q了',
]
