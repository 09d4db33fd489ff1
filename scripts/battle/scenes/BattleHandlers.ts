import { Asks } from '#battle/notices/Asks'
import type { BattleTable } from '#battle/notices/BattleTable'
import { CardMoves } from '#battle/notices/CardMoves'
import { GameOver } from '#battle/notices/GameOver'
import { updateGameCard } from '#battle/notices/gameCards'
import { HeroBirths } from '#battle/notices/HeroBirths'
import { HeroPicks } from '#battle/notices/HeroPicks'
import { Results } from '#battle/notices/Results'
import * as seats from '#battle/notices/seats'
import { Turns } from '#battle/notices/Turns'
import type { CentreStack, GameInfo, InfoPanel, OwnHand, SpiritCard } from '#battle/notices/tableViews'
import { Uses } from '#battle/notices/Uses'
import type { GameAnimateMgr } from '#battle/playback/GameAnimateMgr'
import type { SpellUse } from '#battle/playback/spellAnimation'
import { BattleMgr } from '#battle/state/BattleMgr'
import type { Node } from '#engine'
import { ProtoBufId } from '#network/ProtoBufId'
import { WebSocketMgr } from '#network/WebSocketMgr'
import type { logicmsg } from '#schema/messages'
import { SceneBase } from '#ui/scene/SceneBase'

/** Passes every notice of the server on to the notices of its kind. The two kinds of table listen to some of them, too. */
export abstract class BattleHandlers extends SceneBase implements BattleTable {
  cardMove!: Node
  gameInfo!: GameInfo
  battleInfo!: InfoPanel
  stackCardArea!: CentreStack
  operateArea!: OwnHand
  seatNodes: Node[] = []
  spirit: SpiritCard | null = null
  animate!: GameAnimateMgr

  protected readonly births = new HeroBirths(this)
  private readonly moves = new CardMoves(this)
  private readonly turns = new Turns(this)
  private readonly asks = new Asks(this)
  private readonly uses = new Uses(this)
  private readonly results = new Results(this)
  private readonly picks = new HeroPicks(this)
  private readonly gameOver = new GameOver(this)

  abstract playSpellAnimate(use: SpellUse): void

  prompt(text: string): void {
    this._actionInfo?.addInfo(text)
  }

  clearPrompts(): void {
    this._actionInfo?.clearAllBubble()
  }

  // Where the two kinds of table differ

  handleRevenge(_result: logicmsg.CNotifyOperateResult): void {}
  addSpiritSpell(_spellId: number): void {}
  handleSetHeroFinish(): void {
    BattleMgr.emit('NOTIFY_SETHEROFinished')
  }

