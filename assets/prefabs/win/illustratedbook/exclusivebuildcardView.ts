/*
 * Builds the page for exclusive build cards. On the left a card stands before a light, with page
 * dots, arrows and a number below; on the right are its effect, the way to get it and the button
 * that takes it. The view receives the changing parts and handles the two arrows and the take
 * button, so the clicks are bound after it is added.
 */
import { Align, label, node, richText, Skeleton, sprite } from '#engine'
import { ExclusivebuildcardView } from '#features/collection/hero/ExclusivebuildcardView'
import { RuntimeSpine } from '#ui/runtime/RuntimeSpine'
import { BuildCardComp } from '#ui/tiles/BuildCardComp'
import { hold, section } from '../../common/_frames'
import { color, commonButton } from '../../common/_look'
import buildcardview from '../../common/buildcardview'
import { pageDots } from './_pages'

/** The middle of the sun over the land. */
const sun = { x: -298, y: 172 }

/** The card stands before the sun; how to get it is told on the right. */
export default () => {
  // An empty node on the same spot as the card; it comes earlier in `stage`, so whatever it shows
  // is drawn behind the card.
  const effNode = node('light', sun)
  const card = buildcardview().need(BuildCardComp)
  Object.assign(card.node, sun)
  const { pageComp, prevNode, nextNode } = pageDots(240, { x: sun.x, y: -56 }, sun.y)
  const cardCountLabel = label('number', { size: 20, bold: true, outline: 2, x: sun.x, y: -90 })
  // Both texts hang from their upper left corner and grow downward. The effect starts at 250 and
  // the next heading stands at 100, so about five lines of 28 fit between them.
  const text = { size: 20, lineHeight: 28, maxWidth: 520, color: color.text, anchorX: 0, anchorY: 1, x: -260 }
  const descLabel = richText('effect', { ...text, y: 250 })
  const questInfoText = richText('way', { ...text, y: 70 })
  const questCountLabel = label('count', { size: 22, bold: true, color: color.gold, x: 236, y: 100 })
  const getBtn = commonButton('take', { text: '领取', w: 240, h: 68, y: -340 })
  // Being a child of the button, the shine moves and disappears with it. Its Skeleton is added
  // before the RuntimeSpine that is handed to the view as `spine`.
  const shine = node('shine')
  shine.add(Skeleton)
  getBtn.node.addChild(shine)
  // Lies where the take button lies and starts inactive, so showing it calls for hiding the
  // button.
  const rewardedNode = sprite(
    'rewarded',
    { picture: 'kit/chip', w: 150, h: 44, y: -340, active: false },
    label('text', { text: '已领取', size: 20, bold: true, color: color.good }),
  ).node
  const texts = node(
    'texts',
    { x: 480, y: -44 },
    section('title', '效果', { w: 640, x: -264, y: 280 }),
    descLabel,
    section('title', '获得途径', { w: 640, x: -264, y: 100 }),
    questInfoText,
    questCountLabel,
    getBtn,
    rewardedNode,
  )
  const stage = [effNode, card, pageComp, prevNode, nextNode, cardCountLabel]
  const root = node('exclusivebuildcardView', {}, ...stage, hold('right', texts))
  root.add(Align, { left: 0, right: 0, top: 0, bottom: 0 })
  const view = root.add(ExclusivebuildcardView, {
    effNode,
    buildCardComp: card,
    pageComp,
    prevNode,
    nextNode,
    cardCountLabel,
    descLabel,
    questInfoText,
    questCountLabel,
    getBtn,
    spine: shine.add(RuntimeSpine),
    rewardedNode,
  })
  prevNode.on('click', view.prevClick, view)
  nextNode.on('click', view.nextClick, view)
  getBtn.node.on('click', view.getReward, view)
  return root
}
