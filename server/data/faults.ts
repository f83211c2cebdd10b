import { article } from './article'

/** Model, problem class, what is wrong; "解决" marks the solved ones. */
const rows = `
103 304 侧箱支架焊缝开裂
103 302 导航投屏黑屏 解决
103 306 传动轴油封渗油
104 301 冷车启动困难
104 305 后刹偏软 解决
106 307 原厂胎三千公里见底
106 306 链条护板断裂
107 302 电量显示跳变
107 301 低温续航减半
108 303 大灯进水 解决
111 305 前刹异响
111 301 高温降功率 解决
112 306 换挡杆松动
118 304 侧撑回弹慢`

const people = ['lin', 'dawn', 'ahui', 'momo', 'laohe', 'zhaojie']

/** Reports on vehicles of other makers. */
export const faults = rows
  .trim()
  .split('\n')
  .map((row, i) => {
    const [modelId, issue, title, solved] = row.split(' ')
    const text = '去过两次门店，说法不一，先记在这里。'
    return article('QUALITY', 363_001 + i, people[i % people.length]!, title!, text, '', {
      modelId: Number(modelId),
      quality: { issue: Number(issue), claim: 2 },
      solved: !!solved,
      ...(i < 2 && { views: [1234, 999][i] }),
    })
  })
