import { activities } from './data/appconfig'
import { picture } from './data/pictures'

type Key = [text: string, message: object]

const entries: [image: string, title: string, by: string, linkId: number][] = [
  ['s12', '同一条盘山路，早三个小时', '清晨 五点半', 33002],
  ['s11', '雨后的云岭盘山路', '山野老周', 33005],
  ['s4', '海边的晚风值多少钱', '南风知我意', 33016],
]
const goods: [image: string, name: string, price: number, linkGoods: string][] = [
  ['g1', '全盔头盔 R9', 899, 'A0011'],
  ['g16', '复古半盔', 369, 'A0161'],
]
const steps: [text: string, note: string, key: Key][] = [
  ['认证车主', '认证后作品带车主标', ['去认证', { action: 'open-user-motor-cert' }]],
  [
    '找找灵感',
    '十二天环线手记',
    ['去看看', { action: 'openPage', articleId: 34001, articleType: 'CIRCLE_BIG_ARTICLE' }],
  ],
]

/** A key that posts its message to the app. */
const key = ([text, message]: Key) =>
  `<button data-message='${JSON.stringify(message)}'>${text}</button>`

const style = `
  body { margin: 0; background: #fff6f0; color: #141e34; font: 14px/1.6 system-ui, sans-serif }
  header { padding: 92px 20px 140px; color: #fff; background-position: center; background-size: cover }
  h1 { margin: 0; font-size: 32px; line-height: 1.3 }
  p { margin: 0 }
  section { margin: 16px; padding: 16px; border-radius: 12px; background: #fff }
  .who { position: relative; display: flex; margin-top: -32px }
  h2 { margin: 0 0 12px; font-size: 18px }
  .row { display: flex; align-items: center; gap: 12px; margin-top: 12px }
  .row img { width: 72px; height: 72px; border-radius: 8px; object-fit: cover }
  .row p, .who p { flex: 1; min-width: 0 }
  b, small { display: block }
  small, footer { color: #848b9e; font-size: 12px }
  button { flex: none; padding: 6px 16px; border: 0; border-radius: 16px; background: #ff6100;
    color: #fff; font: inherit }
  .row + button { width: 100%; margin-top: 16px; padding: 10px; border-radius: 20px }
  footer { padding: 8px 0 40px; text-align: center }
  a { color: inherit }`

/** The web page of an activity: knows the rider and asks the app for all that it may. */
export function activityPage(id: number) {
  const { title, text, image } = activities.find((activity) => activity.id === id) ?? activities[0]
  return `<!doctype html><html lang="zh-CN"><meta charset="utf-8">
<title>${title}</title><meta name="viewport" content="width=device-width,initial-scale=1">
<style>${style}</style>
<header style="background-image:linear-gradient(#0b0e18b0,#0b0e1800),url(${picture(image)})">
  <h1>${title}</h1><p>${text}</p>
</header>
<section class="who">
  <p id="who">游客，您好</p>${key(['登录参加', { action: 'open-user-login' }])}
</section>
<section><h2>人气作品</h2>${entries
    .map(
      ([name, work, by, linkId]) =>
        `<div class="row"><img src="${picture(name)}" alt=""><p><b>${work}</b><small>${by}</small></p>
        ${key(['投票', { action: 'article-like', type: 'CIRCLE', linkId }])}</div>`,
    )
    .join('')}</section>
<section><h2>怎么参加</h2>${steps
    .map(
      ([step, note, more]) =>
        `<div class="row"><p><b>${step}</b><small>${note}</small></p>${key(more)}</div>`,
    )
    .join('')}</section>
<section><h2>同款装备</h2>${goods
    .map(
      ([name, what, price, linkGoods]) =>
        `<div class="row"><img src="${picture(name)}" alt=""><p><b>${what}</b><small>¥${price}</small></p>
        ${key(['看商品', { action: 'open-coupoun-link-goods', linkGoods }])}</div>`,
    )
    .join('')}
  ${key(['逛商城', { action: 'open-coupoun-link-goods' }])}
</section>
<footer><a id="away">合作伙伴网站</a></footer>
<script>
  const post = (message) => parent.postMessage(message, '*')
  document.querySelectorAll('button').forEach((key) => {
    key.onclick = () => post(JSON.parse(key.dataset.message))
  })
  addEventListener('scroll', () => post({ action: 'page-scroll', scrollTop: scrollY }))
  away.href = '//elsewhere.localhost:' + location.port + location.pathname
  function setAppToken({ token }) {
    who.textContent = token ? '骑手您好，为喜欢的作品投一票吧' : '游客，您好'
    who.nextElementSibling.hidden = !!token
  }
  // The app can't call the page's function from outside, so it sends the text.
  addEventListener('message', ({ source, data }) => source === parent && setAppToken(JSON.parse(data)))
</script></html>`
}
