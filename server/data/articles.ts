/*
 * Gathers all content, whatever its kind, into the one list `articles`. Videos, questions, reviews
 * and quality reports are written here through small builders on top of `article`; the rest comes
 * from neighbouring modules. A builder sets the defaults of its kind and spreads `more` last, so a
 * record states only where it differs. Many records differ on purpose in awkward ways, with
 * missing, empty or very large values.
 */
import { type Article, article } from './article'
import { faults } from './faults'
import { goodsReviews } from './goods_reviews'
import { listings } from './listings'
import { moreQuestions } from './more_questions'
import { films, news } from './news'
import { ownersTalk } from './owners'
import { picturePosts } from './picture_posts'
import { pictures } from './pictures'
import { pointScores } from './point_scores'
import { posts } from './posts'
import { ratings } from './ratings'
import { lake, nowhere, specialPosts } from './special_posts'

/**
 * Default video ids go up in steps of two and wrap after twenty reels: 37001 gives 9001, 37003
 * gives 9005, and 37021 is back at 9001. Comments follow the id as well, 1 to 4 of them: 37003
 * would get 4 but states 3.
 */
const reel = (id: number, by: string, title: string, name: string, more?: Partial<Article>) =>
  article('CIRCLE_VIDEO', id, by, title, '全程头戴拍摄，安全第一。', name, {
    circleId: 301,
    videoId: 9001 + (((id - 37001) * 2) % 40),
    comments: 1 + (id % 4),
    ...more,
  })

/**
 * An explicit undefined still overrides the builder's default: 37004 ends up in no circle and
 * 37005 has no video. Leaving the field out would give them circle 301 and a computed video id.
 * Cover sizes appear as strings in one and as undefined in the other.
 */
const reels = [
  reel(37001, 'ahui', '清晨第一个弯', 's12', { place: lake, comments: 7, topics: [820] }),
  reel(37002, 'laohe', '沿海公路横屏版', 's3', { videoId: 9002 }),
  reel(37003, 'rider', '雪山脚下的公路', 's8', { comments: 3 }),
  reel(37004, 'yunding', '云海倒放', 's5', {
    place: nowhere,
    likes: 0,
    comments: 999,
    favors: 1000,
    circleId: undefined,
    cover: { singleImageWidth: '1080', singleImageHeight: '1920' },
  }),
  reel(37005, 'longname', '风铃停在树下', 'b22', {
    videoId: undefined,
    cover: { singleImageWidth: undefined, singleImageHeight: undefined },
  }),
  reel(37006, 'tiechui', '', 's28', { text: '摔得很慢，所以没事。' }),
  reel(37007, 'qiqi', '掉头教学，一看就会', 's31'),
  reel(37008, 'saidao', '弯心在哪里', 's27'),
  reel(37009, 'momo', '雨衣三秒穿脱', 'a9'),
  reel(37010, 'gaoyuan', '牦牛过马路', 's8'),
  reel(37011, 'daqiang', '听声音猜毛病', 'b13'),
  reel(37012, 'bobo', '电摩起步有多快', 'b7'),
  reel(37013, 'kafei', '车把上的拿铁', 's26'),
  reel(37014, 'yupan', '后座绑鱼竿的正确方法', 's5'),
  reel(37015, 'zhaojie', '五十岁原地掉头成功', 's31', { circleId: 321 }),
  reel(37016, 'dawn', '隧道里的回声', 's12'),
  reel(37017, 'fugu', '一脚踹着火', 'b9'),
  reel(37018, 'beijixing', '十二台车列队出发', 's7'),
  reel(37019, 'nanfeng', '海风的声音', 's4'),
  reel(37020, 'luobo', '终于没有熄火', 'b18'),
  reel(37021, 'club', '本周活动花絮', 's2'),
  reel(37022, 'club', '远帆八百公里一日', 's3', { circleId: 318, isTop: true }),
]

/**
 * Questions have no title, only text. The number of comments is the remainder of the id by 6, so
 * 35003 gets 5 and 35004 would get 0 but states 3.
 */
const question = (id: number, by: string, text: string, names = '', more?: Partial<Article>) =>
  article('CIRCLE_ISSUE', id, by, '', text, names, { circleId: 1, comments: id % 6, ...more })

/**
 * The first question brings its own body, which takes the place of text and pictures, so its
 * opening sentence is repeated there. It also replaces the pictures made from the names, to add
 * the query to each address.
 */
const questions = [
  question(35001, 'rider', '烈风 500 冷车启动有嗒嗒声，热了就没了，正常吗？', 'b1 g5 g10', {
    // These addresses carry a query of their own.
    pictures: pictures('b1 g5 g10').map((address) => `${address}?from=ask&size=full`),
    body: [
      { contextClass: 1, context: '烈风 500 冷车启动有嗒嗒声，热了就没了，正常吗？' },
      { contextClass: 1, context: '机油是上个月换的，跑了六千公里。' },
    ],
    comments: 25,
  }),
  question(35002, 'luobo', '新手买车，第一年应该买什么保险？', 'b18', { solved: true, level: 1 }),
  question(35003, 'lin', '有没有人从云岭走过夜路？路灯多吗？', ''),
  question(35004, 'momo', '踏板车下雨天打滑，是轮胎还是胆子的问题？', 'b5 b15 g6 s6', {
    comments: 3,
  }),
  question(35005, 'plain', '过减速带应该站起来吗？', '', {
    comments: 0,
    card: { expandIssue: null },
  }),
  question(35006, 'xiaoman', '身高一六零，可以骑山脊 450 吗？', 'b6', { circleId: 321 }),
  question(35007, 'yupan', '尾箱装鱼，怎么除味？在线等。', 'g9', { solved: true }),
  question(35008, 'taotao', '跑高速和跑国道，哪个更省油？', ''),
  question(35009, 'rider', '换了刹车盘需要磨合多久？', 'g12'),
  question(35010, 'kafei', '冬天手冷，加热把手和暖手套选哪个？', 'g2 g3 g8'),
  question(35011, 'shiliu', '小轮子可以走碎石路吗？', 'b22'),
  question(35012, 'weekend', '首保一定要回店里做吗？', 'g5', { solved: true }),
  question(35013, 'club', '远帆怎么选三箱？答案都在这里', 'b3 g9', { circleId: 318, isTop: true }),
]

