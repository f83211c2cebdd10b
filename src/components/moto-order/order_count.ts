const most = 99
export const notANumber = '请输入数字'

/** The count that a goods line can take for a wanted one, and the notice if they differ. */
export function checkCount(wanted: number | string, count: number, inventory: number) {
  if (typeof wanted === 'string' || !wanted || !Number.isInteger(wanted))
    return { count, notice: notANumber }
  if (wanted < 1) return { count: 1, notice: '低于数量最小范围' }
  if (wanted > most && inventory >= most) return { count: most, notice: '大于数量最大范围' }
  if (wanted > inventory) return { count: inventory || count, notice: '超出商品库存数量' }
  return { count: wanted }
}
