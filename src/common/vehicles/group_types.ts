interface Listed {
  saleStatus?: number
  typeYear?: string
  isTest?: boolean
}

export interface TypeGroup<Type> {
  name: string
  /** The year; only groups by year have one. */
  id?: string
  data: Type[]
}

interface Options<Type> {
  /** Adds the versions that were measured, under 实测. */
  tested?: boolean
  /** Stands for every version: "全部" then leads in place of "在售". */
  all?: Type
}

/** The versions of a model in tabs: on sale, then by year. A tab without versions is left out. */
export function groupTypes<Type extends Listed>(
  list: readonly Type[],
  { tested, all }: Options<Type> = {},
) {
  const years = [...new Set(list.map((type) => type.typeYear))].filter(Boolean)
  const groups: TypeGroup<Type>[] = [
    all
      ? { name: '全部', data: [all, ...list] }
      : { name: '在售', data: list.filter((type) => type.saleStatus === 1) },
    { name: '实测', data: tested ? list.filter((type) => type.isTest) : [] },
    ...years.map((year) => ({
      name: `${year}款`,
      id: year,
      data: list.filter((type) => type.typeYear === year),
    })),
    { name: '其他', data: list.filter((type) => !type.typeYear) },
  ]
  return groups.filter(({ data }) => data.length)
}
