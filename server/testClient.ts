import { WebSocket } from 'ws'
import { AESUtils } from '#network/AESUtils'
import { FrameReader, makeFrame } from '#network/frames'
import { ProtoBufId } from '#network/ProtoBufId'
import { cmsg, gamedef, type Init, type Message, type MessageType } from '#schema/messages'

const heartbeatMs = 15_000
let clients = 0

/** A player for tests and tools: speaks to a server over a real socket and keeps what it hears. */
export class TestClient {
  readonly heard: Message[] = []
  /** Of the user, after a login. */
  id = 0
  private readonly aes = AESUtils.begin()
  private readonly reader = new FrameReader(this.aes, (id, body) => this.hear(id, body))
  private readonly waiting = new Set<() => void>()

  private constructor(readonly socket: WebSocket) {
    socket.on('message', (data: Buffer) => this.reader.push(data))
    const beat = setInterval(() => this.send(cmsg.CReqHeartBeat), heartbeatMs).unref()
    socket.once('close', () => clearInterval(beat))
  }

  static async connect(port: number): Promise<TestClient> {
    ProtoBufId.Init()
    // A server that believes it sees visitors from many places.
    const headers = { 'X-Forwarded-For': `client-${clients++}` }
    const socket = new WebSocket(`ws://127.0.0.1:${port}`, { headers })
    await new Promise((done, failed) => socket.once('open', done).once('error', failed))
    return new TestClient(socket)
  }

  /** Logs in by phone, up to the end of the data. */
  static async login(port: number, phone = '13912345678'): Promise<TestClient> {
    const client = await TestClient.connect(port)
    const { user_id } = await client.ask(cmsg.CReqAccountAuth, cmsg.CRespAccountAuth, {
      account: phone,
      login_type: gamedef.AccountLoginType.ALT_PHONE_SMS,
      token: '123456',
    })
    client.id = user_id
    await client.ask(cmsg.CReqLogin, cmsg.CRespLogin, { user_id })
    await client.ask(cmsg.CReqServerTime, cmsg.CRespServerTime)
    await client.next(cmsg.CNotifyReconnectInfo)
    return client
  }

  send<T extends Message>(type: MessageType<T>, message: Init<NoInfer<T>> = {} as Init<T>): void {
    const id = [...ProtoBufId.ProtocolDict!].find(([, each]) => (each as unknown) === type)![0]
    this.socket.send(makeFrame(this.aes, id, ProtoBufId.GetProto(id)!.encode(message)))
  }

  async ask<T extends Message, R extends Message>(
    type: MessageType<T>,
    reply: MessageType<R>,
    message: Init<NoInfer<T>> = {} as Init<T>,
  ): Promise<R> {
    this.drop(reply)
    this.send(type, message)
    return this.next(reply)
  }

  all<T extends Message>(type: MessageType<T>): T[] {
    return this.heard.filter((each): each is T => each instanceof type)
  }

  /** All of a type, once everything that the server has told so far is here: only then does a missing one mean something. */
  async heardOf<T extends Message>(type: MessageType<T>): Promise<T[]> {
    await this.ask(cmsg.CReqHeartBeat, cmsg.CRespHeartBeat)
    return this.all(type)
  }

  /** Waits for a message of the type, unless one is there already, and takes it out. */
  async next<T extends Message>(type: MessageType<T>, patience = 10_000): Promise<T> {
    for (;;) {
      const found = this.all(type)[0]
      if (found) {
        this.heard.splice(this.heard.indexOf(found), 1)
        return found
      }
      await new Promise<void>((done, failed) => {
        const timer = setTimeout(() => failed(new Error(`no ${type.typeName} came`)), patience)
        this.waiting.add(() => {
          clearTimeout(timer)
          done()
        })
      })
    }
  }

  /** Drops what the server has told of a type so far, so that the next one is new. */
  async forget<T extends Message>(type: MessageType<T>): Promise<void> {
    await this.heardOf(type)
    this.drop(type)
  }

  private drop<T extends Message>(type: MessageType<T>): void {
    for (const each of this.all(type)) this.heard.splice(this.heard.indexOf(each), 1)
  }

  private hear(id: number, body: Uint8Array): void {
    this.heard.push(ProtoBufId.GetProto(id)!.decode(body))
    for (const tell of this.waiting) tell()
    this.waiting.clear()
  }
}
