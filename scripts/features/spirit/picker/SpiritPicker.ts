import { words_ch } from '#common/texts/words_ch'
import { AudioMgr } from '#core/AudioMgr'
import { UserDataMgr } from '#core/player/UserDataMgr'
import { Component } from '#engine'
import { HeroSpiritDataMgr } from '#features/spirit/data/HeroSpiritDataMgr'
import { bySortIndex } from '#features/spirit/data/order'
import { rarityChoices } from '#features/spirit/data/rarities'
import { HeroSpiritHeadItem } from '#features/spirit/tiles/HeroSpiritHeadItem'
import type { ComboBox } from '#ui/controls/choices/ComboBox'
import type { ListViewCtrl } from '#ui/lists/ListViewCtrl'
import { createPrefabNode } from '#ui/prefabs/createPrefabNode'

const head = { w: 116, h: 120 }

/**
 * The heads of the player's spirits, by rarity. Whoever is away can be seen, but not chosen: 'picked' (spirit id) on its
 * node for a tap on anybody else, and 'listed' after the heads were made anew. Its owner marks who is chosen.
 */
export class SpiritPicker extends Component {
  rareBox!: ComboBox
  spiritCtrl!: ListViewCtrl
  private heads: HeroSpiritHeadItem[] = []

  /** Call once. */
  init(): void {
    this.spiritCtrl.initListCtrl(head.w, head.h)
    this.rareBox.node.on('selectedChanged', () => this.fill(true), this)
    this.rareBox.init(words_ch.spirit_qualityName, rarityChoices)
  }

  /** After the stores were told something new. */
  redraw(): void {
    const shown = this.heads.map(({ spiritId }) => spiritId).join()
    if (shown !== this.spirits.map(({ id }) => id).join()) this.fill(false)
    else for (const each of this.heads) each.redraw()
  }

  private get spirits() {
    const rarity = this.rareBox.selectedValue
    return UserDataMgr.spiritData.spirit
      .filter(({ hero_spirit_id: id }) => rarity <= 0 || HeroSpiritDataMgr.getHeroSpiritData(id)?.Rare === rarity)
      .sort(bySortIndex)
  }

  private fill(fromTop: boolean): void {
    this.spiritCtrl.removeAllItems(fromTop)
    this.heads = this.spirits.flatMap(({ id }, at) => {
      const view = createPrefabNode('adventure/prefabs/herospirit/heroSpiritHead')?.need(HeroSpiritHeadItem)
      if (!view) return []
      view.node.name = `head_${at}`
      view.spiritId = id
      view.node.on('touch-end', () => this.pick(id))
      this.spiritCtrl.addItem(view.node)
      return view
    })
    this.spiritCtrl.resizeContent()
    this.node.emit('listed')
  }

  private pick(id: number): void {
    if (!UserDataMgr.spiritData.spiritIsIdle(id)) return
    AudioMgr.inst.playClick()
    this.node.emit('picked', id)
  }

  mark(chosen: readonly number[]): void {
    for (const each of this.heads) each.selected = chosen.includes(each.spiritId)
  }
}
