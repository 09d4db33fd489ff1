import type { AESUtils } from './AESUtils'

/** Larger bodies are taken for a broken or hostile stream. */
export const MAX_BODY = 8 * 1024 * 1024

const WORD = 4
const HEAD = 2 * WORD

// Small frames are most of the traffic, and for them a DataView costs more than these.

function putWord(bytes: Uint8Array, at: number, value: number): void {
  bytes[at] = value
  bytes[at + 1] = value >>> 8
  bytes[at + 2] = value >>> 16
  bytes[at + 3] = value >>> 24
}

const wordAt = (bytes: Uint8Array, at: number) =>
  (bytes[at]! | (bytes[at + 1]! << 8) | (bytes[at + 2]! << 16) | (bytes[at + 3]! << 24)) >>> 0

/** Body length in clear, then message id and body enciphered. */
export function makeFrame(aes: AESUtils, id: number, body?: Uint8Array): Uint8Array<ArrayBuffer> {
  const size = body?.length ?? 0
  const frame = new Uint8Array(HEAD + size)
  putWord(frame, 0, size)
  putWord(frame, WORD, id)
  if (body) frame.set(body, HEAD)
  aes.AesEncrypt(frame, WORD)
  return frame
}

/** Puts frames together again, however the socket's messages cut them. */
export class FrameReader {
  private readonly length = new Uint8Array(WORD)
  private lengthFilled = 0
  private run: Uint8Array | null = null
  private filled = 0

  constructor(
    private readonly aes: AESUtils,
    private readonly deliver: (id: number, body: Uint8Array) => void,
    private readonly maxBody = MAX_BODY,
  ) {}

  /** Bytes still missing from the frame being put together; 0 between frames. */
  get missing(): number {
    return this.run ? this.run.length - this.filled : 0
  }

  /** Deciphers within the given bytes where it can. Throws when the stream cannot be followed any further. */
  push(bytes: Uint8Array): void {
    for (let at = 0; at < bytes.length; ) {
      if (this.run) {
        const part = bytes.subarray(at, at + this.missing)
        this.run.set(part, this.filled)
        this.filled += part.length
        at += part.length
        if (this.missing > 0) return
        const { run } = this
        this.run = null
        this.finish(run, 0, run.length)
      } else if (this.lengthFilled === 0 && bytes.length - at >= HEAD) {
        const start = at + WORD
        const end = start + WORD + this.checked(wordAt(bytes, at))
        at = end
        if (end <= bytes.length) this.finish(bytes, start, end)
        else this.begin(end - start, bytes.subarray(start))
      } else {
        this.length[this.lengthFilled++] = bytes[at++]!
        if (this.lengthFilled < WORD) continue
        this.lengthFilled = 0
        this.begin(WORD + this.checked(wordAt(this.length, 0)))
      }
    }
  }

  private checked(size: number): number {
    if (size > this.maxBody) throw new RangeError(`a frame announces ${size} bytes`)
    return size
  }

  private begin(size: number, part?: Uint8Array): void {
    this.run = new Uint8Array(size)
    this.filled = part?.length ?? 0
    if (part) this.run.set(part)
  }

  private finish(run: Uint8Array, from: number, to: number): void {
    this.aes.AesDecrypt(run, from, to)
    // A copy, because a view into a small array costs far more.
    this.deliver(wordAt(run, from), run.slice(from + WORD, to))
  }
}
