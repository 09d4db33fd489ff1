/*
 * Builds the lookup from notice id to handler for one table. The helpers for picks, turns,
 * questions, moves, uses and the end are created here, while births and results come from the
 * caller, who can so supply different ones for a different table. The handlers for seats are plain
 * functions that work on BattleMgr and get the table passed in only where they need it. Nothing is
 * handled during the build: a handler runs when it is called with its notice.
 */
import type { Notices } from '#core/server/Notices'
import { ProtoBufId } from '#network/ProtoBufId'
import { Asks } from './Asks'
import type { BattleTable } from './BattleTable'
import { CardMoves } from './CardMoves'
import { GameOver } from './GameOver'
import type { HeroBirths } from './HeroBirths'
import { HeroPicks } from './HeroPicks'
import type { Results } from './Results'
import * as seats from './seats'
import { Turns } from './Turns'
import { Uses } from './Uses'

/** Who handles each notice at a table. The two kinds of table add to some of them. */
export function battleNotices(table: BattleTable, births: HeroBirths, results: Results): Notices {
  // One instance of each helper serves the returned map for as long as it is used, so the notices
  // of a group meet the same object. A second call builds a separate set, even for the same table.
  const picks = new HeroPicks(table)
  const turns = new Turns(table)
  const asks = new Asks(table)
  const moves = new CardMoves(table)
  const uses = new Uses(table)
  const gameOver = new GameOver(table)

  // Each id has one handler: in an object literal a later entry with the same key replaces the
  // earlier one. Two reactions to one notice therefore share one arrow function.
  return {
    // Seats and zones
    [ProtoBufId.LOGICMSG_CNOTIFYGAMEDATA]: notice => seats.onNotifyGameData(table, notice),
    [ProtoBufId.LOGICMSG_CNOTIFYROLES]: seats.onNotifyRoles,
    [ProtoBufId.LOGICMSG_CNOTIFYCREATEROLE]: seats.onCreateRole,
    [ProtoBufId.LOGICMSG_CNOTIFYREMOVEROLE]: seats.onRemoveRole,
    [ProtoBufId.LOGICMSG_CNOTIFYCREATECARDZONE]: seats.onCreateCardzone,
    [ProtoBufId.LOGICMSG_CNOTIFYREMOVECARDZONE]: seats.onNotifyRemoveCardzone,
    [ProtoBufId.LOGICMSG_CNOTIFYFIRSTTURN]: seats.onNotifyFirstTurn,
    [ProtoBufId.LOGICMSG_CNOTIFYALIVESTATE]: seats.onAliveState,
    // The wrapper adds the table, since a change of the player's own state also sets isTrusteeShip
    // on his hand.
    [ProtoBufId.LOGICMSG_CNOTIFYPLAYERSTATE]: notice => seats.onNotifyPlayerState(table, notice),
    [ProtoBufId.LOGICMSG_CNOTIFYROLEHEROSPIRIT]: seats.onNotifySpirit,
    // Set and add run the same code behind a flag: set skips spells that the spell table doesn't
    // know. Both need the table for spirit spells.
    [ProtoBufId.LOGICMSG_CNOTIFYSETSPELL]: notice => seats.onSetSpell(table, notice),
    [ProtoBufId.LOGICMSG_CNOTIFYADDSPELL]: notice => seats.onAddSpell(table, notice),
    [ProtoBufId.LOGICMSG_CNOTIFYREMOVESPELL]: seats.onRemoveSpell,
    [ProtoBufId.LOGICMSG_CNOTIFYUPDATESPELLDATA]: seats.onUpdateSpellData,
    [ProtoBufId.LOGICMSG_CNOTIFYPREVIEWSPELL]: seats.onNotifyPreviewSpell,
    [ProtoBufId.LOGICMSG_CNOTIFYREMOVEPREVIEWSPELL]: seats.onNotifyRemovePreviewSpell,
    [ProtoBufId.LOGICMSG_CNOTIFYUPDATEROLETAG]: seats.onNotifyUpdateRoleTag,
    [ProtoBufId.LOGICMSG_CNOTIFYUPDATEROLETAGS]: seats.onNotifyUpdateRoleTags,
    [ProtoBufId.LOGICMSG_CNOTIFYREMOVETIMEBAR]: seats.onRemoveTimebar,
    [ProtoBufId.LOGICMSG_CNOTIFYUPDATENEEDCARD]: notice => seats.onNeedCard(table, notice),
    // Both methods get the same notice, in this order; if the first throws, the second does not
    // run.
    [ProtoBufId.LOGICMSG_CNOTIFYFIGURECOUNT]: notice => {
      table.onNotifyfigureCount(notice)
      table.onFigureCount(notice)
    },

    // Heroes
    [ProtoBufId.LOGICMSG_CASKSELECTHERO]: notice => picks.onAskSelectHero(notice),
    // The arrow functions here keep picks as `this`; a method handed over bare would be called
    // without it.
    [ProtoBufId.LOGICMSG_CASKBANHERO]: notice => picks.onAskBan(notice),
    [ProtoBufId.LOGICMSG_CNOTIFYROLESELECTHEROLIST]: notice => picks.onRoleSelectHeroList(notice),
    [ProtoBufId.LOGICMSG_CNOTIFYPRESELECTHERO]: notice => picks.onPreSelectHero(notice),
    [ProtoBufId.LOGICMSG_CNOTIFYBANHEROLIST]: notice => picks.onRoleBanHeroList(notice),
    [ProtoBufId.LOGICMSG_CNOTIFYBANHERORESULT]: notice => picks.onNotifyBanResult(notice),
    [ProtoBufId.LOGICMSG_CNOTIFYBANHERORESULTLIST]: notice => picks.onNotifyBanResultList(notice),
    [ProtoBufId.LOGICMSG_CNOTIFYBESTOFN1V1BATTLESTATE]: notice => picks.onCNotifyBestOfN1v1BattleState(notice),
    [ProtoBufId.LOGICMSG_CNOTIFYBESTOFN1V1BATTLERESULT]: notice => picks.onCNotifyBestOfN1v1BattleResult(notice),
    // Setting a hero and its figure goes to the caller's births, not to picks, although it belongs
    // to the same group of notices.
    [ProtoBufId.LOGICMSG_CNOTIFYSETHERO]: notice => births.onNotifySetHero(notice),
    [ProtoBufId.LOGICMSG_CNOTIFYROLEFIGURE]: notice => births.onNotifyRoleFigure(notice),

    // Turns
    [ProtoBufId.LOGICMSG_CNOTIFYTURN]: notice => turns.onNofityTurn(notice),
    [ProtoBufId.LOGICMSG_CNOTIFYPHASE]: notice => turns.onNotifyphase(notice),
    [ProtoBufId.LOGICMSG_CNOTIFYSUBPHASE]: notice => turns.onNotifySubPhase(notice),
    [ProtoBufId.LOGICMSG_CNOTIFYGAMEROUND]: notice => turns.onNotifyGameRound(notice),
    [ProtoBufId.LOGICMSG_CNOTIFYPHASEWAIT]: notice => turns.onNotifyphasewait(notice),
    [ProtoBufId.LOGICMSG_CNOTIFYPAUSEORCONTINUEGAME]: notice => turns.onNotifyPause(notice),

    // Questions
    [ProtoBufId.LOGICMSG_CASKOPERATE]: notice => asks.onAskOperate(notice),
    [ProtoBufId.LOGICMSG_CASKCHOOSEUSECARD]: notice => asks.onAskChooseUseCard(notice),
    [ProtoBufId.LOGICMSG_CASKCHOOSECARD]: notice => asks.onAskChooseCard(notice),
    [ProtoBufId.LOGICMSG_CNOTIFYTRIGGERSPELL]: notice => asks.onNotifyTriggerSpell(notice),
    [ProtoBufId.LOGICMSG_CASKDYINGHELP]: notice => asks.onDyinghelp(notice),
    [ProtoBufId.LOGICMSG_CASKCANCELCARDEFFECT]: notice => asks.onAskCancelCardEffect(notice),

    // Moves, uses and what comes of them
    [ProtoBufId.LOGICMSG_CNOTIFYMOVECARD]: notice => moves.onNotifyMovecard(notice),
    [ProtoBufId.LOGICMSG_CNOTIFYCARDZONEINFO]: notice => moves.onCardZoneInfo(notice),
    [ProtoBufId.LOGICMSG_CNOTIFYUSECARD]: notice => uses.onNotifyUseCard(notice),
    [ProtoBufId.LOGICMSG_CNOTIFYUSESPELL]: notice => uses.onNotifyUseSpell(notice),
    [ProtoBufId.LOGICMSG_CNOTIFYCARDEFFECTRESOLVESTEP]: notice => uses.onCardEffectResolve(notice),
    // The calls are synchronous, so whatever uses changes at once is already in place when
    // results.defence gets the same notice.
    [ProtoBufId.LOGICMSG_CNOTIFYOPERATERESULT]: notice => {
      uses.onNotifyOperateResult(notice)
      results.defence(notice)
    },
    // From here to the end of the group the caller's results object answers, so a table can react
    // in its own way without a change to this map.
    [ProtoBufId.LOGICMSG_CNOTIFYROLEBUFFEFFECT]: notice => results.onNotifyRoleBuff(notice),
    [ProtoBufId.LOGICMSG_CNOTIFYUPDATEHP]: notice => results.onUpdateHp(notice),
    [ProtoBufId.LOGICMSG_CNOTIFYUPDATEPKRESULTDATA]: notice => results.onNotifyPkResult(notice),
    [ProtoBufId.LOGICMSG_CNOTIFYDUELRESULT]: notice => results.onShowResult(notice),
    [ProtoBufId.LOGICMSG_CNOTIFYJUDGECARD]: notice => results.onNotifyJudgecard(notice),
    [ProtoBufId.LOGICMSG_CNOTIFYJUDGERESULT]: notice => results.onNotifyJudgeResult(notice),
    [ProtoBufId.LOGICMSG_CNOTIFYSHOWCARD]: notice => results.onShowCard(notice),
    [ProtoBufId.LOGICMSG_CNOTIFYSURRENDER]: notice => results.onNotifySurrender(notice),
    [ProtoBufId.LOGICMSG_CNOTIFYDEAD]: notice => results.onNotifyDead(notice),
    [ProtoBufId.LOGICMSG_CNOTIFYCANCELDYINGHELP]: notice => results.onNotifyCancelHelp(notice),

    // The end
    [ProtoBufId.CMSG_CNOTIFYGAMEOVER]: notice => gameOver.onGameover(notice),
    // Both closing notices reach the same GameOver object, so what it keeps from one is at hand
    // for the other.
    [ProtoBufId.CMSG_CNOTIFYUSERPERSONALGAMEREWARD]: notice => gameOver.onGameOverReward(notice),
  }
}
