/*
 * Tests the rider's garage: the plate and frame number fields, the form that adds and certifies a
 * vehicle, the service page that leads to it, and the vehicle list shared between components.
 * Composables are mounted in components that render nothing, so that their state can be set and
 * read directly. Many tests hold an answer back through its resolver and change something
 * meanwhile, to fix which side wins. `save` and `listed` are spied once for the whole file and get
 * fresh default answers before each test.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { defineComponent, h, nextTick, ref } from 'vue'
import { $api } from '@/api/api'
import { CallFailure } from '@/api/client'
import { $openApi } from '@/api/open_api'
import { useGarage } from '@/common/vehicles/garage'
import FrameNumber from '@/components/people/garage/frame-number.vue'
import { useOwnerForm } from '@/components/people/garage/owner_form'
import { useGarageKeys } from '@/components/people/garage/garage'
import { isPlate } from '@/components/people/garage/plate'
import PlateField from '@/components/people/garage/plate-field.vue'
import CarServiceOwner from '@/pages/common/user/car-service-owner.vue'
import { emit, openPage, topPage } from '@/runtime'
import { setLogin, setLogout } from '@/store'
import { mount } from './mount'

// Code that pauses through `wait` goes on at once here.
vi.mock('@/common/timing/wait', () => ({ wait: async () => {} }))

const ok = (data?: any): any => ({ code: 200, data, message: '' })
const logIn = () => setLogin({ userInfo: { openId: 'r' } as never, token: 'r' })
/**
 * Undefined while no dialog is open, so callers poll for it before they click.
 */
const confirm = () =>
  [...document.querySelectorAll<HTMLElement>('button')].find((b) => b.textContent === '确定')
const photo = (status: 'success' | 'failed' = 'success', url = 'photo') => ({
  url,
  status,
  message: '',
})
const model = { modelId: 101, brandName: 'ARDVIK', modelName: '山脊 450' }
const toastText = () => document.querySelector('[role=status]')?.textContent?.trim()
const save = vi.spyOn($openApi.user, 'addMotorCertV2')
const listed = vi.spyOn($api, 'getMotorCertList')

beforeEach(() => {
  // The reset also drops calls counted and one-time answers left over by the test before, which
  // would otherwise be served here.
  save.mockReset().mockResolvedValue(ok({ motorCertId: 7 }))
  listed.mockReset().mockResolvedValue(ok({ dataList: [{ motorCertId: 7 }] }))
})
afterEach(() => setLogout())

/**
 * The form is created inside `setup`, as a composable needs, and `query` plays the page's
 * parameters; a `motorCertId` in it makes the form load a stored vehicle.
 */
async function ownerForm(query: Record<string, string> = {}) {
  let form!: ReturnType<typeof useOwnerForm>
  const { page } = await mount({ setup: () => ((form = useOwnerForm()), () => []) }, {}, query)
  return { form, page }
}

// Seven or eight characters pass: a province, a letter, then five or six more, of which the last
// may be 学. 浙A5H26 has six and 浙AD607189 nine; 省 is no province, and 浙15H268 has a digit where the
// letter belongs.
test.each([
  ['浙A5H268', true],
  ['浙AD60718', true],
  ['浙A1234学', true],
  ['浙A5H26', false],
  ['省A5H268', false],
  ['浙', false],
  ['浙15H268', false],
  ['浙AD607189', false],
])('%s is a plate: %s', (plate, expected) => expect(isPlate(plate)).toBe(expected))

