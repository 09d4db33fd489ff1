/*
 * Builds the large card's node from the shared card layout.
 */
import { buildCard } from '#ui/look/buildCard'
import { BuildBigCardComp } from './BuildBigCardComp'

export default () => buildCard('buildBigCard', BuildBigCardComp, 2).node
