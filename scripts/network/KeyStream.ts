import { unsafe } from '@noble/ciphers/aes.js'

/** Key stream is made in such pieces. */
const pieceBytes = 16 * 1024
const maxKeptPieces = 64

const fromBase64 = (text: string) => Uint8Array.from(atob(text), char => char.charCodeAt(0))

/** The key stream from its beginning: every connection uses the same one, in both directions. */
class KeyStreamStart {
  static readonly known = new Map<string, KeyStreamStart>()

  private readonly pieces: Uint8Array[] = []
  private readonly zeros = new Uint8Array(pieceBytes)

  constructor(
    private readonly key: Uint32Array,
    private readonly counter: Uint8Array,
  ) {}

  piece(index: number): Uint8Array {
    while (this.pieces.length <= index) this.pieces.push(this.make(this.counter))
    return this.pieces[index]!
  }

  /** The counter block behind the last kept piece. */
  rest(): Uint8Array {
    this.piece(maxKeptPieces - 1)
    return this.counter.slice()
  }

  make(counter: Uint8Array): Uint8Array {
    return unsafe.ctrCounter(this.key, counter, this.zeros)
  }

  static of(key: string, counter: string): KeyStreamStart {
    const name = `${key} ${counter}`
    let start = KeyStreamStart.known.get(name)
    if (!start) {
      const block = fromBase64(counter)
      const words = unsafe.expandKeyLE(fromBase64(key))
      if (words.length !== 60 || block.length !== 16) throw new Error('socket key or counter of a wrong size')
      KeyStreamStart.known.set(name, (start = new KeyStreamStart(words, block)))
    }
    return start
  }
}

/**
 * One direction of the frame cipher: AES-256 in counter mode, running on from message to message. The library encrypts
 * whole messages only, so key stream is made ahead of need.
 */
export class KeyStream {
  private readonly start: KeyStreamStart
  private counter: Uint8Array | null = null
  private next = 0
  private piece: Uint8Array = new Uint8Array()
  private used = 0

  constructor(key: string, counter: string) {
    this.start = KeyStreamStart.of(key, counter)
  }

  /** Enciphers or deciphers in place. */
  apply(bytes: Uint8Array, from = 0, to = bytes.length): Uint8Array {
    for (let i = from; i < to; ) {
      if (this.used === this.piece.length) this.advance()
      let { piece, used } = this
      const end = Math.min(to, i + piece.length - used)
      while (i < end) bytes[i++]! ^= piece[used++]!
      this.used = used
    }
    return bytes
  }

  private advance(): void {
    this.used = 0
    if (this.next < maxKeptPieces) this.piece = this.start.piece(this.next++)
    else this.piece = this.start.make((this.counter ??= this.start.rest()))
  }
}
