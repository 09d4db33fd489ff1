import { CardDataMgr } from '#common/tables/CardDataMgr'
import { SpellDataMgr } from '#common/tables/SpellDataMgr'
import { Button, Component, type Node, type RichText, type Sprite } from '#engine'
import type { HeroValues } from '#features/collection/hero/heroValues'
import { gameconf } from '#schema/messages'
import { EfeMgr } from '#ui/scene/EfeMgr'
import type { BuildCardComp } from '#ui/tiles/cards/BuildCardComp'

/** A card that floats over a stone with its effect. */
export class CardOffer extends Component {
  place!: Node
  beam!: Sprite
  stone!: Sprite
  effect!: RichText
  card: BuildCardComp | null = null
  /** Behind a card of the best qualities. */
  private light: Node | null = null

  take(card: BuildCardComp, id: number, god: HeroValues): void {
    this.card = card
    Object.assign(card, { showOwnstatu: false, selectedable: true, enableTip: true, cardId: id })
    card.compareWith(god)
    this.place.addChild(card.node)
    const quality = CardDataMgr.GetBuildCardData(id)?.Quality ?? 1
    const spell = CardDataMgr.getTmplDataBy(id)?.SpellId ?? 0
    this.beam.picture = `arena/beam_${quality}`
    this.effect.text = SpellDataMgr.getSpellPromptData(spell)?.Desc ?? ''
    this.selected = false
  }

  /** The better ones do. */
  shine(): void {
    const id = this.card?.cardId ?? 0
    EfeMgr.instance.playJJCCardEff(this.place, id)
    if ((CardDataMgr.GetBuildCardData(id)?.Quality ?? 0) < gameconf.BuildCardQualityType.BCQTLegend) return
    EfeMgr.playEffLoop(EfeMgr.jjc_card_legend, this.place, undefined, undefined, undefined, light => {
      light.index = 0
      this.light = light
    })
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
    this.light?.destroy()
  }
}
