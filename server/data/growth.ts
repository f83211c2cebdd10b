/**
 * Holds the sample data behind levels, tasks and points. Position carries meaning in `levels`: the
 * index is the level, so the eight rows become M0 to M7, and a row inserted in the middle shifts
 * what every later level grants. `userLevels` joins each level with the `privileges` whose `from`
 * it has reached. `userTasks` and `goldChanges` stand apart from that: the first sorts tasks into
 * lists, some sharing the same task object, and the second is a log dated backwards from the
 * moment of loading.
 */
const levels: [name: string, exp: number][] = [
  ['新手上路', 0],
  ['初识油门', 100],
  ['通勤骑士', 500],
  ['周末骑士', 1500],
  ['跑山好手', 4000],
  ['摩旅达人', 10_000],
  ['领航者', 25_000],
  ['传奇骑士', 60_000],
]

/** From which level on a privilege is granted, and how often it may be used there. */
const privileges: [type: string, name: string, from: number, count?: (level: number) => number][] =
  [
    ['SINGLE_CHAT', '私信聊天', 1, (level) => level * 5],
    ['MOTOR_CP', '匹配摩友', 1, (level) => (level < 7 ? level + 1 : 0)],
    ['VIP_TAG', '专属标签', 2],
    ['GOLD_COMSUME', '积分兑换', 2],
    ['APPLY_CIRCLE_MASTER', '申请圈主', 4],
    ['CONTRIBUTION_WALL', '贡献墙', 4],
    ['VIP_NICKNAME', '昵称高亮', 5],
    ['OFFICIAL_ACTION', '官方活动', 5],
    ['VIP_SERVICE', '官方对接', 6],
    ['CREATE_CIRCLE', '创建圈子', 6, () => 1],
  ]
/**
 * Covers every privilege whatever the level, in the order of `privileges`; what a level really has
 * stands in `grants` of `userLevels`.
 */
export const privilegeNames = privileges.map(([privilegeType, privilegeName]) => ({
  privilegeType,
  privilegeName,
}))

/** M0 grants nothing. */
export const userLevels = levels.map(([levelName, exp], level) => ({
  level: `M${level}`,
  levelName,
  exp,
  grants: privileges
    .filter(([, , from]) => level >= from)
    .map(([privilege, , , count]) => ({ privilege, limitCount: count?.(level) ?? 0 })),
}))

interface Task {
  taskName: string
  taskInfo: string
  taskButton: string
  taskPathType: number
  taskPathUrl: string
  taskIsFinish: boolean
  /**
   * Progress towards `limitCount`. Nothing derives `taskIsFinish` from the two, so a finished task
   * must set all of them in agreement, as `comment` does with 3 of 3.
   */
  isFinishCount: number
  limitCount: number
  limitTimeUnit: 'DAY' | 'UNLIMITED'
  exp: number
  gold: number
  day: string
}

/**
 * Fills in a daily task that is done once for 5 exp and 10 gold. `more` is spread last and wins
 * over each default. The path is passed without its leading slash, which is added here; an empty
 * path therefore becomes "/".
 */
const task = (
  taskName: string,
  taskInfo: string,
  taskButton: string,
  taskPathUrl: string,
  more?: Partial<Task>,
): Task => ({
  taskName,
  taskInfo,
  taskButton,
  taskPathType: 1,
  taskPathUrl: `/${taskPathUrl}`,
  taskIsFinish: false,
  isFinishCount: 0,
  limitCount: 1,
  limitTimeUnit: 'DAY',
  exp: 5,
  gold: 10,
  day: '',
  ...more,
})
/**
 * `as const` keeps the literal type; widened to string, the unit would no longer fit
 * `Partial<Task>`.
 */
const once = { limitTimeUnit: 'UNLIMITED' as const, exp: 20, gold: 50 }

/**
 * The same object stands in `tasksByDay` and `goldTasks`, so changing it in place shows in both.
 */
