/** What every cell with an avatar is told about its message. */
export interface Sender {
  /** Somebody else wrote the message. */
  isLeft?: boolean
  avatar?: string
  nick?: string
  openId?: string
  isRead?: boolean
  /** Until the service has it. */
  state?: 'sending' | 'failed'
  conversationType?: 'C2C' | 'GROUP'
}
