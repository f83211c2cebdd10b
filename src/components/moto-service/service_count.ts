const most = 99

/** The count that a part can take for a typed one, and the notice if they differ. */
export function settleServiceCount(typed: string | number, stock = Infinity) {
  const wanted = Math.trunc(Number(typed)) || 1
  const limit = Math.min(most, stock)
  if (wanted <= limit) return { quantity: Math.max(1, wanted) }
  const notice = stock > most ? `每个商品最多可购买${most}个` : '库存不足'
  return { quantity: limit, notice: Number(typed) ? notice : undefined }
}
