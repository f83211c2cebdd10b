/** Cards run a text together so that more of it fits. */
export const removeSpaces = (text?: string) => text?.replace(/\s/g, '') ?? ''
