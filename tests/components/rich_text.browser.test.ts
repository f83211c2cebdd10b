/*
 * Feeds lists of content parts to the article body and checks the elements it builds from them.
 * `text` makes a run with an optional number and style, and `draw` mounts a list and returns the
 * `.rich` element. No server is involved, as the picture is a data URL.
 */
import { expect, test } from 'vitest'
import ArticleContentHtml from '@/components/article/content/article-content-html.vue'
import type { ArticleContext } from '@/types/content'
import { mount } from './mount'

const text = (context: string, itemIndex?: number, style = ''): ArticleContext => ({
  contextClass: 1,
  context,
  itemIndex,
  format: { style },
})
const picture = 'data:image/gif;base64,R0lGODlhAQABAAAAACwAAAAAAQABAAA='

const draw = async (contextList: ArticleContext[]) =>
  (await mount(ArticleContentHtml, { contextList })).host.querySelector<HTMLElement>('.rich')!

// Color and alignment survive, also when a property is in capitals, while position, background and
// margin are dropped. The huge font size is held below 60 pixels rather than taken as it is.
test('markup in a text is text, and a style changes nothing but looks', async () => {
  const markup = '<img src=x onerror="document.title=1">'
  const body = await draw([
    text(markup, 0),
    text('run', 0, 'position:fixed; inset:0; COLOR: rgb(255, 0, 0); FONT-SIZE: 4000px'),
    text('alone', 1, 'background:url(/x);margin-top:-900px;text-align:center'),
  ])
  expect(body.querySelector('img')).toBeNull()
  expect(body.querySelector('p')!.textContent).toBe(`${markup}run`)
  const run = getComputedStyle(body.querySelectorAll('span')[1]!)
  expect([run.position, run.color]).toEqual(['static', 'rgb(255, 0, 0)'])
  expect(parseFloat(run.fontSize)).toBeLessThan(60)
  expect(body.querySelectorAll('p')[1]!.getAttribute('style')).toBe('text-align: center;')
})

// Parts are ordered by number, here 0, 5, 900000000, 900000001, and runs with the same number join
// even if others stand between them. Two leading line breaks shrink to one, and a description that
// is the word 'undefined' is not shown.
test('numbers join runs to paragraphs, however far apart they are', async () => {
  const body = await draw([
    text('\n\n一', 0),
    text('二', 0),
    text('四', 900_000_000),
    { contextClass: 2, context: picture, itemIndex: 5, format: { imageDescribe: 'undefined' } },
    text('三', 0),
    { contextClass: 2, context: picture, itemIndex: 900_000_001, format: { imageDescribe: '注' } },
  ])
  const parts = [...body.children].map((part) => part.textContent)
  expect(parts).toEqual(['\n一二三', '', '四', '注'])
})

// The part of class 7 must leave no element behind, hence the single child.
test('a video without a number keeps its cover', async () => {
  const body = await draw([
    { contextClass: 3, context: '9', expand: { previewImageUrl: picture, time: '00:20' } },
    { contextClass: 7, context: 'unknown' },
  ])
  expect(body.querySelector('img')!.src).toBe(picture)
  expect(body.textContent).toContain('00:20')
  expect(body.children).toHaveLength(1)
})
