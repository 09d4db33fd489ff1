/*
 * Gives equipment its animations, turn counts, prompts and answers. When a spell is used,
 * handleAnimate gathers a scene of caster, seat, card and targets and hands it to a small play
 * function. One wrapper holds back later messages until the effect calls back, the other lets the
 * battle run on. The remaining overrides mostly read the use data that the owner keeps under the
 * spell's id, so their results change with that data. The table at the end ties each class to its
 * spell ids.
 */
import { Spell } from '#battle/spells/Spell'
import { SpellIds } from '#battle/spells/SpellIds'
import type { SpellTable } from '#battle/spells/spellClass'
import { lacksPublicCards } from '#battle/spells/texts/refusals'
import { BattleMgr } from '#battle/state/BattleMgr'
import type { TableEffects } from '#battle/state/battleViews'
import type { Card } from '#battle/state/cards/Card'
import type { MultiSelectData } from '#battle/state/MultiSelectData'
import { messageHold } from '#battle/state/messageHold'
import type { RoleData } from '#battle/state/roles/RoleData'
import type { BallisticAnimateType } from '#common/GameEnum'
import { type Done, finish } from '#common/HandlerData'
import { StringUtils } from '#common/texts/StringUtils'
import { words_ch } from '#common/texts/words_ch'
import type { Node } from '#engine'
import type { logicmsg } from '#schema/messages'
import { EquipSpell } from './EquipSpell'

const appleTemplate = 36

interface Scene {
  effects: TableEffects
  /** Of whoever uses it. */
  caster: RoleData
  seat: Node
  card: Card
  /**
   * Role ids, possibly none; plays that need a target answer false then.
   */
  targets: readonly number[]
}

/** Null where nobody could see the equipment act. */
function sceneOf({ cardId }: Spell, casterId: number, targets: readonly number[]): Scene | null {
  // All four lookups have to succeed. A caster without a hero card node, for example, gives no
  // scene even though the role exists.
  const effects = BattleMgr.animateMgr
  const caster = BattleMgr.getRoleById(casterId)
  const seat = caster?.heroCardNode
  const card = BattleMgr.getGamecardById(cardId)
  return effects && caster && seat && card ? { effects, caster, seat, card, targets } : null
}

/** Later notices wait for what it shows. `play` answers false when there is nothing to see: nothing would call back. */
const awaited = (play: (scene: Scene, done: () => void) => unknown) =>
  class extends EquipSpell {
    override handleAnimate(casterId: number, targetIds: readonly number[], done: Done = null): boolean {
      const scene = sceneOf(this, casterId, targetIds)
      // Without a scene no hold is taken, and the inherited handler receives `done` instead.
      if (!scene) return super.handleAnimate(casterId, targetIds, done)
      // Taken before the play starts, so that `end` can release it even if the effect calls back
      // at once.
      const release = messageHold.take()
      const end = () => {
        release()
        finish(done)
      }
      // Only a strict false means that nothing is shown. A play that returns nothing counts as
      // shown and must see to it that `done` is called, or the hold stays. It must not call `done`
      // and also answer false, since `end` would then run twice.
      const isShown = play(scene, end) !== false
      if (!isShown) end()
      return isShown
    }
  }

/** The battle goes on while it is shown. */
const shownBeside = (play: (scene: Scene) => void) =>
  class extends EquipSpell {
    override handleAnimate(casterId: number, targetIds: readonly number[], done: Done = null): boolean {
      // `done` goes to the inherited handler alone; the play gets no callback, so nothing may
      // depend on when its effect ends.
      super.handleAnimate(casterId, targetIds, done)
      const scene = sceneOf(this, casterId, targetIds)
      if (scene) play(scene)
      return false
    }
  }

/** Equipment that breaks after some turns shows how many are left. */
export class HaoTianJing extends EquipSpell {
  /**
   * The number of turns left counts only while equip_has_max_turn is set: 2 turns left without the
   * flag still give 0.
   */
  override get existRemainTurn(): number {
    const data = this.owner?.getSpellUseData(this.id)
    return data?.equip_has_max_turn ? data.equip_left_turn : 0
  }
}

