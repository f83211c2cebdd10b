/*
 * Turns a small text table into circle questions numbered from 35101 in row order, so new rows
 * belong at the end.
 */
import { article } from './article'

/** What riders ask each other every day: author | circle | pictures | question. */
const rows = `
ahui | 306 | b11 | 入弯前降两档，还是边进弯边降？
gaoyuan | 314 | s8 b14 | 五千米的垭口要不要带氧气瓶？
momo | 309 | | 每天二十公里，链条多久上一次油？
qiqi | 305 | g4 | 女款靴子偏大半码，垫鞋垫还是换？
fugu | 308 | b9 | 化油器的车停了一个冬天，怎么叫醒它？
bobo | 310 | b7 g14 | 电摩冬天少跑三成，正常吗？
workshop | 304 | g13 | 原厂排气拆下来要保存多久？
yezi | 315 | s14 | 黄昏拍车，灯开还是不开？
plain | 316 | | 科目二绕桩总是压线，眼睛该看哪里？
beijixing | 301 | g9 b14 | 十二台车的队伍，谁骑最后一个？
luobo | 316 | b18 | 提车第三天倒了一次，要检查哪些地方？
saidao | 306 | g6 | 半热熔胎在雨里还能信吗？`

export const moreQuestions = rows
  .trim()
  .split('\n')
  .map((row, i) => {
    // The pattern takes at most one space on each side of a bar, so `| |` yields an empty pictures
    // column instead of shifting the question.
    const [by, circle, pictures, text] = row.split(/ ?\| ?/)
    return article('CIRCLE_ISSUE', 35101 + i, by, '', text, pictures, {
      circleId: Number(circle),
      comments: (i * 3) % 7,
      level: i % 6 === 1 ? 1 : 0,
    })
  })
