import { h, type VNode } from 'vue'

// Riders type the introductions of points, some with markup: known tags are drawn anew, without
// their attributes.

const parse = (remark = '') => new DOMParser().parseFromString(remark, 'text/html').body
/** Tags whose text has lines of its own. */
const blocks = new Set(['P', 'DIV', 'LI', 'UL', 'OL', 'H1', 'H2', 'H3', 'H4', 'BLOCKQUOTE'])
/** Tags that are drawn as they are; other blocks become paragraphs. */
const kept = new Set(['B', 'STRONG', 'I', 'EM', 'U', 'UL', 'OL', 'LI', 'P'])
/** Tags whose text isn't meant for readers. */
const silent = new Set(['SCRIPT', 'STYLE', 'TEMPLATE', 'IFRAME'])

function textIn(node: Node): string {
  if (node.nodeType === Node.TEXT_NODE) return node.nodeValue!
  if (silent.has(node.nodeName)) return ''
  if (node.nodeName === 'BR') return '\n'
  const text = [...node.childNodes].map(textIn).join('')
  return blocks.has(node.nodeName) ? `${text}\n` : text
}

export const remarkText = (remark?: string) => textIn(parse(remark)).trim()

function draw(node: Node): VNode | string | (VNode | string)[] {
  const { nodeName } = node
  if (node.nodeType === Node.TEXT_NODE) return node.nodeValue!
  if (silent.has(nodeName)) return ''
  if (nodeName === 'BR') return h('br')
  if (nodeName === 'IMG') {
    const src = (node as HTMLElement).getAttribute('src') ?? ''
    return src.startsWith('https:') ? h('img', { src, alt: '', loading: 'lazy' }) : ''
  }
  const inside = [...node.childNodes].flatMap(draw)
  if (kept.has(nodeName)) return h(nodeName.toLowerCase(), inside)
  return blocks.has(nodeName) ? h('p', inside) : inside
}

export const remarkNodes = (remark?: string) => [...parse(remark).childNodes].flatMap(draw)
