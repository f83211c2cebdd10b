import { expect, test, vi } from 'vitest'
import type { Component } from 'vue'
import { motorCircle } from '@/api/registries/motorCircle'
import { motorStore } from '@/api/registries/motorStore'
import { uploadFilePromise } from '@/api/upload'
import { choosePictures } from '@/common/forms/choose_pictures'
import MotoPubModifyList from '@/components/moto-pub/moto-pub-modify-list.vue'
import MotoPubVote from '@/components/moto-pub/moto-pub-vote.vue'
import MotoTopicSelect from '@/components/moto-pub/moto-topic-select.vue'
import { feedback } from '@/runtime/feedback'
import { mount } from './mount'

vi.mock('@/api/upload')
vi.mock('@/common/forms/choose_pictures')

const answer = (data: any, code = 200) => ({ code, message: '', data })

async function sheet(component: Component, events: string[], props = {}) {
  const told: unknown[][] = []
  const handlers = events.map((name) => [
    `on${name[0]!.toUpperCase()}${name.slice(1)}`,
    (...values: unknown[]) => told.push([name, ...values]),
  ])
  const { page } = await mount(component, { ...props, ...Object.fromEntries(handlers) })
  const all = (selector: string) => [...page.layer.querySelectorAll<HTMLElement>(selector)]
  return {
    told,
    all,
    tap: (name: string) =>
      all('button')
        .find((b) => b.textContent!.includes(name) || b.ariaLabel === name)!
        .click(),
    write(placeholder: string, text: string, at = 0) {
      const field = all(`[placeholder="${placeholder}"]`)[at] as HTMLInputElement
      field.value = text
      field.dispatchEvent(new Event('input'))
    },
  }
}

test('a vote needs a title and two options; empty ones are left out', async () => {
  const { told, tap, write, all } = await sheet(MotoPubVote, ['coloseVotePopup', 'addVote'])
  const finish = (toast: string) => {
    tap('完成编辑')
    expect(feedback.toast?.text).toBe(toast)
  }
  finish('请填写投票标题')
  write('输入投票标题', '去哪儿')
  write('输入选项内容', '山上')
  write('输入选项内容', '  ', 1)
  finish('至少需要填写两个选项哦')
  write('输入选项内容', '海边', 1)
  for (let more = 0; more < 4; more++) tap('添加选项')
  expect(feedback.toast?.text).toBe('最多设置五个选项哦！')
  await vi.waitFor(() => expect(all('label')).toHaveLength(5))
  write('输入选项内容', '回家', 3)
  tap('完成编辑')
  const voteItemList = ['山上', '海边', '回家'].map((itemText) => ({ itemText }))
  expect(told).toEqual([['coloseVotePopup'], ['addVote', { voteTitle: '去哪儿', voteItemList }]])
})

test('a vote that is half written closes only when the rider agrees', async () => {
  const { told, tap, write } = await sheet(MotoPubVote, ['coloseVotePopup'])
  write('输入投票标题', '去哪儿')
  tap('关闭')
  const keys = () => [...document.querySelectorAll<HTMLElement>('.modal button')]
  await expect.poll(keys).toHaveLength(2)
  expect(told).toEqual([])
  keys()[1]!.click()
  await vi.waitFor(() => expect(told).toEqual([['coloseVotePopup']]))
})

test('a topic is offered for creation only when its own search found nothing', async () => {
  vi.spyOn(motorCircle, 'getTagListAct').mockRejectedValue(new Error('no network'))
  const create = vi.spyOn(motorCircle, 'createTopic').mockResolvedValue(answer({ topicTagId: 7 }))
  const ends = new Map<string, (topics: object[]) => void>()
  vi.spyOn(motorCircle, 'getTopicList').mockImplementation(
    ({ keyword }) =>
      new Promise((resolve) => ends.set(keyword!, (dataList) => resolve(answer({ dataList })))),
  )
  const { told, tap, write, all } = await sheet(MotoTopicSelect, ['selectTopic'])
  await vi.waitFor(() => expect(all('input')).toHaveLength(1))

  const search = async (keyword: string) => {
    write('搜索想要添加的话题', keyword)
    await vi.waitFor(() => expect(ends.has(keyword)).toBe(true))
  }
  const rows = () => all('.row').map((row) => row.querySelector('.name')!.textContent)
  await search('摩')
  await search('摩旅')
  ends.get('摩旅')!([{ topicTagId: 1, topicTagName: '摩旅日出' }])
  await vi.waitFor(() => expect(rows()).toEqual(['摩旅日出']))
  ends.get('摩')!([])
  await search('摩旅日落')
  expect(rows()).toEqual(['摩旅日出'])
  ends.get('摩旅日落')!([])
  await vi.waitFor(() => expect(rows()).toEqual(['摩旅日落']))
  tap('创建话题')
  tap('创建话题')
  await vi.waitFor(() =>
    expect(told).toEqual([['selectTopic', { topicTagId: 7, topicTagName: '摩旅日落' }]]),
  )
  expect(create).toHaveBeenCalledOnce()
})

test("a part of the rider's own waits for its picture and is changed in its place", async () => {
  vi.spyOn(motorStore, 'getStoreRankBySelect').mockResolvedValue(answer({ dataList: [] }))
  let end = (_address: string) => {}
  vi.mocked(uploadFilePromise).mockReturnValue(new Promise((resolve) => (end = resolve)))
  vi.mocked(choosePictures).mockResolvedValue([{ file: new File([], 'a.gif'), url: 'blob:a' }])
  const modifyData = { type: 1, itemName: '支架', itemPrice: 30, itemUrl: '' }
  const props = { modifyData, modifyIndex: 2 }
  const events = ['addModify', 'coloseRefitPopup']
  const { told, tap, write } = await sheet(MotoPubModifyList, events, props)

  const refused = (price: string, toast: string) => {
    write('输入改装件价格', price)
    tap('确认添加')
    expect(feedback.toast?.text).toBe(toast)
  }
  refused('面议', '请输入正确的改装件价格')
  tap('上传图片')
  await vi.waitFor(() => expect(uploadFilePromise).toHaveBeenCalled())
  refused('12元', '还有图片正在上传...')
  write('输入改装件名称', '铝支架')
  end('/1.jpg')
  await vi.waitFor(() => {
    tap('确认添加')
    expect(told.length).toBeGreaterThan(0)
  })
  const item = { type: 1, itemName: '铝支架', itemPrice: 12, itemUrl: '/1.jpg' }
  expect(told.slice(0, 2)).toEqual([['addModify', item, 2], ['coloseRefitPopup']])
  expect(modifyData.itemName).toBe('支架')
})
