/** The picture host works a picture over as the text behind the last "!" of its address says. */
export const withStyle = (address: string, style: string) => address.replace(/![^!]*$/, `!${style}`)
