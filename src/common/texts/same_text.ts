const bare = (text?: string | null) => String(text ?? '').replace(/\s/g, '')

/** Whether two texts differ at most in blanks: servers drop some of those that riders write. */
export const sameText = (one?: string | null, other?: string | null) => bare(one) === bare(other)
