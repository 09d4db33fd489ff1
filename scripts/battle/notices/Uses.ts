/*
 * Turns each use of a card or a spell into lines, animations, voices, prompts and entries in the
 * record. A use notice is stored in BattleMgr as the last one, and the next notice may look back
 * at it, so the old value is read before it is replaced. Prompts are chosen by whom a card
 * concerns, while the record gets each card it can resolve. The effect of some cards is voiced
 * only at the later resolve step, and the results of operations are passed on to whichever view or
 * spell handles them.
 */
import { EquipCardComp } from '#battle/hand/equip/EquipCardComp'
import { EquipCardOtherComp } from '#battle/seats/equip/EquipCardOtherComp'
import { seatNode } from '#battle/seats/seatOf'
import type { Spell } from '#battle/spells/Spell'
import { SpellIds } from '#battle/spells/SpellIds'
import { SpellMaps } from '#battle/spells/SpellMaps'
import { BattleMgr } from '#battle/state/BattleMgr'
import type { Card } from '#battle/state/cards/Card'
import type { RoleData } from '#battle/state/roles/RoleData'
import { CardDataMgr } from '#common/tables/CardDataMgr'
import { HeroDataMgr } from '#common/tables/HeroDataMgr'
import { SpellDataMgr } from '#common/tables/SpellDataMgr'
import { StringUtils } from '#common/texts/StringUtils'
import { word, words_ch } from '#common/texts/words_ch'
import { showTimes } from '#common/time/showTimes'
import { AudioMgr } from '#core/AudioMgr'
import { GameCore } from '#core/GameCore'
import { gameconf, logicmsg } from '#schema/messages'
import { WinMgr } from '#ui/windows/WinMgr'
import type { BattleTable } from './BattleTable'
import { updateGameCards } from './gameCards'

const { BuildCardQualityType, CardCategoryType, ClientAnimationType, GenderType } = gameconf
const { CNotifyCardEffectResolveStep, CNotifyOperateResult } = logicmsg
const { OptType } = CNotifyOperateResult

/** They are heard when their effect comes, which may still be stopped. */
const heardLater = [CardDataMgr.QIEQU_TMPLID, CardDataMgr.CUIHUI_TMPLID]

const idsOf = (targets: readonly logicmsg.TargetData[]) => targets.map(({ target_id }) => target_id)
/**
 * A hero that is not in the tables gets the female voice.
 */
const genderOf = (role: RoleData) => HeroDataMgr.getHeroCard(role.hero_id)?.Gender ?? GenderType.GTFemale

/** Takes the notices of used cards and spells: everybody sees and hears who uses what on whom. */
export class Uses {
  constructor(private readonly table: BattleTable) {}

  onNotifyUseCard(notice: logicmsg.CNotifyUseCard): void {
    // A card that stops another one concerns whom that one was meant for.
    const stopped = notice.target_card_data ? BattleMgr.lastUseCard : null
    // From here on the former card is gone, so the line above has to stay above. The new one is
    // stored even if its caster or card turns out to be unknown below.
    BattleMgr.lastUseCard = notice
    // Comes before the look-up, which should find the cards as this notice gives them.
    updateGameCards(notice.cards)
    const caster = BattleMgr.getRoleById(notice.src_role_id)
    // Only the first card is shown and named, even if the notice carries several.
    const card = BattleMgr.getGamecardById(notice.cards[0]?.id ?? 0)
    if (!caster || !card) return
    const isBuild = card.category === CardCategoryType.CCATTBuild
    const seat = seatNode(caster.id)
    if (isBuild && seat) this.table.animate.playBuildCard(seat, card.type, card.name)
    this.table.playDirectLine(caster.id, notice.targets)
    this.table.playSpellAnimate(ClientAnimationType.CATUseCard, caster.id, idsOf(notice.targets), null, card.id)
    if (card.isEquip) AudioMgr.inst.playUIEffect('ui_equip')
    const text = this.textOf(caster, card, notice)
    if (!card.isEquip) card.spell?.handleUseCard(notice)
    playVoices(caster, card, isBuild)
    // Say role 2 stops his own side's card that was aimed at role 1, and the stopping card targets
    // role 2: the list is 2, 2, 1, and the player at 1 reads the line.
    const roles = [caster.id, ...idsOf(notice.targets), ...idsOf(stopped?.targets ?? [])]
    // A card of the player himself needs no prompt, as he knows what he played; building cards are
    // told to him all the same.
    const isForPlayer = !caster.isSelf && roles.some(id => BattleMgr.isSelf(id))
    if (isBuild || isForPlayer) this.table.prompt(text, roles)
    this.table.battleInfo.addRecordUseCard(caster.id, notice.targets, card, text)
  }

