import { JsonUtil } from '#common/JsonUtil'
import { GameCore } from '#core/GameCore'
import { GameDataListner } from '#core/GameDataListner'
import { indexTables } from '#hotUpdate/InitRes'
import type { cmsg, Init } from '#schema/messages'
import type { GameSocket } from './gameSocket'
import { type StartOptions, start, type World } from './harness'
import { logIn, newDevice } from './player'
import { shipTables } from './tables'

/** Every notice from the server's side reaches the stores from now on. */
export function hearServer(): void {
  GameCore.gameDataListner ??= new GameDataListner()
}

/** A player in the lobby, and the server at the other end of his connection. */
export async function startLobby(
  player?: Init<cmsg.CNotifyUserData>,
  options?: StartOptions,
): Promise<{ world: World; server: GameSocket }> {
  shipTables()
  indexTables()
  const server = await newDevice(JsonUtil.get('global_conf')!.GlobalConf[0])
  hearServer()
  GameCore.isNative = options?.touch ?? false
  GameCore.currentSceneName = 'lobbyscene'
  logIn(player)
  const world = await start({ ...options, scene: 'lobbyscene' })
  return { world, server }
}
