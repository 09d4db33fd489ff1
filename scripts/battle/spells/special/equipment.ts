import { Spell } from '#battle/spells/Spell'
import { SpellIds } from '#battle/spells/SpellIds'
import type { SpellTable } from '#battle/spells/spellClass'
import { lacksPublicCards } from '#battle/spells/texts/refusals'
import { BattleMgr } from '#battle/state/BattleMgr'
import type { MultiSelectData } from '#battle/state/MultiSelectData'
import type { BallisticAnimateType } from '#common/GameEnum'
import { StringUtils } from '#common/texts/StringUtils'
import { words_ch } from '#common/texts/words_ch'
import type { logicmsg } from '#schema/messages'
import { EquipSpell } from './EquipSpell'

/** Equipment that breaks after some turns shows how many are left. */
export class HaoTianJing extends EquipSpell {
  override get existRemainTurn(): number {
    const data = this.owner?.getSpellUseData(this.id)
    return data?.equip_has_max_turn ? data.equip_left_turn : 0
  }
}

export class Spell_100059 extends HaoTianJing {}

export class HuangJinPingGuo extends EquipSpell {
  override get existRemainTurn(): number {
    return this.owner?.getSpellUseData(this.id)?.equip_left_turn ?? 0
  }
}

export class PanduolaMoHe extends EquipSpell {
  protected override get wornRefusal(): string {
    return super.wornRefusal || ((this.owner?.pubCardCount ?? 0) > 2 ? '' : lacksPublicCards(3))
  }
}

/** It starts without being confirmed. */
export class Spell_100016 extends EquipSpell {
  override get enableAutoConfirm(): boolean {
    return true
  }
}

export class Spell_100134 extends Spell_100016 {}

/** Only the animated card has an effect of its own; the plain one throws a projectile. */
export class ZhuShenHuangHun extends EquipSpell {
  protected override get _enableCdView(): boolean {
    return true
  }

  override get ballisticAnimateType(): BallisticAnimateType | 0 {
    return this.card?.is_dynamic ? 0 : super.ballisticAnimateType
  }
}

/** Its texts have a part for the first use and one for later ones. */
export class Spell_100034 extends EquipSpell {
  private get timesUsed(): number | undefined {
    return this.owner?.getSpellUseData(this.id)?.total_used_times
  }

  override get promptFinish(): string {
    const [first = '', later = first] = this._spellPromptData?.Finish?.split(';') ?? []
    const isFirst = this.timesUsed !== undefined && this.timesUsed <= 1
    return StringUtils.Format(isFirst ? first : later, BattleMgr.selectedRolesname)
  }

  override getPromptSpellUsed({ src_role_id, targets }: logicmsg.CNotifyUseSpell): string {
    const user = BattleMgr.getRoleById(src_role_id)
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
    if (BattleMgr.selfRole?.isHurt) options.unshift({ data: 0, label: words_ch.Spell_1000632 })
    BattleMgr.emit('multiSelect', options)
    return true
  }
}

/** Worn, it is asked for roles. */
export class Spell_100108 extends EquipSpell {
  override use(choice?: unknown): void {
    if (this.equiped && !this._lastTriggerData) this.answer(BattleMgr.selectedRoleIds)
    else super.use(choice)
  }
}

// How these show themselves, `spellLooks` tells.
export class Spell_100014 extends EquipSpell {}
export class Spell_100015 extends EquipSpell {}
export class Spell_100017 extends EquipSpell {}
export class Spell_100027 extends EquipSpell {}
export class Spell_100035 extends EquipSpell {}
export class Spell_100167 extends EquipSpell {}
export class Spell_800014 extends Spell {}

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