  /**
   * The wording is tried in order: equipment, then the spell's own text, then a line with the
   * target, or one without it.
   */
  private textOf(caster: RoleData, card: Card, notice: logicmsg.CNotifyUseCard): string {
    const isConverted = notice.from_spell_id > 0
    // A converted card speaks through the spell that the caster turned it into, so both the name
    // and the text must come from there.
    const spell = isConverted ? caster.getSpell(notice.spell_id) : card.spell
    const name = CardDataMgr.getCardRichText(card, isConverted ? spell?.spellName : undefined)
    // Equipment that is played as another card falls through and reads like a used card, not like
    // something put on.
    if (card.isEquip && !isConverted) return StringUtils.Format(words_ch.recordUseEquip, caster.heroNameDesc, name)
    const own = spell?.getPromptCardUsed(notice)
    if (own) return own
    const target = BattleMgr.getRoleById(notice.targets[0]?.target_id ?? 0)
    // No target, himself, or a spell on many: naming the first target would say nothing or too
    // little.
    if (!target || target === caster || spell?.isAoe) {
      return StringUtils.Format(words_ch.recordUseCard, caster.heroNameDesc, name)
    }
    return StringUtils.Format(words_ch.recordUseCardTarget, caster.heroNameDesc, target.heroNameDesc, name)
  }

  onNotifyUseSpell(notice: logicmsg.CNotifyUseSpell): void {
    // Returns before lastUseSpell is set, so this rule does not disturb the comparison with the
    // spell before it.
    if (notice.spell_id === SpellIds.FURY) {
      this.fury(notice.effect_index)
      return
    }
    const before = BattleMgr.lastUseSpell
    BattleMgr.lastUseSpell = notice
    const { src_role_id, spell_id, targets } = notice
    const caster = BattleMgr.getRoleById(src_role_id)
    // Without a known caster a spell is made just for this notice, so that its text can still be
    // told.
    const spell = caster ? caster.getSpell(spell_id) : SpellMaps.createSpell(spell_id, src_role_id)
    if (!spell) return
    // The flag tells the two moments apart: false when the spell is used, true when its result
    // arrives in onNotifyOperateResult.
    if (caster && spell.enableRoleAnimate(false)) caster.playSpell(spell_id)
    // An attack is told twice: that there is one, then how it is made.
    const isToldAgain = spell_id === SpellIds.JINGONG_SCENE && before?.spell_id === SpellIds.ATTACK
    // Only the line is spared the second time; the animation and the text are handled as usual. If
    // any other spell came in between, the line is drawn again.
    if (!isToldAgain) this.table.playDirectLine(src_role_id, targets)
    this.table.playSpellAnimate(ClientAnimationType.CATUseSpell, src_role_id, idsOf(targets), spell)
    if (caster) this.showSpell(caster, spell)
    const text = spell.getPromptSpellUsed(notice)
    // A spell without a text is still seen and heard, but leaves neither a prompt nor an entry in
    // the record.
    if (!text) return
    // What works by itself is named on its seat as well, or beside the number that it changes.
    const isLight = !SpellDataMgr.getSpellData(spell_id)?.IsActive
    this.table.prompt(text, [src_role_id, ...idsOf(targets)], isLight)
    this.table.battleInfo.addRecordSpell(src_role_id, targets, spell, 0, text)
  }

  /** A new rule for everybody. The next turn would sweep a prompt line away. */
  private fury(step: number): void {
    // The step is part of the key, so step 2 reads fury_2; a step without words gives an empty
    // text.
    const text = word(`fury_${step}`) ?? ''
    this.table.battleInfo.playPhaseInfo(text, showTimes.proclaiming)
    // The 0 stands for no role, since the rule belongs to nobody.
    this.table.battleInfo.addRecord(0, text)
  }

