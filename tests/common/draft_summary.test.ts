/*
 * Checks which text stands for a stored review draft in a list: its summary, or another filled
 * item when that is empty.
 */
import { expect, test } from 'vitest'
import { summaryOf } from '@/components/moto-pub/draft_summary'

/**
 * The first entry of reviewOtherItemList carries the summary, and the looks come second in the
 * other list.
 */
const review = (summary: string, looks: string) =>
  JSON.stringify({
    modelInfo: { modelName: '山脊 450' },
    reviewOtherItemList: [{ context: summary }, { context: '' }],
    reviewItemList: [{ context: '' }, { context: looks }],
  })

test.each([
  ['its summary', '很稳', '好看', '很稳'],
  ['another side while that is empty', '', '好看', '好看'],
])('the draft of a review shows %s', (_, summary, looks, shown) => {
  expect(summaryOf('REVIEW', review(summary, looks))?.content).toBe(shown)
})
