import type { AESUtils } from './AESUtils'
import { ByteArray, putWord, wordAt } from './ByteArray'

/** Larger bodies are taken for a broken or hostile stream. */
export const maxBodyBytes = 8 * 1024 * 1024

const wordBytes = 4
const head = 2 * wordBytes

/** Body length in clear, then message id and body enciphered. */
export function makeFrame(aes: AESUtils, id: number, body?: Uint8Array): Uint8Array<ArrayBuffer> {
  const size = body?.length ?? 0
  const frame = new Uint8Array(head + size)
  putWord(frame, 0, size)
  putWord(frame, wordBytes, id)
  if (body) frame.set(body, head)
  aes.AesEncrypt(frame, wordBytes)
  return frame
}

/** Puts frames together again, however the socket's messages cut them. */
export class FrameReader {
  /** What has come of a frame that no message holds whole. */
  private received = new ByteArray()

  constructor(
    private readonly aes: AESUtils,
    private readonly deliver: (id: number, body: Uint8Array) => void,
    private readonly maxBody = maxBodyBytes,
  ) {}

  /** Bytes still missing from the frame being put together; 0 between frames. */
  get missing(): number {
    return this.received.pos < wordBytes ? 0 : this.size - this.received.pos
  }

  /** Of the frame being put together, as far as that is known. */
  private get size(): number {
    return this.received.pos < wordBytes ? wordBytes : this.sizeAt(this.received.buffer, 0)
  }

  /** Deciphers within the given bytes where it can. Throws when the stream cannot be followed any further. */
  push(bytes: Uint8Array): void {
    for (let at = 0; at < bytes.length; ) {
      const left = bytes.length - at
      const size = this.received.pos > 0 || left < head ? 0 : this.sizeAt(bytes, at)
      if (size > 0 && size <= left) {
        this.finish(bytes, at, at + size)
        at += size
      } else at = this.gather(bytes, at)
    }
  }

  /** Takes what belongs to the frame, and answers where the rest begins. */
  private gather(bytes: Uint8Array, at: number): number {
    const { received } = this
    const end = Math.min(at + this.size - received.pos, bytes.length)
    received.writeArrayBuffer(bytes, at, end - at)
    if (received.pos === this.size) {
      this.received = new ByteArray()
      this.finish(received.buffer, 0, received.pos)
    }
    return end
  }

  private sizeAt(bytes: Uint8Array, at: number): number {
    const size = wordAt(bytes, at)
    if (size > this.maxBody) throw new RangeError(`a frame announces ${size} bytes`)
    return head + size
  }

  private finish(bytes: Uint8Array, from: number, to: number): void {
    this.aes.AesDecrypt(bytes, from + wordBytes, to)
    // A copy, because a view into a small array costs far more.
    this.deliver(wordAt(bytes, from + wordBytes), bytes.slice(from + head, to))
  }
}
