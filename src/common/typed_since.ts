/**
 * What has been typed behind a text that was sent; nothing where that was changed. "好" that has become
 * "好的" is another text, "好，走吧" and "好。走吧" go on after it.
 */
export function typedSince(text: string, sent: string) {
  const rest = text.slice(sent.length)
  const goesOn = !rest || !sent || /^[\s\p{P}]/u.test(rest) || /[\s\p{P}\p{S}]$/u.test(sent)
  return text.startsWith(sent) && goesOn ? rest : undefined
}
