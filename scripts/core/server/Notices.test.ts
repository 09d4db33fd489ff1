/*
 * Registers two handlers for one message on one listener, then calls the listener's method
 * directly, in place of the socket, and records in `heard` who was reached and in what order.
 */
import { expect, test, vi } from 'vitest'
import { ProtoBufId } from '#network/ProtoBufId'
import { WebSocketMgr } from '#network/WebSocketMgr'
import { hearNotices } from './Notices'

const id = ProtoBufId.CMSG_CNOTIFYTABLEINFO
const names = { [id]: 'onTable' }

test('every subject hears a message once, whatever the class does with it and whichever of them fails', () => {
  const subscribe = vi.spyOn(WebSocketMgr.instance, 'on')
  const heard: string[] = []
  class Listener {
    onTable(_told: object): void {
      heard.push('class')
    }
  }
  const listener = new Listener()
  const fail = () => {
    heard.push('fault')
    throw new Error('a fault')
  }
  for (const handler of [fail, () => heard.push('last')]) hearNotices({ [id]: handler }, listener, names)
  // The first call finds onTable on the prototype alone and subscribes; the second finds the
  // wrapper as the listener's own property and only wraps it again.
  expect(subscribe).toHaveBeenCalledOnce()
  expect(() => listener.onTable({})).toThrow('a fault')
  expect(heard).toEqual(['class', 'fault', 'last'])
  subscribe.mockRestore()
})
