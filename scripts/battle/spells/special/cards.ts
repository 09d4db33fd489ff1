import type { RoleFilter } from '#battle/spells/filters/RoleFilter'
import { Spell } from '#battle/spells/Spell'
import { SpellIds } from '#battle/spells/SpellIds'
import { type SpellTable, usableWhen } from '#battle/spells/spellClass'
import { because, lacksPublicCards } from '#battle/spells/texts/refusals'
import { BattleMgr } from '#battle/state/BattleMgr'
import type { MultiSelectData } from '#battle/state/MultiSelectData'
import type { RecordData } from '#battle/state/RecordData'
import type { RoleData } from '#battle/state/roles/RoleData'
import { CardDataMgr } from '#common/tables/CardDataMgr'
import { StringUtils } from '#common/texts/StringUtils'
import { words_ch } from '#common/texts/words_ch'
import { TableDataMgr } from '#core/TableDataMgr'
import { gameconf, logicmsg } from '#schema/messages'
import { WinMgr } from '#ui/windows/WinMgr'
import { AnsweredSpell, answeredWith } from './answering'
import { AnswerCard } from './attack'

const { CardCategoryType, CardZoneType } = gameconf

/** What an attribute card can do: raise it, lower it, or be swapped for another card. */
const raiseOption = 0
const lowerOption = 1
const recastOption = 2

export class Spell_attricard extends Spell {
  override get operateDataWhenComplete(): readonly MultiSelectData[] | null {
    if (!this.selectComplete) return null
    return [raiseOption, lowerOption, recastOption].map(data => ({
      spell: this,
      data,
      label: this.getCardSpellUseLabel(data),
      isRecast: data === recastOption,
    }))
  }

  /** The options say themselves what they do, except for one. */
  override get brief(): string {
    return words_ch.recast_brief
  }

  override getCardSpellUseLabel(effectIndex = raiseOption): string {
    if (effectIndex === recastOption) return words_ch.multioption_attri_recast
    const text = effectIndex === lowerOption ? words_ch.multioption_attri_reduce : words_ch.multioption_attri_add
    return StringUtils.Format(text, this.spellName)
  }

  /** Whoever swaps it has named a target all the same, to whom nothing happens. */
  override getPromptCardUsed(notice: logicmsg.CNotifyUseCard): string {
    const user = BattleMgr.getRoleById(notice.src_role_id)
    const card = BattleMgr.getGamecardById(notice.cards[0]?.id ?? 0)
    if (notice.effect_idx !== recastOption || !user || !card) return super.getPromptCardUsed(notice)
    return StringUtils.Format(words_ch.recordRecast, user.heroNameDesc, CardDataMgr.getCardRichText(card))
  }

  override use(effectIndex = raiseOption): void {
    this.useCard(effectIndex)
  }
}

/** Breaks a card of somebody else, but no equipment that a buff protects. */
export class CuiHui extends Spell {
  protected override _invalidBuffIds = [SpellIds.BUFF_LSZC, SpellIds.BUFF_SWLY]
}

/** Steals a card, but no equipment that a buff protects. */
export class QieQu extends CuiHui {}

/** The prompt names the strength of the card, which depends on the player's attributes. */
const stronger = (amount: (self: RoleData) => number) =>
  class extends Spell {
    override get promptFinish(): string {
      const self = BattleMgr.selfRole
      return StringUtils.Format(this._spellPromptData?.Finish, BattleMgr.selectedRolesname, self ? amount(self) : 0)
    }
  }

export class Spell_100081 extends stronger(self => (self.strength > 8 ? 6 : 4)) {}
export class Spell_100085 extends stronger(self => (self.intellect > 8 ? 4 : 3)) {}
export class Spell_100088 extends stronger(self => (self.strength > 8 ? 3 : 2)) {}

/** Where duels are fought with hands, it hits a role of the player's choice. */
export class Spell_100069 extends Spell {
  override get roleFilter(): RoleFilter | null {
    return TableDataMgr.isCaiquan ? super.roleFilter : null
  }

  override get promptFinish(): string {
    return StringUtils.Format(this._spellPromptData?.Finish, Math.floor((BattleMgr.selfRole?.intellect ?? 0) / 2))
  }
}

/** Cancels what another card does. In the player's own turn it is only good for a combo. */
export class Spell_100166 extends AnswerCard {
  override getPromptCardUsed({ src_role_id, target_card_data }: logicmsg.CNotifyUseCard): string {
    const card = BattleMgr.getGamecardById(this.cardId)
    if (!card || !target_card_data) return ''
    return StringUtils.Format(
      words_ch.askCancel_used_prompt,
      BattleMgr.getRolesName([src_role_id]),
      BattleMgr.getRolesName([target_card_data.caster_id]),
      CardDataMgr.GetCardTmplData(target_card_data.card_template_id)?.Name ?? '',
      CardDataMgr.getCardRichText(card),
    )
  }
}

/** A wound can never be played: it only takes room in the hand. */
export class Spell_100185 extends Spell {
  override get refusal(): string {
    return because(words_ch.refusal_never, this)
  }
}

/** Shows a hidden hero. The window answers when it closes. */
export class Spell_100091 extends Spell {
  override responseAskoperate({ wait_data, datas }: logicmsg.CAskOperate): boolean {
    WinMgr.showWin(WinMgr.ROLEINFOWIN, WinMgr.None, wait_data?.wait_time ?? 0, datas[0] ?? 0, datas)
    return true
  }
}

/** The victim confirms to give cards, or cancels and suffers. */
export class Spell_100092 extends AnsweredSpell {
  protected override reply(): void {
    this.answer([1])
  }
}

export class Spell_100200 extends Spell {
  override use(): void {
    if (BattleMgr.isActive) super.use()
    else this.answer()
  }
}