const post = task('发布动态', '分享今天的骑行', '去发布', 'pages/article-pub/circle-article', {
  limitCount: 3,
  isFinishCount: 1,
  day: '每天',
})
const comment = task('发表评论', '和摩友聊两句', '去评论', 'pages/main/circle', {
  taskPathType: 2,
  limitCount: 3,
  isFinishCount: 3,
  taskIsFinish: true,
})
const profile = task(
  '完善用户信息',
  '头像、昵称、生日都写上',
  '去完善',
  'pages/common/setting/account',
  once,
)

const signIn = task('每日签到', '连续签到奖励更多', '去签到', 'pages/common/user/task-center')
const like = task('点赞动态', '为喜欢的内容点赞', '去点赞', 'pages/main/home', {
  taskPathType: 2,
  limitCount: 3,
})

/** By the name under which a page gets them. */
export const userTasks = {
  tasksByDay: [
    signIn,
    post,
    comment,
    like,
    task('浏览文章', '读一篇今天的资讯', '去看看', 'pages/main/home', { taskPathType: 2 }),
    task('邀请摩友', '把社区介绍给朋友', '去邀请', '', { taskPathType: 0 }),
  ],
  tasksByNewUser: [
    profile,
    task('绑定手机号', '账号更安全', '去绑定', 'pages/common/login/login-bind-phone', {
      ...once,
      taskIsFinish: true,
    }),
    task('添加爱车', '把车停进车库', '去添加', 'pages/common/user/moto-car-owner', once),
    task('加入圈子', '找到同款车友', '去加入', 'pages/main/circle', { ...once, taskPathType: 2 }),
    task(
      '实名认证',
      '认证后可申请创作者',
      '去认证',
      'pages/common/user/user-realname-verify',
      once,
    ),
  ],
  tasksByPoint: [
    task('提交骑行点', '补充一个好去处', '去提交', 'pages/moto-point/point-my-build'),
    task('车型评分', '说说你的用车感受', '去评分', 'pages/main/lib', { taskPathType: 2 }),
    task('回答问题', '帮新手解决困惑', '去回答', 'pages/main/circle', {
      taskPathType: 2,
      limitCount: 3,
    }),
  ],
  goldTasks: [
    signIn,
    post,
    profile,
    comment,
    task('发布小视频', '十五秒就够', '去发布', 'pages/article-pub/circle-short-video'),
    task('我的创作', '看看今天的数据', '去看看', 'pages/common/user/creative-center'),
    like,
  ],
}

/** A change of a rider's points or of his growth value. */
export interface GoldChange {
  by: string
  name: string
  at: number
  /**
   * An entry of `goldChanges` has either `gold` or `exp`. Test for undefined, not for truth, since
   * a refunded activity counts as a points change of 0.
   */
  gold?: number
  exp?: number
}

const changes: [name: string, gold: number][] = [
  ['发布动态', 10],
  ['积分兑换', -200],
  ['分享文章', 5],
  ['每日签到', 10],
  ['活动报名（已退回）', 0],
]
const growth = ['发布动态', '发表评论', '骑行打卡', '点赞动态', '浏览文章']
/**
 * Steps of seven hours back from loading: index 0 is 7 hours ago, index 24 is 175. Both runs in
 * `goldChanges` count from 0 again, so their times overlap.
 */
const at = (i: number) => Date.now() - (i + 1) * 7 * 3_600_000

/** The newest first. */
export const goldChanges: GoldChange[] = [
  ...Array.from({ length: 25 }, (_, i) => {
    const [name, gold] = changes[i % changes.length]
    return { by: 'rider', name, gold, at: at(i) }
  }),
  ...Array.from({ length: 10 }, (_, i) => ({
    by: 'rider',
    name: growth[i % growth.length],
    exp: i === 4 ? -5 : 5,
    at: at(i),
  })),
]
