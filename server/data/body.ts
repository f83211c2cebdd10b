import type { Block } from './article'
import { picture } from './pictures'

// Blocks of a body; those with the same number form one paragraph.

export const text = (context: string, itemIndex: number, style = ''): Block => ({
  contextClass: 1,
  context,
  itemIndex,
  format: { style },
})
export const image = (name: string, itemIndex: number, imageDescribe?: string): Block => ({
  contextClass: 2,
  context: picture(name),
  itemIndex,
  format: { imageDescribe },
})
export const clip = (context: number, itemIndex: number): Block => ({
  contextClass: 3,
  context,
  itemIndex,
  expand: { previewImageUrl: picture('s8'), time: '00:20' },
})
