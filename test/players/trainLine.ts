import { EventEmitter } from 'node:events'
import { onTestFinished, vi } from 'vitest'
import '#assets/art/index'
import { GameCore } from '#core/GameCore'
import { parseConfData } from '#hotUpdate/InitRes'
import { startCore } from '#hotUpdate/start'
import { clientState, connectClientState } from '#network/clientState'
import { WebSocketMgr } from '#network/WebSocketMgr'
import { gamedef } from '#schema/messages'
import { Store } from '#server/accounts/Store'
import { features } from '#server/features/index'
import { GameServer } from '#server/GameServer'
import type { Player } from '#server/Player'
import { load, start, type World } from '#test/harness'
import { shipTables } from '#test/tables'
import { enter } from './liveServer'
import { newDevice } from './player'

const phone = '13912345678'
const loginMs = 3000

/** As the server sees somebody who connects. */
const request = () => ({
  headers: {},
  socket: Object.assign(new EventEmitter(), { remoteAddress: '127.0.0.1', bytesRead: 0, cork() {}, uncork() {} }),
})

/**
 * The line of somebody in a train, to a server in the same process: all that is said arrives late, in its order, and it
 * may break. The client takes it for the browser's WebSocket.
 */
export class TrainLine {
  static server: GameServer
  static last: TrainLine
  /** In milliseconds, for whatever is said next. */
  static lag = () => 0

  readyState = 0
  binaryType = ''
  onopen: ((event: unknown) => void) | null = null
  onmessage: ((event: { data: unknown }) => void) | null = null
  onclose: ((event: unknown) => void) | null = null
  onerror: ((event: unknown) => void) | null = null
  private due = 0
  private readonly far = Object.assign(new EventEmitter(), {
    OPEN: 1,
    readyState: 1,
    send: (bytes: Uint8Array) => {
      const data = new Uint8Array(bytes).buffer
      this.carry(() => this.onmessage?.({ data }))
    },
    ping: (sign = '') => this.carry(() => this.far.emit('pong', Buffer.from(sign))),
    close: () => this.carry(() => this.break()),
    terminate: () => this.break(),
  })

  constructor() {
    TrainLine.last = this
    this.carry(() => {
      this.readyState = 1
      TrainLine.server.sockets.emit('connection', this.far, request())
      this.onopen?.({ type: 'open' })
    })
  }

  send(bytes: Uint8Array): void {
    const data = Buffer.from(bytes)
    this.carry(() => this.far.emit('message', data, true))
  }

  close(): void {
    this.break()
  }

  break(): void {
    if (this.readyState > 1) return
    this.readyState = 3
    this.far.readyState = 3
    this.far.emit('close')
    this.onclose?.({ type: 'close' })
  }

  private carry(arrive: () => void): void {
    this.due = Math.max(this.due, performance.now() + TrainLine.lag())
    setTimeout(() => this.readyState <= 1 && arrive(), this.due - performance.now())
  }
}

/** Time passes for both sides, a tenth of a second at once. Who hides the page sees no frame of it. */
export async function ride(world: World, seconds: number, isHidden = false): Promise<void> {
  for (let tenths = Math.round(seconds * 10); tenths > 0; tenths--) {
    if (isHidden) vi.advanceTimersByTime(100)
    else world.steps(6)
    await new Promise(setImmediate)
  }
}

/** A whole client and a whole server, whose clock is that of the test; somebody who knows the game has logged in. */
export async function startInTrain(seed: number): Promise<{ world: World; server: GameServer; player: Player }> {
  shipTables()
  await load()
  parseConfData()
  await newDevice()
  vi.mocked(GameCore.loadScene).mockRestore()
  vi.spyOn(GameCore.res, 'loadRemote').mockResolvedValue({})
  const world = await start()
  const server = new GameServer(new Store(undefined, features), features, {
    clock: Date.now,
    seed,
    pace: 1,
    isVerbose: false,
  })
  const { state } = server.store.create(`${gamedef.AccountLoginType.ALT_PHONE_SMS}:${phone}`)
  Object.assign(state.user, { guide_step: 9999, level: 30, complete_info_time: 1 })
  Object.assign(TrainLine, { server, lag: () => 0 })
  vi.stubGlobal('WebSocket', TrainLine)
  const before = { ...clientState }
  await startCore()
  onTestFinished(async () => {
    WebSocketMgr.instance.removeAll(GameCore.gameDataListner)
    connectClientState(before)
    await server.close()
  })
  let player: Player | undefined
  enter(phone).then(id => (player = server.player(id)))
  // However long the login takes, what follows begins at the same time.
  while (!player || performance.now() < loginMs) await ride(world, 0.1)
  return { world, server, player }
}
