/*
 * Tells what came of blows, attacks, duels, judgements and defeats, through effects and prompts on
 * the table and lines in the battle's record, and keeps the roles' data in step. Several notices
 * merely prepare a later one: a buff's effect explains the change after it, a blow or a surrender
 * the fall, and a count of defences the attack that hit. They therefore have to be heard first.
 * Banners, the player's own duel result and the window of his fall are handed to tale.conclude,
 * while records are written at once.
 */
import { tale } from '#battle/playback/tale'
import { seatNode } from '#battle/seats/seatOf'
import { SpellIds } from '#battle/spells/SpellIds'
import { BattleMgr } from '#battle/state/BattleMgr'
import type { RoleData } from '#battle/state/roles/RoleData'
import { AttackResultType, BuffEffectType } from '#common/GameEnum'
import { groupBy } from '#common/tables/indexing'
import { SpellDataMgr } from '#common/tables/SpellDataMgr'
import { StringUtils } from '#common/texts/StringUtils'
import { word, words_ch } from '#common/texts/words_ch'
import { showTimes } from '#common/time/showTimes'
import { AudioMgr } from '#core/AudioMgr'
import { UserDataMgr } from '#core/player/UserDataMgr'
import { TableDataMgr } from '#core/TableDataMgr'
import { gameconf, logicmsg } from '#schema/messages'
import { WinMgr } from '#ui/windows/WinMgr'
import type { BattleTable } from './BattleTable'
import { BuffCauses } from './BuffCauses'
import { updateGameCard, updateGameCards } from './gameCards'

const { ClientAnimationType, DuelResultType } = gameconf
const { CNotifyUpdateHp, CNotifyUpdatePKResultData, JudgeResultType } = logicmsg

type HpNotice = logicmsg.CNotifyUpdateHp
type DuelEntry = logicmsg.CNotifyDuelResult.Data

/** By the attribute that they change. */
const attributeEffects = [BuffEffectType.ModStatStrength, BuffEffectType.ModStatIntellect, BuffEffectType.ModStatSpeed]

const nameOf = (roleId: number) => BattleMgr.getRoleById(roleId)?.heroNameDesc ?? ''

/** What the player sees of an attack of his own, or on him. Of others, and as a spectator, he reads the names: 0. */
function ownBanner(attacker: RoleData, targetId: number, his: AttackResultType, onHim: AttackResultType): number {
  // The attacker is asked first, then the target. If role 1 wins against role 2, the player on
  // seat 1 gets the winner's banner and one on seat 2 the loser's; with neither his own, it is 0
  // and the caller words a text.
  if (attacker.isOwn) return his
  return BattleMgr.getRoleById(targetId)?.isOwn ? onHim : 0
}

/** Takes the notices of results: hit points, attacks, duels, judgements, defeat. */
export class Results {
  /** What every seat was last hit by. */
  private readonly lastBlows = new Map<number, { by: number; cause: string }>()
  private readonly buffs = new BuffCauses()
  /**
   * Those who gave up and whose defeat is still to be told; onNotifyDead takes them out again.
   */
  private readonly surrendered = new Set<number>()
  /**
   * How many defences the server last said an attack took. While it is 0, explainHit counts the
   * cards on the stack.
   */
  private askedDefences = 0

  constructor(private readonly table: BattleTable) {}

