/*
 * Holds the editorial articles and the films, both built once at load through the shared `article`
 * helper. Two thin wrappers fix the type, and for films also the author, the programme and the
 * video, while each entry adds only what differs. Entries refer to each other and to models by
 * number, so changing an id means following it through `recommends`, `models` and the notices that
 * open it.
 */
import { type Article, article, type Written } from './article'
import { clip, image, text } from './body'

const report = (...written: Written) => article('ARTICLE', ...written)

/**
 * References in `recommends` are a type and an id in one string, such as 'ARTICLE 31002', and must
 * match an entry here or among the films. View counts of 999, 1000 and 1001 lie on both sides of a
 * thousand.
 */
export const news = [
  report(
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
        text('有读者问续航是怎么测的：一人一包，山路，平均时速 < 60 公里。', 6),
        text('长途版将于下月到店，\n老车主可以单独购买大油箱。', 7),
      ],
    },
  ),
  report(
    31002,
    'lab',
    '雨天刹车距离到底多长？我们泼了三吨水',
    '同样的速度，湿地比干地多出了十一米。',
    'g12',
    { views: 1000 },
  ),
  report(31003, 'news', '新规上路的五个问答', '头盔、牌照、载人，一次说清。'),
  report(31004, 'news', '两代车架，差在哪里', '两张图看懂两代车架的区别。', 'b9 b17'),
  report(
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
  report(31006, '', '本周新车价格变动', '三升两降，详情见表。', 'b13 b4 b3', {
    views: 1001,
  }),
  report(31007, 'news', '蓝海 250 换了新颜色，价格没动', '灰色版本将停产。', 'b18', {
    comments: 1000,
  }),
  report(31008, 'lab', '四款尾箱的防水对决，冠军出乎意料', '淋了两小时，三只进水。', 'g9'),
  report(31009, 'news', '沿海公路机车道下月通车', '全程设有十二处观景停车区。', 's3 s4 s7'),
  report(31010, 'news', '远帆 800 召回：检查一颗螺丝', '车主可到任意门店免费检查。', 'b3'),
  report(31011, 'lab', '十二款头盔的风噪排名', '最安静的那款不是最贵的。', 'g1 g16 g15'),
  report(31012, 'news', '电动摩托进城的第一个冬天', '续航打七折，充电桩排长队。', 'b7'),
  report(31013, 'rider', '骑士来稿：我为什么每周都去同一座山', '因为它每周都不一样。', 's1'),
  report(11493, 'news', '发布指南：交易防骗，反馈说清', '先看车，再付款；先拍照，再描述。', 'a3'),
  report(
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

/**
 * Video numbers are even and repeat after 20 ids: 32002 gives 9004, while 32101 gives 200 % 40 = 0
 * and so 9002 again. `more` is spread last, so an explicit undefined removes a default, as for the
 * film that has no video yet.
 */
const film = (id: number, title: string, name: string, more?: Partial<Article>) =>
  article('ARTICLE_VIDEO', id, 'lab', title, '', name, {
    programId: 13,
    videoId: 9002 + (((id - 32001) * 2) % 40),
    ...more,
  })

/**
 * Times are counted back from the moment of loading, so they age while the process runs. The
 * archive at the end goes from issue 17, 60 days old, down to issue 1, 76 days old, with ids
 * rising from 32101.
 */
export const films = [
  film(32001, '远帆 800 长测：一箱油跑了多远', 's4', {
    at: Date.now() - 3_600_000,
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
  film(32012, '链条还是皮带，拆开看看', 'g5', { programId: 16 }),
  ...Array.from({ length: 17 }, (_, i) =>
    film(32101 + i, `长测旧档案：第 ${17 - i} 期`, `s${1 + i}`, {
      at: Date.now() - (60 + i) * 86_400_000,
    }),
  ),
]
