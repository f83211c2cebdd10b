// Finds what the oldest promised web views lack. Styles are read here. For code it writes DOM types in
// which such things may be undefined; they take the place of TypeScript's own in src/ (`libReplacement`),
// so the check of types tells who doesn't ask first.
import { mkdirSync, readdirSync, readFileSync, writeFileSync } from 'node:fs'
import { createRequire } from 'node:module'
import { join } from 'node:path'
import type { CompatStatement, Identifier } from '@mdn/browser-compat-data'
import { parse, type AtRule, type Node } from 'postcss'

const oldest = { webview_android: 110, webview_ios: 16.4 }

const { resolve } = createRequire(import.meta.url)
const { api, css }: Record<'api' | 'css', Identifier> = JSON.parse(
  readFileSync(resolve('@mdn/browser-compat-data'), 'utf8'),
)

/** Whether any of them lacks it. What only needs a prefix is there in styles: the build adds those. */
function lacks(compat?: CompatStatement, prefixed = false) {
  if (!compat) return false
  const parse = (version: string) => parseFloat(version.replace('≤', ''))
  return Object.entries(oldest).some(([engine, version]) => {
    const known = [compat.support[engine as keyof typeof oldest] ?? []].flat()
    return !known.some(
      ({ version_added: from, version_removed: to, prefix, alternative_name, flags }) =>
        from &&
        parse(from) <= version &&
        !(to && parse(String(to)) <= version) &&
        !(flags || alternative_name || (prefix && !prefixed)),
    )
  })
}

function writeTypes() {
  const whole = readFileSync(join(resolve('typescript'), '../lib.dom.d.ts'), 'utf8')
  let owner = ''
  let suffix = ''
  const lines = whole.split('\n').map((line) => {
    const [, kind, block] = /^(interface|declare var) (\w+)/.exec(line) ?? []
    if (block) [owner, suffix] = [block, kind === 'interface' ? '' : '_static']
    const [, global] = /^declare function (\w+)/.exec(line) ?? []
    if (global && lacks(api.Window[global]?.__compat))
      return `declare var ${global}: Window['${global}'] | undefined;`
    const [, member] = /^ {4}(?:readonly )?(\w+)[(:<].*;$/.exec(line) ?? []
    if (!member) return line
    const event = /^on(\w+)$/.exec(member)?.[1]
    const known = api[owner]?.[event ? `${event}_event` : member + suffix]
    return lacks(known?.__compat) ? line.replace(/\w+(?=[(:<])/, '$&?') : line
  })
  const folder = 'node_modules/@typescript/lib-dom'
  mkdirSync(folder, { recursive: true })
  writeFileSync(join(folder, 'index.d.ts'), lines.join('\n'))
}

/** These only adorn a page or make it quicker, or have always had another name on iPhones. */
const dispensable =
  /^(user-select|content-visibility|contain-intrinsic-.*|overflow-anchor|scrollbar-width|text-wrap|field-sizing|resize|-webkit-touch-callout)$/

/** A rule that asks for what it needs may be passed over. */
const isOptional = (node?: Node): boolean =>
  node?.type === 'atrule' && (node as AtRule).name === 'supports'
    ? true
    : !!node?.parent && isOptional(node.parent)

/** Names of what the styles need and some engine lacks. */
function missingIn(styles: string) {
  const missing = new Set<string>()
  const { selectors, properties, types, 'at-rules': atRules } = css
  const need = (node: Node, name: string, compat?: CompatStatement) => {
    if (lacks(compat, true) && !isOptional(node)) missing.add(name)
  }
  const root = parse(styles)
  root.walkAtRules((rule) => need(rule, `@${rule.name}`, atRules[rule.name]?.__compat))
  root.walkRules((rule) => {
    for (const [, name, argument = ''] of rule.selector.matchAll(/:([a-z-]+)(\([^)]*)?/g)) {
      need(rule, `:${name}`, selectors[name]?.__compat)
      if (argument.includes(' of '))
        need(rule, `:${name}(… of …)`, selectors[name]?.of_syntax?.__compat)
    }
    if (rule.parent?.type === 'rule') need(rule, 'nested rules', selectors.nesting.__compat)
  })
  root.walkDecls((declaration) => {
    const { prop, value } = declaration
    if (dispensable.test(prop)) return
    const property = properties[prop]
    need(declaration, prop, property?.__compat)
    for (const [word] of value.matchAll(/(?<![\w-])[a-z][a-z-]*/g)) {
      need(declaration, `${prop}: ${word}`, property?.[word]?.__compat)
      if (value.includes(`${word}(`))
        for (const type of Object.values(types) as Identifier[])
          need(declaration, `${word}()`, type[word]?.__compat)
    }
  })
  return missing
}

writeTypes()

for (const name of readdirSync('src', { recursive: true, encoding: 'utf8' })) {
  if (!/\.(vue|css)$/.test(name)) continue
  const file = join('src', name)
  const text = readFileSync(file, 'utf8')
  const blocks = text.matchAll(/<style[^>]*>([^]*?)<\/style>/g)
  const styles = name.endsWith('.css') ? text : Array.from(blocks, ([, block]) => block).join('')
  const missing = missingIn(styles)
  if (!missing.size) continue
  console.error(`${file}: older phones lack ${[...missing].join(', ')}`)
  process.exitCode = 1
}
