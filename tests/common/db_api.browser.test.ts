/*
 * Checks the browsing history kept in the local database by writing visits and reading the lists
 * back. The rows of one test stay in place while it runs, so the order of the writes decides what
 * is expected.
 */
import { expect, test } from 'vitest'
import { $db } from '@/common/db_api'

test('a visit is one row, whatever the type of its id, and moves to the top', async () => {
  // Three writes at once, with 25 as number and as text and under two types, must leave a single
  // entry in the history.
  await Promise.all([
    $db.setBrowseArticleRecord(25, 'CIRCLE'),
    $db.setBrowseArticleRecord('25', 'CIRCLE'),
    $db.setBrowseArticleRecord(25, 'REVIEW'),
  ])
  await $db.setBrowseArticleRecord(26, 'ARTICLE')
  const ids = async () =>
    (await $db.getBrowseHistoryRecordList(0, 10)).map(({ articleId }) => articleId)
  expect(await ids()).toEqual([26, 25])

  // The pause puts more than a second between the visits, enough even for a time kept in whole
  // seconds.
  await new Promise((resolve) => setTimeout(resolve, 1100))
  await $db.setBrowseHistoryRecord(25, 'CIRCLE')
  expect(await ids()).toEqual([25, 26])
  // The first argument skips rows, not pages: 1 leaves out the 25 on top and gives 26.
  expect(await $db.getBrowseHistoryRecordList(1, 10)).toMatchObject([{ articleId: 26 }])
  expect(await $db.getBrowseArticleRecord(25, 'REVIEW')).toHaveLength(1)
  expect(await $db.getBrowseArticleRecord(26, 'REVIEW')).toEqual([])
})

test('circles, models and goods are listed apart and keep what was first seen', async () => {
  // Each write is awaited, so 3 is surely the latest and the limit of 2 cuts off 1.
  for (const id of [1, 2, 3]) await $db.setBrowseArticleRecord(id, 'MOTO_CIRCLE')
  expect(await $db.getBrowseCircleRecordList(2)).toEqual([{ articleId: 3 }, { articleId: 2 }])
  expect(await $db.getBrowseCircleRecordList()).toHaveLength(3)

  // The apostrophe has to come through storage unharmed, and the second visit must not replace the
  // name or picture.
  await $db.setBrowseModelRecord(7, "O'Hara 300", '/a.jpg')
  await $db.setBrowseModelRecord(7, 'renamed', '/b.jpg')
  expect(await $db.getBrowseModelRecordList(8)).toMatchObject([
    { modelId: 7, modelName: "O'Hara 300", modelImage: '/a.jpg' },
  ])

  await $db.setBrowseGoodRecord('A0012')
  expect(await $db.getBrowseGoodRecordList()).toMatchObject([{ itemCode: 'A0012' }])
})