test('a plate is entered box by box, without gaps', async () => {
  const plate = ref('')
  const Field = defineComponent(
    () => () =>
      h(PlateField, {
        modelValue: plate.value,
        'onUpdate:modelValue': (text: string) => (plate.value = text),
      }),
  )
  const { host } = await mount(Field)
  const boxes = () => [...host.querySelectorAll<HTMLElement>('.boxes button')]
  const press = async (keys: string) => {
    for (const key of keys) {
      // Searched in the whole document, not in `host`, and anew for each key, since the keys on
      // offer can change after a press. `<` stands for the delete key.
      const find = () =>
        [...document.querySelectorAll<HTMLElement>('.keys button')].find(
          (button) => button.textContent === (key === '<' ? '删除' : key),
        )
      await vi.waitFor(() => expect(find()).toBeTruthy())
      // A quick finger, to which the next key comes before 300 ms are over.
      find()!.dispatchEvent(new MouseEvent('click', { bubbles: true, detail: 1 }))
      await nextTick()
    }
  }
  // The fifth box of an empty plate is tapped, yet A lands in the second box: a plate has no gaps.
  // 省 holds the place of the province that is still to be chosen.
  boxes()[4]!.click()
  await press('A5')
  expect(plate.value).toBe('省A5')
  // Once the typed characters are deleted, 省 does not stay behind by itself.
  await press('<<<')
  expect(plate.value).toBe('')
  await press('浙A5H2')
  // Five characters are in, so the next free box is the sixth; a tap on the seventh still puts 6
  // there and 8 after it.
  boxes()[6]!.click()
  await press('68')
  expect(plate.value).toBe('浙A5H268')
  // In a filled plate a key replaces the character of its box and moves on: 沪 and B take the place
  // of 浙 and A, and the rest stays.
  boxes()[0]!.click()
  await press('沪B')
  expect(plate.value).toBe('沪B5H268')

  // The eighth box is free on a plate of seven characters, and filling it makes the longer kind.
  boxes()[7]!.click()
  await press('9')
  expect(plate.value).toBe('沪B5H2689')

  // A value set from outside has to show in the boxes before they are tapped again.
  plate.value = '浙AD60718'
  await vi.waitFor(() =>
    expect(boxes().map((box) => box.textContent!.trim()[0])).toEqual([...plate.value]),
  )
  // Two deletions from the last box take 8 and 1 away, then 9 and 7 fill the same two places.
  boxes()[7]!.click()
  await press('<<97')
  expect(plate.value).toBe('浙AD60797')
})

test('a pasted frame number loses its blanks, not its end', async () => {
  const { host } = await mount(FrameNumber, { modelValue: '' })
  const field = host.querySelector('input')!
  // Without its blanks the text has 19 characters, and the field keeps the first 17, in capitals.
  // Blanks have to go before the cut: cut first, the number would lose characters at its end.
  field.value = ' lqvrl4c1 7r0023519 00'
  field.dispatchEvent(new Event('input'))
  expect(field.value).toBe('LQVRL4C17R0023519')
})

// A model is required, while a plate may be missing but not half entered. A photo that failed to
// upload also stops the form, even though the photo itself is optional.
test.each([
  [{}, '请选择一个品牌车型'],
  [
    { modelInfo: model, registerImage: [photo('failed')] },
    '有未上传成功的图片，请上传成功后再重试',
  ],
  [{ modelInfo: model, plate: '省A5H268' }, '请输入正确的车牌号'],
  [{ modelInfo: model, plate: '浙' }, '请输入正确的车牌号'],
])('a form with %j is held back: %s', async (entered, reason) => {
  const { form } = await ownerForm()
  for (const [name, value] of Object.entries(entered))
    (form as Record<string, any>)[name].value = value
  await form.onSubmit()
  await vi.waitFor(() => expect(toastText()).toBe(reason))
  expect(save).not.toHaveBeenCalled()
})

test('a vehicle is added once, then certified; nothing is left of what was taken out', async () => {
  const { form, page } = await ownerForm()
  form.modelInfo.value = model
  form.registerImage.value = [photo()]
  // An unfinished plate holds this first submission back. Photo and plate are then taken out
  // again, and the next request must carry neither of them, not even as empty fields.
  form.plate.value = '浙'
  await form.onSubmit()
  form.registerImage.value = []
  form.plate.value = ''
  await form.onSubmit()
  expect(save.mock.lastCall).toEqual([{ modelId: 101, modelVin: '' }])
  expect(form.showAddLicence.value).toBe(true)

  // The first save gave the form the id 7. Submitting again sends that id along, so the same
  // vehicle is certified instead of a second one being added.
  form.showAddLicence.value = false
  form.registerImage.value = [photo()]
  form.plate.value = '浙AD60718'
  await form.onSubmit()
  expect(save.mock.lastCall).toEqual([
    {
      motorCertId: 7,
      modelId: 101,
      modelVin: '',
      registerImage: 'photo',
      registerNumber: '浙AD60718',
    },
  ])
  // Certification done, the form's page is left.
  expect(topPage()).not.toBe(page)
})

