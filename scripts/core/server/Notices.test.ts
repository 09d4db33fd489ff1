import { expect, test, vi } from 'vitest'
import { ProtoBufId } from '#network/ProtoBufId'
import { hearNotices } from './Notices'

test('a fault in one subject keeps a message from no other', () => {
  const id = ProtoBufId.CMSG_CNOTIFYTABLEINFO
  const names = { [id]: 'onTable' }
  const listener = { onTable: undefined as ((told: object) => void) | undefined }
  const heard = vi.fn()
  const fail = () => {
    throw new Error('a fault')
  }
  for (const handler of [fail, heard]) hearNotices({ [id]: handler }, listener, names)
  expect(() => listener.onTable!({})).toThrow('a fault')
  expect(heard).toHaveBeenCalledOnce()
})
