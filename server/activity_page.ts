/** Text of a key, and what it posts to the app. */
const keys: [string, ...object[]][] = [
  ['看文章', { action: 'openPage', articleId: 31001, articleType: 'ARTICLE' }],
  ['滚动 80', { action: 'page-scroll', scrollTop: 80 }],
  ['滚动 81', { action: 'page-scroll', scrollTop: 81 }],
  ['投票', { action: 'article-like', type: 'CIRCLE', linkId: 33002 }],
  ['看商品', { action: 'open-coupoun-link-goods', linkGoods: 'A0161' }],
  ['逛商城', { action: 'open-coupoun-link-goods' }],
  ['车主认证', { action: 'open-user-motor-cert' }],
  ['登录', { action: 'open-user-login' }],
  ['两条消息', { action: 'page-scroll', scrollTop: 81 }, { action: 'open-user-login' }],
]

/** The web page of an activity: shows whom it knows and asks the app for all that it may. */
export const activityPage = () => `<!doctype html><html lang="zh-CN"><meta charset="utf-8">
<title>活动</title><meta name="viewport" content="width=device-width,initial-scale=1">
<style>
  body { margin: 0; padding: 90px 20px 40px; min-height: 1200px; box-sizing: border-box;
    background: linear-gradient(#ff8a3d, #ffd9bf 300px, #fff); font: 16px/1.8 system-ui, sans-serif }
  button { margin: 6px; padding: 8px 16px; border: 0; border-radius: 20px; background: #fff }
</style>
<h1>骑行活动</h1>
<p id="who" style="overflow-wrap: anywhere">游客，您好</p>
${keys.map(([name]) => `<button>${name}</button>`).join('')}
<p><a id="away">去别的网站</a></p>
<script>
  const messages = ${JSON.stringify(keys.map(([, ...posted]) => posted))}
  document.querySelectorAll('button').forEach((key, i) => {
    key.onclick = () => parent.postMessage(messages[i], '*')
  })
  away.href = '//elsewhere.localhost:' + location.port + location.pathname
  function setAppToken({ token }) {
    who.textContent = token ? '已登录，骑手您好' : '游客，您好'
  }
  // The app can't call the page's function from outside, so it sends the text.
  addEventListener('message', ({ source, data }) => source === parent && setAppToken(JSON.parse(data)))
</script></html>`
