import { onTestFinished, vi } from 'vitest'
import { JsonUtil } from '#common/tables/JsonUtil'
import { GameDataListner } from '#core/events/GameDataListner'
import { GameCore } from '#core/GameCore'
import type { ServerStatus } from '#core/server/serverStatus'
import { TableDataMgr } from '#core/TableDataMgr'
import { parseConfData } from '#hotUpdate/InitRes'
import { WebSocketMgr } from '#network/WebSocketMgr'
import type { cmsg, gamedef, Init } from '#schema/messages'
import { load, type StartOptions, start, type World } from '#test/harness'
import type { GameSocket } from '#test/players/gameSocket'
import { logIn, newDevice } from '#test/players/player'
import { shipTables } from '#test/tables'

interface Running {
  world: World
  server: GameSocket
}

/** Every notice from the server's side reaches the stores until the test ends. */
export function hearServer(): void {
  const listener = new GameDataListner()
  onTestFinished(() => WebSocketMgr.instance.removeAll(listener))
}

/** Windows redraw themselves in the frame after the news: from now on each `tell` waits for it. */
export function drawEachNews({ world, server }: Running): void {
  const tell = server.tell.bind(server)
  server.tell = (id, message) => {
    tell(id, message)
    world.steps(1)
  }
}

async function prepare(scene: string, options?: StartOptions): Promise<GameSocket> {
  // On a busy machine it takes so long that a connected client would miss the server's answer.
  await load()
  shipTables()
  parseConfData()
  const server = await newDevice(JsonUtil.get('global_conf')!.GlobalConf[0])
  hearServer()
  GameCore.isNative = options?.touch ?? false
  GameCore.currentSceneName = scene
  GameCore.myUserData.forgetPlayer()
  return server
}

/** A player in the lobby, and the server at the other end of his connection. */
export async function startLobby(player?: Init<cmsg.CNotifyUserData>, options?: StartOptions): Promise<Running> {
  const server = await prepare('lobbyscene', options)
  logIn(player)
  return { server, world: await start({ ...options, scene: 'lobbyscene' }) }
}

/** The tutorial of a player who has come so far. */
export async function startGuide(user: Init<gamedef.UserInfoForClient>, options?: StartOptions): Promise<Running> {
  const server = await prepare('guidescene', options)
  logIn({ user })
  return { server, world: await start({ ...options, scene: 'guidescene' }) }
}

/** A player enters the hero workshop, whose data the server has still to tell. */
export async function startWorkshop(options?: StartOptions): Promise<Running> {
  const server = await prepare('workshopscene', options)
  logIn()
  return { server, world: await start({ ...options, scene: 'workshopscene' }) }
}

/** The login scene with a connected server; nobody is known on the device. */
export async function startLogin(options?: StartOptions, status: ServerStatus | null = {}): Promise<Running> {
  const server = await prepare('loginscene', options)
  vi.spyOn(GameCore.res, 'loadRemote').mockResolvedValue(status)
  GameCore.clearWhenLogout()
  WebSocketMgr.instance.clearReconnect()
  const world = await start({ ...options, scene: 'loginscene' })
  await Promise.resolve()
  world.advance(1)
  return { server, world }
}

/** The table of a mode, before the server has told anything of the battle. */
export async function startTable(mode: number, options?: StartOptions): Promise<Running> {
  shipTables()
  TableDataMgr.instance.clear()
  TableDataMgr.instance.gameMode = mode
  const scene = TableDataMgr.instance.modeSceneName
  const server = await prepare(scene, options)
  logIn()
  TableDataMgr.instance.gameMode = mode
  return { server, world: await start({ ...options, scene }) }
}
