/*
 * Builds the page of a god's exclusive card: the card on a column at the left, with paging around
 * it, and its effect, the way to get it and the reward button at the right. Card, column, arrows
 * and count share stage.x, so they move sideways together. ExclusivebuildcardView receives the
 * parts and the clicks.
 */
import { label, node, richText, Skeleton, sprite } from '#engine'
import { coverLater, hold, section } from '#ui/look/frames'
import { color, commonButton } from '#ui/look/look'
import { RuntimeSpine } from '#ui/runtime/RuntimeSpine'
import { BuildCardComp } from '#ui/tiles/cards/BuildCardComp'
import buildcardview from '#ui/tiles/cards/buildcardview.layout'
import { ExclusivebuildcardView } from './ExclusivebuildcardView'
import { pageDots } from './pages.pieces'

/** The card before the sun of the land. */
const stage = { x: -350, y: 116 }

/** The card stands before the sun; how to get it is told on the right. */
export default () => {
  const column = sprite('column', { picture: 'card/column', x: stage.x, y: -60, anchorY: 1 })
  const effNode = node('light')
  const card = buildcardview().need(BuildCardComp)
  const shown = node('shown', { ...stage, scale: 1.25 }, effNode, card)
  // The arrows flank the card at -350 ± 280, so at -630 and -70, level with it; the dots lie far
  // below.
  const { pageComp, prevNode, nextNode } = pageDots(280, { x: stage.x, y: -386 }, stage.y)
  const cardCountLabel = label('number', { size: 20, bold: true, outline: 2, x: stage.x, y: -418 })
  // Anchored at the top left, so longer texts grow downwards from their heading.
  const text = { size: 20, lineHeight: 28, maxWidth: 520, color: color.text, anchorX: 0, anchorY: 1, x: -260 }
  const descLabel = richText('effect', { ...text, y: 250 })
  const questInfoText = richText('way', { ...text, y: 70 })
  const questCountLabel = label('count', { size: 22, bold: true, color: color.gold, x: 236, y: 100 })
  const getBtn = commonButton('take', { text: '领取', w: 240, h: 68, y: -340 })
  const shine = node('shine')
  // The RuntimeSpine added to this node further down finds its Skeleton already there.
  shine.add(Skeleton)
  getBtn.node.addChild(shine)
  // Takes the same place as the take button and starts hidden; showing one calls for hiding the
  // other.
  const rewardedNode = sprite(
    'rewarded',
    { picture: 'kit/chip', w: 150, h: 44, y: -340, active: false },
    label('text', { text: '已领取', size: 20, bold: true, color: color.good }),
  ).node
  const texts = node(
    'texts',
    { x: 490, y: -44 },
    section('title', '效果', { w: 640, x: -264, y: 280 }),
    descLabel,
    section('title', '获得途径', { w: 640, x: -264, y: 100 }),
    questInfoText,
    questCountLabel,
    getBtn,
    rewardedNode,
  )
  const kids = [column, shown, pageComp, prevNode, nextNode, cardCountLabel, hold('right', texts)]
  const root = node('exclusivebuildcardView', {}, ...kids)
  coverLater(root)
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
