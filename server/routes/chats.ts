import { on, refuse } from '../core'
import { issueToken } from '../token'

/** Signs the rider in to the messaging service. */
on('GET chat/getToken', ({ me }) => issueToken(me.openId))

/** dawn takes no messages, plain has no conversation yet. */
on('GET chat/getSingleChatId', ({ me, query }) => {
  const { toUserOpenId } = query
  if (toUserOpenId === 'dawn') refuse('对方设置了不接收私信', 500)
  if (toUserOpenId === me.openId) refuse('不能和自己聊天', 500)
  return toUserOpenId === 'plain' ? '' : `C2C${toUserOpenId}`
})
