/*
 * Brings a battle to its end in two steps. The notice stops the table at once, holds the messages
 * back and tells the outcome; after the last look the screen is cleared and one of four ways is
 * taken, for a spectator, a player without a result, a player past the tutorial or one still in
 * it. Windows go into a queue, so the order of the calls is the order in which they are seen.
 * Rewards come in a notice of their own, which is stored and announced apart from this path.
 */
import { BattleMgr } from '#battle/state/BattleMgr'
import { messageHold } from '#battle/state/messageHold'
import type { RoleData } from '#battle/state/roles/RoleData'
import { HandlerData } from '#common/HandlerData'
import { GuideConf } from '#common/tables/GuideConf'
import { ItemDataMgr } from '#common/tables/ItemDataMgr'
import { ModeDataMgr } from '#common/tables/ModeDataMgr'
import type { ItemPair } from '#common/tables/rows'
import { StringUtils } from '#common/texts/StringUtils'
import { words_ch } from '#common/texts/words_ch'
import { GameCore } from '#core/GameCore'
import { ownBattle } from '#core/player/OwnBattle'
import { UserDataMgr } from '#core/player/UserDataMgr'
import { TableDataMgr } from '#core/TableDataMgr'
import { type cmsg, gameconf } from '#schema/messages'
import { WinMgr } from '#ui/windows/WinMgr'
import type { BattleTable } from './BattleTable'
import { queueBattleStories } from './battleStories'

const { GameResultType } = gameconf
const { ITCardBuild, ITCardHero, ITExp, ITInvalid } = gameconf.ItemType

type Result = cmsg.CNotifyGameOver.Result

const hasWon = ({ result }: Result) => result === GameResultType.GRTWin
/**
 * The empty list lets flatMap drop a result whose seat has no role.
 */
const roleOf = ({ seat_id }: Result) => BattleMgr.getRoleBySeat(seat_id) ?? []

const lastLookSeconds = 1.5
/** The banner has room for so many gods with their players. */
const maxNamedWinners = 2

/** Ends a battle: the table freezes, everybody sees what happened, then the windows of the end follow each other. */
export class GameOver {
  constructor(private readonly table: BattleTable) {}

  onGameover({ mode_id, results }: cmsg.CNotifyGameOver): void {
    const { spectatorTargetUserId } = TableDataMgr.instance
    // For a spectator the watched player takes the place of the own one, so own and lastGameIsWin
    // speak of him.
    const userId = spectatorTargetUserId || BattleMgr.selfRole?.userId
    const own = results.find(({ user_id }) => user_id === userId)
    ownBattle.end()
    this.table.clearPrompts()
    WinMgr.closeAsides()
    GameCore.currentScene?.hideGuidePrompt()
    this.table.setActioning(0)
    this.table.gameInfo.stop()
    TableDataMgr.instance.gameMode = mode_id
    this.table.operateArea.isTrusteeShip = false
    // The hold has no time limit, since the windows may stay open for long. The callback below
    // releases it for a spectator or a player without a result; otherwise it lasts until the
    // result window is closed.
    const release = messageHold.takeUntimed()
    // Kept for showEnd, which reads it after the wait. A missing result counts as not won.
    GameCore.lastGameIsWin = own?.result === GameResultType.GRTWin
    if (TableDataMgr.isSpectator) this.tellWinners(results)
    else if (own) this.table.battleInfo.playEnd(own.result)
    this.table.after(lastLookSeconds, () => {
      // Windows that opened during the last look go before the new ones are queued.
      WinMgr.clear()
      this.table.clearPrompts(false)
      GameCore.emit(GameCore.CLOSE_CHATEMOJI)
      if (TableDataMgr.isSpectator) release()
      else if (!own) {
        // Nothing to show and nothing to wait for.
        release()
        GameCore.gotoLobby()
      } else if (UserDataMgr.guideData.isFinishAll) this.showEnd(mode_id, results, own)
      else initGuideGameOverView(own)
    })
  }

