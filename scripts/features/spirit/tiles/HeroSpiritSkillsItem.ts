import { HeroSpiritDataMgr } from '#common/tables/HeroSpiritDataMgr'
import { StringUtils } from '#common/texts/StringUtils'
import { words_ch } from '#common/texts/words_ch'
import { Component, type Node, type RichText, type Sprite } from '#engine'
import { centred, describeStep, spellTitle } from '#ui/describe/spiritSpells'

/** Expedition, treasury, battle. */
const signs = ['', 'compass', 'chest', 'crossed-swords']
/** The title, and what is free above and below. */
const frameHeight = 43

/** A row that tells what a spell does at one of its steps. */
export class HeroSpiritSkillsItem extends Component {
  lbSkillTitle!: RichText
  lbUnLockCondition!: RichText
  lbSkillDesc!: RichText
  sign!: Sprite
  /** Leads to the further steps. */
  preview!: Node
  level = 0
  /** To be set before the spell. */
  isLock = false
  private spellId = 0

  set isPreview(isPreview: boolean) {
    this.preview.active = isPreview
  }

  get spellConfigId(): number {
    return this.spellId
  }
  set spellConfigId(id: number) {
    const spell = this.take(id)
    if (!spell) return
    const { LevelReq = 0, Name, Desc = '' } = spell
    this.lbUnLockCondition.text = this.isLock ? centred(StringUtils.Format(words_ch.herospiritlockspell, LevelReq)) : ''
    this.lbSkillTitle.text = this.isLock ? `<b>${Name}</b>` : spellTitle(id, words_ch.herospirit_title1)
    this.describe(Desc)
  }

  /** Among all steps of the spell. */
  updatePreviewTitle(): void {
    this.lbSkillTitle.text = spellTitle(this.spellId, words_ch.herospirit_title)
  }

  /** What a level-up has made of the spell. */
  updateUpgradeItem(id: number, formerId: number): void {
    const spell = this.take(id)
    if (!spell) return
    const levelOf = (spellId: number) => HeroSpiritDataMgr.getSpiritSpellData(spellId)?.LevelReq ?? 0
    this.lbSkillTitle.text =
      id === formerId
        ? spellTitle(id, words_ch.herospirit_title1)
        : spellTitle(id, words_ch.herospirit_uptitle, levelOf(formerId), levelOf(id))
    this.isPreview = false
    this.describe(describeStep(id, formerId))
  }

  private take(id: number) {
    const spell = HeroSpiritDataMgr.getSpiritSpellData(id)
    if (!spell || !HeroSpiritDataMgr.getSpiritSpellPrompt(id)) return null
    this.spellId = id
    this.sign.picture = `kit/round_${signs[spell.SpellType] ?? ''}`
    return spell
  }

  private describe(text: string): void {
    this.lbSkillDesc.text = text
    this.onChildren()
  }

  /** A smaller window shows larger letters. */
  override onChildren(): void {
    if (this.lbSkillDesc.text) this.node.height = this.lbSkillDesc.node.height + frameHeight
  }
}
