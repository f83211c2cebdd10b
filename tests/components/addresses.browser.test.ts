/*
 * Runs the address forms, the choosing sheet and the address pages against two shared stubs, one
 * for storing and one for listing. Much of it concerns timing: an answer that arrives late, gets
 * lost after the server has stored the address, or comes when its form is already closed. The
 * tests hold an answer back or reject it, go on using the page, and then check what was sent,
 * which events were heard and what the list shows. Before each test the stubs return to a plain
 * success with id 99 and a list of addresses 1 and 2.
 */
import { defineComponent, h, nextTick } from 'vue'
import { beforeEach, expect, onTestFinished, test, vi } from 'vitest'
import { $openApi } from '@/api/open_api'
import { CallFailure } from '@/api/client'
import { addressSender, emptyAddress } from '@/components/address/address_form'
import EditUserAddressPopup from '@/components/address/edit-user-address-popup.vue'
import PopupAddressChoose from '@/components/address/popup-address-choose.vue'
import UserAddressEdit from '@/pages/common/user/user-address-edit.vue'
import UserAddressManage from '@/pages/common/user/user-address-manage.vue'
import UserAddressPermission from '@/pages/common/user/user-address-permission.vue'
import { goBack, on } from '@/runtime'
import { feedback } from '@/runtime/feedback'
import { mount } from './mount'

const ok = (data?: any): any => ({ code: 200, data, message: '' })
const address = (addressId: number, more: object = {}) => ({
  addressId,
  consigneeName: '林一',
  phoneNumber: '13800000010',
  address: '骑士街 66 号',
  province: '浙江省',
  city: '杭州市',
  district: '西湖区',
  adcode: '330106',
  isDefault: false,
  ...more,
})
const { motorAddress } = $openApi
const store = vi.spyOn(motorAddress, 'addOrUpdateAddress')
const list = vi.spyOn(motorAddress, 'getMyAddressList')
beforeEach(() => {
  // The spies are made once for the whole run, so the reset has to drop recorded calls and unused
  // one-time answers before the defaults are set again.
  store.mockReset().mockResolvedValue(ok(99))
  list.mockReset().mockResolvedValue(ok({ dataList: [address(1), address(2)] }))
})

/**
 * Tapping takes the last match in document order, so a sheet or dialog drawn after the page wins
 * over an equal key beneath it. Text and aria-label are both searched, and a part of them is
 * enough. Writing sets the value and then fires the input event, since a value set by script fires
 * none itself.
 */
const within = (root: ParentNode) => ({
  tap: (text: string) =>
    [...root.querySelectorAll<HTMLElement>('button, [role=button]')]
      .findLast((key) => `${key.textContent}${key.ariaLabel ?? ''}`.includes(text))!
      .click(),
  write(hint: string, text: string) {
    const field = root.querySelector<HTMLInputElement>(`[placeholder*="${hint}"]`)!
    field.value = text
    field.dispatchEvent(new Event('input'))
  },
})

test('the page sends what was changed, once, and nothing when nothing was', async () => {
  const saved = vi.fn()
  // The characters & # % + have a meaning of their own in a URL. The final check on what was sent
  // would show the address among the changes if the form had altered it.
  const query = { addressInfo: JSON.stringify(address(7, { address: 'A&B #1 100%+' })) }
  const same = await mount(UserAddressEdit, {}, query)
  within(same.host).tap('保存地址')
  await same.page.gone
  expect(store).not.toHaveBeenCalled()

  const { page, host } = await mount(UserAddressEdit, {}, query)
  const off = on('editAddressSuccess', saved)
  const { tap, write } = within(host)
  write('手机号码', '1380000')
  tap('保存地址')
  expect(feedback.toast?.text).toBe('请输入正确的手机号码')
  // A click on a disabled button does nothing, so the next save has to wait until the key can be
  // used again after the refused number.
  await expect.poll(() => host.querySelector(':disabled')).toBeNull()
  write('手机号码', '13800000011')
  tap('保存地址')
  // This tap falls while the first save is still under way, and the one further down after its
  // success but before the page has gone. Neither may send again.
  tap('保存地址')
  await expect.poll(() => saved.mock.calls.length).toBe(1)
  tap('保存地址')
  await page.gone
  // Of the whole address only the new phone number goes out, together with the id and the adcode,
  // which were not changed.
  expect(store.mock.calls).toEqual([
    [{ addressId: 7, adcode: '330106', phoneNumber: '13800000011' }],
  ])
  off()
})

