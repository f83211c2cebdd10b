import { type Article, article, type Block, type Part, vote } from './article'
import { goods } from './goods'
import { picture, pictures } from './pictures'
import { posts } from './posts'

const text = (context: string, itemIndex: number, style = ''): Block => ({
  contextClass: 1,
  context,
  itemIndex,
  format: { style },
})
const image = (name: string, itemIndex: number, imageDescribe?: string): Block => ({
  contextClass: 2,
  context: picture(name),
  itemIndex,
  format: { imageDescribe },
})
const clip = (context: number, itemIndex: number): Block => ({
  contextClass: 3,
  context,
  itemIndex,
  expand: { previewImageUrl: picture('s8'), time: '00:20' },
})

const shopPart = (code: string): Part => {
  const { brandName, spuName, itemName, guidePrice, ...item } = goods.find(
    (g) => g.itemCode === code,
  )!
  return {
    type: 2,
    itemCode: code,
    itemName: `${brandName} ${spuName} ${itemName}`,
    itemPrice: guidePrice ?? 0,
    itemUrl: item.previewItemImageUrl,
  }
}
const ownPart = (itemName: string, itemPrice: number, name = ''): Part => ({
  type: 1,
  itemName,
  itemPrice,
  itemUrl: name && picture(name),
})

const lake = {
  locationId: 601,
  locationName: '青石湖观景台',
  pointId: 71,
  pointImage: picture('s5'),
}
const pass = { locationId: 602, locationName: '云岭垭口' }
const nowhere = { locationId: 603, locationName: '[]' }

const news = [
  article(
    'ARTICLE',
    31001,
    'news',
    '拉力车又添新丁：油箱变大，坐高变低',
    '山脊 450 推出长途版，坐高降低两厘米。',
    'b6 b24 s8',
    {
      views: 12345,
      likes: 1001,
      favors: 37,
      circleId: 321,
      articleClass: 1,
      models: [101, 106, 117, 124],
      recommends: ['ARTICLE 31002', 'ARTICLE_VIDEO 32001', 'ARTICLE 31005'],
      body: [
        text('\n在今天的发布会上，', 0),
        text('山脊 450 长途版', 0, 'color:#ff6100;font-weight:bold'),
        text('正式亮相，油箱增加到 21 升，坐高降到 820 毫米。', 0),
        image('b6', 1, '山脊 450 长途版，黄色为首发配色'),
        text('厂家说，满油续航可以到五百公里。我们带着它上了一趟山。', 2),
        clip(9002, 3),
        text('山路上它比数据表轻盈，', 4),
        text('侧风里也很稳。', 4, 'position:fixed;top:0;left:0;color:#3289fc'),
        image('s8', 5, 'undefined'),
        text('有读者问参数表里的 <img src=x onerror=alert(1)> 是什么，那是排版的失误，抱歉。', 6),
        text('长途版将于下月到店，\n老车主可以单独购买大油箱。', 7),
      ],
    },
  ),
  article(
    'ARTICLE',
    31002,
    'lab',
    '雨天刹车距离到底多长？我们泼了三吨水',
    '同样的速度，湿地比干地多出了十一米。',
    'g12',
    { views: 1000 },
  ),
  article(
    'ARTICLE',
    31003,
    'news',
    '没有图片的资讯：新规上路的五个问答',
    '头盔、牌照、载人，一次说清。',
  ),
  article('ARTICLE', 31004, 'news', '两张图的资讯', '两张图看懂两代车架的区别。', 'b9 b17'),
  article(
    'ARTICLE',
    31005,
    'lab',
    '七台入门车型，一张表看完',
    '坐高、油耗、保养价格，全部实测。',
    'b1 b2 b5 b6 b9 b10 b22',
    {
      views: 999,
      comments: 14,
      models: [119, 116, 118],
      recommends: ['ARTICLE 31001', 'ARTICLE_VIDEO 32003'],
      rating: { score: 8, scoreCount: 25 },
    },
  ),
  article('ARTICLE', 31006, '', '本周新车价格变动', '三升两降，详情见表。', 'b13 b4 b3', {
    views: 1001,
  }),
  article('ARTICLE', 31007, 'news', '蓝海 250 换了新颜色，价格没动', '灰色版本将停产。', 'b18', {
    comments: 1000,
  }),
  article(
    'ARTICLE',
    31008,
    'lab',
    '四款尾箱的防水对决，冠军出乎意料',
    '淋了两小时，三只进水。',
    'g9',
  ),
  article(
    'ARTICLE',
    31009,
    'news',
    '沿海公路机车道下月通车',
    '全程设有十二处观景停车区。',
    's3 s4 s7',
  ),
  article(
    'ARTICLE',
    31010,
    'news',
    '远帆 800 召回：检查一颗螺丝',
    '车主可到任意门店免费检查。',
    'b3',
  ),
  article(
    'ARTICLE',
    31011,
    'lab',
    '十二款头盔的风噪排名',
    '最安静的那款不是最贵的。',
    'g1 g16 g15',
  ),
  article('ARTICLE', 31012, 'news', '电动摩托进城的第一个冬天', '续航打七折，充电桩排长队。', 'b7'),
  article(
    'ARTICLE',
    31013,
    'rider',
    '骑士来稿：我为什么每周都去同一座山',
    '因为它每周都不一样。',
    's1',
  ),
  article(
    'ARTICLE',
    12492,
    'news',
    '发布教程：一篇好动态是怎么写成的',
    '标题、图片、小标题，三步就够。',
    'a3',
    {
      body: [
        text('先想好一句话：你最想让别人记住什么？把它写成标题。', 0),
        image('s1', 1, '第一张图最重要，选最亮的那张'),
        text('正文分成三段，每段一个小标题，读的人会感谢你。', 2),
      ],
    },
  ),
]

