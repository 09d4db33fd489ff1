/*
 * Defines how equipment cards behave in battle: which effect they play, when they can be used, and
 * which counters and texts they show. Two factories build the common cases from a play function:
 * `waitsFor` returns true and passes on `done` only when the effect ends, `playsAlong` lets the
 * base class deal with `done` and returns false. Both get their seat, template and animation
 * player from `stageOf`. Blocking effects go through `holdMessages`, so their end handler has to
 * run or messages stay held. `equipmentSpells` maps spell ids to the classes.
 */
import type { BallisticAnimateType } from '#common/enums'
import { StringUtils } from '#common/StringUtils'
import { words_ch } from '#common/words_ch'
import type { Node } from '#engine'
import type { logicmsg } from '#schema/messages'
import { HandlerData } from '#ui/controls/HandlerData'
import { messageHold } from '../playback/messageHold'
import { BattleMgr } from '../state/BattleMgr'
import type { BattleAnimations } from '../state/battleViews'
import type { MultiSelectData } from '../state/MultiSelectData'
import { EquipSpell } from './EquipSpell'
import { Spell } from './Spell'
import { SpellIds } from './SpellIds'
import type { SpellTable } from './spellClass'

/** What an effect is played with. */
interface Stage {
  player: BattleAnimations
  seat: Node
  template: number
  targetIds: readonly number[]
  /** The card is an animated one. */
  dynamic: boolean
}

/**
 * Gives null as soon as the card, the caster's seat or the animation player is missing, so callers
 * can fall back before any hold is taken.
 */
function stageOf(cardId: number, casterId: number, targetIds: readonly number[]): Stage | null {
  const card = BattleMgr.getGamecardById(cardId)
  const seat = BattleMgr.getRoleById(casterId)?.heroCardNode
  const player = BattleMgr.animateMgr
  return card && seat && player ? { player, seat, template: card.tmplId, targetIds, dynamic: card.is_dynamic } : null
}

/** No notice may overtake the effect: its end lets them go. */
function holdMessages(done: HandlerData | null): HandlerData {
  // The hold starts as soon as the handler is built, not when the effect begins. Call this only
  // when an effect is certain to be started with the result, since nothing else here releases it.
  const release = messageHold.take()
  return new HandlerData(() => {
    // Releasing comes first, so that whatever `done` sets going already finds the messages
    // flowing.
    release()
    done?.run()
  })
}

/** The battle waits for the effect. Without targets there is none, and nothing would ever report its end. */
const waitsFor = (play: (stage: Stage, done: HandlerData) => void) =>
  class extends EquipSpell {
    override handleAnimate(casterId: number, targetIds: readonly number[], done: HandlerData | null): boolean {
      // An empty target list skips the lookup and ends in the same fallback as a missing stage:
      // the base class gets `done` itself.
      const stage = targetIds.length ? stageOf(this.cardId, casterId, targetIds) : null
      if (!stage) return super.handleAnimate(casterId, targetIds, done)
      // The argument is evaluated before the call, so messages are already held when the effect
      // starts.
      play(stage, holdMessages(done))
      return true
    }
  }

/** The battle goes on while the effect plays. */
const playsAlong = (play: (stage: Stage) => void) =>
  class extends EquipSpell {
    override handleAnimate(casterId: number, targetIds: readonly number[], done: HandlerData | null): boolean {
      // The base class takes care of `done` before the effect is even looked up, so a missing
      // stage costs only the picture. Its return value is dropped, as this kind reports false in
      // either case.
      super.handleAnimate(casterId, targetIds, done)
      const stage = stageOf(this.cardId, casterId, targetIds)
      if (stage) play(stage)
      return false
    }
  }

/** Equipment that breaks after some turns shows how many are left. */
class LastingEquipSpell extends EquipSpell {
  override get existRemainTurn(): number {
    const data = this.owner?.getSpellUseData(this.id)
    // `equip_left_turn` counts only together with the flag: 2 turns left without
    // `equip_has_max_turn` give 0.
    return data?.equip_has_max_turn ? data.equip_left_turn : 0
  }
}

/**
 * Unlike `LastingEquipSpell`, this shows the turns left without asking for `equip_has_max_turn`;
 * no owner or no use data gives 0.
 */
