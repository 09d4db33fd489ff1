import { HeroDataMgr } from '#common/HeroDataMgr'
import { SpellDataMgr } from '#common/SpellDataMgr'
import { StringUtils } from '#common/StringUtils'
import { words_ch } from '#common/words_ch'
import { Component, type Node, register } from '#engine'
import { AttriLabel } from '#features/collection/AttriLabel'
import type { gamedef } from '#schema/messages'
import type { ListViewCtrl } from '#ui/lists/ListViewCtrl'
import { getSpellTypeName } from '#ui/view/values'
import { createAttributeLabel } from '#ui/view/widgetFactories'
import { showDeck } from '../deckCards'

const width = 365
const lineHeight = 36

/** What a hero can do, and the deck that he brings. */
export class SelectHero2v2InfoItem extends Component {
  spells!: ListViewCtrl
  deskLayout!: Node

  setData(heroId: number, deck: gamedef.Deck | null): void {
    this.node.active = true
    this.spells.removeAllItems()
    for (const id of HeroDataMgr.getHeroCard(heroId)?.SpellIds ?? []) {
      const spell = SpellDataMgr.getSpellData(id)
      const words = SpellDataMgr.getSpellPromptData(id)
      const block = createAttributeLabel()?.need(AttriLabel)
      if (!spell || !words || !block) continue
      block.changeSizeFont = true
      block.attriWidth = width
      block.setLineHeight(lineHeight)
      block.title = StringUtils.Format(words_ch.attribute_spell_title, getSpellTypeName(spell), words.Name)
      block.content = words.Desc ?? ''
      this.spells.addItem(block.node, null, true)
    }
    this.spells.resizeContent()
    showDeck(this.deskLayout, deck?.cards)
  }
}
register('SelectHero2v2InfoItem', SelectHero2v2InfoItem)