  onUpdateHp(notice: HpNotice): void {
    const { role_id, cur_hp, change_hp, mark, spell_id, src_role_id } = notice
    const role = BattleMgr.getRoleById(role_id)
    if (!role) return
    // mark is a set of bits. With this one, cur_hp counts the points lost and role.hp keeps its
    // value; either way it is written before hpText reads the role below.
    if (mark & CNotifyUpdateHp.Mark.MARK_LOST_HP) role.hpLost = cur_hp
    else role.hp = cur_hp
    const seat = seatNode(role_id)
    // A loss goes to hurt and a gain to the seat's effect. A change of 0 plays neither, but still
    // goes on to the shield and the record.
    if (change_hp < 0) this.hurt(role, notice)
    else if (change_hp && spell_id !== SpellIds.HUANGJINPINGGUO_UNDEAD && seat) {
      this.table.animate.playHpAdd(seat, change_hp, spell_id)
    }
    const shielded = this.buffs.takeShielded(role_id)
    const shield = shielded ? StringUtils.Format(words_ch.cause_shielded, shielded) : ''
    // A change of 0 means that the shield took the whole blow, which nothing else on the table
    // would show. If some of the blow came through, the shield is just named in the record.
    if (shield && !change_hp) {
      const text = StringUtils.Format(words_ch.shielded, role.heroNameDesc, shielded)
      this.table.prompt(text, [role_id, src_role_id])
    }
    // Empty parts drop out before the join, so a lone cause or a lone shield stands without a
    // comma.
    const cause = [causeOf(notice), shield].filter(Boolean).join('，')
    this.table.battleInfo.addRecordUpdateHp(src_role_id, role_id, hpText(role, notice), cause)
  }

  /** It explains what changes with it, which is told next. */
  onNotifyRoleBuff(notice: logicmsg.CNotifyRoleBuffEffect): void {
    const role = BattleMgr.getRoleById(notice.role_id)
    // The buff's data is read before updateBuff may change it. Hearing first also means that the
    // cause is known should the update itself bring about a change that asks for it.
    this.buffs.hear(notice, role?.getBuffData(notice.id))
    role?.updateBuff(notice)
  }

  private hurt(role: RoleData, notice: HpNotice): void {
    const { change_hp, damage_type, src_role_id, spell_caster_id, spell_id, card_id } = notice
    // The spell belongs to the caster, who need not be the source of the blow; an unknown caster
    // leaves it null.
    const spell = BattleMgr.getRoleById(spell_caster_id)?.getSpell(spell_id) ?? null
    const cause = causeOf(notice)
    // Kept now and not in the callback below, since the defeat may be told before the play is
    // over. A newer blow replaces the older. causeOf leaves a plain attack unnamed, so its name is
    // filled in here for the line about the fall.
    this.lastBlows.set(role.id, {
      by: src_role_id,
      cause: cause || (spell_id === SpellIds.ATTACK ? words_ch.attack_name : ''),
    })
    // Both conditions are needed: a spell with ignoreHurtAnimate is quiet on its caster, but still
    // shows the hurt on others.
    const isQuiet = spell_caster_id === role.id && spell?.promptData?.ignoreHurtAnimate
    // The hurt waits for the callback, so that it does not show before the play of the spell that
    // dealt it.
    this.table.playSpellAnimate(ClientAnimationType.CATHPDamage, src_role_id, [role.id], spell, card_id, () => {
      if (isQuiet) return
      // Lightning strikes the seat in addition to the hurt, and is skipped where the role has no
      // seat on the table.
      const seat = spell_id === SpellIds.LEIDIAN ? seatNode(role.id) : null
      if (seat) this.table.animate.playLightning(seat)
      this.table.playHurt(role, change_hp, damage_type, cause)
    })
  }

  onNotifyPkResult({ role_id, update_type, is_win, dest_role_id }: logicmsg.CNotifyUpdatePKResultData): void {
    const attacker = BattleMgr.getRoleById(role_id)
    if (!attacker) return
    const isReset = update_type === CNotifyUpdatePKResultData.UpdateType.RESET
    // A reset writes no win and target 0, and ends there without a banner or a record.
    attacker.updatePkData(!isReset && is_win, isReset ? 0 : dest_role_id)
    if (isReset) return
    if (is_win) this.attackWon(attacker, dest_role_id)
    else this.attackHeld(attacker, dest_role_id)
  }

