import { models } from './models'

/** One version of a model, as it is sold. */
export interface Version {
  /** The model's id and two digits. */
  id: number
  modelId: number
  name: string
  /** Absent of a few. */
  year?: string
  /** Yuan, 0 for none. */
  price: number
  /** As of models. */
  saleStatus: number
  tested: boolean
}

/** Name, year, price, sale status; "测" marks the measured ones. */
const first = `
标准版 2024 33800 1 测
ABS & 竞技套件版 2024 35800 1
竞技版 2024 36800 2
标准版 2023 32800 1
ABS 版 2023 34800 0 测
旅行版 2023 35800 3
标准版 2024 33500 4
低座版 2024 34200 1
标准版 2021 30800 0
纪念版 2021 0 0 测
ABS 版 2021 31800 0
试装版 - 29800 1`

const special: Record<number, string> = {
  101: first,
  105: '标准版 2024 12800 1',
  107: '标准版 2024 0 0\n长续航版 2024 25800 1',
  116: '',
  117: '标准版 2022 38800 0\n典藏版 2021 41800 0',
}

const editions = ['标准版', 'ABS 版', '旅行版']

/** One to three a model, of two years. */
function made(price: number, saleStatus: number, id: number) {
  const count = (id % 3) + 1
  return editions
    .slice(0, count)
    .map((name, i) => `${name} ${2024 - (i >> 1)} ${price && price + i * 1500} ${saleStatus}`)
    .join('\n')
}

const row = /^(.+) (\d{4}|-) (\d+) (\d)( 测)?$/

export const versions: Version[] = models.flatMap(({ id: modelId, minPrice, saleStatus, tested }) =>
  (special[modelId] ?? made(minPrice ?? 0, saleStatus, modelId))
    .trim()
    .split('\n')
    .filter(Boolean)
    .map((line, i) => {
      const [, name, year, price, status, mark] = row.exec(line)!
      return {
        id: modelId * 100 + i + 1,
        modelId,
        name: year === '-' ? name : `${year}款 ${name}`,
        year: year === '-' ? undefined : year,
        price: Number(price),
        saleStatus: Number(status),
        tested: modelId in special ? !!mark : tested && i === 0,
      }
    }),
)
