import { unsafe } from '@noble/ciphers/aes.js'

/** Larger bodies are taken for a broken or hostile stream. */
export const MAX_BODY = 8 * 1024 * 1024

const WORD = 4
const AHEAD = 1024

const fromBase64 = (text: string) => Uint8Array.from(atob(text), char => char.charCodeAt(0))

/**
 * One direction of the frame cipher: AES-256 in counter mode, running on from message to message. The library encrypts
 * whole messages, so key stream is made ahead of need and kept here.
 */
export class KeyStream {
  private readonly key: Uint32Array
  private readonly counter: Uint8Array
  private readonly zeros = new Uint8Array(AHEAD)
  private readonly ahead = new Uint8Array(AHEAD)
  private used = AHEAD

  constructor(key: string, counter: string) {
    this.key = unsafe.expandKeyLE(fromBase64(key))
    this.counter = fromBase64(counter)
    if (this.key.length !== 60 || this.counter.length !== 16) throw new Error('socket key or counter of a wrong size')
  }

  /** Enciphers or deciphers in place. */
  apply(bytes: Uint8Array): void {
    const { ahead } = this
    for (let i = 0; i < bytes.length; ) {
      if (this.used === AHEAD) {
        unsafe.ctrCounter(this.key, this.counter, this.zeros, ahead)
        this.used = 0
      }
      let { used } = this
      const end = Math.min(bytes.length, i + AHEAD - used)
      while (i < end) bytes[i++]! ^= ahead[used++]!
      this.used = used
    }
  }
}

/** Body length in clear, then message id and body enciphered. */
export function makeFrame(stream: KeyStream, id: number, body?: Uint8Array): Uint8Array<ArrayBuffer> {
  const size = body?.length ?? 0
  const frame = new Uint8Array(2 * WORD + size)
  const view = new DataView(frame.buffer)
  view.setUint32(0, size, true)
  view.setUint32(WORD, id, true)
  if (body) frame.set(body, 2 * WORD)
  stream.apply(frame.subarray(WORD))
  return frame
}

/** Puts frames together again, however the socket's messages cut them. */
export class FrameReader {
  private readonly length = new Uint8Array(WORD)
  private lengthFilled = 0
  private run: Uint8Array | null = null
  private filled = 0

  constructor(
    private readonly stream: KeyStream,
    private readonly deliver: (id: number, body: Uint8Array) => void,
    private readonly maxBody = MAX_BODY,
  ) {}

  /** Bytes still missing from the frame being put together; 0 between frames. */
  get missing(): number {
    return this.run ? this.run.length - this.filled : 0
  }

  /** Throws when the stream cannot be followed any further. */
  push(bytes: Uint8Array): void {
    for (let at = 0; at < bytes.length; ) {
      if (this.run) {
        const part = bytes.subarray(at, at + this.missing)
        this.run.set(part, this.filled)
        this.filled += part.length
        at += part.length
        if (this.missing === 0) this.finish(this.run)
      } else {
        this.length[this.lengthFilled++] = bytes[at++]!
        if (this.lengthFilled === WORD) this.begin()
      }
    }
  }

  private begin(): void {
    this.lengthFilled = 0
    const size = new DataView(this.length.buffer).getUint32(0, true)
    if (size > this.maxBody) throw new RangeError(`a frame announces ${size} bytes`)
    this.run = new Uint8Array(WORD + size)
    this.filled = 0
  }

  private finish(run: Uint8Array): void {
    this.run = null
    this.stream.apply(run)
    this.deliver(new DataView(run.buffer).getUint32(0, true), run.subarray(WORD))
  }
}
