import { effectScope } from 'vue'
import { beforeEach, expect, test, vi } from 'vitest'
import { useOncePrompt } from '@/common/screen/once_prompt'
import { storage } from '@/runtime'

beforeEach(() => {
  vi.useFakeTimers()
  storage.remove('CIRCLE_NAME_LIST')
})

const open = (name: string, wanted = () => true) => {
  const scope = effectScope()
  return { ...scope.run(() => useOncePrompt('CIRCLE_NAME_LIST', name, wanted))!, scope }
}

test('the prompt comes once for each name, after 4 s and for 8 s', () => {
  const { shown } = open('云岭')
  vi.advanceTimersByTime(3999)
  expect(shown.value).toBe(false)
  vi.advanceTimersByTime(1)
  expect(shown.value).toBe(true)
  vi.advanceTimersByTime(8000)
  expect(shown.value).toBe(false)

  const again = open('云岭')
  vi.advanceTimersByTime(4000)
  expect(again.shown.value).toBe(false)
})

test('who has joined meanwhile or left the page is not asked, who was a member stays unnoted', () => {
  let isMember = false
  const joined = open('一', () => !isMember)
  const left = open('二')
  isMember = true
  left.scope.stop()
  open('三', () => !isMember)
  vi.advanceTimersByTime(4000)
  expect([joined.shown.value, left.shown.value]).toEqual([false, false])
  expect(storage.get('CIRCLE_NAME_LIST')).toEqual(['一', '二'])
})

test('a hundred names are remembered', () => {
  const names = Array.from({ length: 100 }, (_, i) => `${i}`)
  storage.set('CIRCLE_NAME_LIST', names)
  open('新')
  expect(storage.get('CIRCLE_NAME_LIST')).toEqual([...names.slice(1), '新'])
})
