import { type Node, type NodeProps, node } from '#engine'
import { HeroItemComp } from '#ui/tiles/heroes/HeroItemComp'
import heroItem from '#ui/tiles/heroes/heroItem.layout'

/** The god of a run, scaled down as a whole. */
export function heroTile(name: string, props: NodeProps): { root: Node; hero: HeroItemComp } {
  const tile = heroItem()
  return { root: node(name, props, tile), hero: tile.need(HeroItemComp) }
}
