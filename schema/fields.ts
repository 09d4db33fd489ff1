// How the fields of messages travel. Generated messages only name the codecs of theirs: code for each field would be longer
// than all of the login.
import protobuf, { type Reader, type Writer } from 'protobufjs/minimal.js'

export type Values = Record<string, unknown>

/** How a value is written; a type of messages is a codec, too. */
export interface Codec {
  /** 0 for a number of any length, 1 for eight bytes, 2 for what begins with its length. */
  readonly wire: number
  read(reader: Reader): unknown
  write(writer: Writer, value: unknown): void
  /** Makes plain objects full messages. */
  full?(value: unknown): unknown
}

const codec = <V>(wire: number, read: (r: Reader) => V, write: (w: Writer, value: V) => void) =>
  ({ wire, read, write }) as Codec

export const uint32 = codec(
  0,
  r => r.uint32(),
  (w, value: number) => w.uint32(value),
)
export const int32 = codec(
  0,
  r => r.int32(),
  (w, value: number) => w.int32(value),
)
export const uint64 = codec(0, readUint64, (w, value: number) => w.uint64(value))
export const bool = codec(
  0,
  r => r.bool(),
  (w, value: boolean) => w.bool(value),
)
export const string = codec(
  2,
  r => r.string(),
  (w, value: string) => w.string(value),
)
export const bytes = codec(
  2,
  r => r.bytes(),
  (w, value: Uint8Array) => w.bytes(value),
)
export const fixed64 = codec(1, readFixed64, (w, value: bigint) => {
  w.fixed32(Number(value & 0xffffffffn)).fixed32(Number(value >> 32n))
})

/** Ids and times are 64 bits wide on the wire, but stay far below 2^53. */
function readUint64(reader: Reader): number {
  let value = 0
  for (let factor = 1, i = 0; i < 10; i++, factor *= 128) {
    if (reader.pos >= reader.len) throw cut()
    const byte = reader.buf[reader.pos++]!
    value += (byte & 127) * factor
    if (byte < 128) return value
  }
  throw cut()
}

function readFixed64(reader: Reader): bigint {
  const low = reader.fixed32()
  return (BigInt(reader.fixed32()) << 32n) | BigInt(low)
}

export const cut = () => new RangeError('a field ends outside its message')

export function endOf(reader: Reader): number {
  const size = reader.uint32()
  if (size > reader.len - reader.pos) throw cut()
  return reader.pos + size
}

/** A field of a message, with one value. */
export class Field {
  name = ''
  /** Its number, and how it is written. */
  protected tag = 0

  constructor(
    protected readonly codec: Codec,
    private readonly wire = codec.wire,
  ) {}

  place(name: string, id: number): void {
    this.name = name
    this.tag = (id << 3) | this.wire
  }

  /** With which it may come. */
  get tags(): number[] {
    return [this.tag]
  }

  get isNested(): boolean {
    return 'full' in this.codec
  }

  read(message: Values, reader: Reader, _tag: number): void {
    message[this.name] = this.codec.read(reader)
  }

  write(writer: Writer, value: unknown): void {
    if (this.codec === bytes && !(value as Uint8Array).length) return
    writer.uint32(this.tag)
    this.codec.write(writer, value)
  }

  /** Makes plain objects in the value full messages. */
  full(value: unknown): unknown {
    return this.codec.full!(value)
  }
}

class ListField extends Field {
  constructor(codec: Codec) {
    super(codec, 2)
  }

  /** Other programs may write numbers one by one. */
  override get tags(): number[] {
    return [this.tag, (this.tag & ~7) | this.codec.wire]
  }

  override read(message: Values, reader: Reader, tag: number): void {
    const list = message[this.name] as unknown[]
    if ((tag & 7) === this.codec.wire) list.push(this.codec.read(reader))
    else for (const end = endOf(reader); reader.pos < end; ) list.push(this.codec.read(reader))
  }

  /** Numbers stand behind each other, all else has its tag before it. */
  override write(writer: Writer, list: readonly unknown[]): void {
    if (!list.length) return
    const isPacked = this.codec.wire !== 2
    if (isPacked) writer.uint32(this.tag).fork()
    for (const value of list) {
      if (!isPacked) writer.uint32(this.tag)
      this.codec.write(writer, value)
    }
    if (isPacked) writer.ldelim()
  }

  override full(list: readonly unknown[]): unknown {
    return list.map(value => this.codec.full!(value))
  }
}

const zeros = new Uint8Array(8)

class MapField extends Field {
  constructor(codec: Codec) {
    super(codec, 2)
  }

  override read(message: Values, reader: Reader): void {
    const end = endOf(reader)
    let key = 0
    let value: unknown
    while (reader.pos < end) {
      const tag = reader.uint32()
      if (tag === 8) key = reader.uint32()
      else if (tag >>> 3 === 2) value = this.codec.read(reader)
      else reader.skipType(tag & 7)
    }
    if (reader.pos !== end) throw cut()
    // What is left out reads like zeros, whatever its kind.
    const map = message[this.name] as Record<number, unknown>
    map[key] = value ?? this.codec.read(new protobuf.Reader(zeros))
  }

  override write(writer: Writer, map: Readonly<Record<number, unknown>>): void {
    for (const key in map) {
      const value = map[key]
      if (value == null) continue
      writer
        .uint32(this.tag)
        .fork()
        .uint32(8)
        .uint32(+key)
        .uint32(16 | this.codec.wire)
      this.codec.write(writer, value)
      writer.ldelim()
    }
  }

  override full(map: Readonly<Record<number, unknown>>): unknown {
    return Object.fromEntries(Object.entries(map).map(([key, value]) => [key, this.codec.full!(value)]))
  }
}

export const list = (codec: Codec): Field => new ListField(codec)
export const map = (codec: Codec): Field => new MapField(codec)