/** Cards of the pile are shown, and the player takes one of them. */
export class Spell_100210 extends Spell {
  override get canResponseWhenAskOperate(): boolean {
    return true
  }

  override get useInSpellWhenSelectCard(): boolean {
    return true
  }

  override responseAskoperate({ datas, wait_data, wait_role }: logicmsg.CAskOperate): boolean {
    if (!datas.length) return true
    const cards = datas
      .flatMap(id => BattleMgr.getGamecardById(id) ?? [])
      .map(({ id, tmplId, suit, num, is_dynamic }) => ({ id, template_id: tmplId, suit, num, is_dynamic }))
    const choice = new logicmsg.CAskChooseCard({
      min_count: 1,
      max_count: 1,
      wait_time: wait_data,
      wait_role: wait_role[0],
      spell_id: this.id,
      datas: [{ zone_id: BattleMgr.getZoneByType(CardZoneType.CZTPile)?.id, cards }],
    })
    WinMgr.openSelectCard(choice, this, 0, BattleMgr.isSelf(choice.wait_role))
    return true
  }

  override use(groups?: readonly Pick<logicmsg.CReqChooseCard.ZoneData, 'cards'>[]): void {
    if (groups?.length) this.answer(groups[0]!.cards)
    else super.use()
  }

  override getRecordMoveCard({ data }: logicmsg.CNotifyMoveCard): RecordData | null {
    const owner = BattleMgr.getRoleById(BattleMgr.getRoleIdByZone(data?.to_zone_id ?? 0))
    if (!owner || !data) return null
    const cards = BattleMgr.getCardDesc(data.cards)
    return { srcRoleId: owner.id, desc: StringUtils.Format(words_ch.recordMoveCard_deal, owner.heroNameDesc, cards) }
  }
}

export class MonsterCallSpell extends Spell {}

const one = { targetCntMin: 1, targetCntMax: 1 }
const onePublic = { ...one, categoryType: CardCategoryType.CCATTPublic }
const oneBuildOfHand = {
  ...one,
  categoryType: CardCategoryType.CCATTBuild,
  targetZones: [CardZoneType.CZTHand],
}

/** Others give a card, or suffer. */
export class Spell_100198 extends answeredWith(onePublic, [SpellIds.FANGYU]) {}
export class Spell_100203 extends answeredWith(onePublic, SpellIds.HAND_DUEL) {}
export class Spell_100199 extends answeredWith(oneBuildOfHand) {}

/** One bolt of lightning lies before a seat at most. */
export class LeiDian extends usableWhen((_self, { roleId }) => {
  const judged = BattleMgr.getCardIdsByZone(BattleMgr.getRoleById(roleId)?.judgeZoneId ?? 0) ?? []
  return judged.every(id => BattleMgr.getGamecardById(id)?.currentSpellId !== SpellIds.LEIDIAN)
}, words_ch.refusal_lies_there) {}

const hasPublicCards = (least: number) => usableWhen(self => self.pubCardCount >= least, lacksPublicCards(least))

export class Spell_100124 extends hasPublicCards(2) {}
export class Spell_100125 extends hasPublicCards(1) {}
export class Spell_100126 extends hasPublicCards(2) {}
export class Spell_100172 extends hasPublicCards(1) {}
export class Spell_100144 extends usableWhen(
  self => self.hasBuff(SpellIds.BUFF_SHIELDALL),
  words_ch.refusal_no_shield,
) {}
export class Spell_100181 extends usableWhen(
  self => self.pubCardCount > 1 && self.speedBase > 2,
  words_ch.refusal_reshape,
) {}
export class Spell_100184 extends usableWhen(
  self => self.getHandcardCountBySpellId(SpellIds.SHANGKOU) > 0,
  words_ch.refusal_no_wound,
) {}

export const cardSpells: SpellTable = {
  [SpellIds.LILIANG]: Spell_attricard,
  [SpellIds.ZHILI]: Spell_attricard,
  [SpellIds.SUDU]: Spell_attricard,
  [SpellIds.CUIHUI]: CuiHui,
  [SpellIds.QIEQU]: QieQu,
  [SpellIds.LEIDIAN]: LeiDian,
  [SpellIds.MOLIYONGDONG]: Spell_100069,
  100081: Spell_100081, // 混沌怒击
  100085: Spell_100085, // 混沌智谋
  100088: Spell_100088, // 混沌之速
  100091: Spell_100091, // 深渊之眼
  [SpellIds.HUNLUANJUEZE]: Spell_100092,
  [SpellIds.SHUXINGFUNENG]: Spell_100124,
  [SpellIds.SUOYINZHOU]: Spell_100125,
  [SpellIds.XURUOSHU]: Spell_100126,
  100144: Spell_100144, // 护盾爆炸
  100156: MonsterCallSpell, // 毒蛇陷阱
  100157: MonsterCallSpell, // 野兽陷阱
  [SpellIds.XUANNIAO]: MonsterCallSpell,
  100160: MonsterCallSpell, // 玄鹿
  100171: MonsterCallSpell, // 召唤天涯护卫
  100178: MonsterCallSpell, // 大贤者执念
  [SpellIds.JINZHI]: Spell_100166,
  [SpellIds.GGFY]: Spell_100172,
  100181: Spell_100181, // 重塑
  [SpellIds.SKYH]: Spell_100184,
  [SpellIds.SHANGKOU]: Spell_100185,
  [SpellIds.HENGSAO]: Spell_100198,
  [SpellIds.HENGSAO_CAIQUAN]: Spell_100203,
  [SpellIds.TIANFA]: Spell_100199,
  [SpellIds.POFUCHENZHOU]: Spell_100200,
  [SpellIds.ENZE]: Spell_100210,
}
