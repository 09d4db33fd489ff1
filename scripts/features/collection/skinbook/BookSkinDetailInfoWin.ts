/*
 * Shows one skin of a collection in full, with its story, voice lines, the other skins of its hero
 * and, if it is not owned, a way to compose it. The show method fills in what stays the same once
 * and then calls redraw, which renews the wardrobe and the compose part. Updates of skins or
 * heroes lead to redraw again, and both of its steps work from _skinId.
 */
import { HeroDataMgr } from '#common/tables/HeroDataMgr'
import { AudioMgr } from '#core/AudioMgr'
import { GameCore } from '#core/GameCore'
import { UserDataMgr } from '#core/player/UserDataMgr'
import type { Label, Sprite } from '#engine'
import type { ComposeViewComp } from '#features/collection/craft/ComposeViewComp'
import { DubItemView } from '#features/collection/skin/DubItemView'
import { dubLinesOf } from '#features/collection/skin/dubLines'
import { SkinListItem } from '#features/collection/skin/SkinListItem'
import { skinsOf } from '#features/collection/skin/skinsOf'
import { gameconf } from '#schema/messages'
import type { CheckBox } from '#ui/controls/choices/CheckBox'
import type { ListViewCtrl } from '#ui/lists/ListViewCtrl'
import { createPrefabNode } from '#ui/prefabs/createPrefabNode'
import type { RuntimeImg } from '#ui/runtime/RuntimeImg'
import { BaseWindow } from '#ui/windows/BaseWindow'

/** Room for the bar beside a list. */
const besideBar = 16

/** A skin of a collection, with its story and its voice. */
export class BookSkinDetailInfoWin extends BaseWindow {
  override isFullScreen = true
  override black = 'popup/bg/bg/spriteFrame'
  bgImg!: RuntimeImg
  qualityIcon!: Sprite
  forceIcon!: Sprite
  skinName!: Label
  bookName!: Label
  composeComp!: ComposeViewComp
  tabStory!: CheckBox
  tabDub!: CheckBox
  stroyLabel!: Label
  /** All skins of the same god. */
  wardrobe!: ListViewCtrl
  dubNode!: ListViewCtrl
  private _skinId = 0

  override show(bookId: number, skinId: number): void {
    super.show()
    this.redrawOn(GameCore.NOTIFY_UPDATESKIN, GameCore.NOTIFY_UPDATEHERO)
    // Set before the first redraw, which reads it.
    this._skinId = skinId
    this.bookName.text = HeroDataMgr.getSkinCollectionData(bookId)?.Name ?? ''
    const skin = HeroDataMgr.getHeroSkinData(skinId)
    if (!skin) return
    this.bgImg.loadFullSkinById(skinId, true)
    // Breaks the name at its first dot, which gets a line of its own: 'A·B' becomes the three
    // lines 'A', '·' and 'B'.
    this.skinName.text = skin.Name.replace('·', '\n·\n')
    this.qualityIcon.picture = HeroDataMgr.getSkinQualityRes(skin.Quality)
    this.forceIcon.picture = `base/baseui/force_${HeroDataMgr.getHeroCard(skin.HeroId)?.Force}`
    this.stroyLabel.text = skin.Story ?? ''
    // With true, a skin without a voice takes its speaker from getDubHeroId and not from
    // getHeroSkinId.
    for (const { row, spellId } of dubLinesOf(skinId, true)) {
      const item = createPrefabNode('prefabs/win/illustratedbook/dubItem')
      if (!item) break
      // Narrower than the 436 of the voice list, which leaves 20 beside the row.
      item.need(DubItemView).setData(row, spellId, 416)
      this.dubNode.addItem(item, null, true)
    }
    this.dubNode.resizeContent()
    this.select(this.tabStory)
    this.redraw()
  }

  protected override redraw(): void {
    this.showWardrobe(HeroDataMgr.getSkinFirstHero(this._skinId) ?? 0)
    this.updateCompose()
  }

  private showWardrobe(heroId: number): void {
    // Runs on each redraw, so the old block has to go before a new one is added.
    this.wardrobe.removeAllItems()
    const block = createPrefabNode('prefabs/win/illustratedbook/skinListItem')
    if (!block) return
    const { width, scale } = this.wardrobe.node
    // The list is laid out larger and then scaled down, so its own width counts here: at a scale
    // of 0.875 it is 490 / 0.875 = 560, and the block gets 544. Width must be set before
    // showHeroSkins, which copies it to the grid.
    block.width = width - besideBar
    // The assignment puts seenAt on the component and returns it, so the value is there when the
    // tiles are created and take it over.
    Object.assign(block.need(SkinListItem), { seenAt: scale }).showHeroSkins(heroId, skinsOf(heroId))
    this.wardrobe.addItem(block, SkinListItem, true)
    this.wardrobe.resizeContent()
  }

  tabClick(tab: CheckBox): void {
    this.select(tab)
  }

  private select(tab: CheckBox): void {
    for (const one of [this.tabStory, this.tabDub]) one.selected = one === tab
    // Story and wardrobe share a tab and are shown and hidden together.
    for (const { node } of [this.stroyLabel, this.wardrobe]) node.active = tab === this.tabStory
    this.dubNode.node.active = tab === this.tabDub
  }

  private updateCompose(): void {
    // A skin that getSkin does not find counts as missing, and just then is the compose part
    // shown. After the skin is gained, the next redraw hides it.
    const isMissing = !UserDataMgr.skinData.getSkin(this._skinId)
    this.composeComp.node.active = isMissing
    if (!isMissing) return
    // The category is in place before showSkinCompose runs.
    this.composeComp.category = gameconf.RecruitCategoryType.RCTSkin
    this.composeComp.showSkinCompose(this._skinId)
  }

  override onDestroy(): void {
    super.onDestroy()
    // Ends a voice line that is still playing when the window goes.
    AudioMgr.inst.stopEffect()
  }
}

declare module '#ui/windows/WindowKeys' {
  interface WindowArgs {
    'prefabs/win/collectionbook/bookSkinDetailInfoWin': Parameters<BookSkinDetailInfoWin['show']>
  }
}
