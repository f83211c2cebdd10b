/*
 * Lets one rider leave two teams in turn, and reads the status from the server before and after: 3
 * while joined, 1 once out.
 */
import { expect, test } from 'vitest'
import { newcomer } from './client'

test('whoever has joined a team can leave it, its leader too', async () => {
  const app = newcomer()
  await app.login()
  for (const teamId of [140_003, 140_006]) {
    const status = async () =>
      (await app.call('GET motorTeam/getTeamDetailInfoV2', { teamId })).data.teamStatus
    expect(await status()).toBe(3)
    const { data } = await app.call('DELETE motorTeam/exitTeam', { teamId })
    expect(data).toEqual({ exitTeamFlag: true })
    expect(await status()).toBe(1)
  }
})
