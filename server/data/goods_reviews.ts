import { article, type Article } from './article'

/** Author | score out of 10 | pictures | text. */
const rows = `
momo|10|g1|戴了三个月，风噪比上一顶小得多。
daqiang|7|g1 s8|前衬有点紧，磨合一周就好了。
rider|9|g1 s8 s10|颜色比照片里更好看，反光条夜里很亮。
tiechui|0||还没骑，先占个位。
qiqi|8|g1 g16 s3 s4 s5 s6 s7 s8 s9|九张图说明一切。
saidao|3|s12|高速上镜片会轻微起雾，通风口要全开。`

const texts = ['做工扎实，尺码准。', '第二次买了，放心。', '客服耐心，发货快。', '好看，就是略重。']
const buyers = 'bobo fugu plain yezi kafei luobo yupan taotao xiaoman shiliu'.split(' ')

/** Sizes of the single picture as the server has them for some of the first. */
const covers: Record<number, Article['cover']> = {
  0: { singleImageWidth: 700, singleImageHeight: 300 },
  1: { singleImageWidth: '350', singleImageHeight: '1000' },
  5: { singleImageWidth: undefined, singleImageHeight: undefined },
}

const review = (i: number, spuCode: string, by: string, score: number, text: string, names = '') =>
  article('ORDER_REVIEW', 91_001 + i, by, '', text, names, {
    goods: { spuCode, score },
    comments: i ? i % 4 : 25,
    cover: covers[i],
  })

/** What buyers wrote, 25 on the helmet and two on the gloves. */
export const goodsReviews = [
  ...rows
    .trim()
    .split('\n')
    .map((row, i) => {
      const [by, score, names, text] = row.split('|')
      return review(i, 'SPU91000', by, Number(score), text, names)
    }),
  ...Array.from({ length: 19 }, (_, i) =>
    review(6 + i, 'SPU91000', buyers[i % 10], [10, 9, 8][i % 3], texts[i % 4], i % 3 ? '' : 'g1'),
  ),
  review(25, 'SPU92000', 'momo', 10, '三季都能戴，触屏也灵。', 'g2'),
  review(26, 'SPU92000', 'weekend', 8, '略硬，戴几天就软了。'),
]
