/*
 * Builds the ordinary card with an inactive recommendation picture, which goes both to the shared
 * builder and to the view's `recommend` field.
 */
import { sprite } from '#engine'
import { BuildCardComp } from '#ui/tiles/BuildCardComp'
import { buildCard } from './_buildCard'

export default () => {
  const recommend = sprite('recommended', { picture: 'battle/select2v2/recommend', y: 90, active: false }).node
  const view = buildCard('buildcardview', BuildCardComp, 1, recommend)
  view.recommend = recommend
  return view.node
}
