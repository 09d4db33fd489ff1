import { Spell } from '#battle/spells/Spell'
import { SpellIds } from '#battle/spells/SpellIds'
import { type SpellTable, usableWhen, usableWith } from '#battle/spells/spellClass'
import { BattleMgr } from '#battle/state/BattleMgr'
import type { RoleData } from '#battle/state/roles/RoleData'
import { CardDataMgr } from '#common/tables/CardDataMgr'
import { StringUtils } from '#common/texts/StringUtils'
import { words_ch } from '#common/texts/words_ch'
import { gameconf } from '#schema/messages'

const { CardType, CardZoneType } = gameconf
const { HSTIntellect, HSTSpeed, HSTStrength } = gameconf.HeroStatType
const { FANGYU, JINGONG, CARD_JUEDOU } = SpellIds
const formCards = 200033 // 抟土造灵
const thunderBelt = 100324 // 雷神腰带

const isAlive = (self: RoleData) => self.hp > 0

/** It costs life, so it is only advised to the healthy. */
export class Spell_200000 extends usableWhen(isAlive, words_ch.refusal_dying) {
  override get canPrompt(): boolean {
    return super.canPrompt && (BattleMgr.selfRole?.hp ?? 0) > 7
  }
}

/** Its button is coloured while it has an effect. */
const effectiveWhen = (holds: (owner: RoleData) => boolean) =>
  class extends Spell {
    override get canUpdateSpellIcon(): boolean {
      return true
    }

    override isEffecting(): boolean {
      return !!this.owner && holds(this.owner)
    }

    override executeWhenRoleAttriChanged(role: RoleData): void {
      BattleMgr.emitSpellIcon(this.id, holds(role))
    }
  }

/** The fury of those without wits, or with the right belt. */
export class KuangNu extends effectiveWhen(
  owner => owner.intellect < 3 || owner.getEquipCardByType(CardType.CTArmor)?.spellId === thunderBelt,
) {}

/** Brings its hero back to life; the button is coloured while he is near death. */
export class Spell_200113 extends effectiveWhen(owner => owner.hp < 12) {}

/** An attribute awakes. It stands last on the bar and shows itself on the hero. */
export class AttriSpell extends Spell {
  override get sortIndex(): number {
    return 3
  }

  override useAnimate(): boolean {
    return true
  }
}

/** The hero moves when its result comes. */
export class Spell_200034 extends Spell {
  override enableRoleAnimate(isResult: boolean): boolean {
    return isResult
  }
}

/** No voice goes with it. */
class SilentSpell extends Spell {
  override get usedDub(): string {
    return ''
  }
}

export class Spell_200041 extends SilentSpell {}
export class Spell_200076 extends SilentSpell {}

/** Judges somebody who is less clever, also a dead one. */
export class Spell_200040 extends SilentSpell {
  override get refusal(): string {
    const intellect = BattleMgr.selfRole?.intellect ?? 0
    const hasVictim = BattleMgr.roles.some(role => !role.isSelf && role.intellect < intellect)
    return super.refusal || (hasVictim ? '' : words_ch.refusal_cleverer)
  }
}

/** Fights are duels of basic cards, or of hands in rock-paper-scissors. */
export class Spell_200086 extends Spell {
  override get targetSpellIds(): readonly number[] {
    return BattleMgr.isDuijue ? [FANGYU, JINGONG] : SpellIds.HAND_DUEL
  }
}

export class Spell_200110 extends Spell {
  protected override init(): void {
    super.init()
    this._targetSpellIds = [JINGONG, FANGYU, CARD_JUEDOU]
  }

  /** Who waits for such cards among hands would wait for ever. */
  override get refusal(): string {
    return BattleMgr.isDuijue ? super.refusal : words_ch.refusal_no_basics
  }
}

/** The player holds no magic. */
export class Spell_200072 extends usableWhen(
  () =>
    (BattleMgr.getSelfCardIdsByZoneType(CardZoneType.CZTHand) ?? []).every(id => {
      const type = CardDataMgr.GetCardTmplData(BattleMgr.getGamecardById(id)?.tmplId ?? 0)?.Type
      return type !== CardType.CTMagic && type !== CardType.CTJudge
    }),
  words_ch.refusal_holds_effects,
) {}

const base = (StatType: gameconf.HeroStatType, Value: number) => ({ StatType, Value, UseBaseValue: true })
const healthier = (than: number) => usableWhen(self => self.hp > than, StringUtils.Format(words_ch.refusal_hp, than))

/** One of the two forms basic cards, which battles of hands do not have. */
export class Spell_200031 extends usableWhen(isAlive, words_ch.refusal_dying) {
  override get refusal(): string {
    return super.refusal || (this.id !== formCards || BattleMgr.isDuijue ? '' : words_ch.refusal_no_basics)
  }
}
export class Spell_200059 extends usableWhen(self => self.isInCombo, words_ch.refusal_only_combo) {}
export class Spell_200068 extends usableWith(base(HSTStrength, 4), base(HSTSpeed, 4)) {}
export class Spell_200073 extends healthier(6) {}
export class Spell_200077 extends healthier(1) {}
export class Spell_200081 extends usableWith({ StatType: HSTSpeed, Value: 1 }) {}
export class Spell_2100004 extends usableWith(base(HSTSpeed, 1)) {}
export class Spell_2100006 extends usableWith(base(HSTStrength, 1), base(HSTIntellect, 1), base(HSTSpeed, 1)) {}
export class Spell_2100013 extends usableWith(base(HSTSpeed, 2)) {}

export const heroSpells: SpellTable = {
  200000: Spell_200000, // 大地之怒
  [SpellIds.KUANGNU]: KuangNu,
  200031: Spell_200031, // 牺牲
  [formCards]: Spell_200031,
  [SpellIds.BQYZ]: Spell_200034,
  200040: Spell_200040, // 智慧审判
  200041: Spell_200041, // 命运之谜
  [SpellIds.WANBINGZHIZHU]: Spell_200059,
  [SpellIds.JUERIGUICHEN]: Spell_200068,
  200072: Spell_200072, // 律法演化
  [SpellIds.CHUANGSHIZHIXI]: Spell_200073,
  200076: Spell_200076, // 日光之矛
  [SpellIds.FALAOSHENPANG]: Spell_200077,
  200081: Spell_200081, // 疾风之速
  200086: Spell_200086, // 美的祝福
  [SpellIds.STRENGTH_JUEXING]: AttriSpell,
  [SpellIds.INTELLECT_JUEXING]: AttriSpell,
  [SpellIds.SPEED_JUEXING]: AttriSpell,
  200110: Spell_200110, // 三昧真火
  200113: Spell_200113, // 莲藕重生
  2100004: Spell_2100004, // 羽落
  2100006: Spell_2100006, // 无畏牺牲
  2100013: Spell_2100013, // 捕风捉影
}