const film = (id: number, title: string, name: string, more?: Partial<Article>) =>
  article('ARTICLE_VIDEO', id, 'lab', title, '', name, {
    programId: 13,
    videoId: 9002 + (((id - 32001) * 2) % 40),
    ...more,
  })

const films = [
  film(32001, '远帆 800 长测：一箱油跑了多远', 's4', {
    views: 15000,
    comments: 1000,
    models: [103, 106],
  }),
  film(32002, '老橡树 1200：它为什么这么重', 'b4', { views: 10000, comments: 999 }),
  film(32003, '雪豹 300 冲沙丘，谁先没油', 's28', {
    views: 10000,
    card: { expandVideo: undefined },
  }),
  film(32004, '这一期的影片还在剪辑', 's12', { videoId: undefined }),
  film(32005, '戈壁 650 静态体验：坐高与重量', 'b14', { views: 10001 }),
  film(32006, '城市通勤踏板横评', 's6', { programId: 14 }),
  film(32007, '烈风 500 拆车看做工', 'b1'),
  film(32008, '青锋 400 赛道圈速公布', 's27', { models: [111] }),
  film(32009, '邮差 400：三十年没变的设计', 'b8'),
  film(32011, '一个人的云岭环线', 's1', { by: 'rider', programId: undefined }),
  film(32010, '电摩冬季续航实测', 'b7', { programId: 15 }),
]

