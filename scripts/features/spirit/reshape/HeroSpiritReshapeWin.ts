/*
 * Lists the spirits that a given one may turn into and shows the chosen one in full on the rest of
 * the window. The kind comes in through show; redraw sets the filter boxes and rebuilds the list,
 * and that ends in choose, which fills the picture, the name, the spells and the story. A tap on a
 * card goes straight to choose, so the list is not rebuilt for it. The tabs only switch between
 * two views that are both kept filled.
 */
import { HeroSpiritDataMgr } from '#common/tables/HeroSpiritDataMgr'
import { words_ch } from '#common/texts/words_ch'
import { AudioMgr } from '#core/AudioMgr'
import { GameCore } from '#core/GameCore'
import { UserDataMgr } from '#core/player/UserDataMgr'
import { type Label, type Node, node, type Sprite } from '#engine'
import type { HeroSpiritStoryComp } from '#features/spirit/detail/HeroSpiritStoryComp'
import { HeroSpiritSkillsItem } from '#features/spirit/tiles/HeroSpiritSkillsItem'
import type { CheckBox } from '#ui/controls/choices/CheckBox'
import type { TabGroup } from '#ui/controls/choices/TabGroup'
import type { ListViewCtrl } from '#ui/lists/ListViewCtrl'
import { createHeroSpiritItem, createHeroSpiritSkillItem } from '#ui/prefabs/widgetFactories'
import type { RuntimeImg } from '#ui/runtime/RuntimeImg'
import { HeroSpiritItem } from '#ui/tiles/spirits/HeroSpiritItem'
import { BaseWindow } from '#ui/windows/BaseWindow'

enum Page {
  Skill = 0,
  Story = 1,
}

const cell = { w: 168, h: 263 }
const cardHeight = 338

/** Who may come of a spirit that is reshaped, and what they know in the end. */
export class HeroSpiritReshapeWin extends BaseWindow {
  override isFullScreen = true
  override hideBanner = true
  override black = 'popup/bg/bg/spriteFrame'
  ground!: RuntimeImg
  tabGroup!: TabGroup
  heroImg!: RuntimeImg
  heroSpiritName!: Label
  heroSpiritQuialty!: Sprite
  skillCtrl!: ListViewCtrl
  spiritCtrl!: ListViewCtrl
  storyView!: Node
  skillView!: Node
  ownBox!: CheckBox
  allBox!: CheckBox
  story!: HeroSpiritStoryComp
  lbMaxLevel!: Label
  ruleNode!: Node
  /**
   * Config id of the spirit to be reshaped, which is itself kept out of the list.
   */
  private kind = 0
  private showsAll = true
  /**
   * The cards now in the list; choose walks them to move the selection.
   */
  private cards: HeroSpiritItem[] = []
  /**
   * Config id of the spirit on show. 0 is in no list, so the next redraw takes the first card
   * instead.
   */
  private chosen = 0

  /**
   * The kind is kept first, since filterHero looks up everything by it. Updates and deletions of
   * spirits ask for a redraw, because they can change whom the player has.
   */
  override show(kind: number): void {
    this.kind = kind
    this.redrawOn(GameCore.NOTIFY_UPDATESPIRIT, GameCore.NOTIFY_DELETESPIRIT)
    super.show()
  }

  override init(): void {
    this.spiritCtrl.initListCtrl(cell.w, cell.h)
    // Attached ahead of tabGroup.init, so that a change raised while the tabs are set up would
    // already reach drawPage.
    this.tabGroup.node.on('onTabChanged', this.drawPage, this)
    this.tabGroup.init([
      { label: words_ch.herospiritshape1, value: Page.Skill },
      { label: words_ch.herospiritshape2, value: Page.Story },
    ])
    // Anywhere in the window, also on what answers to the touch itself.
    this.node.on('capture:touch-end', this.hideRules, this)
    this.redraw()
  }

  /**
   * Both boxes follow from showsAll, so after a redraw exactly one of them is ticked.
   */
  protected override redraw(): void {
    this.allBox.selected = this.showsAll
    this.ownBox.selected = !this.showsAll
    this.filterHero(this.showsAll)
  }

