/*
 * Builds one rider's drafts as the module loads. Rows pair an article type with the editor's
 * state, helpers give that state its shape for posts and vehicle offers, and the last step numbers
 * and dates the rows and turns objects into JSON. Position therefore decides id and age: the first
 * row is 1001 and five hours old, the second 1002 and ten.
 */
import { licence } from './listings'
import { picture } from './pictures'

export interface Draft {
  draftId: number
  by: string
  articleType: string
  /** The editor's state, as the app sent it. */
  draftData: string
  at: number
}

/**
 * JSON.stringify leaves out an undefined status, so a block made without one has no such key in
 * the stored draft.
 */
const block = (contextClass: number, context: string, id: number, status?: string) => ({
  contextClass,
  context,
  id,
  status,
})
/**
 * An empty picture adds no block, while an empty text still gives one. more is spread last and
 * replaces whole lists: a contentList in it discards the blocks made from texts and picture.
 */
const written = (title: string, texts: string, picture: string, more?: object) => ({
  circle: null,
  contentList: [block(1, texts, 1), ...(picture ? [block(2, picture, 2)] : [])],
  location: null,
  title,
  autoJoinCircle: true,
  articleClassObj: null,
  topicTagIdList: [],
  voteInfo: { editFlag: false, voteItemList: [] },
  modifyInfo: { editFlag: false, modifyItemList: [] },
  ...more,
})

const places = ['云岭', '青石湖', '风车山脊', '老码头', '枫林', '东滩', '梯田']
const themes = ['的早晨', '夜骑记', '哪里能加油', '怎么走不堵', '拍照机位', '雨天版']

/** An address on the phone, as an upload that never ended leaves it. */
const local = 'file:///storage/emulated/0/DCIM/IMG_2041.jpg'

const post = { type: 1, selcetTopicList: [] }
const longPost = { type: 2, selectTopicList: [] }

const services = ['包过户', '可小刀', '随时看车', '送改件', '无倒无摔']
/**
 * status concerns the licence photo alone; anything but "success" pairs it with the address on the
 * phone. secondReq overrides the defaults, but selectService doesn't follow it: its chosen entry,
 * id 1, matches the default serviceList.
 */
const offer = (secondReq: object, name: string, status = 'success') => ({
  modelInfo: {
    modelId: 106,
    brandName: 'ARDVIK',
    modelName: '山脊 450',
    modelImageUrl: picture('b6'),
  },
  secondReq: {
    modelId: 106,
    title: 'ARDVIK 山脊 450',
    price: '18800',
    imageList: [],
    serviceList: [1],
    ...secondReq,
  },
  modelImageList: [{ url: picture(name), status: 'success' }],
  registerImageList: [{ url: status === 'success' ? licence : local, status }],
  selectService: services.map((title, i) => ({ title, id: i + 1, selectd: i === 0 })),
})

/**
 * A string is stored as it stands, which allows for a draft that isn't valid JSON. The order
 * matters: a row put in before the eighth would shift the ids, and lostDraft would no longer mean
 * the one titled 云岭拍照机位.
 */
const rows: [articleType: string, content: object | string][] = [
  [
    'CIRCLE',
    written('换胎记录', '旧胎还剩两毫米，拍照留念。', picture('g6'), {
      ...post,
      selcetTopicList: ['改装避坑', '摩旅装备清单', '改装避坑'],
      topicTagIdList: [826, 821, 826],
    }),
  ],
  [
    'CIRCLE_BIG_ARTICLE',
    written('环线第一天', '早上五点的加油站只有我和一只猫。', '', {
      ...longPost,
      contentList: [
        block(1, '早上五点的加油站只有我和一只猫。', 1),
        block(2, local, 2, '上传中...'),
        block(1, '', 3),
      ],
    }),
  ],
  ['CIRCLE', written('', '', '', post)],
  ...places.flatMap((place, i) =>
    themes.map((theme, j): [string, object] => {
      // Place 1 with theme 4 adds up to 5, so draft 1014 is a long post.
      const long = (i + j) % 5 === 0
      // No picture where the sum is divisible by 3. Otherwise the remainder keeps the name within
      // s1 to s14: place 1 with theme 4 gets s11.
      const image = (i + j) % 3 ? picture(`s${1 + ((i * 6 + j) % 14)}`) : ''
      const text = `${place}去过三次了，这次把路线和时间都记下来，写到一半先存着。`
      return [
        long ? 'CIRCLE_BIG_ARTICLE' : 'CIRCLE',
        written(place + theme, text, image, long ? longPost : post),
      ]
    }),
  ),
  [
    'CIRCLE_ISSUE',
    {
      content: '冬天停两个月，油箱要加满还是放空？',
      images: [{ url: picture('g5'), status: 'success' }],
      circle: { circleId: 302, circleName: '杭州骑行圈' },
    },
  ],
  [
    'CIRCLE_ISSUE',
    { content: '这个接头是哪里的？', images: [{ url: local, status: 'uploading' }], circle: {} },
  ],
  ['CIRCLE_ISSUE', '{"content":"这份草稿存坏了'],
  ['SECOND', offer({ type: 1, context: '陪我走过两万公里。', registerTime: '2022-05-01' }, 'b6')],
  [
    'REVIEW',
    {
      reviewInfo: { motorId: 10601, modelId: 106, isOwner: false },
      modelInfo: {
        modelId: 106,
        motorId: 10601,
        brandName: 'ARDVIK',
        modelName: '山脊 450',
        typeName: '2024款 标准版',
        modelImageUrl: picture('b6'),
      },
      reviewOtherItemList: [{ itemClass: 0, context: '碎石路上很稳，' }],
      reviewItemList: [
        {
          itemClass: 1,
          score: 8,
          context: '离地间隙很足。',
          imageList: [{ url: local, status: 'uploading' }],
        },
      ],
      usageTimeDate: '',
    },
  ],
  [
    'QUALITY',
    {
      title: '山脊 450 侧支架回弹慢',
      content: '停车时要踢两脚。',
      reportIssue: 304,
      reportClaim: 2,
      modelId: 106,
      motorInfo: { modelId: 106, brandName: 'ARDVIK', modelName: '山脊 450' },
      imageList: [],
      imageUrlList: [{ url: local, status: 'uploading' }],
    },
  ],
  ['SECOND', offer({ type: 2, context: '还没上牌就要出国了。' }, 'b16', 'uploading')],
]

const hour = 3_600_000

/** 45 of posts and long posts; 1008 can't be read. */
export const drafts: Draft[] = rows.map(([articleType, content], i) => ({
  draftId: 1001 + i,
  by: 'rider',
  articleType,
  draftData: typeof content === 'string' ? content : JSON.stringify(content),
  at: Date.now() - (i + 1) * 5 * hour,
}))

/** The server has lost its text. */
export const lostDraft = 1008
