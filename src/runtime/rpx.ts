/** 750 rpx span the window. Shared with the build, which rewrites styles and templates. */
export const rpx = (length: string) =>
  length.replace(/(?<![\w.#-])(-?\d*\.?\d+)rpx\b/g, (_, number) =>
    number === '750' ? '100vw' : `calc(${number} * var(--rpx))`,
  )

/** For components whose styles are given as records. */
export const rpxStyle = (style: Record<string, string>) =>
  Object.fromEntries(Object.entries(style).map(([name, value]) => [name, rpx(value)]))
