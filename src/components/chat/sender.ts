/** Properties of every cell with an avatar. */
export interface Sender {
  /** Somebody else wrote the message. */
  isLeft?: boolean
  avatar?: string
  nick?: string
  openId?: string
  isRead?: boolean
  /** Absent once the service has the message. */
  state?: 'sending' | 'failed'
  conversationType?: 'C2C' | 'GROUP'
}
