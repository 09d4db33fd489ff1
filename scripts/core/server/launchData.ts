/*
 * Fills the shared state that the rest of the launch reads: error texts, the announcements valid
 * now and the debug flag go to CoreState, the chosen address to WebSocketMgr. initGlobalData has
 * to run before getErrorMsg can find a text from the table. The version functions compare the
 * installed version with the status file and ask the running scene to offer the update.
 */
import { LocalDataMgr } from '#common/device/LocalDataMgr'
import type { AnnounceConfRow, ErrorConfRow } from '#common/tables/rows'
import { StringUtils } from '#common/texts/StringUtils'
import { words_ch } from '#common/texts/words_ch'
import { DateUtils } from '#common/time/DateUtils'
import { CoreState } from '#core/CoreState'
import { WebSocketMgr } from '#network/WebSocketMgr'
import settings from '#settings'
import { isNewerVersion } from './serverStatus'

export function getErrorMsg(code: number): string {
  // An empty text counts as missing too, since `||` passes over it; the general message then names
  // the code.
  return CoreState.errorCodeMap.get(code) || StringUtils.Format(words_ch.unknowError, code)
}

export function showErrorMsg(code: number): void {
  CoreState.addActionInfo(getErrorMsg(code))
}

export function initGlobalData(errorRows: ErrorConfRow[] = [], announceRows: AnnounceConfRow[] = []): void {
  for (const { ErrorCode, Message = '' } of errorRows) CoreState.errorCodeMap.set(ErrorCode, Message)
  const now = Date.now() / 1000
  // filter makes a new array, so reverse leaves the caller's rows in their order.
  CoreState.announceData = announceRows
    .filter(row => row.channel?.includes(CoreState.platform) && DateUtils.isValidDate(row.OpenTime, row.CloseTime, now))
    .reverse()
  chooseServer()
}

function chooseServer(): void {
  const platform = CoreState.globalData.platform
  // Without platform data this is debug; with platform data that has no flag it is not.
  CoreState.isDebug = platform?.isDebug ?? !platform
  if (!platform) return
  let address = platform.DebugAdds?.[0]
  if (!CoreState.isDebug) {
    const addresses = platform.Adds ?? []
    // Of three addresses a draw of 0.7 gives index 2. An empty list gives undefined, which leads
    // to the message below and leaves host and port as they were.
    address = addresses[Math.floor(Math.random() * addresses.length)]
    if (!address) {
      CoreState.addActionInfo(words_ch.socket_add_error)
      address = addresses[0]
    }
  }
  // A row without a host leaves the choice to the installation.
  if (!address?.host) return
  WebSocketMgr.instance.Host = address.host
  WebSocketMgr.instance.Port = Number(address.port)
}

export function getAnnounceArr(): AnnounceConfRow[] {
  return CoreState.announceData
}

export function needRestartForUpdate(localVersion: string): boolean {
  // Without a status file the remote version is undefined, which is never newer.
  const needed = isNewerVersion(CoreState.gameStatu?.AndroidVersion, localVersion)
  if (needed) CoreState.currentScene?.updateConfirm()
  return needed
}

export async function getVersion(): Promise<string> {
  // Only the app's updates write a version; a page in phone layout is as old as its build.
  if (CoreState.isNative) return LocalDataMgr.getStrogeValueByKey(LocalDataMgr.VERSION) || settings.version
  // An empty version does not have four parts, so isNewerVersion asks for no update.
  return (await CoreState.nativeAPI.getVersion?.()) ?? ''
}