export class Spell_100059 extends HaoTianJing {}

export class HuangJinPingGuo extends EquipSpell {
  /**
   * Reads the turns left without asking for the maximum flag, and gives 0 when there is no owner
   * or no data.
   */
  override get existRemainTurn(): number {
    return this.owner?.getSpellUseData(this.id)?.equip_left_turn ?? 0
  }
}

export class PanduolaMoHe extends awaited(
  ({ effects, seat, targets, card }, done) =>
    targets.length > 0 && effects.usePanduolaMohe(seat, targets, done, card.is_dynamic),
) {
  /**
   * An inherited refusal goes first. After that, 2 public cards are refused and 3 give the empty
   * text, which means no refusal; a missing owner counts as 0 cards.
   */
  protected override get wornRefusal(): string {
    return super.wornRefusal || ((this.owner?.pubCardCount ?? 0) > 2 ? '' : lacksPublicCards(3))
  }
}

/** It starts without being confirmed. */
export class Spell_100016 extends awaited(
  ({ effects, seat, targets, card }, done) =>
    targets.length > 0 && effects.useYongHengZhiQiang(seat, card.tmplId, targets, done, card.is_dynamic),
) {
  override get enableAutoConfirm(): boolean {
    return true
  }
}

/** It strikes a single target that is slower than its owner, and starts without being confirmed. */
export class Spell_100134 extends awaited(({ effects, caster, targets, card }, done) => {
  // With two targets, or one whose speed equals the caster's, there is no seat and the hold ends
  // at once. A target of speed 2 against a caster of speed 3 is shown.
  const target = targets.length === 1 ? BattleMgr.getRoleById(targets[0]!) : null
  const seat = target && target.speed < caster.speed ? target.heroCard : null
  if (!seat) return false
  // Nothing is returned after this, which counts as shown; the effect ends the hold through
  // `done`.
  effects.useEffectedSpellSpine(seat.node, card.tmplId, done, seat.isLeftDir ? -1 : 1, card.is_dynamic)
}) {
  override get enableAutoConfirm(): boolean {
    return true
  }
}

/** Only the animated card has an effect of its own; the plain one throws a projectile. */
export class ZhuShenHuangHun extends awaited(
  ({ effects, card }, done) => card.is_dynamic && effects.playMRHJDynamic(card.tmplId, done),
) {
  protected override get _enableCdView(): boolean {
    return true
  }

  /**
   * A plain card makes the play above answer false, so its projectile is not waited for there. A
   * missing card is treated as plain.
   */
  override get ballisticAnimateType(): BallisticAnimateType | 0 {
    return this.card?.is_dynamic ? 0 : super.ballisticAnimateType
  }
}

/** Its texts have a part for the first use and one for later ones. */
export class Spell_100034 extends EquipSpell {
  /**
   * Undefined, when there is no owner or no data, is kept apart from a count of 0: promptFinish
   * treats the two differently.
   */
  private get timesUsed(): number | undefined {
    return this.owner?.getSpellUseData(this.id)?.total_used_times
  }

  override get promptFinish(): string {
    // A text without a semicolon serves both cases, as `later` falls back to `first`; a missing
    // text leaves both empty.
    const [first = '', later = first] = this._spellPromptData?.Finish?.split(';') ?? []
    const isFirst = this.timesUsed !== undefined && this.timesUsed <= 1
    return StringUtils.Format(isFirst ? first : later, BattleMgr.selectedRolesname)
  }

  override getPromptSpellUsed({ src_role_id, targets }: logicmsg.CNotifyUseSpell): string {
    const user = BattleMgr.getRoleById(src_role_id)
    // Looks at the data of the role in the notice, not of the owner. Here a count of 1 already
    // selects the later part, while promptFinish still takes the first.
    const [first = '', later = first] = this._spellPromptData?.Used?.split(';') ?? []
    if (!user) return ''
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
    // Life is put in front, but the other options keep their numbers 1 and 2, so a choice is known
    // by its `data` and not by its position.
    if (BattleMgr.selfRole?.isHurt) options.unshift({ data: 0, label: words_ch.Spell_1000632 })
    BattleMgr.emit('multiSelect', options)
    return true
  }
}

