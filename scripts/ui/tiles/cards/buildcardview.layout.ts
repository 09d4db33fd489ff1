/*
 * Builds the pooled tile's node; the recommendation mark starts hidden and is both a part and a
 * field.
 */
import { sprite } from '#engine'
import { buildCard } from '#ui/look/buildCard'
import { BuildCardComp } from './BuildCardComp'

export default () => {
  const recommend = sprite('recommended', { picture: 'base/baseui/recommended', y: 90, active: false }).node
  const view = buildCard('buildcardview', BuildCardComp, 1, recommend)
  view.recommend = recommend
  return view.node
}
