/*
 * Plugs the battle pass into the game: its data part, its server messages, its red dots and its
 * lobby button. Messages are written into bpData first, then NOTIFY_UPDATEBATTLEPASS and, where
 * claims may have changed, the warning are emitted, so listeners find the new state.
 */
import { FunctionId, WarningEvent } from '#common/GameEnum'
import type { Feature } from '#core/Feature'
import { GameCore } from '#core/GameCore'
import { UserDataMgr } from '#core/player/UserDataMgr'
import { ProtoBufId } from '#network/ProtoBufId'
import { type cmsg, gamedef } from '#schema/messages'
import { WinMgr } from '#ui/windows/WinMgr'
import { UserBattlePassData } from './data/UserBattlePassData'

declare module '#core/player/UserDataMgr' {
  interface UserParts {
    bpData: UserBattlePassData
  }
}

/** A refused claim brings no rewards; the window hears of it all the same. */
function onUpdateBattlePass({ rewards, get_type }: cmsg.CRespBattlePassGetReward): void {
  if (!UserDataMgr.bpData.data) return
  // Merges by level: levels not in the answer keep their record, while those in it have theirs
  // replaced whole.
  Object.assign(UserDataMgr.bpData.data.rewards, rewards)
  // Passes on the levels that changed, as numbers, since object keys are strings. After a refused
  // claim the set is empty.
  GameCore.emit(GameCore.NOTIFY_UPDATEBATTLEPASS, new Set(Object.keys(rewards).map(Number)))
  GameCore.emitWarning(WarningEvent.pbpass)
  UserDataMgr.bpData.getType = get_type
}

function onUpdateBattlePassLevel({ level, exp }: cmsg.CNotifyUpdateBattlePassLevelInfo): void {
  if (!UserDataMgr.bpData.data) return
  // Rewards and season stay as they are; just level and experience are overwritten.
  Object.assign(UserDataMgr.bpData.data, { level, exp })
  GameCore.emit(GameCore.NOTIFY_UPDATEBATTLEPASS)
  GameCore.emitWarning(WarningEvent.pbpass)
}

const questWaits = (kind: WarningEvent) => UserDataMgr.questData.getCompleteQuestCount(kind) > 0

export default {
  parts: { bpData: new UserBattlePassData() },
  sync: {
    [gamedef.UserDataType.UDTBattlePass]: ({ battle_pass }) => {
      UserDataMgr.bpData.data = battle_pass
      // A message without weekly experience leaves the known total in place.
      if (battle_pass?.week_exp) UserDataMgr.bpData.updateWeekExp(battle_pass.week_exp.total_exp)
      // A new season may begin while the player looks at the old one.
      GameCore.emit(GameCore.NOTIFY_UPDATEBATTLEPASS)
      GameCore.emitWarning(WarningEvent.pbpass)
    },
  },
  notices: {
    [ProtoBufId.CMSG_CRESPBATTLEPASSGETREWARD]: onUpdateBattlePass,
    [ProtoBufId.CMSG_CNOTIFYUPDATEBATTLEPASSLEVELINFO]: onUpdateBattlePassLevel,
    [ProtoBufId.CMSG_CNOTIFYUPDATEBATTLEPASS]: ({ data }) => {
      // Of this notice only the weekly experience is used. It changes no claim, so no warning is
      // emitted.
      if (!data?.week_exp) return
      UserDataMgr.bpData.updateWeekExp(data.week_exp.total_exp)
      GameCore.emit(GameCore.NOTIFY_UPDATEBATTLEPASS)
    },
  },
  warnings: {
    // The dot on the lobby button sums up both kinds of tasks and the level rewards; the two below
    // serve a single kind each.
    [WarningEvent.pbpass]: () =>
      questWaits(WarningEvent.pbPassSeason) || questWaits(WarningEvent.pbPassWeek) || UserDataMgr.bpData.canReward,
    [WarningEvent.pbPassSeason]: () => questWaits(WarningEvent.pbPassSeason),
    [WarningEvent.pbPassWeek]: () => questWaits(WarningEvent.pbPassWeek),
  },
  lobby: {
    showBattlePass: {
      place: 'column',
      order: 3,
      text: '通行证',
      functionId: FunctionId.ADVENTURE_PASS,
      warning: WarningEvent.pbpass,
      press: () => void WinMgr.showWin(WinMgr.BATTLEPASS),
    },
  },
} satisfies Feature