const own = [
  article(
    'CIRCLE',
    33001,
    'lin',
    'A&B #1 50%',
    '雨停之后的盘山路，柏油像镜子。\n停下来拍了五张，最后一张差点把手机掉进云里。',
    's32 s8 s2 b8 g16',
    {
      circleId: 301,
      level: 1,
      articleClass: 1005,
      likes: 999,
      related: [33002, 33016, 33005],
      topics: [800, 820],
      place: lake,
      vote: vote('下次去哪儿', '海边 12', '雪山 31', '沙漠 7'),
      parts: [shopPart('A0161'), shopPart('M0132'), ownPart('手工缝制坐垫', 1299)],
    },
  ),
  article('CIRCLE', 33002, 'dawn', '同一条盘山路，早三个小时', '没有雨，也没有人。', 's12 s32', {
    circleId: 301,
    comments: 3,
    articleClass: 1005,
  }),
  article(
    'CIRCLE',
    33003,
    'plain',
    '',
    '新手第一次上山，手心全是汗，弯道里一直念叨看出口。',
    's32',
    {
      circleId: 316,
      likes: 0,
    },
  ),
  article('CIRCLE', 33004, 'momo', '通勤穿什么', '一周五天，到底要不要穿护具？', 'g3 g2 b5', {
    circleId: 309,
    vote: vote('你通勤穿护具吗', '每天都穿 42', '看心情 18', '只戴头盔 25'),
    comments: 9,
  }),
  article(
    'CIRCLE',
    33005,
    'rider',
    '雨后的云岭盘山路',
    '路面湿，心情干爽。弯道外侧有碎石，注意。',
    's32 s11 b1',
    {
      circleId: 301,
      level: 1,
      articleClass: 1001,
      views: 1001,
      likes: 64,
      comments: 6,
      place: pass,
    },
  ),
  article(
    'CIRCLE',
    33006,
    'luobo',
    '',
    '今天熄火了四次，每次后面的大哥都按了一下喇叭，像在给我打拍子。',
    '',
    {
      circleId: 316,
      cover: { singleImage: picture('s6') },
    },
  ),
  article('CIRCLE', 33007, 'qiqi', '坐高 八百二 也能骑', '鞋底 加三厘米，信心 加三米。', 'b6', {
    circleId: 321,
    level: 1,
    articleClass: 1001,
    likes: 1000,
  }),
  article('CIRCLE', 33008, 'tiechui', '换了长行程避震', '落地声从“咣”变成了“噗”。', 's2 b10', {
    circleId: 1,
    level: 1,
    articleClass: 1003,
    modifyClass: 3,
    likes: 1001,
    parts: [ownPart('长行程前避震', 0), ownPart('副厂后避震', 2300)],
  }),
  article(
    'CIRCLE',
    33009,
    'daqiang',
    '换机油的三个误区',
    '别只看颜色，别攒着换，别拧太紧。',
    'g5 g10 g14',
    {
      circleId: 1,
      level: 1,
      articleClass: 1009,
      comments: 22,
    },
  ),
  article('CIRCLE', 33010, 'club', '下月活动投票', '人多就包下整个院子。', 's7 s3 s13 s10', {
    circleId: 301,
    vote: vote('下个月去哪儿', '海边吹风 0', '山里避暑 0'),
  }),
  article(
    'CIRCLE',
    33011,
    'workshop',
    '十张图看完一台车从进门到出门的整备：拆洗、检查、更换、调校、试车、再检查、再试车，最后擦干净还给它的主人，全程三天一步不少也不多',
    '从进门到出门，三天。',
    'b12 b1 b13 g12 g13 g6 g5 g14 g10 b22',
    {
      circleId: 304,
      articleClass: 1003,
      views: 12345,
      likes: 12345,
      comments: 1001,
      vote: vote('你会自己动手吗', '会 8', '不会 5', '会 2'),
    },
  ),
  article(
    'CIRCLE',
    33012,
    'kafei',
    '花了 50% 的钱 & 100% 的心 <b>值吗</b>',
    '答案在照片里。',
    'b20',
    {
      circleId: 307,
      views: 0,
    },
  ),
  article('CIRCLE', 33013, 'beijixing', '三台车 一条线', '对讲机里说，保持队形，别超车。', 's7', {
    circleId: 1,
    comments: 4,
  }),
  article('CIRCLE', 33014, 'gaoyuan', '垭口的竖着拍才装得下', '抬头是雪，低头是路。', 's8', {
    circleId: 314,
    place: nowhere,
  }),
  article('CIRCLE', 33015, 'yezi', '图片太大，慢慢加载', '这张照片没有尺寸，但有故事。', 's14', {
    cover: { singleImageWidth: undefined, singleImageHeight: undefined },
  }),
  article(
    'CIRCLE',
    33016,
    'nanfeng',
    '海边的晚风\n值多少钱',
    '一箱油，两瓶水，三小时。',
    's3 s4 s14',
    {
      circleId: 301,
      likes: 12345,
    },
  ),
  article('CIRCLE', 33017, 'rider', '新排气的第一次冷启动', '邻居的狗先同意了。', 'g13', {
    circleId: 1,
    status: 2,
  }),
  article('CIRCLE', 33018, 'rider', '转让一批旧件', '加微信详聊。', 'g12', {
    circleId: 304,
    status: 3,
    remark: '内容含有联系方式，请修改后重新发布。',
  }),
  article('CIRCLE', 33019, 'rider', '用电脑写的长长路书', '排版花了一晚上。', 's13 s11', {
    circleId: 301,
    platform: 2,
  }),
  article('CIRCLE_BIG_ARTICLE', 34001, 'rider', '十二天环线手记', '出发前一晚没睡着。', 's8 s10', {
    circleId: 301,
    level: 1,
    articleClass: 1005,
    topics: [810, 820],
    comments: 12,
    parts: [shopPart('F0091'), ownPart('二手油桶架', 150, 'g9')],
    body: [
      text('出发前一晚没睡着，把行李拆了又装。', 0),
      image('s8', 1),
      text('第三天翻过垭口，风大得听不见自己说话。', 2),
      image('s10', 3),
      text('回到家，车和我都需要洗个澡。', 4),
    ],
  }),
  article(
    'CIRCLE_BIG_ARTICLE',
    34002,
    'nanfeng',
    '一路向南的早餐地图',
    '每个城市都从一碗热的开始。',
    's13 s3',
    {
      topics: [801],
      views: 1001,
      card: { title: '' },
      body: [
        image('s13', 0),
        text('第一站的豆浆，老板娘说骑车的人要多加糖。', 1),
        image('s3', 2),
        text('最后一站没有早餐，只有海。', 3),
      ],
    },
  ),
  article(
    'CIRCLE_BIG_ARTICLE',
    34003,
    'zhaojie',
    '我和山脊 450 的三年',
    '三年，四万公里。',
    'b6 s1',
    {
      circleId: 321,
      comments: 5,
      body: [
        text('三年，四万公里，换过两套轮胎，没换过心情。', 0),
        image('b6', 1),
        text('它不快，但从来没有把我留在路上。', 2),
        image('s1', 3),
      ],
    },
  ),
  article(
    'CIRCLE',
    33020,
    'rider',
    '烈风的冬季改装',
    '改装目的:手不冷。\n改件清单:见下。\n改装完的感受:想冬天快点来。',
    'b1 g2 g13',
    {
      circleId: 304,
      articleClass: 1003,
      modifyClass: 2,
      topics: [826, 828],
      place: {
        locationId: 604,
        locationName: '杭州市',
        name: '杭州市',
        adcode: '330100',
        latitude: '30.27',
        longitude: '120.15',
        type: 3,
      },
      vote: vote('加热把手值得装吗', '值得 21', '多余 4'),
      parts: [shopPart('C0021'), ownPart('加热把手', 260, 'g8')],
    },
  ),
  article('CIRCLE_BIG_ARTICLE', 34004, 'rider', '两张照片之间', '有些路不需要文字。', 's3 s4 s14', {
    circleId: 302,
    body: [
      text('有些路不需要文字。', 0),
      image('s3', 1),
      image('s4', 2),
      text('除了这一句。', 3),
      image('s14', 4),
    ],
  }),
]

