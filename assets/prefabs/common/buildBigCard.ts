import { BuildBigCardComp } from '#ui/BuildBigCardComp'
import { buildCard } from './_buildCard'

export default () => buildCard('buildBigCard', BuildBigCardComp, 2).node
