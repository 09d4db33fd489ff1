import { StringUtils } from '#common/texts/StringUtils'
import { Events } from '#engine'
import { AESUtils } from './AESUtils'
import { FrameReader, makeFrame, maxBodyBytes } from './frames'
import { ProtoDataEvent } from './ProtoDataEvent'

/**
 * One connection attempt to the game server. Tells a `ProtoDataEvent` for every frame, and 'open', 'close' and 'error'
 * with the socket's own event.
 */
export class ProtoSocketClient extends Events {
  private webSocket: WebSocket | null = null
  private closed = false
  private readonly _aes = new AESUtils()
  private reader: FrameReader | null = null

  constructor(
    public Host: string,
    public Port: number,
  ) {
    super()
  }

  get Connected(): boolean {
    return this.webSocket?.readyState === 1
  }

  get Closed(): boolean {
    return this.closed
  }

  /** Bytes still missing from the frame that is being received. */
  get nextBytes(): number {
    return this.reader?.missing ?? 0
  }

  Connect(): void {
    if (this.webSocket) this.Close()
    this.closed = false
    let socket: WebSocket
    try {
      // A page that came enciphered may open no plain sockets.
      const scheme = globalThis.location?.protocol === 'https:' ? 'wss' : 'ws'
      socket = new WebSocket(StringUtils.Format(`${scheme}://{0}:{1}`, this.Host, this.Port))
    } catch (error) {
      // A bad address: told like any other failure, after the caller is done.
      queueMicrotask(() => {
        this.emit('error', error)
        this.onClose(error)
      })
      return
    }
    this.webSocket = socket
    socket.binaryType = 'arraybuffer'
    socket.onopen = event => this.onOpen(event)
    socket.onmessage = event => this.onMessage(event.data)
    socket.onclose = event => this.onClose(event)
    socket.onerror = event => {
      console.log('websocket 连接出错')
      this.emit('error', event)
    }
  }

  /** With the handlers kept, the end of the socket is still told. */
  Close(keepHandlers = false): void {
    if (this.closed) return
    this.closed = true
    if (!keepHandlers) this.detach()
    this.webSocket?.close()
  }

  Send(id: number, body?: Uint8Array): void {
    if (!this.webSocket || !this.Connected) {
      console.log('socket 连接不存在或已断开')
      return
    }
    this.webSocket.send(makeFrame(this._aes, id, body))
  }

  destroySelf(): void {
    this.Close()
    this.detach()
    this.webSocket = null
    this.dropListeners()
  }

  private detach(): void {
    const { webSocket } = this
    if (webSocket) webSocket.onopen = webSocket.onmessage = webSocket.onclose = webSocket.onerror = null
  }

  private onOpen(event: Event): void {
    console.log('websocket 连接成功')
    this._aes.Init()
    this.reader = new FrameReader(this._aes, (id, body) =>
      this.emit(ProtoDataEvent.ON_DATA, new ProtoDataEvent(id, body)),
    )
    this.closed = false
    this.emit('open', event)
  }

  private onMessage(data: unknown): void {
    if (!(data instanceof ArrayBuffer) || data.byteLength === 0) {
      console.log('收到无效长度为空的数据')
      return
    }
    try {
      // All frames of a message are handled at once: millions of them would freeze the page.
      if (data.byteLength > 2 * maxBodyBytes) throw new RangeError(`a message of ${data.byteLength} bytes`)
      this.reader?.push(new Uint8Array(data))
    } catch (error) {
      // Nothing after this point can be deciphered: only a new connection helps.
      console.warn('websocket 数据错误', error)
      this.reader = null
      this.Close(true)
    }
  }

  private onClose(event: unknown): void {
    console.log('websocket 连接关闭')
    this.closed = true
    this.detach()
    this.emit('close', event)
  }
}
