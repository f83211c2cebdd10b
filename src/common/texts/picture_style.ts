/** The picture host works a picture over as the text behind the last "!" of its address says. */
export const withStyle = (address: string, style: string) => address.replace(/![^!]*$/, `!${style}`)

/** The small square that goes with a shared link. */
export const squareOf = (address?: string) =>
  address && (address.includes('!') ? withStyle(address, 'square120') : `${address}!square120`)
