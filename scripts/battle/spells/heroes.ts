import { BattleMgr } from '#battle/state/BattleMgr'
import type { RoleData } from '#battle/state/RoleData'
import { CardDataMgr } from '#common/CardDataMgr'
import { gameconf } from '#schema/messages'
import { Spell } from './Spell'
import { SpellIds } from './SpellIds'
import { type SpellTable, usableWhen } from './spellClass'

const { CardType, CardZoneType } = gameconf
const { FANGYU, JINGONG, CARD_JUEDOU } = SpellIds
const FORM_CARDS = 200033

/** It costs life, so it is only advised to the healthy. */
export class Spell_200000 extends usableWhen(self => self.hp > 0) {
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

    override executeWhenRoleAttriChanged(): void {
      BattleMgr.emitSpellIcon(this.id, this.isEffecting())
    }
  }

/** The fury of those without wits. */
export class KuangNu extends effectiveWhen(owner => owner.intellect < 3) {}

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
  override get activated(): boolean {
    const self = BattleMgr.selfRole
    return super.activated && !!self && BattleMgr.roles.some(role => role !== self && role.intellect < self.intellect)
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
}

/** The player holds no magic. */
export class Spell_200072 extends usableWhen(() =>
  (BattleMgr.getSelfCardIdsByZoneType(CardZoneType.CZTHand) ?? []).every(id => {
    const type = CardDataMgr.GetCardTmplData(BattleMgr.getGamecardById(id)?.tmplId ?? 0)?.Type
    return type !== CardType.CTMagic && type !== CardType.CTJudge
  }),
) {}

/** One of the two forms basic cards, which battles of hands do not have. */
export class Spell_200031 extends usableWhen(
  (self, { id }) => self.hp > 0 && (id !== FORM_CARDS || BattleMgr.isDuijue),
) {}
export class Spell_200059 extends usableWhen(self => self.isInCombo) {}
export class Spell_200068 extends usableWhen(self => self.strengthBase >= 4 && self.speedBase >= 4) {}
export class Spell_200073 extends usableWhen(self => self.hp > 6) {}
export class Spell_200077 extends usableWhen(self => self.hp > 1) {}
export class Spell_200081 extends usableWhen(self => self.speed > 0) {}
export class Spell_2100004 extends usableWhen(self => self.speedBase > 0) {}
export class Spell_2100006 extends usableWhen(
  self => self.speedBase > 0 && self.strengthBase > 0 && self.intellectBase > 0,
) {}
export class Spell_2100013 extends usableWhen(self => self.speedBase > 1) {}

export const heroSpells: SpellTable = {
  200000: Spell_200000,
  [SpellIds.KUANGNU]: KuangNu,
  200031: Spell_200031,
  [FORM_CARDS]: Spell_200031,
  [SpellIds.BQYZ]: Spell_200034,
  200040: Spell_200040,
  200041: Spell_200041,
  [SpellIds.WANBINGZHIZHU]: Spell_200059,
  [SpellIds.JUERIGUICHEN]: Spell_200068,
  200072: Spell_200072,
  [SpellIds.CHUANGSHIZHIXI]: Spell_200073,
  200076: Spell_200076,
  [SpellIds.FALAOSHENPANG]: Spell_200077,
  200081: Spell_200081,
  200086: Spell_200086,
  [SpellIds.STRENGTH_JUEXING]: AttriSpell,
  [SpellIds.INTELLECT_JUEXING]: AttriSpell,
  [SpellIds.SPEED_JUEXING]: AttriSpell,
  200110: Spell_200110,
  200113: Spell_200113,
  2100004: Spell_2100004,
  2100006: Spell_2100006,
  2100013: Spell_2100013,
}