/**
 * `more` replaces the whole review object and is not merged into it. A record that gives its own
 * must repeat usageTime and mileage if it is to have them.
 */
const review = (id: number, by: string, modelId: number, text: string, names = '', more?: object) =>
  article('REVIEW', id, by, `骑了一段时间，说说它`, text, names, {
    modelId,
    review: { score: 8.4, usageTime: 8, mileage: 6200 },
    comments: id % 4,
    ...more,
  })

/**
 * 38003 gives only a score, so it has neither usage time nor mileage. Its previewText is empty
 * while that of 38004 is undefined: two different cases for whoever reads `card`.
 */
const reviews = [
  review(
    33002,
    'rider',
    101,
    '发动机低扭很足，城里不用总换挡。就是后座有点硬，家属有意见。',
    'b1',
    {
      review: { score: 7, usageTime: 12, mileage: 9400, price: 33_000 },
      comments: 0,
    },
  ),
  review(38002, 'ahui', 111, '油门很跟手，坐姿比想象中舒服。', 'b11 g13', {
    review: { score: 9, usageTime: 18, mileage: 21000 },
  }),
  review(38003, 'plain', 101, '', '', { review: { score: 6.5 }, card: { previewText: '' } }),
  review(38004, 'zhaojie', 106, '上山有劲，下山有底。', 'b6 s8 s10', {
    card: { previewText: undefined },
  }),
  review(38005, 'momo', 105, '一个月油费八十块，还要什么自行车。', 'b5'),
  review(38006, 'laohe', 103, '两千公里下来，腰没疼过。', 'b3 s4 s3'),
  review(38007, 'dawn', 101, '灯光不错，夜路放心。', ''),
  review(38008, 'workshop', 101, '保养空间大，换机滤不用拆护罩。', 'b1 g5'),
  review(38009, 'qiqi', 122, '轻，灵，可爱，跑不快。', 'b22'),
]

/**
 * Here too a given `quality` replaces the default entirely, so each record that sets it states
 * both issue and claim.
 */
const report = (id: number, by: string, title: string, text: string, names = '', more?: object) =>
  article('QUALITY', id, by, title, text, names, {
    modelId: 101,
    circleId: 1,
    quality: { issue: 301, claim: 2 },
    comments: id % 5,
    ...more,
  })

/**
 * Only the first report has contact details. 36002 has status 2, still under review, while the
 * others keep the published status 1 from `article`. 36004 brings its own expandQuality for the
 * card, and 36005 sets the same field to undefined.
 */
const reports = [
  report(
    36001,
    'rider',
    '仪表起雾，第三次了',
    '洗车后仪表内侧有水汽，换过一次密封圈。',
    'b1 g8 g14 b12',
    {
      quality: {
        issue: 302,
        claim: 2,
        contact: {
          userName: '林远',
          phone: '13800000001',
          wxNumber: 'linyuan_moto',
          address: '杭州市西湖区文三路 12 号',
          registerImage: '/media/scene-11.jpg',
        },
      },
    },
  ),
  report(36002, 'rider', '后刹异响等待检测', '低速时有规律的咯吱声。', 'g12', {
    status: 2,
    quality: { issue: 399, claim: 2 },
  }),
  report(
    36003,
    'lin',
    '大灯一年坏两次，终于换新',
    '厂家承认是一批次问题。',
    'b8 g14 s6 b9 b17 g8',
    {
      solved: true,
      modelId: 108,
      quality: { issue: 303, claim: 9 },
    },
  ),
  report(36004, 'dawn', '怠速忽高忽低', '热车后更明显。', 'b1 g5', {
    quality: { issue: 300, claim: 9 },
    card: { expandQuality: { brandName: 'KORVANT', modelName: '烈风 500', reportStatus: 3 } },
  }),
  report(36005, 'taotao', '油表不准，差一格', '加满也只显示五格。', '', {
    quality: { issue: 399, claim: 7 },
    card: { expandQuality: undefined },
  }),
  report(36006, 'ahui', '排气垫片漏气', '冷车有哒哒声。', 'g13 b1 g12'),
  report(36007, 'rider', '油箱盖卡滞已更换', '门店当天处理。', 'b1', {
    solved: true,
    modelId: 106,
  }),
]

/**
 * The spreads copy the lists but not the records: an article changed through this list is changed
 * for the module it came from as well. The order is that of the modules, not of time, so a reader
 * who wants the newest first has to sort by `at`.
 */
export const articles: Article[] = [
  ...news,
  ...films,
  ...specialPosts,
  ...picturePosts,
  ...posts,
  ...pointScores,
  ...ownersTalk,
  ...goodsReviews,
  ...reels,
  ...questions,
  ...moreQuestions,
  ...reviews,
  ...ratings,
  ...faults,
  ...reports,
  ...listings,
  article(
    'ARTICLE',
    1978,
    'news',
    '二手车使用说明',
    '发布车辆后需等待1-3小时审核。买卖双方请当面验车、当面交易，切勿提前转账。',
    's7',
  ),
  article('ROUTE', 40001, 'rider', '云岭环线路书', '三天两夜，六百公里。', 's11'),
  article('PODCAST', 90001, 'news', '机车电台第一期', '', 's6'),
]