/** Worn, it is asked for roles. */
export class Spell_100108 extends EquipSpell {
  override use(choice?: unknown): void {
    // Worn and without trigger data, it sends the selected role ids and ignores `choice`. In the
    // other cases the inherited use receives it.
    if (this.equiped && !this._lastTriggerData) this.answer(BattleMgr.selectedRoleIds)
    else super.use(choice)
  }
}

export class Spell_100014 extends awaited(
  ({ effects, seat, targets, card }, done) =>
    targets.length > 0 && effects.useSheriGongSpell(seat, targets, done, card.is_dynamic),
) {}

export class Spell_100015 extends shownBeside(({ effects, seat, card }) =>
  effects.handleWeaponEquip(seat, card.tmplId, false, card.is_dynamic),
) {}

export class Spell_100017 extends awaited(
  ({ effects, seat, targets, card }, done) =>
    targets.length > 0 && effects.useQieQuZhiRen(seat, card.tmplId, targets, done, card.is_dynamic),
) {}

export class Spell_100027 extends shownBeside(({ effects, seat, card }) =>
  effects.useEquipSpellSpine(seat, card.tmplId, card.is_dynamic),
) {}

export class Spell_100035 extends shownBeside(({ effects, targets, card }) => {
  // Every target with a hero card node gets an effect of its own; the others are skipped. The
  // callback is null because nothing waits.
  for (const id of targets) {
    const target = BattleMgr.getRoleById(id)?.heroCardNode
    if (target) effects.useEffectedSpellSpine(target, card.tmplId, null, 1, card.is_dynamic)
  }
}) {}

export class Spell_100167 extends shownBeside(({ effects, seat, card }) =>
  effects.useEffectedSpellSpine(seat, card.tmplId, null, 1, card.is_dynamic),
) {}

/** The apple keeps its owner from dying. */
export class Spell_800014 extends Spell {
  /**
   * Shows the effect with the fixed apple template instead of looking up a card by the spell's
   * card id, so it needs no card in play, only the caster's seat.
   */
  override handleAnimate(casterId: number, targetIds: readonly number[], done: Done = null): boolean {
    super.handleAnimate(casterId, targetIds, done)
    const seat = BattleMgr.getRoleById(casterId)?.heroCardNode
    if (seat) BattleMgr.animateMgr?.handleWeaponEquip(seat, appleTemplate, false)
    return false
  }
}

export const equipmentSpells: SpellTable = {
  [SpellIds.SHERIGONG]: Spell_100014,
  [SpellIds.PILIQUANZHANG]: Spell_100015,
  [SpellIds.YONGHENGZHIQIANG]: Spell_100016,
  [SpellIds.QIEQUZHIREN]: Spell_100017,
  [SpellIds.HAOTIANJING]: HaoTianJing,
  [SpellIds.BUTIANSHI]: Spell_100027,
  [SpellIds.PANDUOLAMOHE]: PanduolaMoHe,
  [SpellIds.ZHUSHENHUANGHUN]: ZhuShenHuangHun,
  [SpellIds.HADISIWENZHANG]: Spell_100034,
  [SpellIds.MOJINZHIHUANG]: Spell_100035,
  [SpellIds.HUANGJINPINGGUO]: HuangJinPingGuo,
  [SpellIds.FUCHOUZHIREN]: Spell_100059,
  [SpellIds.MINGYUNZHILUN]: Spell_100063,
  [SpellIds.FENGBAOTUTENG]: Spell_100108,
  [SpellIds.JGB]: Spell_100134,
  100167: Spell_100167, // 海王三叉戟
  [SpellIds.HUANGJINPINGGUO_UNDEAD]: Spell_800014,
}