export class HuangJinPingGuo extends EquipSpell {
  override get existRemainTurn(): number {
    return this.owner?.getSpellUseData(this.id)?.equip_left_turn ?? 0
  }
}

export class PanduolaMoHe extends waitsFor(({ player, seat, targetIds, dynamic }, done) =>
  player.usePanduolaMohe(seat, targetIds, done, dynamic),
) {
  protected override get activatedEquiped(): boolean {
    // Comes on top of the base conditions: 2 public cards are too few, 3 are enough, and a missing
    // owner counts as 0.
    return super.activatedEquiped && (this.owner?.pubCardCount ?? 0) > 2
  }
}

export class Spell_100016 extends waitsFor(({ player, seat, template, targetIds, dynamic }, done) =>
  player.useYongHengZhiQiang(seat, template, targetIds, done, dynamic),
) {
  override get enableAutoConfirm(): boolean {
    return true
  }
}

/** Strikes a single target that is slower than the player. */
export class Spell_100134 extends EquipSpell {
  override get enableAutoConfirm(): boolean {
    return true
  }

  override handleAnimate(casterId: number, targetIds: readonly number[], done: HandlerData | null): boolean {
    // Two or more targets count like none, so the strike is played for exactly one.
    const target = targetIds.length === 1 ? BattleMgr.getRoleById(targetIds[0]!) : null
    // The comparison is strict and made with the player's own role, not with `casterId`. Own speed
    // 3 strikes a target with 2 but not one with 3; without an own role the bar is 0.
    const isSlower = !!target && target.speed < (BattleMgr.selfRole?.speed ?? 0)
    // The target's id is passed where the caster's usually goes, because this effect plays on the
    // seat of the one who is struck.
    const stage = isSlower ? stageOf(this.cardId, target.id, targetIds) : null
    if (!stage) return super.handleAnimate(casterId, targetIds, done)
    // The sign follows the direction of the target's hero card; a target without one gets 1.
    const scale = target?.heroCard?.isLeftDir ? -1 : 1
    stage.player.useEffectedSpellSpine(stage.seat, stage.template, holdMessages(done), scale, stage.dynamic)
    return true
  }
}

/** Only the animated card has an effect of its own; the plain one throws a projectile. */
export class ZhuShenHuangHun extends EquipSpell {
  protected override get enableCdView(): boolean {
    return true
  }

  override get ballisticAnimateType(): BallisticAnimateType | 0 {
    // 0 switches the projectile off for the animated card, whose effect comes from `handleAnimate`
    // instead.
    return this.card?.is_dynamic ? 0 : super.ballisticAnimateType
  }

  override handleAnimate(casterId: number, targetIds: readonly number[], done: HandlerData | null): boolean {
    const { card } = this
    // The animation player is checked before `holdMessages` runs; a hold taken without a player
    // would have no effect to end it.
    if (!card?.is_dynamic || !BattleMgr.animateMgr) return super.handleAnimate(casterId, targetIds, done)
    BattleMgr.animateMgr.playMRHJDynamic(card.tmplId, holdMessages(done))
    return true
  }
}

/** Its texts have a part for the first use and one for later ones. */
export class Spell_100034 extends EquipSpell {
  /**
   * Undefined means that no use data exists, which `promptFinish` treats differently from a count
   * of 0.
   */
  private get timesUsed(): number | undefined {
    return this.owner?.getSpellUseData(this.id)?.total_used_times
  }

  override get promptFinish(): string {
    // 'a;b' gives a and b; a text without a semicolon serves both cases, and a missing one leaves
    // both empty.
    const [first = '', later = first] = this._spellPromptData?.Finish?.split(';') ?? []
    // Counts 0 and 1 choose the first part. An unknown count chooses the later one.
    const isFirst = this.timesUsed !== undefined && this.timesUsed <= 1
    return StringUtils.Format(isFirst ? first : later, BattleMgr.selectedRolesname)
  }

  override getPromptSpellUsed({ src_role_id, targets }: logicmsg.CNotifyUseSpell): string {
    const user = BattleMgr.getRoleById(src_role_id)
    const [first = '', later = first] = this._spellPromptData?.Used?.split(';') ?? []
    if (!user) return ''
    // The count is read from the role named in the message, not from the owner. Here only 0 or no
    // data means first use, so a count of 1 already takes the later text, unlike in
    // `promptFinish`.
    const text = user.getSpellUseData(this.id)?.total_used_times ? later : first
    return StringUtils.Format(text, user.heroNameDesc, BattleMgr.getRolesName2(targets))
  }
}

