/*
 * Builds the big card's node with the shared card builder, passing 2 where buildcardview passes 1.
 */
import { BuildBigCardComp } from '#ui/tiles/BuildBigCardComp'
import { buildCard } from './_buildCard'

export default () => buildCard('buildBigCard', BuildBigCardComp, 2).node
