import { FunctionId, LinkToType } from '#common/GameEnum'
import { placeOfLink } from '#common/places'
import { ModeDataMgr } from '#common/tables/ModeDataMgr'
import { UserConfMgr } from '#common/tables/UserConfMgr'
import { openingText } from '#common/texts/openingText'
import { StringUtils } from '#common/texts/StringUtils'
import { words_ch } from '#common/texts/words_ch'
import { GameCore } from '#core/GameCore'
import { UserDataMgr } from '#core/player/UserDataMgr'
import { TableDataMgr } from '#core/TableDataMgr'
import { WebSocketMgr } from '#network/WebSocketMgr'
import { gameconf } from '#schema/messages'
import type { ArgsOf, WindowKey } from '#ui/windows/WindowKeys'
import { WinMgr } from '#ui/windows/WinMgr'

/** [where to, parameter] as the tables write it. */
export type Link = readonly number[]

/** Shows the window alone; every other one closes. */
function openAlone<Key extends WindowKey>(key: Key, ...args: ArgsOf<Key>): void {
  WinMgr.clear()
  WinMgr.showWin(key, WinMgr.Hide, ...args)
}

function openAdventure(): void {
  WinMgr.clear()
  GameCore.gotoAdventure()
}

function openLadder(modeId = 0): void {
  const isOpen = ModeDataMgr.getModeByid(modeId) && ModeDataMgr.modeIsOpen(modeId, false)
  openAlone(WinMgr.LADDERWIN, isOpen ? modeId : ModeDataMgr.get1v1NormalModeId())
}

const ways: Partial<Record<LinkToType, (parameter?: number) => void>> = {
  [LinkToType.ladder]: openLadder,
  [LinkToType.recharge]: () => openAlone(WinMgr.RECHARGE),
  [LinkToType.recruit]: () => openAlone(WinMgr.RECRUIT),
  [LinkToType.userinfo]: () => void WinMgr.showWin(WinMgr.USER, WinMgr.Hide),
  [LinkToType.pve]: openAdventure,
  [LinkToType.herospirit]: openAdventure,
  [LinkToType.recruitCard]: () => openAlone(WinMgr.RECRUIT, gameconf.RecruitCategoryType.RCTBuildCard),
  [LinkToType.guild]: () => openAlone(WinMgr.GuildWin),
  [LinkToType.shop]: () => openAlone(WinMgr.SHOP),
}

const isReached = (place: number) => UserDataMgr.instance.checkIsFunctionOpen(place)

function tellOpeningLevel(place: number): void {
  const level = UserConfMgr.getFunctionOpenLevel(place)
  GameCore.addActionInfo(openingText(level, words_ch.funcLock + words_ch.openfunc_beside))
}

/** Asks a guild that invited to take the player in. The server decides; below its level he reads when guilds open. */
export function applyToGuild(guildId: number): void {
  if (!isReached(FunctionId.GUILD_HALL)) tellOpeningLevel(FunctionId.GUILD_HALL)
  UserDataMgr.guildData.applyTo(guildId)
}

/** Where the link leads, if that opens at a later level. */
function closedPlace([kind = 0]: Link): number | undefined {
  const place = placeOfLink[kind]
  return place === undefined || isReached(place) ? undefined : place
}

/** Follows a link at once. */
export function linkTo(link: Link): void {
  const closed = closedPlace(link)
  if (closed === undefined) ways[link[0] as LinkToType]?.(link[1])
  else tellOpeningLevel(closed)
}

/** Follows a link; whoever sits at a table is asked first, since he leaves it. */
export function questLinkto(link: Link): void {
  const table = TableDataMgr.instance
  if (!table.isInTable || closedPlace(link) !== undefined) {
    linkTo(link)
    return
  }
  let role = ''
  if (table.selfIsHost) role = words_ch.table_leave_host
  else if (table.isReady(GameCore.myUserData.userId)) role = words_ch.table_leave_ready
  const leave = () => {
    // The window of a room leaves it when it closes. He may have lost his seat since he was asked.
    if (!WinMgr.closeAllToTarget(WinMgr.TABLE) && table.isInTable) WebSocketMgr.instance.ReqLeaveTable()
    linkTo(link)
  }
  WinMgr.ask(StringUtils.Format(words_ch.table_leave_room, role), leave)
}

/** The notice for players under age. */
export function showPreventAddiction(): void {
  WinMgr.showWin(WinMgr.authenWin, WinMgr.Hide, true)
}
