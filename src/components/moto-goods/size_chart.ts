import type { SizeChart } from '@/types/goods'

/** The chart with "-" wherever a measure lacks one of the sizes. */
export function completeSizes({ sizeList = [], keyAndValueList = [] }: SizeChart) {
  const complete = (cells: { size: string; value: string }[] = []) => {
    const list = [...cells]
    sizeList.forEach((size, place) => {
      if (!cells.some((cell) => cell.size === size)) list.splice(place, 0, { size, value: '-' })
    })
    return list
  }
  return {
    sizeList,
    keyAndValueList: keyAndValueList.map(({ name, list }) => ({
      name,
      list: complete(list),
    })),
  }
}
