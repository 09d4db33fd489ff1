import protobuf, { type Reader, type Writer } from 'protobufjs/minimal.js'
import { type Codec, cut, endOf, Field, type Values } from './fields'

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
  readonly parts: Parts
  readonly codec: MessageCodec
}

/** A type found by a message's number, when its fields are of no concern. */
export interface AnyMessageType {
  readonly typeName: string
  decode(bytes: Uint8Array): Message
  encode(message: object): Uint8Array
}

/** How the fields of a type travel, in their order. A number is that of the next one; without it they are counted. */
export type Parts = () => readonly (Codec | Field | number)[]

/** The fields of a type. */
class MessageCodec {
  private readonly fields: Field[] = []
  private readonly byTag: Field[] = []
  private readonly nested: readonly Field[]

  constructor(private readonly type: MessageType) {
    const names = Object.keys(new type())
    let id = 0
    for (const part of type.parts()) {
      if (typeof part === 'number') {
        id = part - 1
        continue
      }
      const field = part instanceof Field ? part : new Field(part)
      field.place(names[this.fields.length]!, ++id)
      this.fields.push(field)
      for (const tag of field.tags) this.byTag[tag] = field
    }
    this.nested = this.fields.filter(field => field.isNested)
  }

  /** Fields that the type does not know are skipped, so that the other side may be newer. */
  read(reader: Reader, end: number): Message {
    const message = new this.type()
    while (reader.pos < end) {
      const tag = reader.uint32()
      const field = this.byTag[tag]
      if (field) field.read(message as unknown as Values, reader, tag)
      else reader.skipType(tag & 7)
    }
    if (reader.pos !== end) throw cut()
    return message
  }

  write(writer: Writer, message: Values): void {
    for (const field of this.fields) {
      const value = message[field.name]
      if (value) field.write(writer, value)
    }
  }

  /** Makes plain objects in the message full ones, so that readers find every field. */
  complete(message: Values): void {
    for (const field of this.nested) {
      const value = message[field.name]
      if (value) message[field.name] = field.full(value)
    }
  }
}

const writer = new protobuf.Writer()

/** Base of the generated messages. Every field of a message has a value: 0, '', false, an empty list or null. */
export abstract class Message {
  static readonly wire = 2

  /** Made at the first use: most types have none in a whole visit. */
  static get codec(): MessageCodec {
    const value = new MessageCodec(this as unknown as MessageType)
    Object.defineProperty(this, 'codec', { value })
    return value
  }

  static decode<T extends Message>(this: MessageType<T>, bytes: Uint8Array): T {
    const reader = new protobuf.Reader(bytes)
    return this.codec.read(reader, reader.len) as T
  }

  static encode<T extends Message>(this: MessageType<T>, message: Init<T>): Uint8Array {
    // A message that could not be written has left parts.
    while (writer.len) writer.reset()
    this.codec.write(writer, message as Values)
    return writer.finish()
  }

  /** As a part of another message, with its length before it. */
  static read(reader: Reader): Message {
    return this.codec.read(reader, endOf(reader))
  }

  static write(writer: Writer, message: unknown): void {
    this.codec.write(writer.fork(), message as Values)
    writer.ldelim()
  }

  static full(this: MessageType, value: unknown): unknown {
    return value instanceof this ? value : new this(value as object)
  }
}

export function fill(message: Message, init: object | null | undefined): void {
  if (!init) return
  const values = message as unknown as Values
  for (const [key, value] of Object.entries(init)) if (value != null) values[key] = value
  ;(message.constructor as unknown as MessageType).codec.complete(values)
}
