import { expect, test } from 'vitest'
import { useOperations } from '@/components/share/operations'
import { mount } from './mount'

test.each([
  [
    ['TOP', 'DEL_TOP', 'LEVEL', 'DEL_LEVEL'],
    ['置顶', '取消置顶', '加精', '取消加精', '收藏'],
  ],
  [
    ['DEL_TOP', 'LEVEL'],
    ['取消置顶', '加精', '收藏'],
  ],
  [['REPORT'], ['收藏', '举报']],
])('who may %s is offered that', async (operateList, names) => {
  let operations!: ReturnType<typeof useOperations>
  const item = { articleId: 1, articleType: 'CIRCLE', operateList }
  await mount({ setup: () => ((operations = useOperations(item)), () => null) })
  expect(operations.offered().map(({ name }) => name)).toEqual(names)
})
