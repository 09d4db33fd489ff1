import protobuf, { type Reader, type Writer } from 'protobufjs/minimal.js'

type Scalar = number | string | boolean | bigint | Uint8Array

/** What a message can be made of: any of its fields, nested ones as plain objects too; null counts as left out. */
export type Init<T> = T extends Scalar | null | undefined
  ? T
  : T extends readonly (infer E)[]
    ? readonly Init<E>[]
    : { readonly [K in keyof T]?: Init<T[K]> | null }

export interface MessageType<T extends Message = Message> {
  new (init?: Init<T> | null): T
  readonly typeName: string
  read(reader: Reader, end: number): T
  write(message: Init<T>, writer: Writer): void
}

/** A type found by a message's number, when its fields are of no concern. */
export interface AnyMessageType {
  readonly typeName: string
  decode(bytes: Uint8Array): Message
  encode(message: object): Uint8Array
}

/** Base of the generated messages. Every field of a message has a value: 0, '', false, an empty list or null. */
export abstract class Message {
  /** Fields that the type does not know are skipped, so that the other side may be newer. */
  static decode<T extends Message>(this: MessageType<T>, bytes: Uint8Array): T {
    const reader = new protobuf.Reader(bytes)
    const message = this.read(reader, reader.len)
    if (reader.pos !== reader.len) throw cut()
    return message
  }

  static encode<T extends Message>(this: MessageType<T>, message: Init<T>): Uint8Array {
    const writer = new protobuf.Writer()
    this.write(message, writer)
    return writer.finish()
  }
}

const cut = () => new RangeError('a field ends outside its message')

export function fill(message: object, init: object): void {
  for (const [key, value] of Object.entries(init)) if (value != null) (message as Record<string, unknown>)[key] = value
}

/** The value as a full message of the type, so that readers find every field. */
export function full<T extends Message>(type: MessageType<T>, value: T): T
export function full<T extends Message>(type: MessageType<T>, value: T | null): T | null
export function full<T extends Message>(type: MessageType<T>, value: T | null): T | null {
  return value === null || value instanceof type ? value : new type(value as Init<T>)
}

export function fullMap<T extends Message>(type: MessageType<T>, map: Record<number, T>): Record<number, T> {
  return Object.fromEntries(Object.entries(map).map(([key, value]) => [key, full(type, value)]))
}

export function endOf(reader: Reader): number {
  const size = reader.uint32()
  if (size > reader.len - reader.pos) throw cut()
  return reader.pos + size
}

export function nested<T extends Message>(type: MessageType<T>, reader: Reader): T {
  const end = endOf(reader)
  const message = type.read(reader, end)
  if (reader.pos !== end) throw cut()
  return message
}

export function mapEntry<V>(reader: Reader, map: Record<number, V>, absent: V, read: (reader: Reader) => V): void {
  const end = endOf(reader)
  let key = 0
  let value = absent
  while (reader.pos < end) {
    const tag = reader.uint32()
    if (tag === 8) key = reader.uint32()
    else if (tag >>> 3 === 2) value = read(reader)
    else reader.skipType(tag & 7)
  }
  if (reader.pos !== end) throw cut()
  map[key] = value
}

/** Ids and times are 64 bits wide on the wire, but stay far below 2^53. */
export function uint64(reader: Reader): number {
  let value = 0
  for (let factor = 1, i = 0; i < 10; i++, factor *= 128) {
    if (reader.pos >= reader.len) throw cut()
    const byte = reader.buf[reader.pos++]!
    value += (byte & 127) * factor
    if (byte < 128) return value
  }
  throw cut()
}

export function fixed64(reader: Reader): bigint {
  const low = reader.fixed32()
  return (BigInt(reader.fixed32()) << 32n) | BigInt(low)
}

export function writeFixed64(writer: Writer, value: bigint): void {
  writer.fixed32(Number(value & 0xffffffffn)).fixed32(Number((value >> 32n) & 0xffffffffn))
}
