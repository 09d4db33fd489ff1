import { CardDataMgr } from '#common/CardDataMgr'
import { SpellDataMgr } from '#common/SpellDataMgr'
import { Button, Component, type Node, type RichText, register, type Sprite } from '#engine'
import type { BuildCardComp } from '#ui/tiles/BuildCardComp'

/** A card that floats over a stone with its effect. */
export class CardOffer extends Component {
  place!: Node
  beam!: Sprite
  stone!: Sprite
  effect!: RichText
  card: BuildCardComp | null = null

  take(card: BuildCardComp, id: number): void {
    this.card = card
    Object.assign(card, { showOwnstatu: false, selectedable: true, enableTip: true, cardId: id })
    this.place.addChild(card.node)
    const quality = CardDataMgr.GetBuildCardData(id)?.Quality ?? 1
    const spell = CardDataMgr.getTmplDataBy(id)?.SpellId ?? 0
    this.beam.picture = `arena/beam_${quality}`
    this.effect.text = SpellDataMgr.getSpellPromptData(spell)?.Desc ?? ''
    this.selected = false
  }

  set selected(selected: boolean) {
    if (this.card) this.card.selected = selected
    this.stone.picture = `arena/stone${selected ? '_on' : ''}`
  }

  /** The card burns; nothing is left to say of it, and nobody can pick it any more. */
  leave(): void {
    this.node.need(Button).interactable = false
    this.selected = false
    this.effect.text = ''
  }
}
register('CardOffer', CardOffer)
