import { on } from '../core'

on('GET location/getNearbyTeamAndUserCount', ({ world }) => ({
  userCount: 28,
  teamCount: world.teams.filter((team) => team.activityStatus < 3).length,
}))

/** The rental partner's service, which is no part of the app's server. */
on('GET thirdCommon/getAvailableMotor', () => ({ availableMotorNum: 3 }))
