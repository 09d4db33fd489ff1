import type { AESUtils } from './AESUtils'
import { ByteArray } from './ByteArray'

/** Larger bodies are taken for a broken or hostile stream. */
export const MAX_BODY = 8 * 1024 * 1024

const WORD = 4
const HEAD = 2 * WORD

/** Body length in clear, then message id and body enciphered. */
export function makeFrame(aes: AESUtils, id: number, body?: Uint8Array): Uint8Array<ArrayBuffer> {
  const size = body?.length ?? 0
  const bytes = new Uint8Array(HEAD + size)
  const frame = new ByteArray(bytes)
  frame.writeUnsignedInt(size)
  frame.writeUnsignedInt(id)
  if (body) frame.writeArrayBuffer(body)
  aes.AesEncrypt(bytes, WORD)
  return bytes
}

/** Puts frames together again, however the socket's messages cut them. */
export class FrameReader {
  private readonly length = new ByteArray()
  /** What has come of a frame that no message holds whole, and how long that will be. */
  private received = new ByteArray()
  private size = 0

  constructor(
    private readonly aes: AESUtils,
    private readonly deliver: (id: number, body: Uint8Array) => void,
    private readonly maxBody = MAX_BODY,
  ) {}

  /** Bytes still missing from the frame being put together; 0 between frames. */
  get missing(): number {
    return this.size - this.received.pos
  }

  /** Deciphers within the given bytes where it can. Throws when the stream cannot be followed any further. */
  push(bytes: Uint8Array): void {
    // Sockets do not share memory.
    const message = new ByteArray(bytes as Uint8Array<ArrayBuffer>)
    while (message.bytesAvailable > 0) {
      if (this.size > 0) this.gather(message)
      else if (this.length.pos > 0 || message.bytesAvailable < HEAD) this.gatherLength(message)
      else {
        const size = this.readSize(message)
        if (size <= message.bytesAvailable) this.finish(message, size)
        else this.size = size
      }
    }
  }

  private gather(message: ByteArray): void {
    const { received, size } = this
    const part = Math.min(this.missing, message.bytesAvailable)
    received.writeArrayBuffer(message.buffer, message.pos, part)
    message.pos += part
    if (this.missing > 0) return
    this.received = new ByteArray()
    this.size = 0
    received.pos = 0
    this.finish(received, size)
  }

  private gatherLength(message: ByteArray): void {
    const { length } = this
    length.writeArrayBuffer(message.buffer, message.pos++, 1)
    if (length.pos < WORD) return
    length.pos = 0
    this.size = this.readSize(length)
    length.clear()
  }

  /** Of id and body together. */
  private readSize(from: ByteArray): number {
    const size = from.readUnsignedInt()
    if (size > this.maxBody) throw new RangeError(`a frame announces ${size} bytes`)
    return WORD + size
  }

  private finish(source: ByteArray, size: number): void {
    const { buffer } = source
    const end = source.pos + size
    this.aes.AesDecrypt(buffer, source.pos, end)
    const id = source.readUnsignedInt()
    // A copy, because a view into a small array costs far more.
    const body = buffer.slice(source.pos, end)
    source.pos = end
    this.deliver(id, body)
  }
}
