/*
 * Types into the text field through the browser's debugging protocol, so that open words, commits
 * and caret moves reach it much as they do from a keyboard. open mounts the field with a live
 * model and a send key; the tests compare what the field shows with what the model holds or what
 * was sent. The two can differ while a word is being composed. The last test builds its own
 * scrolling layout to check a real click.
 */
import { cdp, userEvent } from 'vitest/browser'
import { expect, test } from 'vitest'
import { h, ref } from 'vue'
import TextField from '@/components/base/text-field.vue'
import { feedback } from '@/runtime/feedback'
import { mount } from './mount'

/** A field with a key beside it that leaves the keyboard open, as in chats and searches. */
async function open(props: object = {}) {
  const text = ref('')
  const sent: string[] = []
  const send = () => {
    sent.push(text.value)
    text.value = ''
  }
  // A render function, so that a change of text redraws the field with the new value. Preventing
  // the default of mousedown keeps the focus in the field when the key is pressed.
  const { host } = await mount(() => [
    h(TextField, {
      ...props,
      modelValue: text.value,
      'onUpdate:modelValue': (value) => (text.value = String(value)),
    }),
    h('button', { onMousedown: (event: Event) => event.preventDefault(), onClick: send }, '发送'),
  ])
  const field = host.querySelector('input')!
  field.focus()
  const keyboard = cdp() as any
  return {
    text,
    sent,
    field,
    // A scripted click sends no mousedown and moves no focus, so the word stays open when send
    // runs.
    tap: () => host.querySelector('button')!.click(),
    /** Letter by letter; the word stays open. */
    async compose(word: string) {
      for (let end = 1; end <= word.length; end++)
        await keyboard.send('Input.imeSetComposition', {
          text: word.slice(0, end),
          selectionStart: end,
          selectionEnd: end,
        })
    },
    commit: (word: string) => keyboard.send('Input.insertText', { text: word }),
  }
}

test('a key beside the field takes the word that the keyboard still holds open', async () => {
  const { sent, field, tap, compose, commit } = await open()
  await commit('hello ')
  await compose('world')
  tap()
  // The field has to be empty before the next word is composed, or bye would be added to the old
  // text.
  await expect.poll(() => field.value).toBe('')
  await compose('bye')
  tap()
  expect(sent).toEqual(['hello world', 'bye'])
})

test('pinyin can be written up to the limit, and nothing beyond it is sent', async () => {
  const { text, field, compose, commit } = await open({ maxlength: 5 })
  await commit('我的中国')
  await compose('shache')
  // The field shows 4 characters plus the 6 letters of the open word, so the keyboard is not
  // disturbed. The model is cut to 5 and takes just the s.
  expect([field.value, text.value]).toEqual(['我的中国shache', '我的中国s'])
  await commit('车')
  expect([field.value, text.value]).toEqual(['我的中国车', '我的中国车'])
  expect(feedback.toast?.text).not.toBe('最多输入5个字')
  // What stands behind the caret stays.
  field.setSelectionRange(2, 2)
  await commit('大')
  expect([field.value, field.selectionStart]).toEqual(['我的中国车', 2])
  expect(feedback.toast?.text).toBe('最多输入5个字')
})

// Signs, blanks and separators are removed before the length is checked, so the number with +86
// still fits into 11. A paste that is too long is refused whole, not cut: 12 digits leave the
// field empty.
test.each([
  ['phone', 11, '+86 138 0013 8000', '13800138000', undefined],
  ['phone', 11, '138001380001', '', '最多输入11位'],
  ['whole', 7, '¥123,000', '123000', undefined],
  ['whole', 3, '3.2万', '', '最多输入3位'],
  ['whole', 7, '面议', '', '请输入整数'],
  ['code', 18, ' 33010619900101 001X ', '33010619900101001X', undefined],
])('as %s of %i "%s" is %j', async (kind, maxlength, pasted, taken, notice) => {
  // The toast is shared between tests, and one left by an earlier row would be taken for this
  // one's.
  Object.assign(feedback, { toast: undefined })
  const { text, field, commit } = await open({ kind, maxlength })
  await commit(pasted)
  expect([field.value, text.value]).toEqual([taken, taken])
  expect(feedback.toast?.text).toBe(notice)
})

test('a wrong letter leaves a number and the caret as they were', async () => {
  const { field, commit } = await open({ kind: 'phone' })
  await commit('13800')
  // The caret is put inside the number because a rewritten value would usually send it to the end.
  field.setSelectionRange(2, 2)
  await commit('a')
  expect([field.value, field.selectionStart]).toEqual(['13800', 2])
})

test('a key keeps its place under the finger while the tap ends a word further up', async () => {
  const taps: string[] = []
  // The box is 300px high and the spacer 900px, so the key has to be scrolled into view while the
  // field above still holds an open word.
  const { host } = await mount(() =>
    h('div', { style: 'height: 300px; overflow: auto' }, [
      h(TextField, { modelValue: '' }),
      h('div', { style: 'height: 900px' }),
      h('button', { onClick: () => taps.push('下一步') }, '下一步'),
    ]),
  )
  host.querySelector('input')!.focus()
  const keyboard = cdp() as any
  const word = { text: '云岭', selectionStart: 2, selectionEnd: 2 }
  await keyboard.send('Input.imeSetComposition', word)
  // Unlike a scripted click, this one presses and releases the mouse. The press ends the word, and
  // if the layout moved then, the release could miss the key and the tap would be lost.
  await userEvent.click(host.querySelector('button')!)
  expect(taps).toEqual(['下一步'])
})
