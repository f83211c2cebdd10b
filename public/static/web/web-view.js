// Joins a local page with the app around it: `webView.postMessage({ data })` reaches the app, and
// the app calls the page's functions by posting `{ call: name, value }`.
const webView = {
  functions: {},
  postMessage: ({ data }) => window.parent.postMessage({ data: [data] }, '*'),
}

window.addEventListener('message', ({ source, data }) => {
  if (source !== window.parent || !Object.hasOwn(webView.functions, data?.call)) return
  webView.functions[data.call](String(data.value))
})
