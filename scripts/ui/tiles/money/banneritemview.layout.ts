/*
 * Builds the banner counter from the shared counter look plus a question mark, whose tap goes to
 * the BannerItemComp on the root.
 */
import { Button, node, sprite } from '#engine'
import { counter } from '#ui/look/counter'
import { BannerItemComp } from './BannerItemComp'

export default () => {
  const questionIcon = node(
    'question',
    { w: 44, h: 44, x: 68 },
    sprite('sign', { picture: 'kit/hint_help', w: 30, h: 30 }),
  )
  questionIcon.add(Button)
  const { root, count, icon } = counter('banneritemview', '', {}, questionIcon)
  const view = root.add(BannerItemComp, { questionIcon, iconImg: icon, itemCountLabel: count })
  questionIcon.on('click', view.clickQuestion, view)
  return root
}
