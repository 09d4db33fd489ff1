import { FunctionId } from '#common/GameEnum'
import { HeroDataMgr } from '#common/tables/HeroDataMgr'
import type { HeroCardConfRow } from '#common/tables/rows'
import { SpellDataMgr } from '#common/tables/SpellDataMgr'
import { UserConfMgr } from '#common/tables/UserConfMgr'
import { StringUtils } from '#common/texts/StringUtils'
import { words_ch } from '#common/texts/words_ch'
import { GameCore } from '#core/GameCore'
import { UserDataMgr } from '#core/player/UserDataMgr'
import { Align, type Label, type Node, type RichText, type Sprite, tween } from '#engine'
import type { AttributeView } from '#features/collection/AttributeView'
import type { gamedef } from '#schema/messages'
import type { TabGroup } from '#ui/controls/choices/TabGroup'
import type { ListViewCtrl } from '#ui/lists/ListViewCtrl'
import { EfeMgr } from '#ui/scene/EfeMgr'
import { createSpellBlock, frameSpell } from '#ui/tiles/cards/spellBlock'
import { HeroPage } from './HeroPage'
import type { HeroRefineView } from './HeroRefineView'
import { defaultsOf, maximaOf, valuesOf } from './heroValues'

enum Mode {
  pvp = 1,
  pve,
}
/** Above what crafting costs. */
const craftTop = -276
/** From the end of the main skill down to the middle of the headline below it. */
const headlineGap = 24
/** In matches all gods are measured by the same bar. */
const maxInMatches = 15

/** A god's values and skills. In matches everybody's are the same; in adventures they are the player's own. */
export class HeroAttributeComp extends HeroPage {
  tabGruop!: TabGroup
  force!: Sprite
  rareIcon!: Node
  atkLabel!: Label
  hpLabel!: Label
  attriSpellLabel!: RichText
  spellContainer!: ListViewCtrl
  /** All that is told of the skills; refining takes some of its room. */
  skills!: Node
  headline!: Node
  attributeViewSte!: AttributeView
  attributeViewInt!: AttributeView
  attributeViewSpeed!: AttributeView
  progressWidth = 0
  attriInfoNode!: Node
  refineView!: HeroRefineView
  notOwnNode!: Node
  showOwnStatu = true
  /** Told by the workshop, which needs this page itself. */
  static designOf: (designId: number) => gamedef.WorkshopHeroInfo | undefined = () => undefined
  private design: gamedef.WorkshopHeroInfo | null = null
  /** Below the last row of skills, unless nothing stands there. */
  skillsEnd = craftTop
  private _heroId = 0
  private listHeight = 0

  /** The values of a design take the place of the god's; named before him. */
  set designId(id: number) {
    this.design = HeroAttributeComp.designOf(id) ?? null
  }

  override set heroId(heroId: number) {
    this._heroId = heroId
    this.writeHeader()
    this.tabGruop.node.on('onTabChanged', this.updateAttriviewByMode, this)
    this.tabGruop.init([{ label: words_ch.heroAttriTab, value: Mode.pvp }], 0, false)
    GameCore.on(GameCore.NOTIFY_UPDATE_EXP, this.addAdventureTab, this)
    this.addAdventureTab()
  }

  /** The player's level counts: the lobby opens features later, when no window covers it any more. */
  private addAdventureTab(): void {
    const isReached = GameCore.myUserData.level >= UserConfMgr.getFunctionOpenLevel(FunctionId.ADVENTURE)
    if (isReached && !this.design) this.tabGruop.addTab({ label: words_ch.heroAttriTab2, value: Mode.pve }, false)
  }

  private get hero(): HeroCardConfRow | undefined {
    return HeroDataMgr.getHeroCard(this._heroId)
  }

  private writeHeader(): void {
    const { hero, design } = this
    if (!hero) return
    const { hp = hero.Hp, atk = hero.Atk, main_stats = 0 } = design?.hero_base_data ?? {}
    this.force.picture = `base/baseui/force_${hero.Force}`
    this.hpLabel.text = StringUtils.Format(words_ch.herodetail_hp, Number(hp))
    this.atkLabel.text = StringUtils.Format(words_ch.herodetail_atk, Number(atk))
    const mainSpell = design ? SpellDataMgr.getMainStatSpellId(main_stats) : (hero.MainStatSpellId ?? 0)
    this.attriSpellLabel.text = SpellDataMgr.getSpellPromptData(mainSpell)?.Desc ?? ''
    this.rareIcon.destroyChildren()
    if (!design && HeroDataMgr.isSuperRare(hero)) EfeMgr.playUltraEff(EfeMgr.card_quality_highest, this.rareIcon)
    this.spellContainer.removeAllItems()
    const sayings = new Map(design?.spells.map(({ spell_id, intro }) => [spell_id, intro]))
    for (const id of design?.spell_ids ?? hero.SpellIds ?? []) {
      const block = createSpellBlock(id, 448, 36, sayings.get(id))
      if (block) this.spellContainer.addItem(frameSpell(block, id), null, true)
    }
    this.spellContainer.resizeContent()
  }

  private get belowMainSkill(): number {
    const { y, height } = this.attriSpellLabel.node
    return y - height - headlineGap - this.headline.y
  }

  /** Their last row must not lie on what stands below them. */
  private fitSkills(): void {
    const { node } = this.spellContainer
    this.listHeight ||= node.height
    const top = node.y + node.height / 2
    const isWhole = !this.design && UserDataMgr.heroData.hasHero(this._heroId)
    node.height = isWhole ? this.listHeight : this.skills.y + top - this.skillsEnd
    node.y = top - node.height / 2
    Align.applyBelow(node)
  }

  // Values

  override updateView(): void {
    this.updateAttriviewByMode()
  }

  /** Without a mode, as the tabs say. */
  updateAttriviewByMode(mode = 0): void {
    const { hero, design } = this
    if (!hero) return
    const own = UserDataMgr.heroData.getHeroById(this._heroId)
    const isAdventure = !design && (mode || this.tabGruop.selectedValue) === Mode.pve
    const canRefine = isAdventure && !!own
    this.notOwnNode.active = !design && !own && this.showOwnStatu
    this.attriInfoNode.active = !canRefine
    this.refineView.node.active = canRefine
    this.skills.y = canRefine ? 0 : Math.min(52, this.belowMainSkill)
    this.fitSkills()
    if (canRefine) this.refineView.heroId = this._heroId
    else this.showValues(hero, design, isAdventure)
  }

  /** Those of a design are measured by what its god can reach, as in adventures. */
  private showValues(hero: HeroCardConfRow, design: gamedef.WorkshopHeroInfo | null, isAdventure: boolean): void {
    const designed = design?.hero_base_data
    const values = designed ? valuesOf(designed) : defaultsOf(hero.Id)
    const most = design || isAdventure ? maximaOf(hero.Id) : undefined
    const text = isAdventure ? words_ch.attribute_pveinfo : words_ch.attribute_pvpinfo
    const rows = [this.attributeViewSte, this.attributeViewInt, this.attributeViewSpeed]
    for (const [stat, row] of rows.entries()) {
      const value = values[stat] ?? 0
      const max = most?.[stat] ?? maxInMatches
      // A design has a main one of its own.
      row.initView(design ? {} : hero, stat, designed?.main_stats)
      row.attributeValue.text = StringUtils.Format(text, value, max)
      row.progress.width = 0
      tween(row.progress)
        .to(0.1, { width: this.progressWidth * Math.min(1, value / (max || 1)) })
        .start()
    }
  }
}

/** The agreed name. */
export { HeroAttributeComp as heroAttributeComp }