  /** What the server tells in a battle, and who takes it. */
  protected listen(): void {
    const { births, moves, turns, asks, uses, results, picks, gameOver } = this
    const on: typeof WebSocketMgr.instance.on = (id, take) => WebSocketMgr.instance.on(id, take, this)

    // Seats and zones
    on(ProtoBufId.LOGICMSG_CNOTIFYGAMEDATA, told => seats.gameData(this, told))
    on(ProtoBufId.LOGICMSG_CNOTIFYROLES, told => {
      for (const role of told.role) seats.createRole(role)
    })
    on(ProtoBufId.LOGICMSG_CNOTIFYCREATEROLE, told => {
      if (told.role) seats.createRole(told.role)
    })
    on(ProtoBufId.LOGICMSG_CNOTIFYREMOVEROLE, told => BattleMgr.deleteRole(told.id))
    on(ProtoBufId.LOGICMSG_CNOTIFYCREATECARDZONE, told => seats.createZone(told))
    on(ProtoBufId.LOGICMSG_CNOTIFYREMOVECARDZONE, told => {
      BattleMgr.cardZoneData.delete(told.id)
    })
    on(ProtoBufId.LOGICMSG_CNOTIFYFIRSTTURN, told => seats.firstTurn(told))
    on(ProtoBufId.LOGICMSG_CNOTIFYALIVESTATE, told => seats.aliveState(told))
    on(ProtoBufId.LOGICMSG_CNOTIFYPLAYERSTATE, told => seats.playerState(this, told))
    on(ProtoBufId.LOGICMSG_CNOTIFYROLEHEROSPIRIT, told => BattleMgr.getRoleById(told.role_id)?.updateSpirit(told))
    on(ProtoBufId.LOGICMSG_CNOTIFYSETSPELL, told => seats.addSpells(this, told, true))
    on(ProtoBufId.LOGICMSG_CNOTIFYADDSPELL, told => seats.addSpells(this, told, false))
    on(ProtoBufId.LOGICMSG_CNOTIFYREMOVESPELL, told => seats.removeSpells(told))
    on(ProtoBufId.LOGICMSG_CNOTIFYUPDATESPELLDATA, told => seats.spellData(told))
    on(ProtoBufId.LOGICMSG_CNOTIFYPREVIEWSPELL, told => seats.previewSpells(told, true))
    on(ProtoBufId.LOGICMSG_CNOTIFYREMOVEPREVIEWSPELL, told => seats.previewSpells(told, false))
    on(ProtoBufId.LOGICMSG_CNOTIFYROLEBUFFEFFECT, told => BattleMgr.getRoleById(told.role_id)?.updateBuff(told))
    on(ProtoBufId.LOGICMSG_CNOTIFYUPDATEROLETAG, told => seats.tag(told))
    on(ProtoBufId.LOGICMSG_CNOTIFYUPDATEROLETAGS, told => seats.tags(told))
    on(ProtoBufId.LOGICMSG_CNOTIFYREMOVETIMEBAR, told => seats.removeTimeBars(told))
    on(ProtoBufId.LOGICMSG_CNOTIFYUPDATENEEDCARD, told => seats.neededCards(this, told))

    // Heroes
    on(ProtoBufId.LOGICMSG_CASKSELECTHERO, told => picks.ask(told))
    on(ProtoBufId.LOGICMSG_CASKBANHERO, told => picks.askBan(told))
    on(ProtoBufId.LOGICMSG_CNOTIFYROLESELECTHEROLIST, told => picks.lists(told))
    on(ProtoBufId.LOGICMSG_CNOTIFYPRESELECTHERO, told => picks.preSelected(told))
    on(ProtoBufId.LOGICMSG_CNOTIFYBANHEROLIST, told => picks.banLists(told))
    on(ProtoBufId.LOGICMSG_CNOTIFYBANHERORESULT, told => picks.banned(told))
    on(ProtoBufId.LOGICMSG_CNOTIFYBANHERORESULTLIST, told => picks.allBanned(told))
    on(ProtoBufId.LOGICMSG_CNOTIFYBESTOFN1V1BATTLESTATE, told => picks.seriesState(told))
    on(ProtoBufId.LOGICMSG_CNOTIFYBESTOFN1V1BATTLERESULT, told => picks.seriesResult(told))
    on(ProtoBufId.LOGICMSG_CNOTIFYSETHERO, told => births.set(told))
    on(ProtoBufId.LOGICMSG_CNOTIFYROLEFIGURE, told => births.figure(told))

    // Turns and asks
    on(ProtoBufId.LOGICMSG_CNOTIFYTURN, told => turns.turn(told))
    on(ProtoBufId.LOGICMSG_CNOTIFYPHASE, told => turns.phase(told))
    on(ProtoBufId.LOGICMSG_CNOTIFYSUBPHASE, told => turns.subPhase(told))
    on(ProtoBufId.LOGICMSG_CNOTIFYGAMEROUND, told => turns.round(told))
    on(ProtoBufId.LOGICMSG_CNOTIFYPHASEWAIT, told => turns.wait(told))
    on(ProtoBufId.LOGICMSG_CASKOPERATE, told => asks.operate(told))
    on(ProtoBufId.LOGICMSG_CASKCHOOSEUSECARD, told => asks.useDuelCard(told))
    on(ProtoBufId.LOGICMSG_CASKCHOOSECARD, told => asks.chooseCard(told))
    on(ProtoBufId.LOGICMSG_CNOTIFYTRIGGERSPELL, told => asks.trigger(told))
    on(ProtoBufId.LOGICMSG_CASKDYINGHELP, told => asks.dyingHelp(told))
    on(ProtoBufId.LOGICMSG_CASKCANCELCARDEFFECT, told => asks.cancelCard(told))

    // Moves, uses and what comes of them
    on(ProtoBufId.LOGICMSG_CNOTIFYMOVECARD, told => moves.move(told))
    on(ProtoBufId.LOGICMSG_CNOTIFYCARDZONEINFO, told => moves.content(told))
    on(ProtoBufId.LOGICMSG_CNOTIFYUSECARD, told => uses.card(told))
    on(ProtoBufId.LOGICMSG_CNOTIFYUSESPELL, told => uses.spell(told))
    on(ProtoBufId.LOGICMSG_CNOTIFYCARDEFFECTRESOLVESTEP, told => uses.resolve(told))
    on(ProtoBufId.LOGICMSG_CNOTIFYOPERATERESULT, told => uses.result(told))
    on(ProtoBufId.LOGICMSG_CNOTIFYUPDATEHP, told => results.hp(told))
    on(ProtoBufId.LOGICMSG_CNOTIFYUPDATEPKRESULTDATA, told => results.attack(told))
    on(ProtoBufId.LOGICMSG_CNOTIFYDUELRESULT, told => results.duel(told))
    on(ProtoBufId.LOGICMSG_CNOTIFYJUDGECARD, told => {
      if (told.card) updateGameCard(told.card)
    })
    on(ProtoBufId.LOGICMSG_CNOTIFYJUDGERESULT, told => results.judge(told))
    on(ProtoBufId.LOGICMSG_CNOTIFYSHOWCARD, told => results.showCards(told))
    on(ProtoBufId.LOGICMSG_CNOTIFYDEAD, told => results.dead(told))
    on(ProtoBufId.LOGICMSG_CNOTIFYCANCELDYINGHELP, told => results.helpRefused(told))

    // The end
    on(ProtoBufId.CMSG_CNOTIFYGAMEOVER, told => gameOver.end(told))
    on(ProtoBufId.CMSG_CNOTIFYUSERPERSONALGAMEREWARD, told => gameOver.reward(told))

    // What the model tells
    BattleMgr.on('ROLE_COMBODATA_CHANGED', role => results.combo(role), this)
    BattleMgr.on('ROLE_ATTRICHANGED', (...change) => results.attribute(...change), this)
    BattleMgr.on('DAMAGE_UPDATE', () => this.battleInfo.updateDamageView(), this)
  }
}