test('a change that may have arrived can be taken back', async () => {
  // The first save fails without telling whether the server stored it. Typing the old street again
  // makes the form equal to what it was opened with, yet the server may hold the new street by
  // now. So a second call has to go out, where a plain comparison with the original would find
  // nothing to send.
  async function takeBack(root: ParentNode) {
    const form = within(root)
    store.mockReset().mockRejectedValueOnce(new CallFailure('lost')).mockResolvedValue(ok())
    form.write('详细', '新街 1 号')
    form.tap('地址')
    await expect.poll(() => feedback.toast?.text).toBe('网络连接失败')
    form.write('详细', '骑士街 66 号')
    form.tap('地址')
    await expect.poll(() => store.mock.calls.length).toBe(2)
    expect(store.mock.lastCall![0]).toMatchObject({ addressId: 7, address: '骑士街 66 号' })
    await expect.poll(() => feedback.toast?.text).toBe('修改成功')
  }
  const query = { addressInfo: JSON.stringify(address(7)) }
  const { page, host } = await mount(UserAddressEdit, {}, query)
  await takeBack(host)
  await page.gone

  let sheet: any
  // Vue calls a function ref with null when the component goes away; the fallback keeps the last
  // instance instead of losing it.
  await mount(() => h(EditUserAddressPopup, { ref: (it: unknown) => (sheet = it ?? sheet) }))
  sheet.saveAddress(address(7))
  sheet.isShow = true
  await expect.poll(() => document.querySelector('.van-popup input')).toBeTruthy()
  await takeBack(document.querySelector('.van-popup')!)
})

test('the sheet never saves a new address over the one that was edited before', async () => {
  let sheet: any
  const stored: unknown[] = []
  const onUpdateAddress = (_: unknown, id: number) => stored.push(id)
  const props = { ref: (it: unknown) => (sheet = it ?? sheet), onUpdateAddress }
  await mount(defineComponent(() => () => h(EditUserAddressPopup, props)))
  const { tap, write } = within(document)

  sheet.saveAddress(address(7))
  sheet.isShow = true
  await expect.poll(() => document.querySelector('input')?.value).toBe('林一')
  write('详细地址', '新街 1 号')
  tap('地址')
  await expect.poll(() => store.mock.calls.length).toBe(1)
  expect(store.mock.lastCall![0]).toMatchObject({ addressId: 7, address: '新街 1 号' })
  // The rider is quicker than the notice; the page still learns of the change.
  await expect.poll(() => feedback.toast?.text).toBe('修改成功')
  sheet.close()
  // Checked right after closing, with no wait: the page has to have been told of id 7 by then,
  // although the notice was still on screen.
  expect(stored).toEqual([7])
  // Vue gathers the changes of one tick, so closing and opening again without a pause could look
  // like no change at all.
  await nextTick()

  sheet.title = '新增收货地址'
  sheet.isShow = true
  await expect.poll(() => document.querySelector('input')?.value).toBe('')
  tap('保存地址')
  expect(feedback.toast?.text).toBe('联系人不能为空')
  // The id of the edited address has gone from 7 back to 0. The call count below stays at one
  // because the empty name stopped the save.
  expect(sheet.addressId).toBe(0)
  expect(store).toHaveBeenCalledTimes(1)
})

