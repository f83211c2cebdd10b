/*
 * Serves a small page that draws a PDF in the browser, together with the two pdf.js scripts it
 * loads. The page imports them by relative path, so the page and the scripts must be served side
 * by side under one path. Each script is read from the installed package when it is asked for.
 */
import { readFile } from 'node:fs/promises'
import { createRequire } from 'node:module'

/** Draws the document that `file` names, page below page. */
const page = `<!doctype html><html lang="zh-CN"><meta charset="utf-8"><title>文档</title>
<meta name="viewport" content="width=device-width,initial-scale=1">
<style>
  body { margin: 0; background: #e8eaee; font: 16px/3 system-ui, sans-serif; text-align: center }
  canvas { display: block; width: 100%; margin-bottom: 8px; background: #fff }
</style>
<script type="module">
  import { getDocument, GlobalWorkerOptions } from './pdf.min.mjs'
  GlobalWorkerOptions.workerSrc = './pdf.worker.min.mjs'
  try {
    const url = new URLSearchParams(location.search).get('file')
    const file = await getDocument({ url }).promise
    for (let n = 1; n <= file.numPages; n++) {
      const sheet = await file.getPage(n)
      const viewport = sheet.getViewport({ scale: 2 })
      const canvas = document.createElement('canvas')
      Object.assign(canvas, { width: viewport.width, height: viewport.height })
      document.body.append(canvas)
      await sheet.render({ canvas, viewport }).promise
    }
  } catch (error) {
    document.body.textContent = '文档无法显示'
    console.log(error)
  }
</script>`

/**
 * An ES module has no require of its own; this resolve finds files through Node's package lookup.
 */
const { resolve } = createRequire(import.meta.url)

/** The file host's page for documents, and the scripts that it needs. */
export async function pdfViewer(name: string) {
  if (name === 'viewer') return new Response(page, { headers: { 'content-type': 'text/html' } })
  // The pattern is anchored at both ends, so just pdf.min.mjs and pdf.worker.min.mjs reach the
  // file read below.
  if (!/^pdf(\.worker)?\.min\.mjs$/.test(name)) return new Response('', { status: 404 })
  const script = await readFile(resolve(`pdfjs-dist/legacy/build/${name}`))
  return new Response(script, { headers: { 'content-type': 'text/javascript' } })
}