  private attackWon(attacker: RoleData, targetId: number): void {
    const { battleInfo } = this.table
    const banner = ownBanner(attacker, targetId, AttackResultType.Atk_win, AttackResultType.Defense_lose)
    // Where the player has a banner of his own, the text stays empty; the names are for attacks
    // among others.
    const told = banner ? '' : StringUtils.Format(words_ch.attack_won, attacker.heroNameDesc)
    // Taken now, so a tempo that changes before the banner's turn does not alter it. At tempo 0 it
    // is 0.
    const hold = showTimes.judged * tale.tempo
    this.recordWon(attacker)
    tale.conclude(done => {
      if (attacker.isSelf) battleInfo.updateComboView()
      battleInfo.playPKResult(banner, done, null, told, hold)
    })
    // Only the player whose side was hit gets the reason, and at once, without waiting for the
    // banner.
    if (banner === AttackResultType.Defense_lose) this.explainHit(attacker)
  }

  /** The blow rings off whoever lives to parry it, while somebody looks. */
  private attackHeld(attacker: RoleData, targetId: number): void {
    const { animate, battleInfo } = this.table
    const banner = ownBanner(attacker, targetId, AttackResultType.Atk_lose, AttackResultType.Defense_win)
    const text = StringUtils.Format(words_ch.attack_held, nameOf(targetId))
    const hold = showTimes.judged * tale.tempo
    // There is no parry at tempo 0, where hold is 0, nor for a target that is dead or has no seat.
    const parrier = hold && !BattleMgr.getRoleById(targetId)?.isDead ? seatNode(targetId) : null
    if (attacker.isSelf) battleInfo.hideComboPrompt()
    // Stands under the defender, with the attacker as the other role, so that it is found among
    // the lines of both.
    battleInfo.addRecord(targetId, text, '', attacker.id)
    tale.conclude(done => {
      if (parrier) animate.playParry(parrier, seatNode(attacker.id))
      battleInfo.playPKResult(banner, done, null, banner ? '' : text, hold)
    }, !parrier)
  }

  /** The record speaks of a combo only where the attacker may begin one. */
  private recordWon(role: RoleData): void {
    // With hasFengjin set, the record tells a plain win and gives combo_disable_4 as the reason.
    // The prompt with that reason goes to the player alone, if the attack was his.
    const isBlocked = role.hasFengjin
    const text = StringUtils.Format(isBlocked ? words_ch.attack_won : words_ch.recordStartCombo, role.heroNameDesc)
    this.table.battleInfo.addRecord(role.id, text, isBlocked ? words_ch.combo_disable_4 : '')
    if (isBlocked && role.isSelf) this.table.prompt(words_ch.combo_disable_4)
  }

  /** So many defences an attack took, whether or not its target was asked for them. */
  defence({ opt_type, datas: [, asked = 0] }: logicmsg.CNotifyOperateResult): void {
    // The count is the second number in datas; if it is missing, 0 sends explainHit back to the
    // stack. Other kinds of operation leave the last count as it is.
    if (opt_type === logicmsg.CNotifyOperateResult.OptType.FANG_SHOU_CARD_COUNT) this.askedDefences = asked
  }

  /** Who could not defend himself reads why. */
  private explainHit(attacker: RoleData): void {
    const self = BattleMgr.selfRole
    // Asked before the cards are counted, because with this buff the number in hand explains
    // nothing.
    if (self?.hasBuff(SpellIds.BUFF_DEFENCELESS)) {
      const { Name = '', Desc = '' } = SpellDataMgr.getBuff(SpellIds.BUFF_DEFENCELESS) ?? {}
      this.tell(self.id, StringUtils.Format(words_ch.cause_told, Name, Desc))
      return
    }
    const asked = this.askedDefences || thrownAttacks()
    const held = self?.getHandcardCountBySpellId(SpellIds.FANGYU) ?? 0
    // Who held enough could have defended himself and reads nothing. If two were asked and one was
    // held, he is told both numbers.
    if (held >= asked) return
    // Without extra defences this is 0, which the end of the method turns into an empty text.
    const extra = attacker.extraDefences && StringUtils.Format(words_ch.fury_defence, attacker.extraDefences)
    const text = StringUtils.Format(words_ch.hit_undefended, attacker.heroNameDesc, asked, held)
    this.tell(attacker.id, text + (extra || ''))
  }

