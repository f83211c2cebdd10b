/** 750 rpx span the window. Shared with the build, which rewrites styles and templates. */
export const rpx = (length: string) =>
  length.replace(/(?<![\w.#-])(-?\d*\.?\d+)rpx\b/g, (_, number) =>
    number === '750' ? '100vw' : `calc(${number} * var(--rpx))`,
  )

/** For components whose styles are given as records or texts. */
export const rpxStyle = (style: string | Record<string, string | number | undefined>) =>
  typeof style === 'string'
    ? rpx(style)
    : Object.fromEntries(
        Object.entries(style).map(([name, value]) => [
          name,
          typeof value === 'string' ? rpx(value) : value,
        ]),
      )

/** For lengths that arrive as text with a unit, or bare for px. */
export const cssLength = (length: string | number) =>
  /^\d+$/.test(String(length)) ? `${length}px` : rpx(String(length))
