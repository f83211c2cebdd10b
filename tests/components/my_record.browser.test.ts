import { beforeEach, expect, test, vi } from 'vitest'
import { $api } from '@/api/api'
import { $openApi } from '@/api/open_api'
import { garageChanged } from '@/common/vehicles/garage'
import { useMyRecord } from '@/components/people/my/my_record'
import { setLogin, setLogout } from '@/store'
import type { UserData, UserInfo } from '@/types/user'
import { mount } from './mount'

const never = new Promise<never>(() => {})
vi.spyOn($openApi.motorUser, 'getUserHomeGold').mockReturnValue(never)
vi.spyOn($openApi.motorCommon, 'getUnreadCount').mockReturnValue(never)

const answers: ((data: unknown) => void)[] = []
const ask = vi.spyOn($api, 'getSomeUserInfo').mockImplementation(
  () =>
    new Promise((resolve) => {
      answers.push((data) => resolve({ code: 200, message: '', data: data as UserData }))
    }),
)
const vehicles = (...models: number[]) =>
  models.map((modelId) => ({ modelId, motorCertId: modelId * 10, circleId: modelId }))
const garage = (...models: number[]) => ({ motorCertInfoList: vehicles(...models) })
const listed = vi.spyOn($api, 'getMotorCertList')
const owns = (...dataList: object[]) => {
  listed.mockResolvedValue({ code: 200, message: '', data: { dataList } } as never)
  return garageChanged()
}
const logIn = (openId: string) => setLogin({ token: openId, userInfo: { openId } as UserInfo })

async function record() {
  let my!: ReturnType<typeof useMyRecord>
  // Pages of an earlier test may come up once more while the app starts.
  await mount({ setup: () => ((my = useMyRecord()), () => []) })
  return my
}

beforeEach(async () => {
  setLogout()
  listed.mockResolvedValue({ code: 200, message: '', data: { dataList: [] } } as never)
  answers.length = 0
  ask.mockClear()
  logIn('a')
})

test('an answer for the last rider is dropped', async () => {
  const { userData } = await record()
  setLogout()
  answers.at(-1)!(garage(1))
  logIn('b')
  await new Promise((resolve) => setTimeout(resolve))
  expect(userData.value).toEqual({})
  answers.at(-1)!(garage(2))
  await vi.waitFor(() => expect(userData.value).toEqual(garage(2)))
})

test.each([
  ['emptied', [1], [], 0, undefined],
  ['given another vehicle after the first', [1], [1, 2], 0, 1],
  ['without the vehicle that shows', [1], [2], 1, 2],
  ['given its first vehicle', [], [2], 1, 2],
] as const)('a garage %s', async (_, before, after, requests, shown) => {
  const { vehicle, userData } = await record()
  await owns(...vehicles(...before))
  answers.at(-1)!({ openId: 'a', ...garage(...before) })
  await vi.waitFor(() => expect(userData.value.openId).toBe('a'))
  ask.mockClear()
  await owns(...vehicles(...after))
  expect(ask).toHaveBeenCalledTimes(requests)
  expect(vehicle.value?.modelId).toBe(shown)
})

test('the main vehicle shows, in the state that the garage tells', async () => {
  const { vehicle } = await record()
  const [first, main] = vehicles(1, 2)
  answers.at(-1)!({ motorCertInfoList: [first, { ...main, isMaster: 1, status: 0 }] })
  await owns(first!, { motorCertId: 20, modelId: 2, isMaster: true, status: 2 })
  await expect.poll(() => vehicle.value).toMatchObject({ modelId: 2, status: 2, circleId: 2 })
})

test('nothing is said about points that could not be asked for', async () => {
  vi.mocked($openApi.motorUser.getUserHomeGold).mockRejectedValueOnce(new Error('lost'))
  const { gold, userData } = await record()
  expect(gold.value).toBe(undefined)
  expect(userData.value.motorCertInfoList).toBe(undefined)
})
