import { now } from '@/platform/clock'
import type { ArticleContext } from '@/types/content'

/** A paragraph or a picture of a long post. */
export interface Block extends ArticleContext {
  /** Unique within the post. */
  id: number
  /** Height of the paragraph's field in px, when it last changed. */
  lineHeight: number
  /** The status of a picture, as the rider reads it; "success" once it is stored. */
  status?: string
}

/** The `lineHeight` of new paragraphs; the first change counts as growth by so much. */
export const unmeasured = 23
export const uploading = '上传中...'
export const failed = '上传失败'

let lastId = 0
/** Drafts keep the ids, so a counter alone would repeat them. */
function newId() {
  lastId = Math.max(lastId + 1, now())
  return lastId
}

export const textBlock = (context = ''): Block => ({
  id: newId(),
  contextClass: 1,
  context,
  lineHeight: unmeasured,
})
export const pictureBlock = (context: string, status: string): Block => ({
  ...textBlock(context),
  contextClass: 2,
  status,
})

export const isPicture = (block?: Block) => block?.contextClass === 2
export const isText = (block?: Block) => block?.contextClass === 1

/** Adds empty paragraphs between pictures and at the end, so that the rider can write there. */
export function withRoom(blocks: Block[]): Block[] {
  const roomy = blocks.flatMap((block, index) =>
    isPicture(block) && isPicture(blocks[index - 1]) ? [textBlock(), block] : [block],
  )
  return isText(roomy.at(-1)) ? roomy : [...roomy, textBlock()]
}

/** Where the rider was writing: a paragraph, and the characters before the caret. */
export interface WritingPlace {
  id: number
  caret: number
}

/** Puts a picture where the rider was writing, or at the end. */
export function insertPicture(blocks: Block[], picture: Block, place?: WritingPlace) {
  const index = blocks.findIndex(({ id }) => id === place?.id)
  const paragraph = blocks[index]
  if (!place || !paragraph || !isText(paragraph)) return [...blocks, picture, textBlock()]
  const { context } = paragraph
  const isWithinText = place.caret > 0 && place.caret < context.length
  if (isWithinText) {
    const before = { ...paragraph, context: context.slice(0, place.caret) }
    const after = textBlock(context.slice(place.caret).replace(/^\n/, ''))
    return blocks.toSpliced(index, 1, before, picture, after)
  }
  const room = isText(blocks[index + 1]) ? [] : [textBlock()]
  return blocks.toSpliced(index + 1, 0, picture, ...room)
}

/** Takes out empty paragraphs beside another paragraph, where the rider can write as well. */
function withoutSpareRoom(blocks: Block[]) {
  const kept: Block[] = []
  for (const block of blocks) {
    const before = kept.at(-1)
    if (isText(block) && isText(before)) {
      // Of several empty ones the first stays: the rider may be writing there.
      if (!block.context) continue
      if (!before!.context) kept.pop()
    }
    kept.push(block)
  }
  return kept
}

export const withoutPicture = (blocks: Block[], id: number) =>
  withoutSpareRoom(blocks.filter((block) => block.id !== id))

/** The blocks as the rider has dragged them. */
export function inOrder(blocks: Block[], ids: string[]) {
  /** Blocks that were added while he dragged come last. */
  const placeOf = ({ id }: Block) => {
    const place = ids.indexOf(String(id))
    return place < 0 ? ids.length : place
  }
  const dragged = blocks.toSorted((a, b) => placeOf(a) - placeOf(b))
  const roomy = withRoom(withoutSpareRoom(dragged))
  return isPicture(roomy[0]) ? [textBlock(), ...roomy] : roomy
}
