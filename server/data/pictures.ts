const picture = (kind: string) => (number: number) =>
  `/media/${kind}-${String(number).padStart(2, '0')}.jpg`

export const avatar = picture('avatar')
export const bike = picture('bike')
export const brand = picture('brand')
export const goods = picture('goods')
export const scene = picture('scene')
