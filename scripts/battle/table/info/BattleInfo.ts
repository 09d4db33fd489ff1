import type { Spell } from '#battle/spells/Spell'
import { BattleMgr } from '#battle/state/BattleMgr'
import type { Card } from '#battle/state/cards/Card'
import type { RecordData } from '#battle/state/RecordData'
import type { RoleData } from '#battle/state/roles/RoleData'
import type { RecordWordsView } from '#battle/table/record/RecordWordsView'
import { CardDataMgr } from '#common/tables/CardDataMgr'
import { StringUtils } from '#common/texts/StringUtils'
import { words_ch } from '#common/texts/words_ch'
import type { logicmsg } from '#schema/messages'
import { Banners } from './Banners'
import type { DamageView } from './DamageView'
import type { HeroSpellView } from './HeroSpellView'
import type { MainAttriView } from './MainAttriView'

type Targets = readonly Pick<logicmsg.TargetData, 'target_id'>[]

/** So many characters a name and the dashes on one of its sides take up together. */
const nameAndDashes = 18

/** What tells the player about the battle: banners, the record, and explanations of his hero. */
export class BattleInfo extends Banners {
  recordView!: RecordWordsView
  heroSpellView!: HeroSpellView
  attriView: MainAttriView | null = null
  damageView: DamageView | null = null

  // The record

  private record(line: RecordData): void {
    if (!this.isReplay) this.recordView.addRecord(line)
  }

  addRecord(roleId: number, text: string, cause?: string, otherId?: number): void {
    this.record({ srcRoleId: roleId, tarRoleId: otherId, desc: text, cause })
  }

  addRecordSpell(sourceId: number, targets: Targets, _spell: Spell, _effect: number, text: string): void {
    this.record({ srcRoleId: sourceId, tarRoleId: targets[0]?.target_id ?? 0, desc: text })
  }

  addRecordUseCard(sourceId: number, targets: Targets, _card: Card, text: string): void {
    this.record({ srcRoleId: sourceId, tarRoleId: targets[0]?.target_id ?? 0, desc: text })
  }

  addRecordUpdateHp(sourceId: number, targetId: number, text: string, cause = ''): void {
    this.record({ srcRoleId: sourceId, tarRoleId: targetId, desc: text, cause })
  }

  addRecordMoveCard(line: RecordData): void {
    this.record(line)
  }

  addRecordJudgeCard(role: RoleData | null, card: Card, spell: Spell | null, verdict?: string): void {
    if (!role || !spell) return
    const text = CardDataMgr.getCardRichText(card)
    const line = StringUtils.Format(words_ch.recordJudgeResult, role.heroNameDesc, spell.spellName, text)
    this.addRecord(role.id, line, verdict)
  }

  addRecordPhaseBegin({ id, heroNameDesc }: RoleData): void {
    const dashes = words_ch.recordLine.repeat(Math.max(0, nameAndDashes - heroNameDesc.length))
    const desc = StringUtils.Format(words_ch.recordPhaseBegin, dashes, heroNameDesc)
    this.record({ srcRoleId: id, desc, alignCenter: true })
  }

  showRecord(): void {
    this.recordView.active = !this.recordView.node.active
  }

  hideRecord(): void {
    this.recordView.active = false
  }

  // Explanations

  initAttriView(role: RoleData): void {
    if (!role.isSelf || !this.attriView) return
    this.attriView.active = true
    this.attriView.init(role.heroData)
  }

  updateComboView(): void {
    this.attriView?.udpateComboView()
  }

  /** For scripted lessons. */
  updateComboViewGuide(enabled: boolean, count = 0): void {
    if (!this.attriView) return
    this.attriView.active = true
    this.attriView.updateComboViewGuide(enabled, count)
  }

  hideComboPrompt(): void {
    this.attriView?.hideComboPrompt()
  }

  hideComboAndMainAttri(): void {
    if (this.attriView) this.attriView.active = false
  }

  updateHeroSpellViewVisible(visible: boolean): void {
    this.heroSpellView.active = visible
  }

  updateDamageView(): void {
    if (!this.damageView) return
    this.damageView.node.active = true
    this.damageView.damage = BattleMgr.selfRole?.damagePerRound ?? 0
    this.damageView.updateView()
  }

  hideDamageView(): void {
    if (this.damageView) this.damageView.node.active = false
  }
}
