import { vi } from 'vitest'
import { AESUtils } from '#network/AESUtils'
import { FrameReader, makeFrame } from '#network/frames'
import { type MessageId, type MessageOf, ProtoBufId } from '#network/ProtoBufId'
import type { Init, Message, MessageType } from '#schema/messages'

/** The number by which the server sends the message. */
export const idOf = (type: MessageType) =>
  ProtoBufId[`LOGICMSG_${type.typeName.toUpperCase()}` as 'LOGICMSG_CNOTIFYTURN']

/** Stands in for the browser's WebSocket and plays the server's part behind it. */
export class GameSocket {
  static all: GameSocket[] = []

  static get last(): GameSocket {
    return GameSocket.all.at(-1)!
  }

  /** From now on the client's sockets end here. */
  static install(): void {
    GameSocket.all = []
    vi.stubGlobal('WebSocket', GameSocket)
  }

  readyState = 0
  binaryType = ''
  onopen: ((event: unknown) => void) | null = null
  onmessage: ((event: { data: unknown }) => void) | null = null
  onclose: ((event: unknown) => void) | null = null
  onerror: ((event: unknown) => void) | null = null

  /** What the client sent, decoded. */
  readonly sent: { name: string; message: Message }[] = []
  private readonly aes = AESUtils.begin()
  private readonly reader = new FrameReader(this.aes, (id, body) => {
    const type = ProtoBufId.GetProto(id)!
    this.sent.push({ name: type.typeName, message: type.decode(body) })
  })

  constructor(readonly url: string) {
    GameSocket.all.push(this)
  }

  // The client's side

  send(bytes: Uint8Array): void {
    this.reader.push(bytes.slice())
  }

  close(): void {
    this.drop()
  }

  // The server's side

  accept(): this {
    this.readyState = 1
    this.onopen?.({ type: 'open' })
    return this
  }

  refuse(): void {
    this.onerror?.({ type: 'error' })
    this.drop()
  }

  drop(): void {
    this.readyState = 3
    this.onclose?.({ type: 'close' })
  }

  tell<Id extends MessageId>(id: Id, message: Init<MessageOf<Id>> = {} as Init<MessageOf<Id>>): void {
    this.raw(this.frame(id, ProtoBufId.GetProto(id)!.encode(message)))
  }

  /** Lets the client know that a request of the battle was heard: until then it does not ask the same again. */
  confirm(name: string): void {
    this.tell(ProtoBufId[`LOGICMSG_${name.toUpperCase().replace('CREQ', 'CRESP')}` as 'LOGICMSG_CRESPCANCEL'])
  }

  frame(id: number, body?: Uint8Array): Uint8Array {
    return makeFrame(this.aes, id, body)
  }

  /** Bytes as they come from the wire, whatever they hold. */
  raw(bytes: Uint8Array): void {
    this.onmessage?.({ data: new Uint8Array(bytes).buffer })
  }

  /** Plays recorded traffic: a line for each message, with its constant and its body in Base64. */
  replay(recording: string): void {
    for (const line of recording.split('\n').filter(Boolean)) {
      const [name, body = ''] = line.split(' ')
      const id = ProtoBufId[name as keyof typeof ProtoBufId] as number
      this.raw(this.frame(id, Buffer.from(body, 'base64')))
    }
  }
}

/** A line of recorded traffic. */
export function recorded(id: number, body: Uint8Array): string {
  const name = Object.entries(ProtoBufId).find(([, value]) => value === id)?.[0]
  return `${name} ${Buffer.from(body).toString('base64')}`.trim()
}
