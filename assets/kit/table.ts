import { readFileSync } from 'node:fs'

/** The rows of a table in assets/, by the names in its first line. */
export function readTable(name: string): Record<string, string>[] {
  const lines = readFileSync(new URL(`../${name}`, import.meta.url), 'utf8')
    .trimEnd()
    .split('\n')
  const [head, ...rows] = lines.map((line) => line.split('\t'))
  return rows.map((row) => Object.fromEntries(head.map((key, i) => [key, row[i] ?? ''])))
}
