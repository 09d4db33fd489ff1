/*
 * Builds a card with BuildBigCardComp through buildCard and returns its node.
 */
import { buildCard } from '#ui/look/buildCard'
import { BuildBigCardComp } from '#ui/tiles/BuildBigCardComp'

export default () => buildCard('buildBigCard', BuildBigCardComp, 2).node
