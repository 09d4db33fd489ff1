/*
 * Builds one clickable god offer, with the beam behind the hero tile, and gives HeroOffer both
 * parts to fill once the id is known.
 */
import { Button, node, sprite } from '#engine'
import { HeroItemComp } from '#ui/tiles/heroes/HeroItemComp'
import heroItem from '#ui/tiles/heroes/heroItem.layout'
import { HeroOffer } from './HeroOffer'

export default () => {
  const tile = heroItem()
  const beam = sprite('beam', { y: 46, scale: 0.9 })
  const root = node('heroOffer', { w: 191, h: 266 }, beam, tile)
  root.add(Button, { zoom: 0.97 })
  root.add(HeroOffer, { hero: tile.need(HeroItemComp), beam })
  return root
}
