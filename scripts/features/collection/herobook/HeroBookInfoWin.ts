/*
 * Shows one collection as a ring of heads together with a large view of the chosen god. Opening it
 * looks the collection up by its id, hands the quests to the rewards and the gods to the ring, and
 * then paints the ring's current choice. Later the same painting runs again when the ring reports
 * a new index, or when a hero or quest event asks for a redraw.
 */
import { HeroDataMgr } from '#common/tables/HeroDataMgr'
import { words_ch } from '#common/texts/words_ch'
import { GameCore } from '#core/GameCore'
import { UserDataMgr } from '#core/player/UserDataMgr'
import type { Label, Node, Sprite } from '#engine'
import type { ComposeViewComp } from '#features/collection/craft/ComposeViewComp'
import { questEvents } from '#features/quest/data/questEvents'
import type { QuestRewards } from '#features/quest/rewards/QuestRewards'
import { gameconf } from '#schema/messages'
import type { NumLabel } from '#ui/controls/labels/NumLabel'
import { showStats } from '#ui/describe/attributes'
import { landOf } from '#ui/describe/landOf'
import type { ListViewCtrl } from '#ui/lists/ListViewCtrl'
import type { RuntimeImg } from '#ui/runtime/RuntimeImg'
import { EfeMgr } from '#ui/scene/EfeMgr'
import { createSpellBlock, frameSpell } from '#ui/tiles/cards/spellBlock'
import { BaseWindow } from '#ui/windows/BaseWindow'
import type { HeroSlideComp } from './HeroSlideComp'

/** One collection: its gods, and what it brings to have them all. */
export class HeroBookInfoWin extends BaseWindow {
  override isFullScreen = true
  override black = 'popup/bg/bg/spriteFrame'
  override banner_itemIds = [GameCore.heroItemId]
  land!: Sprite
  heroImg!: RuntimeImg
  rareNode!: Node
  heroName!: Label
  forceIcon!: Sprite
  spellContainer!: ListViewCtrl
  strengthSp!: Sprite
  speedSp!: Sprite
  intellectSp!: Sprite
  strengthLabel!: NumLabel
  speedLabel!: NumLabel
  intellectLabel!: NumLabel
  atkLabel!: Label
  hpLabel!: Label
  bookName!: Label
  composeComp!: ComposeViewComp
  heroSlider!: HeroSlideComp
  questRewards!: QuestRewards

  override show(bookId: number): void {
    super.show()
    this.redrawOn(GameCore.NOTIFY_UPDATEHERO, ...questEvents)
    const book = HeroDataMgr.getHeroCollectionData(bookId)
    this.bookName.text = book?.Name ?? ''
    this.questRewards.questIds = book?.QuestIds ?? []
    // A collection without gods still shows its name and its rewards, but the ring is not filled
    // and gets no listener.
    if (!book?.HeroIds?.length) return
    this.heroSlider.setData(book.HeroIds)
    // The call after this one paints the first god, so the window does not depend on the ring
    // reporting an index while it is filled.
    this.heroSlider.node.on('indexChanged', this.updateView, this)
    this.updateView()
  }

  /**
   * Called without an id, as show and redraw do, it takes whoever the ring has selected.
   */
  private updateView(id = this.heroSlider.selectHeroId): void {
    const hero = HeroDataMgr.getHeroCard(id)
    // An id without a card leaves the god before him standing.
    if (!hero) return
    this.land.picture = `deck/land_${landOf(hero.Force)}`
    this.heroImg.loadByHeroId(id, true, 'hero_transparent/')
    this.heroName.text = hero.Name
    this.forceIcon.picture = `base/baseui/force_${hero.Force}`
    const { strengthSp, strengthLabel, speedSp, speedLabel, intellectSp, intellectLabel } = this
    showStats(hero, [strengthSp, strengthLabel], [speedSp, speedLabel], [intellectSp, intellectLabel])
    this.atkLabel.text = words_ch.atk + hero.Atk
    this.hpLabel.text = words_ch.hp + hero.Hp
    // Emptied at each painting, since a god who is not super rare must not keep the effect of the
    // one before.
    this.rareNode.destroyChildren()
    if (HeroDataMgr.isSuperRare(hero)) EfeMgr.playUltraEff(EfeMgr.card_quality_highest, this.rareNode)
    // Rebuilt from nothing, or each redraw would append the same skills once more.
    this.spellContainer.removeAllItems()
    for (const spellId of hero.SpellIds ?? []) {
      // A skill for which no block can be made is left out, and the others keep their order.
      const block = createSpellBlock(spellId, 380)
      if (block) this.spellContainer.addItem(frameSpell(block, spellId), null, true)
    }
    this.spellContainer.resizeContent()
    this.updateCompose(id)
  }

  /** Who is lent can be made as well. */
  private updateCompose(heroId: number): void {
    const isMissing = !UserDataMgr.heroData.hasHero(heroId)
    this.composeComp.node.active = isMissing
    // For a god who is there the view is only hidden; its category and its content are set for a
    // missing one.
    if (!isMissing) return
    this.composeComp.category = gameconf.RecruitCategoryType.RCTHero
    this.composeComp.showHeroCompose(heroId)
  }

  protected override redraw(): void {
    this.updateView()
    // Chests and ring are refreshed as well, because the heads of missing gods are grey and a new
    // god changes that.
    this.questRewards.updateView()
    this.heroSlider.updateView()
  }
}

declare module '#ui/windows/WindowKeys' {
  interface WindowArgs {
    'prefabs/win/collectionbook/heroBookInfoWin': Parameters<HeroBookInfoWin['show']>
  }
}
