import { onTestFinished, vi } from 'vitest'
import '#features/index'
import { LocalDataMgr } from '#common/device/LocalDataMgr'
import { MemoryStorage } from '#common/device/storage'
import type { WarningEvent } from '#common/GameEnum'
import type { GlobalConfRow } from '#common/tables/rows'
import { type AnyEvent, event } from '#core/events/GameEvents'
import { GameCore } from '#core/GameCore'
import { UserDataMgr } from '#core/player/UserDataMgr'
import { WebSocketMgr } from '#network/WebSocketMgr'
import { cmsg, gamedef, type Init } from '#schema/messages'
import { shippedTable } from '#test/tables'
import { GameSocket } from './gameSocket'

const everyType = Object.values(gamedef.UserDataType).filter(type => typeof type === 'number')

/** An empty device with a connected client. Scenes do not load. */
export async function newDevice(global: Partial<GlobalConfRow> = {}): Promise<GameSocket> {
  vi.spyOn(console, 'log').mockReturnValue()
  vi.spyOn(GameCore, 'loadScene').mockReturnValue()
  await LocalDataMgr.open(new MemoryStorage(), Promise.resolve(null))
  GameCore.globalData = { ...shippedTable('global_conf').GlobalConf[0]!, ...global }
  GameSocket.install()
  WebSocketMgr.instance.Connect()
  const socket = GameSocket.last.accept()
  onTestFinished(() => {
    WebSocketMgr.instance.Close()
    vi.unstubAllGlobals()
    vi.restoreAllMocks()
  })
  return socket
}

/** Player 7, unless told otherwise, logs in and receives these data. */
export function logIn(data: Init<cmsg.CNotifyUserData> = {}): void {
  UserDataMgr.instance.clear()
  GameCore.myUserData.clear()
  const user = { user_id: 7, level: 10, guide_step: 9, complete_info_time: 1, ...data.user }
  const notice = new cmsg.CNotifyUserData({ data_types: everyType, is_finished: true, ...data, user })
  UserDataMgr.instance.updateByType(notice)
}

/** The arguments of every such event from now on. */
export function hear(event: AnyEvent): unknown[][] {
  const heard: unknown[][] = []
  GameCore.on(event, (...args: unknown[]) => heard.push(args), heard)
  onTestFinished(() => GameCore.removeAll(heard))
  return heard
}

/** The same for a red dot. */
export const hearWarning = (kind: WarningEvent) => hear(event(GameCore.NOTIFY_WARNING_ + kind))

/** A moment of the device's zone, in seconds; the server's clock shows it. */
export function clock(time: string): number {
  return (GameCore.serverTimeStamp = +new Date(time) / 1000)
}
