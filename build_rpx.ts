/*
 * Turns rpx lengths into what the shared rpx function returns, at build time. A PostCSS plugin
 * does so for declarations in styles, a Vue node transform for bound style attributes in
 * templates.
 */
import type { NodeTransform } from '@vue/compiler-core'
import type { Plugin } from 'postcss'
import { rpx } from './src/runtime/rpx.ts'

/** Lets styles say 28rpx. */
export const rpxStyles: Plugin = {
  postcssPlugin: 'rpx',
  Declaration(declaration) {
    if (declaration.value.includes('rpx')) declaration.value = rpx(declaration.value)
  },
}

/** Lets style attributes say 28rpx, and turns down what would fail silently or unsafely. */
export const rpxTemplate: NodeTransform = (node, context) => {
  if (node.type !== 1) return
  for (const prop of node.props) {
    if (prop.type !== 7) continue
    const complain = (message: string) =>
      context.onError(Object.assign(new SyntaxError(message), { code: 0, loc: prop.loc }))
    if (prop.name === 'html') complain('v-html is not used here: draw text as elements')
    const exp = prop.exp
    if (
      prop.name !== 'bind' ||
      !exp ||
      !(prop.arg && 'content' in prop.arg && prop.arg.content === 'style')
    )
      continue
    // Wrapped calls are cut out first: rpx(`${w}rpx`) passes, while a bare `${w}rpx` still shows
    // "}rpx" and is reported.
    if (/\}rpx/.test(exp.loc.source.replace(/\brpx\(`[^`]*`\)/g, '')))
      complain('a computed length needs rpx(`${length}rpx`)')
    // The expression is one string or a list of pieces; both are rewritten in place, and pieces of
    // other kinds stay as they are.
    if (exp.type === 4) exp.content = rpx(exp.content)
    else if (exp.type === 8)
      exp.children.forEach((child, index) => {
        if (typeof child === 'string') exp.children[index] = rpx(child)
        else if (typeof child === 'object' && child.type === 4) child.content = rpx(child.content)
      })
  }
}