test('a vehicle that is saved behind another page is not added again', async () => {
  const { form } = await ownerForm()
  form.modelInfo.value = model
  // A stand-by until the promise hands over its own resolver, with which the test decides when the
  // server answers.
  let answer = (_: any) => {}
  save.mockReturnValueOnce(new Promise((resolve) => (answer = resolve)))
  const submitted = form.onSubmit()
  await vi.waitFor(() => expect(save).toHaveBeenCalled())
  // The answer arrives while another page covers the form. The form must keep the id from it all
  // the same, or the next submission would add the vehicle twice.
  const cover = await openPage('pages/common/feedback')
  answer(ok({ motorCertId: 7 }))
  await submitted
  // Until all that the answer sets going is done.
  await new Promise((resolve) => setTimeout(resolve))
  cover.close()
  await form.onSubmit()
  expect(save.mock.calls.map(([sent]) => sent.motorCertId)).toEqual([undefined, 7])
})

test('only what a photo shows replaces what was typed, and only while it is there', async () => {
  const read = vi.spyOn($openApi.common, 'getDrivingLicenseOcr')
  const { form } = await ownerForm()
  form.vinNumber.value = 'TYPED'
  form.registerImage.value = [photo()]
  read.mockResolvedValueOnce(ok({ registerNumber: '浙AD60718' }))
  await form.recognise()
  // The photo showed a plate but no frame number, so the typed one is not wiped out.
  expect([form.plate.value, form.vinNumber.value]).toEqual(['浙AD60718', 'TYPED'])

  let answer = (_: any) => {}
  read.mockReturnValueOnce(new Promise((done) => (answer = done)) as never)
  const late = form.recognise()
  // The photo is exchanged while it is still being read. The answer belongs to the old photo, so
  // neither of its values may enter the form.
  form.registerImage.value = [photo('success', 'another')]
  answer(ok({ modelVin: 'OLD', registerNumber: '浙A5H268' }))
  await late
  expect([form.plate.value, form.vinNumber.value]).toEqual(['浙AD60718', 'TYPED'])

  read.mockReturnValueOnce(new Promise((done) => (answer = done)) as never)
  const slow = form.recognise()
  // Typed after the reading began, so it is newer than what the photo says and stays. The plate
  // was not touched meanwhile and takes the value that was read.
  form.vinNumber.value = 'MEANWHILE'
  answer(ok({ modelVin: 'READ', registerNumber: '浙A5H268' }))
  await slow
  expect([form.plate.value, form.vinNumber.value]).toEqual(['浙A5H268', 'MEANWHILE'])
})

test('a vehicle that could not be loaded is asked for again before it can be changed', async () => {
  const entry = { ...model, registerNumber: '浙AD60718', modelVin: 'X', registerImage: 'stored' }
  const ask = vi.spyOn($api, 'getEditMotorCert').mockRejectedValueOnce(new Error('lost'))
  const { form } = await ownerForm({ motorCertId: '9' })
  await vi.waitFor(() => expect(form.storedVehicle.failed.value).toBe('lost'))
  // While the stored vehicle is unknown the form is not ready; sending it then could overwrite
  // stored data with empty fields.
  expect(form.isReady.value).toBe(false)
  ask.mockResolvedValueOnce(ok(entry))
  await form.storedVehicle.reload()
  await vi.waitFor(() => expect(form.isReady.value).toBe(true))
  await form.onSubmit()
  // The loaded fields go back unchanged, and the id is the text from the page's query.
  expect(save.mock.lastCall).toEqual([
    {
      motorCertId: '9',
      modelId: 101,
      modelVin: 'X',
      registerImage: 'stored',
      registerNumber: '浙AD60718',
    },
  ])
})