  onShowResult({ data }: logicmsg.CNotifyDuelResult): void {
    // The cards of all entries are updated before the first pair is told.
    for (const { card } of data) if (card) updateGameCard(card)
    // One notice may hold several duels. A group that is not exactly two entries is passed over.
    for (const pair of groupBy(data, ({ groupId }) => groupId).values()) {
      const [first, second] = pair
      if (first && second && pair.length === 2) this.duelPair(first, second)
    }
  }

  private duelPair(first: DuelEntry, second: DuelEntry): void {
    // The player may stand first or second; his own entry gives the result and the other one the
    // opponent.
    const own = [first, second].find(({ roleId }) => BattleMgr.getRoleById(roleId)?.isOwn)
    if (own) {
      // Written at once, while the banner may still have to wait for its turn.
      BattleMgr.getRoleById(own.roleId)?.updateDuelData(own.result, (own === first ? second : first).roleId)
      tale.conclude(done => this.table.battleInfo.playMyDuelResult(own.result, done))
      return
    }
    const roles = [first.roleId, second.roleId]
    const names = roles.map(nameOf)
    if (first.result === DuelResultType.DRTDraw) {
      this.table.prompt(StringUtils.Format(words_ch.duel_draw_Info, ...names), roles)
      return
    }
    // The sentence names the winner first. Whatever is neither a draw nor a win turns the names
    // round, so 2 losing to 3 reads as 3 beating 2.
    if (first.result !== DuelResultType.DRTWin) names.reverse()
    this.table.prompt(StringUtils.Format(words_ch.duelResult_Info, ...names), roles)
  }

  onNotifyJudgecard({ card }: logicmsg.CNotifyJudgeCard): void {
    if (card) updateGameCard(card)
  }

  onNotifyJudgeResult(notice: logicmsg.CNotifyJudgeResult): void {
    // The updated card is kept for the record; a notice without one gets no line there.
    const card = notice.card && updateGameCard(notice.card)
    const role = BattleMgr.getRoleById(notice.role_id)
    const spell = role?.getSpell(notice.spell_id)
    // Only a success is prompted, because the text names the effect that now follows. The record
    // below takes every result.
    if (role && spell && notice.result === JudgeResultType.JudgeResultTypeSuccess) {
      const result = word(`judgeResult_${notice.result}`) ?? ''
      this.table.prompt(
        StringUtils.Format(
          words_ch.judegeResult_Info,
          role.heroNameDesc,
          spell.spellName,
          result,
          spell.PromptJudgeEffect,
        ),
        [role.id],
      )
    }
    if (role && spell && card) {
      this.table.battleInfo.addRecordJudgeCard(role, card, spell, word(`judgeResult_${notice.result}`))
    }
    // Emitted even if role, spell or card is unknown.
    BattleMgr.emit('NOTIFY_JUDGERESULT', notice)
  }

  onShowCard({ cards, wait_time, role_ids, spell_caster_id, spell_id }: logicmsg.CNotifyShowCard): void {
    // The cards become known in any case, even if no window is opened for them.
    updateGameCards(cards)
    if (!wait_time) return
    for (const id of role_ids) {
      // The others start their wait on the table; the player's own time goes to the window.
      if (!BattleMgr.isSelf(id)) BattleMgr.getRoleById(id)?.startWait(wait_time)
    }
    // An empty list means that the cards are for everybody. With roles 2 and 3 named and the
    // player on 1, no window opens.
    if (role_ids.length > 0 && !role_ids.some(id => BattleMgr.isSelf(id))) return
    // They were shown long ago.
    if (tale.tempo === 0) return
    WinMgr.showWin(WinMgr.ShowCardWin, WinMgr.None, cards, spell_caster_id, spell_id, wait_time)
  }

