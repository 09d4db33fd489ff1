import { CardDataMgr } from '#common/CardDataMgr'
import { gameconf } from '#schema/messages'
import { BattleMgr } from '../state/BattleMgr'
import type { RoleData } from '../state/RoleData'
import { Spell } from './Spell'
import { SpellIds } from './SpellIds'
import { type SpellTable, usableWhen } from './spellClass'

const { CardType, CardZoneType } = gameconf
const { FANGYU, JINGONG, CARD_JUEDOU } = SpellIds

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

    override get isEffecting(): boolean {
      return !!this.owner && holds(this.owner)
    }
  }

/** The fury of those without wits. */
export class KuangNu extends effectiveWhen(owner => owner.intellect < 3) {
  override executeWhenRoleAttriChanged(): void {
    BattleMgr.emitSpellIcon(this.id, this.isEffecting)
  }
}

/** An attribute awakes. It stands last on the bar and shows itself on the hero. */
export class AttriSpell extends Spell {
  override get sortIndex(): number {
    return 3
  }

  override get awakens(): boolean {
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

const holdsNoMagic = () =>
  (BattleMgr.getSelfCardIdsByZoneType(CardZoneType.CZTHand) ?? []).every(id => {
    const type = CardDataMgr.GetCardTmplData(BattleMgr.getGamecardById(id)?.tmplId ?? 0)?.Type
    return type !== CardType.CTMagic && type !== CardType.CTJudge
  })

const lives = usableWhen(self => self.hp > 0)

export const heroSpells: SpellTable = {
  200000: Spell_200000,
  [SpellIds.KUANGNU]: KuangNu,
  200031: lives,
  200033: lives,
  [SpellIds.BQYZ]: Spell_200034,
  200040: Spell_200040,
  200041: SilentSpell,
  [SpellIds.WANBINGZHIZHU]: usableWhen(self => self.isInCombo),
  [SpellIds.JUERIGUICHEN]: usableWhen(self => self.strengthBase >= 4 && self.speedBase >= 4),
  200072: usableWhen(holdsNoMagic),
  [SpellIds.CHUANGSHIZHIXI]: usableWhen(self => self.hp > 6),
  200076: SilentSpell,
  [SpellIds.FALAOSHENPANG]: usableWhen(self => self.hp > 1),
  200081: usableWhen(self => self.speed > 0),
  200086: Spell_200086,
  [SpellIds.STRENGTH_JUEXING]: AttriSpell,
  [SpellIds.INTELLECT_JUEXING]: AttriSpell,
  [SpellIds.SPEED_JUEXING]: AttriSpell,
  200110: Spell_200110,
  200113: effectiveWhen(owner => owner.hp < 12),
  2100004: usableWhen(self => self.speedBase > 0),
  2100006: usableWhen(self => self.speedBase > 0 && self.strengthBase > 0 && self.intellectBase > 0),
  2100013: usableWhen(self => self.speedBase > 1),
}
