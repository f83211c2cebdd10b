/** Cleans first, then cuts: a pasted one may have blanks in it. */
export const tidyFrameNumber = (text: string) => text.replace(/\s/g, '').toUpperCase().slice(0, 17)