  /** All others who may come, or only those of them whom the player has not. */
  private filterHero(showsAll: boolean): void {
    // The candidates hang on the rarity, not on the single spirit. An unknown kind counts as
    // rarity 0, and a rarity without data gives an empty list, so the window then shows no cards
    // instead of failing.
    const rarity = HeroSpiritDataMgr.getHeroSpiritData(this.kind)?.Rare ?? 0
    const { spiritData } = UserDataMgr
    const kinds = (HeroSpiritDataMgr.getRareData(rarity)?.ReshapeSpiritId ?? []).filter(
      id => id !== this.kind && (showsAll || !spiritData.getSpiritNumById(id)),
    )
    this.spiritCtrl.removeAllItems()
    // card puts each view into the list as it makes it, so the old ones must be gone by now. A
    // null from it becomes an empty array, which flatMap drops.
    this.cards = kinds.flatMap(id => this.card(id) ?? [])
    this.spiritCtrl.resizeContent()
    // An empty list leaves whom the player looked at before.
    if (kinds.length) this.choose(kinds.includes(this.chosen) ? this.chosen : kinds[0]!)
  }

  /**
   * Makes one card and wraps it in a cell that takes the touch. The card is drawn 338 high and the
   * cell is 263, so the scale is 263 / 338, about 0.78. Returns null, and adds nothing, if the
   * view cannot be made.
   */
  private card(id: number): HeroSpiritItem | null {
    const view = createHeroSpiritItem()?.need(HeroSpiritItem)
    if (!view) return null
    Object.assign(view, { heroId: id, isOwn: UserDataMgr.spiritData.getSpiritNumById(id) > 0 })
    view.node.scale = cell.h / cardHeight
    view.seenAt = view.node.scale
    const place = node(`spirit_${id}`, cell, view.node)
    place.on('touch-end', () => this.onCardClick(id))
    this.spiritCtrl.addItem(place)
    return view
  }

  private onCardClick(id: number): void {
    AudioMgr.inst.playClick()
    this.choose(id)
  }

  /**
   * Marks the card and fills the page for this spirit. The level is the highest his rarity allows,
   * so the spells appear as he knows them in the end. Without config for the id the mark moves,
   * but the page keeps its former content.
   */
  private choose(id: number): void {
    this.chosen = id
    for (const card of this.cards) card.selected = card.heroId === id
    const conf = HeroSpiritDataMgr.getHeroSpiritData(id)
    if (!conf) return
    const level = HeroSpiritDataMgr.getMaxLevel(conf.Rare)
    this.ground.load(`herospirit_night/${id}`)
    this.heroImg.loadByHeroSpiritFullSkin(id)
    this.heroSpiritName.text = conf.Name
    this.heroSpiritQuialty.picture = `base/quality/rare_${conf.Rare}`
    this.lbMaxLevel.text = `Lv.${level}`
    this.story.heroConfigId = id
    this.skillCtrl.removeAllItems()
    for (const spellConfigId of HeroSpiritDataMgr.getSpiritSpells(id, level)) {
      const row = createHeroSpiritSkillItem()?.need(HeroSpiritSkillsItem)
      if (!row) continue
      // Object.assign writes in the order given, and setting spellConfigId is what fills the row,
      // so it comes last. isLock is left false, hence no unlock condition is shown, and isPreview
      // false hides the button to the further steps.
      Object.assign(row, { level, isPreview: false, spellConfigId })
      this.skillCtrl.addItem(row.node, null, true)
    }
    this.skillCtrl.resizeContent()
  }

  private drawPage(): void {
    const isStory = this.tabGroup.selectedValue === Page.Story
    this.storyView.active = isStory
    this.skillView.active = !isStory
  }

  /** 0: only whom the player has not yet. */
  selectCheckbox(all: number): void {
    // This reads as (all > 0) === this.showsAll, since > binds tighter than ===. While all are
    // shown, 1 stops here and 0 goes on.
    if (all > 0 === this.showsAll) return
    this.showsAll = all > 0
    // Forgetting the choice makes the redraw start at the first card, even if the former one is in
    // the new list too.
    this.chosen = 0
    this.redraw()
  }

  clickRuleView(): void {
    this.ruleNode.active = !this.ruleNode.active
  }

  /**
   * If this hid the rules at once, the button's click would find them closed and open them again.
   * With the delay the click closes them and the next frame merely repeats it. While they are
   * closed nothing is put off, so the tap that opens them is not undone.
   */
  private hideRules(): void {
    // The button that opens them answers to the same touch, later.
    if (this.ruleNode.active) this.nextFrame(() => (this.ruleNode.active = false))
  }
}

/**
 * The arguments are derived from show, so a change to its parameters carries over to this entry.
 */
declare module '#ui/windows/WindowKeys' {
  interface WindowArgs {
    'adventure/prefabs/herospirit/heroSpiritReshapeWin': Parameters<HeroSpiritReshapeWin['show']>
  }
}
