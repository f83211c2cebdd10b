import { expect, test } from 'vitest'
import MotoPubArticle from '@/components/moto-pub/moto-pub-article.vue'
import { usePostAttachments } from '@/components/moto-pub/post_attachments'
import { mount } from './mount'

test('an editor that opens with a class has its text, tells about its draft, shows the class', async () => {
  const { host } = await mount(MotoPubArticle, { recommendCircle: [] }, { articleClass: '1013' })
  await expect.poll(() => host.querySelector('textarea')?.value).toContain('油耗数据')
  await expect.poll(() => host.textContent).toContain('草稿保存失败')
  const chip = () => host.querySelector('[aria-selected=true]')!.getBoundingClientRect().right
  await expect.poll(chip).toBeLessThan(innerWidth)
})

test('a stored post without vote and parts may come with records of them', () => {
  const { edit, forPublishing } = usePostAttachments('CIRCLE')
  edit({ voteInfo: { voteItemList: undefined }, modifyInfo: { modifyClass: 2 } })
  expect(forPublishing()).toMatchObject({ voteInfo: { voteItemList: [] } })
  expect(forPublishing()).not.toHaveProperty('modifyInfo')
})