  /** The defeat that follows was no blow's. */
  onNotifySurrender({ role_id }: logicmsg.CNotifySurrender): void {
    this.surrendered.add(role_id)
  }

  onNotifyDead({ role_id }: logicmsg.CNotifyDead): void {
    const role = BattleMgr.getRoleById(role_id)
    if (!role) return
    // To whom hit points are left, a sentence has been carried out.
    const isSentenced = role.hp > 0 && role.hasBuff(SpellIds.BUFF_REVENGE)
    // Without a sentence, or if the buff is not in the tables, both texts are empty.
    const { Name = '', Desc = '' } = (isSentenced && SpellDataMgr.getBuff(SpellIds.BUFF_REVENGE)) || {}
    const deadline = isSentenced ? StringUtils.Format(words_ch.time_is_up, Name) : ''
    const text = StringUtils.Format(words_ch.dead_actionInfo, role.heroNameDesc)
    // delete answers whether the role was in the set, so this asks and clears in one step.
    const hasSurrendered = this.surrendered.delete(role_id)
    const reason = hasSurrendered ? words_ch.fallen_surrendered : deadline
    // A surrender outranks the deadline, and both are told of anybody. The last blow is added only
    // to the player's own fall.
    const fall = reason || (role.isSelf ? this.lastBlow(role) : '')
    this.table.prompt(text + fall)
    const cause = isSentenced ? StringUtils.Format(words_ch.cause_told, Name, Desc) : undefined
    // The record leaves out the reason of the fall, except that a sentence brings the buff's name
    // and description as its cause.
    this.table.battleInfo.addRecord(role_id, text, cause)
    // Hit points and buff have been read by now. From here on onAttriChanged drops what the role
    // still loses.
    role.isDead = true
    AudioMgr.inst.playDub(`${UserDataMgr.heroData.getDubHeroId(role.hero_id)}_dead`)
    // The window of the fall is for a player whose battle goes on without him; spectators do not
    // get it.
    if (role.isSelf && !TableDataMgr.isSpectator && BattleMgr.goesOnWithout(role)) {
      this.tellOwnFall(fall)
    }
  }

  private lastBlow({ id }: RoleData): string {
    // Without a known blow both values fall back, and the plain wording is used.
    const { by = 0, cause = '' } = this.lastBlows.get(id) ?? {}
    if (!cause) return words_ch.fallen_plain
    // A blow without a source, or from the fallen himself, is told by its cause alone.
    return by && by !== id
      ? StringUtils.Format(words_ch.fallen_by, nameOf(by), cause)
      : StringUtils.Format(words_ch.fallen_alone, cause)
  }

  private tellOwnFall(text: string): void {
    tale.conclude(done => {
      // Prompts are cleared just before the window opens, since it repeats the reason of the fall.
      // done() follows directly, so the playback does not wait until the window is closed.
      this.table.clearPrompts(false)
      WinMgr.showWin('prefabs/win/battle/fallenWin', WinMgr.None, text)
      done()
    })
  }

  onNotifyCancelHelp({ role_id, target_id }: logicmsg.CNotifyCancelDyingHelp): void {
    const role = BattleMgr.getRoleById(role_id)
    if (!role) return
    // Who refuses to save himself is worded differently from who refuses another.
    const text = role_id === target_id ? words_ch.dying_cancelHelpInfo_self : words_ch.dying_cancelHelpInfo
    const refusal = StringUtils.Format(text, role.heroNameDesc, nameOf(target_id))
    this.table.prompt(refusal, [role_id, target_id])
    this.table.battleInfo.addRecord(role_id, refusal, '', target_id)
  }

  private tell(roleId: number, text: string): void {
    this.table.prompt(text)
    this.table.battleInfo.addRecord(roleId, text)
  }

  // Told by the model when a seat's tags change

