/** Without spaces more of a text fits on a card. */
export const removeSpaces = (text?: string) => text?.replace(/\s/g, '') ?? ''
