/*
 * Supplies posts of circle 301 with six, seven, one or no pictures, some with line breaks or an
 * empty title or text.
 */
import { article, type Written } from './article'

/**
 * `more` follows the default circle, so a post can override it; `cover` gives the single pictures
 * a very wide or very tall size.
 */
const post = (...[id, by, title, text, pictures, more]: Written) =>
  article('CIRCLE', id, by, title, text, pictures, { circleId: 301, ...more })

/** Posts whose cards differ in how they arrange their pictures. */
export const picturePosts = [
  post(33061, 'zhaojie', '六个 弯道', '一个弯一张照片，\n第一张最稳。', 's1 s2 s8 s11 s12 s32', {
    comments: 0,
  }),
  post(33062, 'laohe', '七天七张', '一天一张，多了记不住。', 's3 s4 s5 s6 s13 s14 s15'),
  post(33063, 'dawn', '天很宽', '', 's7', {
    cover: { singleImageWidth: 1500, singleImageHeight: 600 },
  }),
  post(33064, 'gaoyuan', '', '山很高，镜头装不下。', 's8', {
    cover: { singleImageWidth: 1000, singleImageHeight: 2000 },
    comments: 0,
  }),
  post(33065, 'nanfeng', '', '手机没电了，今天只有字。海风很大，船都没出港。', '', { comments: 0 }),
]
