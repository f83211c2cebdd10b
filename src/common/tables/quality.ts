/** How far a report is, by its `reportStatus`. */
export const reportStates: Record<number, string> = { 1: '已解决', 2: '曝光中' }

// In the order in which the editor of quality reports offers them; codes also come as text.

/** Kinds of faults. */
export const QUALITY_ISSUES = [
  { code: 301, name: '发动机' },
  { code: 302, name: '仪表' },
  { code: 303, name: '大灯' },
  { code: 304, name: '车架' },
  { code: 305, name: '制动系统' },
  { code: 306, name: '传动' },
  { code: 307, name: '轮胎' },
  { code: 300, name: '其他问题' },
]

/** The owner's demands. */
export const QUALITY_CLAIMS = [
  { code: 1, name: '退车换车' },
  { code: 2, name: '维修更换' },
  { code: 3, name: '赔偿' },
  { code: 4, name: '曝光' },
  { code: 9, name: '其他' },
]
