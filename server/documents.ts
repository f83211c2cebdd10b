// The documents that the maker's web site holds; here with sample texts.
const documents: Record<string, [title: string, ...paragraphs: string[]]> = {
  'p1.html': [
    '隐私政策',
    '我们只收集提供服务所需要的信息：手机号用于登录，位置用于推荐附近的骑行点与车友。',
    '您可以随时在设置中关闭个性化推荐，也可以注销账号并删除全部内容。',
  ],
  'p2.html': [
    '用户协议',
    '请友善交流，不发布危险驾驶、广告和他人的隐私。',
    '您发布的内容归您所有，并授权社区展示。',
  ],
  'p3.html': [
    '注销协议',
    '注销后，您的资料、内容、积分与优惠券将被删除，且无法恢复。',
    '未完成的订单请先处理完毕。',
  ],
  'p5.html': [
    '第三方SDK接入目录',
    '推送服务：接收消息提醒。',
    '地图服务：显示位置与路线。',
    '支付服务：完成商城订单付款。',
  ],
  '消费者权益保障.html': ['消费者权益保障协议', '商城商品支持七天无理由退货，假一赔十。'],
  '商家入驻协议.html': ['商家入驻协议', '入驻商家需提供营业执照，并对所售商品负责。'],
}

export const documentNames = Object.keys(documents)

/**
 * Returns a whole HTML page: the first text of the entry serves as title and heading, and each
 * further one becomes a paragraph.
 */
export function documentPage(name: string) {
  // An unknown name throws here, since undefined can't be destructured, so callers have to keep to
  // documentNames.
  const [title, ...paragraphs] = documents[name]
  // The texts go in as they are, so a "<" or "&" in a sample would be read as markup.
  return `<!doctype html><html lang="zh-CN"><meta charset="utf-8"><title>${title}</title>
<meta name="viewport" content="width=device-width,initial-scale=1">
<style>body{margin:20px;font:16px/1.8 system-ui,sans-serif;color:#141e34}</style>
<h1>${title}</h1>${paragraphs.map((text) => `<p>${text}</p>`).join('')}</html>`
}

/**
 * Titles by the name asked for; documentPicture draws the same sheet around each. The result is
 * SVG, whatever ending the name has.
 */
const licences: Record<string, string> = {
  'yyzz.jpg': '营业执照',
  'icp.jpg': '增值电信业务经营许可证',
  'gbzz.jpg': '广播电视节目制作经营许可证',
  'rz.jpg': '计算机软件著作权登记证书',
}

/**
 * Each takes 160 units of height, from 260 on. The fourth box ends at 860 of 1000; a fifth would
 * reach 1020 and be cut off.
 */
const promises = ['官方正品，假一赔十', '7天无理由退换货', '全场包邮，极速发货', '7x12小时在线客服']

/** What the shop says of the goods that it has chosen itself. */
const selection = `<svg xmlns="http://www.w3.org/2000/svg" width="750" height="1000"
  font-family="sans-serif" fill="#141e34"><rect width="750" height="1000" fill="#fff6ef"/>
  <text x="375" y="170" font-size="64" font-weight="bold" text-anchor="middle">平台精选</text>
  ${promises
    .map(
      (text, i) => `<rect x="60" y="${260 + i * 160}" width="630" height="120" rx="16" fill="#fff"/>
  <circle cx="125" cy="${320 + i * 160}" r="14" fill="#ff6100"/>
  <text x="170" y="${332 + i * 160}" font-size="34">${text}</text>`,
    )
    .join('')}</svg>`

/** The picture of one of the maker's licences, or of what the shop promises. */
export function documentPicture(name: string) {
  if (name === 'shop_brand.png') return selection
  const title = licences[name]
  // Undefined tells load in media.ts that nothing is drawn under this name, and it goes on to the
  // stored files.
  if (!title) return
  const rows = ['名称：Quorvel', '编号：SAMPLE-0001', '有效期：长期']
  return `<svg xmlns="http://www.w3.org/2000/svg" width="800" height="1130"
    font-family="sans-serif" fill="#5b4a2f">
    <rect width="800" height="1130" fill="#fdf8ea"/>
    <rect x="40" y="40" width="720" height="1050" fill="none" stroke="#c8a45c" stroke-width="10"/>
    <text x="400" y="250" font-size="50" font-weight="bold" text-anchor="middle">${title}</text>
    ${rows.map((row, i) => `<text x="120" y="${430 + i * 90}" font-size="34">${row}</text>`).join('')}
    <circle cx="600" cy="900" r="90" fill="none" stroke="#d0402b" stroke-width="8"/>
    <text x="600" y="915" font-size="40" fill="#d0402b" text-anchor="middle">样本</text></svg>`
}
