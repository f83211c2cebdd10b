/*
 * Gives avatars and matches a rider with somebody nearby, counting down his matches.
 */
import { on } from '../core'
import { picture } from '../data/pictures'
import { isNear } from './nearby_riders'

on('GET common/getUserCpRandomAvatar', () =>
  ['a1', 'a2', 'a3', 'a4', 'a5', 'a6', 'a7', 'a8', 'a9'].map(picture),
)

/** Two matches a day, and one more for each share. */
on('GET common/getUserCp', ({ me, query }) => {
  me.matching = true
  me.matches ??= 2
  // Checked before counting, so a request from elsewhere uses up no match.
  if (!isNear(query)) return { cpStatus: 0 }
  if (!me.matches) return { cpStatus: 2 }
  me.matches--
  return { cpStatus: 1, session: 'C2Cplain', message: '你好呀，我也在附近骑车，一起出发吗？' }
})
