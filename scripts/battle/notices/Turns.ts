/*
 * Applies the notices about turns, phases, rounds and waiting times to the shared battle state,
 * the table and the events of BattleMgr. A turn or a phase of dealing wipes what is left of a
 * combo; a waiting time closes the running operation and then opens the one that the player is
 * asked for. Notices for other seats still update their roles and clocks, but open nothing. The
 * two spells for discarding and before the combat are made at first need and used again, so what
 * varies must be set on them each time.
 */
import { tale } from '#battle/playback/tale'
import type { Spell } from '#battle/spells/Spell'
import { SpellIds } from '#battle/spells/SpellIds'
import { SpellMaps } from '#battle/spells/SpellMaps'
import { BattleMgr } from '#battle/state/BattleMgr'
import type { RoleData } from '#battle/state/roles/RoleData'
import { BattleOperateType, PhaseType } from '#common/GameEnum'
import { StringUtils } from '#common/texts/StringUtils'
import { words_ch } from '#common/texts/words_ch'
import { TableDataMgr } from '#core/TableDataMgr'
import { logicmsg } from '#schema/messages'
import { WinMgr } from '#ui/windows/WinMgr'
import type { BattleTable } from './BattleTable'

const { CNotifyPhaseWait, CNotifySubPhase, CNotifyTurn } = logicmsg
const { COMBO, DUEL, DEAL_CAD } = CNotifySubPhase.SubPhase

/** Takes the notices of turns: whose it is, how far it has come, and what the player may do in it. */
export class Turns {
  private discardSpell: Spell | null = null
  private preCombatSpell: Spell | null = null

  constructor(private readonly table: BattleTable) {}

  onNofityTurn({ role_id, type }: logicmsg.CNotifyTurn): void {
    // Stands before the check, so the last use is forgotten at the end of a turn as well, and for
    // an unknown role.
    BattleMgr.clearLastUseData()
    const role = BattleMgr.getRoleById(role_id)
    if (!role || type !== CNotifyTurn.Type.BEGIN) return
    this.table.battleInfo.clearComboInfo()
    this.table.clearPrompts()
    BattleMgr.emit('END_COMBO')
    this.announce(role, words_ch.phase_begin)
    this.table.setActioning(role_id)
    this.table.handleTurnBegin(role_id)
  }

  /** Among many, others act faster than a banner can be read; the line below it names them all the time. */
  private announce(role: RoleData, words: string): void {
    // The player's own banner is shown at any tempo; those of the others are dropped below 1.
    if (!role.isSelf && tale.tempo < 1) return
    this.table.battleInfo.playPhaseInfo(StringUtils.Format(words, role.heroNameDesc), undefined, role.isSelf)
  }

  onNotifyphase({ role_id, phase }: logicmsg.CNotifyPhase): void {
    BattleMgr.clearLastUseData()
    // Without a role the phase holds for everybody, and none of the steps for a single seat below
    // are taken.
    if (!role_id) {
      for (const role of BattleMgr.roles) role.phase = phase
      // Until a duel has decided who goes on, it is nobody's turn.
      if (phase === PhaseType.PhaseTypeBegin) this.table.setActioning(0)
      return
    }
    const role = BattleMgr.getRoleById(role_id)
    if (!role) return
    role.phase = phase
    const { battleInfo } = this.table
    if (phase === PhaseType.PhaseTypeDealCard) {
      battleInfo.clearComboInfo()
      this.table.clearPrompts()
      BattleMgr.emit('END_COMBO')
      // Comes after clearPrompts, which would otherwise take the new line away with the old ones.
      this.explainOpening(role)
    } else if (phase === PhaseType.PhaseTypeBegin) {
      battleInfo.addRecordPhaseBegin(role)
      this.table.handleRolePhaseBegin(role)
      battleInfo.hideComboPrompt()
    }
  }

  /** Whoever begins may have got fewer cards for it. */
  private explainOpening(first: RoleData): void {
    const others = BattleMgr.roles.filter(role => role !== first)
    // A reconnect is left out, as is every round after the first; a round of 0 still counts as the
    // opening.
    const isOpening = BattleMgr.gameRound <= 1 && first.fixedViewSeat === 1 && !TableDataMgr.gameIsReconnect
    // Without others the minimum below would be taken over nothing, which gives Infinity and would
    // be told as a number of cards.
    if (!isOpening || !BattleMgr.isDuijue || !others.length) return
    // Measured against the one with the fewest cards among the others: with 4 for the first and 6
    // and 7 for the others it is 6 − 4 = 2. Equal or more cards give 0 or less, and nothing is
    // said.
    const fewer = Math.min(...others.map(({ pubCardCount }) => pubCardCount)) - first.pubCardCount
    if (fewer <= 0) return
    const text = StringUtils.Format(words_ch.opening_fewer, first.heroNameDesc, fewer)
    this.table.prompt(text)
    this.table.battleInfo.addRecord(first.id, text)
  }

  onNotifySubPhase({ role_id, type, sub_phase }: logicmsg.CNotifySubPhase): void {
    // Whatever is not a beginning is taken as an end.
    if (type === CNotifySubPhase.Type.BEGIN) this.beginSubPhase(role_id, sub_phase)
    else this.endSubPhase(sub_phase)
  }

