/*
 * Writes numbers and byte parts into one `ByteArray`, then moves `pos` back to read and overwrite
 * them.
 */
import { expect, test } from 'vitest'
import { ByteArray } from './ByteArray'

test('what was written is read again, in either order of bytes', () => {
  const bytes = new ByteArray()
  bytes.writeUnsignedInt(0x81020304)
  bytes.endian = ByteArray.BIG_ENDIAN
  bytes.writeUnsignedInt(0x81020304)
  bytes.writeArrayBuffer(new Uint8Array([9, 8, 7, 6]), 1, 2)
  bytes.writeArrayBuffer(new Uint8Array([5, 4]), 1)
  expect([...bytes.buffer]).toEqual([4, 3, 2, 0x81, 0x81, 2, 3, 4, 8, 7, 4])
  bytes.pos = 4
  // Four bytes from 4 leave 11 - 8 = 3, too few for another number.
  expect([bytes.readUnsignedInt(), bytes.bytesAvailable]).toEqual([0x81020304, 3])
  expect(() => bytes.readUnsignedInt()).toThrow(RangeError)
  bytes.pos = 0
  bytes.endian = ByteArray.LITTLE_ENDIAN
  bytes.writeUnsignedInt(1)
  // Overwriting inside the 11 bytes adds none, and the read continues at 4.
  expect([bytes.buffer.length, bytes.readUnsignedInt()]).toEqual([11, 0x04030281])
  bytes.clear()
  expect([bytes.buffer.length, bytes.bytesAvailable]).toEqual([0, 0])
})
