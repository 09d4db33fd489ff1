/*
 * Shows a skin's story and its voice lines on two tabs. The show method fills in the story,
 * collects the lines and sets up the tabs; after that onTabChanged switches between the two nodes
 * and has the rows built when the voice tab is first opened.
 */
import { HeroDataMgr } from '#common/tables/HeroDataMgr'
import { words_ch } from '#common/texts/words_ch'
import { AudioMgr } from '#core/AudioMgr'
import type { Node } from '#engine'
import type { StoryViewComp } from '#features/collection/StoryViewComp'
import type { TabGroup } from '#ui/controls/choices/TabGroup'
import type { ListViewCtrl } from '#ui/lists/ListViewCtrl'
import { createPrefabNode } from '#ui/prefabs/createPrefabNode'
import { BaseWindow } from '#ui/windows/BaseWindow'
import { DubItemView } from './DubItemView'
import { type DubLine, dubLinesOf } from './dubLines'

enum Tab {
  story,
  dub,
}

/** What is told of a skin, and what it says itself. */
export class StorySkinWin extends BaseWindow {
  override hideBanner = true
  tabGroup!: TabGroup
  listViewCtrl!: ListViewCtrl
  story!: StoryViewComp
  dubNode!: Node
  private lines: DubLine[] = []

  override show(skinId: number): void {
    super.show()
    const skin = HeroDataMgr.getHeroSkinData(skinId)
    if (skin) this.story.show(skin.StoryTitle, skin.Story)
    this.lines = dubLinesOf(skinId)
    // Listens before init, so that a change reported while the tabs are being set up is not
    // missed.
    this.tabGroup.node.on('onTabChanged', this.onTabChanged, this)
    const tabs = [{ label: words_ch.skin_story, value: Tab.story }]
    // A skin without lines gets the story tab alone.
    if (this.lines.length > 0) tabs.push({ label: words_ch.skin_dub, value: Tab.dub })
    this.tabGroup.init(tabs, 0, false)
  }

  private onTabChanged(tab: Tab): void {
    this.story.node.active = tab === Tab.story
    this.dubNode.active = tab === Tab.dub
    // An empty list means that the rows are not built yet; later visits find them there and leave
    // them.
    if (tab === Tab.dub && this.listViewCtrl.items.length === 0) this.listLines()
  }

  private listLines(): void {
    for (const { row, spellId } of this.lines) {
      const item = createPrefabNode('prefabs/win/illustratedbook/dubItem')
      if (!item) return
      // 920 is the width that the dubItem layout gives its row.
      item.need(DubItemView).setData(row, spellId, 920)
      this.listViewCtrl.addItem(item, null, true)
    }
    this.listViewCtrl.resizeContent()
  }

  override onDestroy(): void {
    super.onDestroy()
    // A voice line still playing would otherwise sound on after the window is gone.
    AudioMgr.inst.stopEffect()
  }
}

declare module '#ui/windows/WindowKeys' {
  interface WindowArgs {
    'prefabs/win/illustratedbook/storySkinWin': Parameters<StorySkinWin['show']>
  }
}
