/*
 * Checks in a real browser that visits pass through the `waitingVisits` list in storage into the
 * local database, so that closing the app between the two steps loses none.
 */
import { expect, test } from 'vitest'
import { $db } from '@/common/db_api'
import { storage } from '@/runtime'

test('a visit that the app was closed on is written at the next start, with its own time', async () => {
  const visit = { table: 'article_history', firstSeen: {}, time: '2025-07-01 08:00:00' } as const
  storage.set('waitingVisits', [
    { ...visit, key: { article_type: 'CIRCLE', article_id: 41 } },
    { ...visit, key: { article_type: 'CIRCLE', article_id: 42 } },
  ])
  await $db.initDb()
  // Tests that run at the same time write into the same database.
  const visits = await $db.getBrowseHistoryRecordList(0, 100)
  // Both rows carry the same time, so this order shows that the later entry of the waiting list is
  // listed first.
  expect(visits.filter((row) => row.create_time === visit.time)).toMatchObject([
    { articleId: 42 },
    { articleId: 41 },
  ])
  expect(storage.get('waitingVisits')).toEqual([])
})

test('a visit is kept by the store before the database has it', async () => {
  const written = $db.setBrowseArticleRecord(43, 'ARTICLE')
  // Has to stand before the await: it proves that the visit was stored during the call itself,
  // while the database was still writing.
  expect(storage.get('waitingVisits')).toMatchObject([{ key: { article_id: 43 } }])
  await written
  expect(await $db.getBrowseArticleRecord(43, 'ARTICLE')).toHaveLength(1)
})
