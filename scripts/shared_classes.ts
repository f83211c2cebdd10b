// A component's root takes the scoped styles of its caller besides its own. Where both have a class of one
// name, it gets two looks, and a strip that scrolled no longer does.
import { readdirSync, readFileSync } from 'node:fs'
import { basename, join } from 'node:path'
import { parse as parseStyles } from 'postcss'
import { parse, type SFCTemplateBlock } from 'vue/compiler-sfc'

type Node = NonNullable<SFCTemplateBlock['ast']>['children'][number]
type Element = Extract<Node, { tag: string }>
const elementsIn = (nodes: Node[] = []) => nodes.filter((node): node is Element => 'tag' in node)

interface Part {
  file: string
  template: Element[]
  /** `.a > p.b` is [['.a'], ['p', '.b']]. */
  selectors: string[][][]
}

function selectorsIn(styles: string) {
  const selectors: string[] = []
  parseStyles(styles).walkRules((rule) => void selectors.push(...rule.selectors))
  return selectors
    .filter((selector) => !/:(deep|slotted)\(/.test(selector))
    .map((selector) => selector.replace(/:not\(.*?\)/g, '').split(/[\s>+~]+/))
    .map((compounds) => compounds.map((one) => one.match(/^[a-z][\w-]*|\.[\w-]+/g) ?? []))
}

const parts: Part[] = []
const components = new Map<string, Part>()
for (const name of readdirSync('src', { recursive: true, encoding: 'utf8' })) {
  if (!name.endsWith('.vue')) continue
  const file = join('src', name)
  const { template, styles } = parse(readFileSync(file, 'utf8')).descriptor
  // What several components take from one file means the same in each.
  const own = styles.filter(({ scoped, src }) => scoped && !src)
  const part = {
    file,
    template: elementsIn(template?.ast?.children),
    selectors: own.flatMap(({ content }) => selectorsIn(content)),
  }
  parts.push(part)
  if (name.startsWith('components')) components.set(basename(file, '.vue'), part)
}

const classesOf = ({ props }: Element) =>
  props
    .flatMap((prop) => {
      if (prop.name === 'class' && 'value' in prop) return prop.value?.content.split(/\s+/) ?? []
      const bound = 'rawName' in prop && prop.rawName === ':class' && prop.exp?.loc.source
      // Texts and the keys of objects.
      return (bound || '').match(/(?<=')[\w-]+(?=')|(?<=[{,]\s*)[\w-]+(?=\s*[:,}])/g) ?? []
    })
    .map((name) => `.${name}`)

/** Tags and classes of a component's root, which may itself be a component. */
function rootOf(tag: string): string[] {
  const roots = components.get(tag)?.template ?? []
  const isOne = roots
    .slice(1)
    .every(({ props }) => props.some(({ name }) => name.startsWith('else')))
  // With several roots none takes the caller's styles.
  return isOne ? roots.flatMap((root) => [root.tag, ...classesOf(root), ...rootOf(root.tag)]) : []
}

const faults = new Set<string>()
function look(part: Part, elements: Element[], around: string[]) {
  const before = [...around]
  for (const element of elements) {
    const given = classesOf(element)
    const component = components.get(element.tag)
    const root = component === part ? [] : rootOf(element.tag)
    /** The classes by which a selector hits the root, though who wrote it means another element. */
    const strayOf = (selector: string[][], meant: string[], outside: string[]) => {
      const last = selector.at(-1)!
      const classes = last.filter((name) => name.startsWith('.'))
      const isHit =
        last.every((name) => root.includes(name) || given.includes(name)) &&
        selector.slice(0, -1).every((one) => one.every((name) => outside.includes(name)))
      return isHit && !classes.some((name) => meant.includes(name)) ? classes : []
    }
    if (root.length) {
      for (const selector of part.selectors)
        for (const name of strayOf(selector, given, before))
          faults.add(`${part.file}: "${name}" also hits the root of <${element.tag}>, rename one`)
      for (const selector of component!.selectors)
        for (const name of strayOf(selector, root, []))
          faults.add(`${part.file}: <${element.tag}> has a "${name}" within, give it another class`)
    }
    before.push(element.tag, ...given)
    look(part, elementsIn(element.children), before)
  }
}
for (const part of parts) look(part, part.template, [])

if (faults.size) {
  console.error([...faults].join('\n'))
  process.exitCode = 1
}
