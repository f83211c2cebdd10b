import { createHmac, randomBytes } from 'node:crypto'
import { settings } from '../src/settings'

const mac = (text: string) => createHmac('sha256', settings.signKey).update(text).digest('hex')

/** Tokens carry their owner, so a login outlives a restart of the server. */
export function issueToken(openId: string) {
  const head = `${openId}.${randomBytes(6).toString('hex')}`
  return `${head}.${mac(head)}`
}

export function tokenOwner(token: string) {
  const end = token.lastIndexOf('.')
  const head = token.slice(0, end)
  return token.slice(end + 1) === mac(head) ? head.slice(0, head.indexOf('.')) : undefined
}
