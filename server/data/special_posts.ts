/*
 * Writes out posts and long posts, each for a particular combination of details, and turns them
 * into articles as the module loads. Two thin helpers fix the kind of article; others make the
 * parts that a post lists, either looked up among the goods or described by hand. Posts refer to
 * each other by id: 33001 names 33002, 33016 and 33005 as related, so those ids must stay in the
 * list. In the long posts the numbers given to the body's blocks run from 0 in reading order.
 */
import { article, type Part, vote, type Written } from './article'
import { image, text } from './body'
import { goods } from './goods'
import { picture } from './pictures'

/**
 * The fullest of the places kept here, with an address and a point beside its name. Post 33001 is
 * set there. The ids 601 to 603 are taken by these constants and 604 by the place written inside
 * post 33020, so another place needs a new one.
 */
export const lake = {
  locationId: 601,
  locationName: '青石湖观景台',
  address: '杭州市临安区青石湖环湖路 18 号',
  pointId: 71,
  pointImage: picture('s5'),
}
/**
 * Has neither address nor point, so post 33005 shows what remains when a place is just an id and a
 * name.
 */
const pass = { locationId: 602, locationName: '云岭垭口' }
/**
 * The name is a text of two brackets, not an empty list, so it counts as true in a condition. Code
 * that tests whether a place has a name must compare with this text to tell it apart; post 33014
 * carries it.
 */
export const nowhere = { locationId: 603, locationName: '[]' }

/**
 * Takes what `article` takes after the kind: id, author, title, text, picture names separated by
 * blanks, and further details. Title and pictures may be empty strings, as in post 33006, but
 * can't be skipped, since the arguments go by position.
 */
const post = (...written: Written) => article('CIRCLE', ...written)
/**
 * Differs from `post` in the kind alone. The blocks of a long post come in `body` among the
 * details, and its pictures are still named separately: 34001 gives s8 and s10 in both places, so
 * a change to one has to be repeated in the other.
 */
const longPost = (...written: Written) => article('CIRCLE_BIG_ARTICLE', ...written)

/**
 * Describes a part that the shop sells, taking name, price and picture from the goods so that they
 * agree with the shop.
 */
const shopPart = (code: string): Part => {
  // The code must exist in `goods`: the assertion checks nothing at run time, and a missing one
  // throws here as the module loads, which stops whatever imports it. The names and the guide
  // price are taken out on their own, and `item` keeps the remaining fields, among them the
  // picture.
  const { brandName, spuName, itemName, guidePrice, ...item } = goods.find(
    (g) => g.itemCode === code,
  )!
  // The name joins brand, product and style with blanks. A guide price of null becomes 0, so
  // `itemPrice` is always a number, and 0 may mean that no price is known.
  return {
    type: 2,
    itemCode: code,
    itemName: `${brandName} ${spuName} ${itemName}`,
    itemPrice: guidePrice ?? 0,
    itemUrl: item.previewItemImageUrl,
  }
}
/**
 * Describes a part that isn't looked up in the goods, hence type 1 and no `itemCode`. Without a
 * picture name `itemUrl` is an empty string: the saddle at 1299 has none, while the heated grips
 * at 260 use g8. A price of 0 is kept as it is, as for the front suspension in post 33008.
 */
const ownPart = (itemName: string, itemPrice: number, name = ''): Part => ({
  type: 1,
  itemName,
  itemPrice,
  itemUrl: name && picture(name),
})

