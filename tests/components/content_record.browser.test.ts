import { expect, test, vi } from 'vitest'
import { useContentRecord } from '@/components/article/content_record'
import { topPage } from '@/runtime'
import type { ArticleData } from '@/types/content'
import { mount } from './mount'

const record = (articleId: number) => ({ articleId, articleType: 'ARTICLE' }) as ArticleData

test('content that is gone or refused gives way to the page that says so', async () => {
  const ask = async () => ({ code: 402, message: '', data: record(2) })
  await mount({ setup: () => (useContentRecord(record(1), ask), () => null) })
  await vi.waitFor(() => expect(topPage()!.route).toBe('pages/common/no-data'))
})

test('after a lost connection the next try brings it', async () => {
  const ask = vi.fn().mockRejectedValueOnce(new Error('offline'))
  let content!: ReturnType<typeof useContentRecord<ArticleData>>
  await mount({ setup: () => ((content = useContentRecord(record(1), ask)), () => null) })
  await vi.waitFor(() => expect(content.state.value).toBe('failed'))
  ask.mockResolvedValue({ code: 200, message: '', data: record(2) })
  await content.load()
  expect([content.state.value, content.record.value.articleId]).toEqual(['loaded', 2])
})