test('an address that is stored late closes no other form, and a lost one is not added twice', async () => {
  let sheet: any
  const ref = (it: unknown) => (sheet = it ?? sheet)
  await mount(defineComponent(() => () => h(PopupAddressChoose, { ref })))
  const { tap, write } = within(document)
  // A closed sheet can leave its fields in the document, so only those that are visible count as
  // an open form.
  const forms = () =>
    [...document.querySelectorAll<HTMLInputElement>('[placeholder="填写联系人"]')].filter((field) =>
      field.checkVisibility(),
    )
  // The place is the row's index from zero. The list is polled first, as its rows appear only
  // after the stubbed answer.
  const edit = async (place: number) => {
    sheet.showChooseAdress = true
    await expect.poll(() => document.querySelectorAll('.address').length).toBeGreaterThan(1)
    document.querySelectorAll<HTMLElement>('[aria-label=编辑地址]')[place]!.click()
    await expect.poll(() => forms().length).toBe(1)
  }
  // Going back from a changed form asks first: the form has to stay open until the confirming key
  // is pressed, and only then disappear.
  const leaveUnsaved = async () => {
    goBack()
    const key = () =>
      [...document.querySelectorAll('button')].find((it) => it.textContent === '确定')
    await expect.poll(key).toBeTruthy()
    expect(forms()).toHaveLength(1)
    key()!.click()
    await expect.poll(() => forms().length).toBe(0)
  }
  let answer!: (answer: any) => void
  // Holds the answer to the first save back, so the test can decide that it arrives when another
  // form is open.
  store.mockImplementationOnce(() => new Promise((resolve) => (answer = resolve)))
  await edit(0)
  write('详细', '新街 1 号')
  tap('保存地址')
  await expect.poll(() => answer).toBeTruthy()
  await leaveUnsaved()
  await edit(1)
  const stored = [address(1, { address: '新街 1 号' }), address(2)]
  // The list has to change before the answer is released, because the success makes the sheet load
  // it again and look for the new street.
  list.mockResolvedValue(ok({ dataList: stored }))
  answer(ok())
  await expect.poll(() => document.querySelector('.address')!.textContent).toContain('新街 1 号')
  // The answer belonged to the form of address 1, so the form of address 2, opened in the
  // meantime, has to survive it.
  expect(forms()).toHaveLength(1)
  goBack()

  const add = async (name: string) => {
    sheet.showChooseAdress = true
    await nextTick()
    tap('新增收货地址')
    await expect.poll(() => forms()[0]?.value).toBe('')
    write('联系人', name)
    write('手机号码', '13800000012')
    write('详细', '骑士街 1 号')
    tap('收货地址')
    await expect.poll(() => document.querySelector('.van-picker__confirm')).toBeTruthy()
    // Confirms the picker where it stands, which gives a region in 北京市; without a region the form
    // would not be complete.
    document.querySelector<HTMLElement>('.van-picker__confirm')!.click()
    await expect.poll(() => document.querySelector('.fields b')!.textContent).toContain('北京市')
    tap('保存地址')
  }
  store.mockClear()
  // Plays a server that stores the address and whose answer then gets lost: the list already holds
  // it as number 3, with the very fields that were sent, when the call fails.
  const lose = async (form: object) => {
    list.mockResolvedValue(ok({ dataList: [{ ...address(3), ...form }] }))
    throw new CallFailure('lost')
  }
  store.mockImplementationOnce(lose)
  await add('周')
  await expect.poll(() => feedback.toast?.text).toBe('网络连接失败')
  tap('保存地址')
  await expect.poll(() => feedback.toast?.text).toBe('添加成功')
  // The second tap finds 周 in the list under number 3 and reports success without sending, so the
  // count stays at one.
  expect(store).toHaveBeenCalledTimes(1)

  store.mockImplementationOnce(lose)
  await add('吴')
  await expect.poll(() => feedback.toast?.text).toBe('网络连接失败')
  await leaveUnsaved()
  await add('郑')
  await expect.poll(() => feedback.toast?.text).toBe('添加成功')
  // 吴 was lost and its form abandoned. 郑 is another person's address and has to go out as a new
  // one; an id left over from the former form would overwrite that entry.
  expect(store.mock.lastCall![0]).not.toHaveProperty('addressId')
})

test('a form that another page has covered while it was saved adds no second address', async () => {
  const form = { ...emptyAddress(), consigneeName: '林一' }
  const sender = addressSender()
  await sender.send(form)
  await sender.send({ ...form, consigneeName: '林二' })
  // The first send was answered with id 99, and the sender keeps it. The second send therefore
  // changes that address instead of adding another, with no page involved at all.
  expect(store.mock.lastCall![0]).toMatchObject({ addressId: 99, consigneeName: '林二' })
})

test('the chosen address is reported when it was edited, though its row is gone since', async () => {
  let sheet: any
  const ref = (it: unknown) => (sheet = it ?? sheet)
  const changed = vi.fn()
  const props = { ref, currentSelectAddressId: 2, onAddressChange: changed }
  list.mockResolvedValue(ok({ dataList: [address(1), address(2)] }))
  await mount(defineComponent(() => () => h(PopupAddressChoose, props)))
  const { tap, write } = within(document)
  sheet.showChooseAdress = true
  await expect.poll(() => document.querySelectorAll('.address').length).toBe(2)
  document.querySelectorAll<HTMLElement>('[aria-label=编辑地址]')[1]!.click()
  await nextTick()
  write('详细', '新街 1 号')
  // After a failure the list has its first page only.
  list.mockResolvedValue(ok({ dataList: [address(1)] }))
  store.mockRejectedValueOnce(new CallFailure('lost'))
  tap('保存地址')
  await expect.poll(() => feedback.toast?.text).toBe('网络连接失败')
  // The retry has to start after the row is gone; otherwise the report could still be drawn from
  // the list and the test would prove nothing.
  await expect.poll(() => document.querySelectorAll('.address').length).toBe(1)
  tap('保存地址')
  await expect
    .poll(() => changed.mock.lastCall?.[0])
    .toMatchObject({ addressId: 2, address: '新街 1 号' })
})