/** The wheel offers life to the wounded, cards, or attack. */
export class Spell_100063 extends EquipSpell {
  override responseAskoperate(): boolean {
    const options: MultiSelectData[] = [
      { data: 1, label: words_ch.Spell_100063 },
      { data: 2, label: words_ch.Spell_1000631 },
    ]
    // `data` identifies the option, whatever its position: the wounded see 0, 1, 2 and the others
    // 1, 2.
    if (BattleMgr.selfRole?.isHurt) options.unshift({ data: 0, label: words_ch.Spell_1000632 })
    BattleMgr.emit('multiSelect', options)
    return true
  }
}

/** Worn, it is asked for roles. */
export class Spell_100108 extends EquipSpell {
  override use(choice?: unknown): void {
    // While worn and without trigger data, the selected roles are sent as the answer and `choice`
    // is ignored. In all other cases the normal use applies.
    if (this.equiped && !this._lastTriggerData) this.answer(BattleMgr.selectedRoleIds)
    else super.use(choice)
  }
}

/** The apple keeps its owner from dying. */
export class Spell_800014 extends Spell {
  private static readonly APPLE_TMPL = 36

  override handleAnimate(casterId: number, targetIds: readonly number[], done: HandlerData | null): boolean {
    super.handleAnimate(casterId, targetIds, done)
    const seat = BattleMgr.getRoleById(casterId)?.heroCardNode
    // The template is fixed instead of being read from the card, so the effect needs only the
    // caster's seat and no entry for the card.
    if (seat) BattleMgr.animateMgr?.handleWeaponEquip(seat, Spell_800014.APPLE_TMPL, false)
    return false
  }
}

/**
 * A class is written in place where nothing but the effect differs from `EquipSpell`; spells with
 * further rules have a named one.
 */
export const equipmentSpells: SpellTable = {
  [SpellIds.SHERIGONG]: waitsFor(({ player, seat, targetIds, dynamic }, done) =>
    player.useSheriGongSpell(seat, targetIds, done, dynamic),
  ),
  [SpellIds.PILIQUANZHANG]: playsAlong(({ player, seat, template, dynamic }) =>
    player.handleWeaponEquip(seat, template, false, dynamic),
  ),
  [SpellIds.YONGHENGZHIQIANG]: Spell_100016,
  [SpellIds.QIEQUZHIREN]: waitsFor(({ player, seat, template, targetIds, dynamic }, done) =>
    player.useQieQuZhiRen(seat, template, targetIds, done, dynamic),
  ),
  [SpellIds.HAOTIANJING]: LastingEquipSpell,
  [SpellIds.BUTIANSHI]: playsAlong(({ player, seat, template, dynamic }) =>
    player.useEquipSpellSpine(seat, template, dynamic),
  ),
  [SpellIds.PANDUOLAMOHE]: PanduolaMoHe,
  [SpellIds.ZHUSHENHUANGHUN]: ZhuShenHuangHun,
  [SpellIds.HADISIWENZHANG]: Spell_100034,
  [SpellIds.MOJINZHIHUANG]: playsAlong(({ player, template, targetIds, dynamic }) => {
    // The effect is repeated on the seat of each target, and targets without a seat are passed
    // over. The handler is null because `playsAlong` has already dealt with `done`.
    for (const id of targetIds) {
      const target = BattleMgr.getRoleById(id)?.heroCardNode
      if (target) player.useEffectedSpellSpine(target, template, null, 1, dynamic)
    }
  }),
  [SpellIds.HUANGJINPINGGUO]: HuangJinPingGuo,
  [SpellIds.FUCHOUZHIREN]: LastingEquipSpell,
  [SpellIds.MINGYUNZHILUN]: Spell_100063,
  [SpellIds.FENGBAOTUTENG]: Spell_100108,
  [SpellIds.JGB]: Spell_100134,
  100167: playsAlong(({ player, seat, template, dynamic }) =>
    player.useEffectedSpellSpine(seat, template, null, 1, dynamic),
  ),
  [SpellIds.HUANGJINPINGGUO_UNDEAD]: Spell_800014,
}