test('a vehicle bound for its service leads to its certification', async () => {
  const { host } = await mount(CarServiceOwner)
  host.querySelector<HTMLElement>('.submit-key')!.click()
  await vi.waitFor(() => expect(toastText()).toBe('请选择一个品牌车型'))
  host.querySelector<HTMLElement>('.model')!.click()
  await vi.waitFor(() => expect(topPage()!.route).toBe('pages/moto-select/base'))
  // Does what the model chooser would do: announce the model by event, then close its own page.
  emit('select_model', model)
  topPage()!.close()
  await vi.waitFor(() => expect(host.textContent).toContain('ARDVIK 山脊 450'))
  host.querySelector<HTMLElement>('.submit-key')!.click()
  const certify = () => document.querySelector<HTMLElement>('.van-popup .submit-key')
  await vi.waitFor(() => expect(certify()).toBeTruthy())
  // This page adds the vehicle by its model alone; plate, photos and frame number are left to the
  // certification that the pop-up leads to.
  expect(save.mock.lastCall).toEqual([{ modelId: 101 }])
  certify()!.click()
  await vi.waitFor(() => expect(topPage()!.route).toBe('pages/common/user/car-owner'))
  // The id came as the number 7 and is text once it has passed through the query.
  expect(topPage()!.query.motorCertId).toBe('7')
})

test('a vehicle whose answer was lost is looked for before another is added', async () => {
  logIn()
  // Some servers write ids as text.
  const own = (motorCertId: number) => ({ motorCertId, modelId: '101' as never })
  // Vehicle 3 is of the same model and was there beforehand, so it must not be mistaken for the
  // one just added. Its `modelId` is text and still has to match the number 101.
  listed.mockResolvedValue(ok({ dataList: [own(3)] }))
  const { form } = await ownerForm()
  form.modelInfo.value = model
  save.mockRejectedValueOnce(new CallFailure('lost'))
  await form.onSubmit()
  expect(form.showAddLicence.value).toBe(false)
  // Vehicle 8 was not in the earlier list and has the right model, so the form takes it for its
  // own. That submission saves nothing; the next one sends 8 as the id.
  listed.mockResolvedValue(ok({ dataList: [own(3), own(8)] }))
  await form.onSubmit()
  expect(form.showAddLicence.value).toBe(true)
  form.vinNumber.value = 'V'
  await form.onSubmit()
  expect(save.mock.calls.map(([sent]) => sent.motorCertId)).toEqual([undefined, 8])
})

test('one that the rider had is never taken for a new one, known or not', async () => {
  logIn()
  // The first list is lost, so at that moment the form cannot know which vehicles the rider had.
  listed.mockRejectedValueOnce(new CallFailure('lost'))
  listed.mockResolvedValue(ok({ dataList: [{ motorCertId: 3, modelId: 101 }] }))
  const { form } = await ownerForm()
  form.modelInfo.value = model
  save.mockRejectedValueOnce(new CallFailure('lost'))
  await form.onSubmit()
  await form.onSubmit()
  await form.onSubmit()
  // Three submissions lead to two attempts, neither with an id. Vehicle 3 has the right model, but
  // was never seen to be missing before, so it is not adopted.
  expect(save.mock.calls.map(([sent]) => sent.motorCertId)).toEqual([undefined, undefined])
})

/**
 * Two vehicles with the ids 1 and 2; the ids passed in are the main ones.
 */
const garageOf = (...main: number[]) =>
  ok({
    dataList: [1, 2].map((id) => ({ motorCertId: id, modelId: 9, isMaster: main.includes(id) })),
  })
/**
 * Joins the shared list and the actions on it in one object, both created in the same component.
 */