test('the default mark moves once the server agrees, and a deletion is asked about', async () => {
  const change = vi.spyOn(motorAddress, 'updateDefaultAddress')
  const remove = vi.spyOn(motorAddress, 'delAddress').mockResolvedValue(ok())
  list.mockResolvedValue(ok({ dataList: [address(1, { isDefault: true }), address(2)] }))
  const { host } = await mount(UserAddressManage)
  const marks = () => [...host.querySelectorAll('[aria-pressed]')].map((key) => key.ariaPressed)
  await expect.poll(marks).toEqual(['true', 'false'])
  const { tap } = within(host)

  // A refusal by the server is a resolved answer with another code, not a rejection, so the page
  // has to look at the code before it moves the mark.
  change.mockResolvedValueOnce({ code: 500, message: '地址已删除', data: null })
  tap('设为默认')
  await expect.poll(() => feedback.toast?.text).toBe('地址已删除')
  expect(marks()).toEqual(['true', 'false'])
  change.mockResolvedValueOnce(ok())
  tap('设为默认')
  await expect.poll(marks).toEqual(['false', 'true'])

  // Each entry pairs the key pressed in the dialog with the rows left afterwards: cancelling keeps
  // 2, the first deletion leaves 1, the second none.
  for (const [answer, left] of [
    ['取消', 2],
    ['确定', 1],
    ['确定', 0],
  ] as const) {
    // The server does the last one, but its answer is lost: the page asks what is left.
    if (!left) remove.mockRejectedValueOnce(new CallFailure('lost'))
    if (!left) list.mockResolvedValue(ok({ dataList: [] }))
    tap('删除')
    const key = () => [...host.querySelectorAll('button')].find((it) => it.textContent === answer)
    await expect.poll(key).toBeTruthy()
    key()!.click()
    await expect.poll(key).toBeUndefined()
    await expect.poll(() => marks().length).toBe(left)
  }
  // Three dialogs but two calls, as the cancelled one sent nothing.
  expect(remove).toHaveBeenCalledTimes(2)
})

test('an address is chosen once, and never the one in use', async () => {
  const chosen = vi.fn()
  const { host, page } = await mount(UserAddressPermission, {}, { addressId: '2', type: 'user' })
  const off = on('ORDER_SELECT_ADDRESS', chosen)
  await expect.poll(() => host.querySelectorAll('[role=button]').length).toBe(2)
  const [first, second] = host.querySelectorAll<HTMLElement>('[role=button]')
  expect(host.querySelector('.active')).toBe(second)
  // Address 2 is in use, so this click reports nothing. The next one chooses address 1, and the
  // two after it come when the choice is already made.
  second!.click()
  first!.click()
  first!.click()
  second!.click()
  await page.gone
  expect(chosen.mock.calls).toEqual([[address(1)]])
  off()
})

test('an order hears of its edited address also when the rider no longer waits for the answer', async () => {
  const edited = vi.fn()
  // Subscribing returns the function that ends the subscription; registered here, it runs even if
  // an expectation fails halfway.
  onTestFinished(on('USER_ADDRESS_EDIT', edited))
  let answer = (_: unknown) => {}
  store.mockReturnValue(new Promise((resolve) => (answer = resolve)) as never)
  const { host, page } = await mount(UserAddressPermission, {}, { addressId: '2' })
  await expect.poll(() => host.querySelector('[aria-label=编辑地址]')).toBeTruthy()
  host.querySelector<HTMLElement>('[aria-label=编辑地址]')!.click()
  const { tap, write } = within(document)
  await expect.poll(() => document.querySelector('[placeholder*="手机号"]')).toBeTruthy()
  write('手机号', '13800000099')
  await nextTick()
  tap('更新地址')
  await expect.poll(() => store.mock.calls.length).toBe(1)
  // The page is gone before the answer is released, so the event has to be sent by the save itself
  // and cannot depend on the page being there.
  page.close()
  await page.gone
  answer(ok(1))
  await expect.poll(() => edited.mock.calls.length).toBe(1)
  expect(edited.mock.lastCall![0]).toMatchObject({ addressId: 1, phoneNumber: '13800000099' })
})
