/** Paints of all models: name and colours. No version comes in the last one. */
export const paints: [name: string, ...colours: string[]][] = [
  ['曜石黑', '#1d1d20'],
  ['烈焰橙', '#ff6a00', '#26262a'],
  ['赛道三色', '#e60012', '#f4f4f4', '#0f4ea2'],
  ['试装白', '#f4f4f4'],
]

/** Paints by the place of a version in its model, counted from 1. */
export const paintsOf = (place: number) => [[1, 2], [2, 3], [1]][place % 3]!

/** How many pictures a version has of each class, by its place in its model. */
export const pictureCounts = [12, 10, 3, 0]

/** Photos of riders by model; without an entry there are 12, null for a model that has no album. */
export const photoCounts: Record<number, number | null> = { 101: 250, 109: 0, 116: null }

/** Much longer and flatter ones come again and again. */
export const photoSizes: [width: number, height: number][] = [
  [300, 900],
  [1000, 100],
  [360, 480],
  [1080, 810],
  [810, 1080],
]

/** Class, title and number of comments. */
type Film = [type: number, title: string, comments: number]

const usual: Film[] = [
  [1, '三分钟认识这台车', 6],
  [2, '链条的清洁与润滑', 2],
  [4, '拆开发动机看一看', 0],
]
/** Films that explain a model. */
export const manuals: Record<number, Film[]> = {
  101: [
    [1, '整车介绍', 1000],
    [3, '仪表与按键怎么用', 0],
    [1, '骑行模式有什么不同', 12],
    [4, '发动机拆解：并列双缸的秘密', 3],
    [3, '调节离合与刹车手柄', 5],
  ],
  109: [],
  116: usual.slice(0, 2),
}
export const filmsOf = (modelId: number) => manuals[modelId] ?? usual

/** Recordings of a model's exhaust. */
export const sounds: Record<number, Film[]> = {
  101: [
    [0, '原厂排气冷启动', 1000],
    [0, '原厂排气拉转', 0],
    [0, '碳纤尾段对比', 4],
  ],
  116: [],
}
export const soundsOf = (modelId: number) => sounds[modelId] ?? [[0, '原厂排气', 3]]

/** How many manuals there are to read. */
export const documentCounts: Record<number, number> = { 101: 12, 102: 9, 116: 0 }
