/*
 * Turns server notices into changes of what `UserDataMgr` and `GameCore.myUserData` hold, then
 * emits an event so that listeners read the new state. Handlers are looked up by message id in the
 * exported table, and each stores first and emits last.
 */
import { GameCore } from '#core/GameCore'
import type { Notices } from '#core/server/Notices'
import { ProtoBufId } from '#network/ProtoBufId'
import { type cmsg, gamedef } from '#schema/messages'
import { UserDataMgr } from './UserDataMgr'

const { ICR_GUIDE_REWARD, ICR_GAME_REWARD } = gamedef.ItemChangeReason
const { UCT_BATTLE_PASS_WEEK_EXP } = gamedef.UserCounterType

const player = UserDataMgr.instance

function onUserUpdateExp(notice: cmsg.CNotifyUpdateExp): void {
  if (notice.why === ICR_GUIDE_REWARD || notice.why === ICR_GAME_REWARD) {
    player.lastUpdateExpByGameResult = notice
    GameCore.emit(GameCore.NOTIFY_EXP_BATTLEREWARD, notice)
  }
  // The old level is taken before `reach` and `Object.assign` change anything, so listeners can
  // compare: from 4 to 5 emits 5, 4.
  const { baseInfo, level: oldLevel } = GameCore.myUserData
  if (UserDataMgr.guideData.isFinishAll) GameCore.myUserData.reach(notice.level)
  if (baseInfo) Object.assign(baseInfo, { exp: notice.total_exp, level: notice.level })
  GameCore.emit(GameCore.NOTIFY_UPDATE_EXP, notice.level, oldLevel)
}

function onNotifyGameRecord({ game_records }: cmsg.CNotifyUpdateGameRecord): void {
  // Until the requested list has arrived these records are dropped; `onGameRecord` counts heroes
  // from its own list, and counting here too could count a game twice.
  if (!player.myGameRecord) return
  player.updateGameRecord(game_records)
  for (const record of game_records) player.addHeroUseCount(record)
  GameCore.emit(GameCore.NOTIFY_GAMERECORD)
}

function onUpdateCounter({ value }: cmsg.CNotifyUpdateUserCounter): void {
  for (const [type, count] of Object.entries(value)) {
    player.setUserCountData(type, count)
    // `Object.entries` yields the keys as strings, so a strict comparison needs the number.
    if (Number(type) === UCT_BATTLE_PASS_WEEK_EXP) UserDataMgr.bpData.updateWeekExp(count)
  }
  GameCore.emit(GameCore.UER_COUTER)
}

/** The player's record, level, games and counters. */
export const playerNotices: Notices = {
  [ProtoBufId.CMSG_CNOTIFYUPDATEUSERBASEINFO]: ({ user_info }) => {
    GameCore.myUserData.baseInfo = user_info
    GameCore.emitUserInfo()
  },
  [ProtoBufId.CMSG_CNOTIFYUPDATEEXP]: onUserUpdateExp,
  [ProtoBufId.CMSG_CNOTIFYUPDATEGAMERECORD]: onNotifyGameRecord,
  [ProtoBufId.CMSG_CNOTIFYUPDATEUSERGAMERESULTDATA]: ({ game_result_data }) => {
    GameCore.myUserData.gameResult = game_result_data
    GameCore.emit(GameCore.NOTIFY_GAMERECORD)
  },
  [ProtoBufId.CMSG_CNOTIFYUPDATEUSERCOUNTER]: onUpdateCounter,
}