  private beginSubPhase(roleId: number, subPhase: logicmsg.CNotifySubPhase.SubPhase): void {
    const { battleInfo } = this.table
    if (subPhase === COMBO) {
      const role = BattleMgr.getRoleById(roleId)
      // An unknown role only costs the banner; the combo view and the mark of who acts follow all
      // the same.
      if (role) this.announce(role, words_ch.sub_phase_1)
      battleInfo.updateComboView()
      // The combo may belong to someone other than the owner of the turn, so the mark moves to the
      // seat named in this notice.
      this.table.setActioning(roleId)
    } else if (subPhase === DUEL) {
      battleInfo.playPhaseInfo(words_ch.sub_phase_0)
      BattleMgr.emit('END_COMBO')
    } else if (subPhase === DEAL_CAD) {
      battleInfo.playPhaseInfo(words_ch.sub_phase_2)
      battleInfo.hideComboPrompt()
    }
    // Holds for every sub-phase that begins, also for those without a branch above.
    this.table.clearPrompts()
  }

  private endSubPhase(subPhase: logicmsg.CNotifySubPhase.SubPhase): void {
    const { battleInfo } = this.table
    if (subPhase === COMBO) {
      battleInfo.clearComboInfo()
      // The data must go before the view is updated, or the view would be drawn from the combo
      // that is over. The event comes last, when listeners find everything cleared.
      BattleMgr.clearComboData()
      battleInfo.updateComboView()
      BattleMgr.emit('END_COMBO')
    } else if (subPhase === DUEL) battleInfo.hideComboPrompt()
  }

  onNotifyGameRound({ round }: logicmsg.CNotifyGameRound): void {
    this.updateGameRound(round)
  }

  updateGameRound(round: number): void {
    // Written before the event, so that whoever hears it reads the new round. Only the one
    // matching round tells it; those before and after just move the numbers.
    BattleMgr.gameRound = round
    this.table.gameInfo.turn = round
    if (round === BattleMgr.ATTRI_SPELL_ROUND) BattleMgr.emit('NOTIFY_GAMEROUND')
  }

  onNotifyPause({ is_pause }: logicmsg.CNotifyPauseOrContinueGame): void {
    // Both clocks must stop and go on together, or they would drift apart over a pause.
    for (const clock of [BattleMgr.clock, this.table.gameInfo]) {
      if (is_pause) clock.stop()
      else clock.goOn()
    }
  }

  /** A seat has so much time for its free play, for discarding or before the combat. */
  onNotifyphasewait(notice: logicmsg.CNotifyPhaseWait): void {
    const { role_id, wait_time, result, target_id, type } = notice
    // Must come first: whatever is still open is closed here, before a branch below starts the
    // next operation. It happens for the notice of any seat, so the player's operation also ends
    // when another's time begins.
    BattleMgr.endOperate()
    BattleMgr.operateType = BattleOperateType.combo
    BattleMgr.onlyCancelSelf = false
    BattleMgr.clearLastUseData()
    const role = BattleMgr.getRoleById(role_id)
    // Every known seat shows its time and its duel data; only what follows the check for the
    // player's own role opens an operation.
    role?.startWait(wait_time)
    role?.updateDuelData(result, target_id)
    if (TableDataMgr.isSpectator) WinMgr.clearGameOperateWin()
    if (!BattleMgr.isSelf(role_id)) return
    switch (type) {
      case CNotifyPhaseWait.Type.PLAY_CARD:
        BattleMgr.startActive()
        this.table.battleInfo.updateComboView()
        break
      case CNotifyPhaseWait.Type.DISCARD:
        this.discard(notice)
        break
      case CNotifyPhaseWait.Type.PRE_COMBAT:
        // Made once and kept. Only the player's own notices get this far, so the role it was made
        // for stays the right one.
        this.preCombatSpell ??= SpellMaps.createSpell(SpellIds.PRECOMBAT, role_id)
        BattleMgr.startSpellOperate(this.preCombatSpell)
        break
    }
  }

  private discard({ role_id, discarded_ids, not_discard_ids, discard_count }: logicmsg.CNotifyPhaseWait): void {
    // These cards are already given up: they leave the hand and appear on the stack before the
    // choice of the others begins.
    if (discarded_ids.length > 0) {
      this.table.operateArea.removeCardByIds(discarded_ids)
      this.table.stackCardArea.addCardIds(discarded_ids)
    }
    this.discardSpell ??= SpellMaps.createSpell(SpellIds.DISCARD, role_id)
    // The spell is reused, so the protected ids and the limits are replaced with each notice;
    // otherwise those of the last one would still hold.
    this.discardSpell.invalidCardIds = not_discard_ids
    const filter = this.discardSpell.cardFilter
    // With a count of 2 the player may choose 1 or 2 cards.
    if (filter) Object.assign(filter, { targetCntMin: 1, targetCntMax: discard_count })
    BattleMgr.startSpellOperate(this.discardSpell)
  }
}
