import { expect, test } from 'vitest'
import MotoPubArticle from '@/components/moto-pub/moto-pub-article.vue'
import { mount } from './mount'

test('an editor that opens with a class has its text, tells about its draft, shows the class', async () => {
  const { host } = await mount(MotoPubArticle, { recommendCircle: [] }, { articleClass: '1013' })
  await expect.poll(() => host.querySelector('textarea')?.value).toContain('油耗数据')
  await expect.poll(() => host.textContent).toContain('草稿保存失败')
  const chip = () => host.querySelector('[aria-selected=true]')!.getBoundingClientRect().right
  await expect.poll(chip).toBeLessThan(innerWidth)
})
