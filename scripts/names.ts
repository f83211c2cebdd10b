// Tags find their components by name, so a name that is taken twice breaks a page without a word.
// Lint reads no templates: what they mustn't hold is found here too.
import { readdirSync, readFileSync } from 'node:fs'
import { basename, join } from 'node:path'

const files = readdirSync('src', { recursive: true, encoding: 'utf8' })
  .filter((file) => file.endsWith('.vue'))
  .map((file) => join('src', file))
const faults: string[] = []

const homes = new Map<string, string>()
for (const file of files.filter((file) => file.startsWith(join('src', 'components')))) {
  const name = basename(file, '.vue').replaceAll('-', '').toLowerCase()
  if (homes.has(name)) faults.push(`${file} and ${homes.get(name)} have one name`)
  homes.set(name, file)
}

/** Where the native fields stand: any other would miss a word that the keyboard still holds open. */
const fields = ['text-field.vue', 'code-input.vue']

for (const file of files) {
  const text = readFileSync(file, 'utf8')
  const script = /<script[^>]*setup[^>]*>([^]*?)<\/script>/.exec(text)?.[1] ?? ''
  const template = text.slice(text.indexOf('<template'))
  for (const tag of new Set(template.match(/(?<=<)[a-z]\w*(-\w+)+/g))) {
    const name = tag.replace(/-(\w)/g, (_, letter: string) => letter.toUpperCase())
    // Of the page itself: what stands within a function hides nothing.
    const declared = new RegExp(
      `^(const|let|function) (${name}\\b|[{[][^=]*\\b${name}\\b(?!:)[^=]*[}\\]] =)`,
      'm',
    )
    if (declared.test(script)) faults.push(`${file}: "${name}" takes the place of <${tag}>`)
  }
  const field = /<(input|textarea|van-field|van-search)\b/.exec(template)
  if (field && !fields.includes(basename(file)))
    faults.push(`${file}: write <text-field> instead of ${field[0]}>`)
}

if (faults.length) {
  console.error(faults.join('\n'))
  process.exitCode = 1
}