  /** Who watches has not won. */
  private tellWinners(results: readonly Result[]): void {
    const winners = results.filter(hasWon).flatMap(roleOf)
    // With three winners or more only the heroes are named. For one or two the player follows his
    // hero, and trim removes the space if he has no name.
    const isTeam = winners.length > maxNamedWinners
    const names = winners
      .map(({ heroName, playerName }) => (isTeam ? heroName : `${heroName} ${playerName}`.trim()))
      .join('、')
    // No names, as when no result is a win, are told as a draw.
    const text = names ? StringUtils.Format(words_ch.battle_won_by, names) : words_ch.battle_drawn
    this.table.battleInfo.playWinners(text, lastLookSeconds)
  }

  /** The result window comes last; its close lets the messages go. */
  private showEnd(modeId: number, results: readonly Result[], own: Result): void {
    const mode = ModeDataMgr.getModeByid(modeId)
    // In a mode with an ArenaType only a victory puts a window before the result; stories, winning
    // side and best player belong to the other modes.
    if (mode?.ArenaType) {
      if (GameCore.lastGameIsWin) WinMgr.showWinInQueue(WinMgr.ARENA_UPGRADE, WinMgr.None, modeId, own.total_win_count)
    } else {
      if (TableDataMgr.isWSQZ && GameCore.lastGameIsWin) queueBattleStories(TableDataMgr.instance.stageId)
      const won = results.filter(hasWon)
      showCamp(won.flatMap(roleOf))
      // Searches the winners alone, so a marked player of the losing side gets no window. Of
      // several the last in the results is taken.
      const best = won.findLast(({ is_mvp }) => is_mvp)
      if (mode?.IsOpenMVP && best) WinMgr.showWinInQueue(WinMgr.MVP_WIN, WinMgr.None, best, modeId)
    }
    WinMgr.showWinInQueue(WinMgr.GAME_RESULT, WinMgr.None, own)
  }

  /** Passes the hold, so it may come before the end. */
  onGameOverReward(notice: cmsg.CNotifyUserPersonalGameReward): void {
    GameCore.emit(GameCore.CLOSE_CHATEMOJI)
    // Rewards of another battle are dropped, and so is a notice that comes when there is no battle
    // at all.
    if (notice.game_id !== BattleMgr.instance?.gameId) return
    const { instance } = UserDataMgr
    // Both values are stored before the event, so whoever hears it can read them.
    instance.lastGameResultReward = notice
    instance.lastGameResultProtectMark = notice.mark
    GameCore.emit(GameCore.NOTIFY_GAMERESULT_DATA)
  }
}

/** In the tutorial the lesson gives the rewards, and the result window does not let the messages go by itself. */
function initGuideGameOverView(own: Result): void {
  const { guideData } = UserDataMgr
  // The lesson is read before the guide is finished, so the rewards are those of the lesson just
  // played.
  const lesson = GuideConf.getGuideDataByIndexedId(guideData.currentIndexedId)
  const rewards = lesson?.Reward ?? []
  // An item that is not in the table counts as invalid and ends up among the others.
  const typeOf = ({ Id }: ItemPair) => ItemDataMgr.getItemDataById(Id)?.ItemType ?? ITInvalid
  guideData.finishCurrentGuide()
  WinMgr.resetWinQueueFlag()
  // Heroes come before builds, whatever the order in the row, and a type without rewards opens no
  // window.
  for (const type of [ITCardHero, ITCardBuild]) {
    const fresh = rewards.filter(reward => typeOf(reward) === type)
    if (fresh.length > 0) WinMgr.showWinInQueue(WinMgr.NEWGET, WinMgr.None, fresh)
  }
  // Experience is left out here and has no window above either, so it is not shown as a reward.
  const others = rewards.filter(reward => ![ITCardHero, ITCardBuild, ITExp].includes(typeOf(reward)))
  const closed = new HandlerData(messageHold.letGo)
  WinMgr.showWinInQueue(WinMgr.GAME_RESULT, WinMgr.None, own, closed, GameResultType.GRTNone, others)
}

function showCamp(winners: readonly RoleData[]): void {
  const first = winners[0]
  if (!first) return
  // The first winner stands for the whole side: his force or figure goes to the window. In other
  // modes there is none.
  if (TableDataMgr.isBattleBoss) WinMgr.showWinInQueue('prefabs/win/battle/campWin', WinMgr.None, winners, first.force)
  else if (TableDataMgr.isZSZB)
    WinMgr.showWinInQueue('prefabs/win/battle/campZszbWin', WinMgr.None, winners, first.figure)
}