/** One for each state that a post can be in. */
export const specialPosts = [
  post(
    33001,
    'lin',
    '云&雾 #1 能见度50%',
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
  post(33318, 'club', '入圈必读：远帆车主公约', '不比速度，不丢队友，不留垃圾。', 'b3', {
    circleId: 318,
    isTop: true,
  }),
  post(33002, 'dawn', '同一条盘山路，早三个小时', '没有雨，也没有人。', 's12 s32', {
    circleId: 301,
    comments: 3,
    articleClass: 1005,
  }),
  post(33003, 'plain', '', '新手第一次上山，手心全是汗，弯道里一直念叨看出口。', 's32', {
    circleId: 316,
    likes: 0,
  }),
  post(33004, 'momo', '通勤穿什么', '一周五天，到底要不要穿护具？', 'g3 g2 b5', {
    circleId: 309,
    vote: vote('你通勤穿护具吗', '每天都穿 42', '看心情 18', '只戴头盔 25'),
    comments: 9,
  }),
  post(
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
  post(33006, 'luobo', '', '今天熄火了四次，每次后面的大哥都按了一下喇叭，像在给我打拍子。', '', {
    circleId: 316,
    cover: { singleImage: picture('s6') },
  }),
  post(33007, 'qiqi', '坐高 八百二 也能骑', '鞋底 加三厘米，信心 加三米。', 'b6', {
    circleId: 321,
    level: 1,
    articleClass: 1001,
    likes: 1000,
  }),
  post(33008, 'tiechui', '换了长行程避震', '落地声从“咣”变成了“噗”。', 's2 b10', {
    circleId: 1,
    level: 1,
    articleClass: 1003,
    modifyClass: 3,
    likes: 1001,
    parts: [ownPart('长行程前避震', 0), ownPart('副厂后避震', 2300)],
  }),
  post(33009, 'daqiang', '换机油的三个误区', '别只看颜色，别攒着换，别拧太紧。', 'g5 g10 g14', {
    circleId: 1,
    level: 1,
    articleClass: 1009,
    comments: 22,
  }),
  post(33010, 'club', '下月活动投票', '人多就包下整个院子。', 's7 s3 s13 s10', {
    circleId: 301,
    vote: vote('下个月去哪儿', '海边吹风 0', '山里避暑 0'),
  }),
  post(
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
      vote: vote('你会自己动手吗', '会 8', '不会 5', '看情况 2'),
    },
  ),
  post(33012, 'kafei', '花了 50% 的钱 & 100% 的心，值吗', '答案在照片里。', 'b20', {
    circleId: 307,
    views: 0,
  }),
  post(33013, 'beijixing', '三台车 一条线', '对讲机里说，保持队形，别超车。', 's7', {
    circleId: 1,
    comments: 4,
  }),
  post(33014, 'gaoyuan', '垭口的竖着拍才装得下', '抬头是雪，低头是路。', 's8', {
    circleId: 314,
    place: nowhere,
  }),
  post(33015, 'yezi', '黄昏的湖边，多停了十分钟', '这张照片没有滤镜，但有故事。', 's14', {
    cover: { singleImageWidth: undefined, singleImageHeight: undefined },
  }),
  post(33016, 'nanfeng', '海边的晚风\n值多少钱', '一箱油，两瓶水，三小时。', 's3 s4 s14', {
    circleId: 301,
    likes: 12345,
  }),
  post(33017, 'rider', '新排气的第一次冷启动', '邻居的狗先同意了。', 'g13', {
    circleId: 1,
    status: 2,
  }),
  post(33018, 'rider', '转让一批旧件', '加微信详聊。', 'g12', {
    circleId: 304,
    status: 3,
    remark: '内容含有联系方式，请修改后重新发布。',
  }),
  post(33019, 'rider', '用电脑写的长长路书', '排版花了一晚上。', 's13 s11', {
    circleId: 301,
    platform: 2,
  }),
  longPost(34001, 'rider', '十二天环线手记', '出发前一晚没睡着。', 's8 s10', {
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
  longPost(34002, 'nanfeng', '一路向南的早餐地图', '每个城市都从一碗热的开始。', 's13 s3', {
    topics: [801],
    views: 1001,
    card: { title: '' },
    body: [
      image('s13', 0),
      text('第一站的豆浆，老板娘说骑车的人要多加糖。', 1),
      image('s3', 2),
      text('最后一站没有早餐，只有海。', 3),
    ],
  }),
  longPost(34003, 'zhaojie', '我和山脊 450 的三年', '三年，四万公里。', 'b6 s1', {
    circleId: 321,
    comments: 5,
    body: [
      text('三年，四万公里，换过两套轮胎，没换过心情。', 0),
      image('b6', 1),
      text('它不快，但从来没有把我留在路上。', 2),
      image('s1', 3),
    ],
  }),
  post(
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
  longPost(34004, 'rider', '两张照片之间', '有些路不需要文字。', 's3 s4 s14', {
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