  private showSpell(caster: RoleData, spell: Spell): void {
    const { animate, spirit } = this.table
    if (spell.usedDub) AudioMgr.inst.playDub(spell.usedDub)
    const seat = seatNode(caster.id)
    // The skills of a spirit are on its own card, which everybody has of his own spirit only.
    const isSpirits = SpellDataMgr.isSpiritSpell(spell.id)
    if (isSpirits && spirit && caster.isSelf) animate.playSpiritSpell(spirit.node)
    // A spell that is neither the hero's nor a spirit's shows nothing over the seat, though its
    // voice has been played above.
    if (seat && (isSpirits || caster.hasHeroSpell(spell.id))) {
      // Either the one or the other is played; an animation of the skin comes on top of it.
      if (spell.useAnimate()) caster.playAttriSpell()
      else animate.playSpell(seat, spell)
      const skin = HeroDataMgr.getHeroSkinData(caster.heroSkinId)
      if (skin?.battleAnimateSkinId) animate.playSkinSpell(skin.Id, spell.id)
    }
    if (spell.isEquip) {
      // The equipment may be gone or have no node yet, and each step allows for that.
      const worn = caster.equipArea?.getEquipNodeBySpellId(spell.id)
      // The player's equipment and that of the other seats have different components; whichever
      // the node carries takes the mark.
      const view = worn?.get(EquipCardComp) ?? worn?.get(EquipCardOtherComp)
      view?.setSpellUsed()
    }
  }

  /** The moment at which a card acts, unless it was stopped before. */
  onCardEffectResolve({
    step,
    src_role_id,
    spell_id,
    targets,
    cards,
    card_template_id,
  }: logicmsg.CNotifyCardEffectResolveStep) {
    if (step !== CNotifyCardEffectResolveStep.Step.EFFECT) return
    const caster = BattleMgr.getRoleById(src_role_id)
    if (caster && targets.length > 0) {
      const spell = caster.getSpell(spell_id)
      this.table.playSpellAnimate(ClientAnimationType.CATCardEffect, src_role_id, idsOf(targets), spell, cards[0]?.id)
    }
    // Stands outside the check above, so the effect is heard even when there is no target or the
    // caster is unknown.
    if (heardLater.includes(card_template_id)) AudioMgr.inst.playDub(`effect_card_${card_template_id}`)
  }

  onNotifyOperateResult(notice: logicmsg.CNotifyOperateResult): void {
    const { opt_type, opt_role_id, spell_id, spell_opt_type, datas } = notice
    const role = BattleMgr.getRoleById(opt_role_id)
    switch (opt_type) {
      case OptType.VIRTUAL_PK_CARD:
        this.table.stackCardArea.addVirtualCard(datas[0] ?? 0, CardDataMgr.FANGYU_TMPLID)
        break
      case OptType.REVENGE:
        this.table.handleRevenge(notice)
        break
      case OptType.FANG_SHOU_CARD_COUNT:
        // A count of 0 stays silent, and so does a role that is not known.
        if (datas[0] && role) AudioMgr.inst.playDub(`card_${SpellIds.FANGYU}_${genderOf(role)}`)
        break
      case OptType.SPELL: {
        const spell = role?.getSpell(spell_id)
        // Only results of kind 1 are read by the spell, but the animation below may follow for any
        // kind.
        if (spell_opt_type === 1) spell?.parseOperateResult(notice)
        if (role && spell?.enableRoleAnimate(true)) role.playSpell(spell_id)
        break
      }
      case OptType.JUE_DOU_CARD_SELECT_CARD:
      case OptType.JUE_DOU_CARD_RESULT:
        // Both notices go to the same window; the flag says whether this is the result or still
        // the choice.
        WinMgr.updateDuelCardWin(notice, opt_type === OptType.JUE_DOU_CARD_RESULT)
        break
      case OptType.SHOU_QI_KA: {
        // The numbers arrive in one order and leave in another: 1, 3, 0, 2 is emitted as 3, 2, 1
        // and false. Missing ones count as 0.
        const [free = 0, most = 0, unlimited = 0, used = 0] = datas
        GameCore.emit(GameCore.NOTIFY_USE_TMZS, most, used, free, unlimited > 0)
        break
      }
    }
  }
}

function playVoices(caster: RoleData, card: Card, isBuild: boolean): void {
  // The name is made of the spell and the gender of the hero, so the same card sounds different
  // from another caster.
  AudioMgr.inst.playDub(`card_${card.spellId}_${genderOf(caster)}`)
  if (isBuild) {
    const quality = CardDataMgr.GetBuildCardByTmplId(card.tmplId)?.Quality ?? 0
    const { BCQTLegend, BCQTExclusive } = BuildCardQualityType
    const isGreat = quality === BCQTLegend || quality === BCQTExclusive
    // A building card gets a sound for its quality in place of an effect voice; one without an
    // entry in the table has quality 0. Other cards are voiced at once unless onCardEffectResolve
    // will do it, or the effect would be heard twice.
    AudioMgr.inst.playDub(isGreat ? 'usecard_legend' : 'usecard_normalbuild')
  } else if (!heardLater.includes(card.tmplId)) AudioMgr.inst.playDub(`effect_card_${card.tmplId}`)
}