async function garage() {
  let my!: ReturnType<typeof useGarage> & ReturnType<typeof useGarageKeys>
  await mount({ setup: () => ((my = { ...useGarage(), ...useGarageKeys() }), () => []) })
  return my
}

test('the vehicles are asked for once, again after a lost call, and never for a guest', async () => {
  listed.mockReset().mockRejectedValueOnce(new Error('lost')).mockResolvedValue(garageOf(1))
  const Shown = { setup: () => (useGarage(), () => []) }
  const my = await garage()
  // For a guest the list is empty, not unknown, and no request is needed for that.
  expect(my.data.value).toEqual([])
  const Three = defineComponent(() => () => [1, 2, 3].map((key) => h(Shown, { key })))
  // Together with the component behind `my`, four of them now use the list, yet logging in sends
  // one request.
  await mount(Three)
  logIn()
  await vi.waitFor(() => expect(my.failed.value).toBe('lost'))
  expect(listed).toHaveBeenCalledTimes(1)
  // Undefined means not known, as opposed to the empty list of a guest.
  expect(my.data.value).toBeUndefined()
  // Coming back online is what makes the garage ask again after a failure.
  dispatchEvent(new Event('online'))
  await vi.waitFor(() => expect(my.data.value).toHaveLength(2))
  expect(listed).toHaveBeenCalledTimes(2)

  let late = (_: unknown) => {}
  listed.mockReturnValueOnce(new Promise((done) => (late = done)) as never)
  void my.reload()
  // The rider logs out while a reload is under way. Its late answer must not bring the vehicles
  // back for a guest.
  setLogout()
  late(garageOf(1))
  await nextTick()
  expect(my.data.value).toEqual([])
})

test('the main vehicle changes on the accepted answer, whatever older list comes after it', async () => {
  logIn()
  listed.mockResolvedValue(garageOf(1))
  const change = vi.spyOn($api, 'updateMasterMotorCert').mockResolvedValue(ok())
  const my = await garage()
  await vi.waitFor(() => expect(my.data.value).toHaveLength(2))
  const [first, second] = my.data.value!

  // The first vehicle is the main one already, so the call ends without asking for confirmation or
  // sending a change.
  await my.makeMain(first!)
  expect(document.body.textContent).not.toContain('你确定更换主车款吗?')

  let answer = (_: any) => {}
  // This list is requested before the change and answered after it, so it still names vehicle 1 as
  // the main one.
  listed.mockReturnValueOnce(new Promise((done) => (answer = done)) as never)
  const older = my.reload()
  // Later lists fail, so the new state can come from nothing but the accepted change itself.
  listed.mockRejectedValue(new Error('lost'))
  const done = my.makeMain(second!)
  await vi.waitFor(() => expect(confirm()).toBeTruthy())
  confirm()!.click()
  await done
  // Were the older list applied, the marks would read true, false again.
  answer(garageOf(1))
  await older
  expect(my.data.value!.map(({ isMaster }) => isMaster)).toEqual([false, true])
  expect(change).toHaveBeenCalledTimes(1)
})

test('a deleted vehicle is gone from all pages, also when no newer list comes', async () => {
  logIn()
  listed.mockResolvedValue(garageOf(1))
  vi.spyOn($api, 'deleteMotorCert').mockResolvedValue(ok())
  const my = await garage()
  await vi.waitFor(() => expect(my.data.value).toHaveLength(2))
  // The list asked for after the deletion is lost. The vehicle must be gone anyway, which leaves
  // one of two; the next list, fetched on coming online, is empty.
  listed.mockRejectedValueOnce(new Error('lost')).mockResolvedValue(ok({ dataList: [] }))
  // Not awaited, because the call waits for the confirmation that is clicked below.
  void my.remove(my.data.value![0]!)
  await vi.waitFor(() => expect(confirm()).toBeTruthy())
  confirm()!.click()
  await vi.waitFor(() => expect(my.data.value).toHaveLength(1))
  dispatchEvent(new Event('online'))
  await vi.waitFor(() => expect(my.data.value).toEqual([]))
})