const reel = (id: number, by: string, title: string, name: string, more?: Partial<Article>) =>
  article('CIRCLE_VIDEO', id, by, title, '全程头戴拍摄，安全第一。', name, {
    circleId: 301,
    videoId: 9001 + (((id - 37001) * 2) % 40),
    comments: 1 + (id % 4),
    ...more,
  })

const reels = [
  reel(37001, 'ahui', '清晨第一个弯', 's12', { place: lake, comments: 7, topics: [820] }),
  reel(37002, 'laohe', '沿海公路横屏版', 's3', { videoId: 9002 }),
  reel(37003, 'rider', '推荐里的小视频', 's8', { comments: 3 }),
  reel(37004, 'yunding', '云海倒放', 's5', {
    place: nowhere,
    likes: 0,
    comments: 999,
    favors: 1000,
    circleId: undefined,
    cover: { singleImageWidth: '1080', singleImageHeight: '1920' },
  }),
  reel(37005, 'longname', '视频转码中', 'b22', {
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
]

const question = (id: number, by: string, text: string, names = '', more?: Partial<Article>) =>
  article('CIRCLE_ISSUE', id, by, '', text, names, { circleId: 1, comments: id % 6, ...more })

const questions = [
  question(35001, 'rider', '烈风 500 冷车启动有嗒嗒声，热了就没了，正常吗？', 'b1 g5 g10', {
    // These addresses carry a query of their own.
    pictures: pictures('b1 g5 g10').map((address) => `${address}?from=ask&size=full`),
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
]

const review = (id: number, by: string, modelId: number, text: string, names = '', more?: object) =>
  article('REVIEW', id, by, `骑了一段时间，说说它`, text, names, {
    modelId,
    review: { score: 8.4, usageTime: 8, mileage: 6200 },
    comments: id % 4,
    ...more,
  })

const reviews = [
  review(
    33002,
    'rider',
    101,
    '发动机低扭很足，城里不用总换挡。就是后座有点硬，家属有意见。',
    'b1',
    {
      review: { score: 7, usageTime: 12, mileage: 0 },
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

const report = (id: number, by: string, title: string, text: string, names = '', more?: object) =>
  article('QUALITY', id, by, title, text, names, {
    modelId: 101,
    circleId: 1,
    quality: { issue: 301, claim: 2 },
    comments: id % 5,
    ...more,
  })

const reports = [
  report(
    36001,
    'rider',
    '仪表起雾，第三次了',
    '洗车后仪表内侧有水汽，换过一次密封圈。',
    'b1 g8 g14 b12',
    {
      quality: { issue: 302, claim: 2 },
    },
  ),
  report(36002, 'rider', '后刹异响等待检测', '低速时有规律的咯吱声。', 'g12', { status: 2 }),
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

const listing = (
  id: number,
  by: string,
  modelId: number,
  title: string,
  names: string,
  more = {},
) =>
  article('SECOND', id, by, title, '个人一手车，按时保养，可以试骑。', names, {
    modelId,
    second: {
      price: 32000,
      mileage: 8600,
      time: '2024-03',
      cityName: '杭州市',
      labelList: ['个人车源', '可过户', '原版原漆'],
      ...more,
    },
  })

const listings = [
  listing(39001, 'rider', 101, '烈风 500 标准版 女友不让骑了', 'b1 b12'),
  listing(39002, 'yezi', 120, '波尔多 400 几乎全新', 'b20', { cityName: '[]', time: undefined }),
  listing(39003, 'bobo', 107, 'E5 城市版 电池健康', 'b7', { time: undefined, price: 15800 }),
  listing(39004, 'longname', 114, '戈壁 650 环游归来', 'b14', { price: 0, labelList: [] }),
  { ...listing(39005, 'saidao', 102, '赤电 RR 赛道退役', 'b2'), card: { singleImageUrls: '' } },
  {
    ...listing(39006, 'kafei', 108, '邮差 400 送完最后一封信', 'b8'),
    card: { expandSecond: undefined },
  },
]

export const articles: Article[] = [
  ...news,
  ...films,
  ...own,
  ...posts,
  ...reels,
  ...questions,
  ...reviews,
  ...reports,
  ...listings,
  article('ROUTE', 40001, 'rider', '云岭环线路书', '三天两夜，六百公里。', 's11'),
  article('PODCAST', 90001, 'news', '机车电台第一期', '', 's6'),
]