  onAttriChanged(role: RoleData, stat: number, change: number, isAttack = false): void {
    // What the fallen lose concerns nobody.
    if (!change || role.isDead) return
    const name = isAttack ? words_ch.record_atk_label : (word(`attribute_${stat}`) ?? '')
    // A negative number brings its own sign, so only a gain needs one: 2 becomes +2 and -2 stays.
    const sign = change > 0 ? `+${change}` : String(change)
    // stat is a place in attributeEffects: 0 strength, 1 intellect, 2 speed. For the attack value
    // it is ignored, both in the name and in the search for a cause.
    this.table.battleInfo.addRecord(
      role.id,
      StringUtils.Format(words_ch.recordUpdateAttri, role.heroNameDesc, name, sign),
      this.buffs.takeCause(role.id, isAttack ? BuffEffectType.ModAttack : attributeEffects[stat]!, change),
    )
  }

  onComboChanged(role: RoleData): void {
    if (!role.isSelf) return
    // After a reconnection the duel before this combo is unknown; it must have been won.
    const result = (!BattleMgr.isDuijue && role.duelResult) || DuelResultType.DRTWin
    // The result is the stored one of the last duel. While isDuijue holds, or if none is stored,
    // it is DRTWin.
    this.table.battleInfo.showComboInfo(role.comboCount, result)
    // What explains it otherwise comes with his turn.
    if (TableDataMgr.gameIsReconnect) this.table.battleInfo.updateComboView()
  }
}

/** In a duel of cards the target needs as many defences. */
function thrownAttacks(): number {
  // Without a stack the id is 0, and without cards the list is empty, so the count ends at 0 and
  // nobody is told that he lacked a defence.
  const stack = BattleMgr.getZoneByType(gameconf.CardZoneType.CZTStack)?.id ?? 0
  const thrown = (BattleMgr.getCardIdsByZone(stack) ?? []).map(id => BattleMgr.getGamecardById(id)?.spellId)
  // Attacks and defences both count: two attacks and one defence on the stack make 3. Cards whose
  // spell is unknown are left out.
  return thrown.filter(spell => spell === SpellIds.JINGONG || spell === SpellIds.FANGYU).length
}

/** What took the hit points, to be named beside the number. An attack has been seen and needs no name. */
function causeOf({ spell_id, card_id, src_role_id }: HpNotice): string {
  // Within a combo the attack is named after all, since the combo is what the player should read
  // there.
  if (spell_id === SpellIds.ATTACK) return BattleMgr.getRoleById(src_role_id)?.isInCombo ? words_ch.combo_name : ''
  // If the card's own spell is the one in the notice, the card gives the name. Otherwise the
  // spell's name comes first, then the card's, and without either the cause is empty.
  const card = BattleMgr.getGamecardById(card_id)
  const played = SpellDataMgr.getSpellPromptData(spell_id)?.Name
  // One that was played as another goes by its new name.
  return (card?.spellId === spell_id ? card.name : played || card?.name) || ''
}

/** Who gained or lost how much, and what is left of him. */
function hpText(role: RoleData, { change_hp, damage_type }: HpNotice): string {
  const name = role.heroNameDesc
  // What is left is not told of a boss, nor of a role without a hero.
  const left = role.hero_id && !role.isBoss ? StringUtils.Format(words_ch.recordHpInfo, role.hp) : ''
  if (change_hp > 0) return StringUtils.Format(words_ch.recordHpAdd, name, change_hp) + left
  // Damage type 0 is life lost and not damage dealt. A change of -3 that leaves 5 reads 失去3生命值
  // without a type and 受到3物理伤害 with type 1, in both cases followed by 当前生命值为5.
  if (!damage_type) return StringUtils.Format(words_ch.recordHpLose, name, -change_hp) + left
  return StringUtils.Format(words_ch.recordHurt, name, -change_hp, word(`damage_${damage_type}`) ?? '') + left
}
