import { sheet } from '../sheet'

const key = 'quorvelDev.answers'
const prepared = (): Record<string, string> => JSON.parse(sessionStorage.getItem(key) ?? '{}')

/** From now on the facility answers this without asking; without an outcome it asks again. */
export function answer(facility: string, outcome?: string) {
  sessionStorage.setItem(key, JSON.stringify({ ...prepared(), [facility]: outcome }))
}

export const preparedAnswer = (facility: string) => prepared()[facility]

/** How a facility that only a phone has shall end: 'success', 'cancel' or 'failure'. */
export async function ask(facility: string, title: string): Promise<string> {
  const choices = { success: '成功', cancel: '取消', failure: '失败' }
  return preparedAnswer(facility) ?? ((await sheet({ title, choices })) || 'cancel')
}
