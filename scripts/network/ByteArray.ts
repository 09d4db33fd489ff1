// Small frames are most of the traffic, and for them a DataView costs more than these.

export function putWord(bytes: Uint8Array, at: number, value: number): void {
  bytes[at] = value
  bytes[at + 1] = value >>> 8
  bytes[at + 2] = value >>> 16
  bytes[at + 3] = value >>> 24
}

export const wordAt = (bytes: Uint8Array, at: number): number =>
  (bytes[at]! | (bytes[at + 1]! << 8) | (bytes[at + 2]! << 16) | (bytes[at + 3]! << 24)) >>> 0

/** The same number with its bytes the other way round. */
const swapped = (value: number) =>
  ((value << 24) | ((value << 8) & 0xff0000) | ((value >>> 8) & 0xff00) | (value >>> 24)) >>> 0

/** A byte buffer, written and read from its beginning on; it grows with what is written. */
export class ByteArray {
  static readonly LITTLE_ENDIAN = 'littleEndian'
  static readonly BIG_ENDIAN = 'bigEndian'

  /** Of the numbers. */
  endian: 'littleEndian' | 'bigEndian' = ByteArray.LITTLE_ENDIAN
  /** Where the next write or read begins. */
  pos = 0

  private length: number

  /** Works on the given bytes themselves. */
  constructor(private bytes: Uint8Array<ArrayBuffer> = new Uint8Array(0)) {
    this.length = bytes.length
  }

  get bytesAvailable(): number {
    return this.length - this.pos
  }

  /** All that was written; no copy. */
  get buffer(): Uint8Array<ArrayBuffer> {
    return this.length === this.bytes.length ? this.bytes : this.bytes.subarray(0, this.length)
  }

  clear(): void {
    this.length = 0
    this.pos = 0
  }

  /** `length` 0 takes everything behind the offset. */
  writeArrayBuffer(bytes: Uint8Array, offset = 0, length = 0): void {
    const part = offset || length ? bytes.subarray(offset, length ? offset + length : undefined) : bytes
    const at = this.advance(part.length)
    this.bytes.set(part, at)
  }

  writeUnsignedInt(value: number): void {
    const at = this.advance(4)
    putWord(this.bytes, at, this.endian === ByteArray.BIG_ENDIAN ? swapped(value) : value)
  }

  readUnsignedInt(): number {
    const at = this.pos
    if (at + 4 > this.length) throw new RangeError('no number is left to read')
    this.pos = at + 4
    const value = wordAt(this.bytes, at)
    return this.endian === ByteArray.BIG_ENDIAN ? swapped(value) : value
  }

  /** Makes room and answers where it begins. */
  private advance(count: number): number {
    const at = this.pos
    const end = at + count
    if (end > this.length) this.extend(end)
    this.pos = end
    return at
  }

  private extend(end: number): void {
    this.length = end
    if (end <= this.bytes.length) return
    const larger = new Uint8Array(Math.max(end, 2 * this.bytes.length))
    larger.set(this.bytes)
    this.bytes = larger
  }
}
