import { label, node, richText, Skeleton, sprite } from '#engine'
import { ExclusivebuildcardView } from '#features/collection/hero/ExclusivebuildcardView'
import { RuntimeSpine } from '#ui/runtime/RuntimeSpine'
import { BuildCardComp } from '#ui/tiles/BuildCardComp'
import { section } from '../../common/_frames'
import { color, commonButton } from '../../common/_look'
import buildcardview from '../../common/buildcardview'
import { pageDots } from './_pages'

export default () => {
  const effNode = node('light', { y: 140 })
  const card = buildcardview().need(BuildCardComp)
  card.node.y = 140
  const { pageComp, prevNode, nextNode } = pageDots(190, { y: -36 }, 140)
  const cardCountLabel = label('number', { size: 18, color: color.label, x: 220, y: -36 })
  const text = { size: 20, lineHeight: 28, maxWidth: 520, color: color.text, anchorX: 0, anchorY: 1, x: -260, y: -106 }
  const questInfoText = richText('way', text)
  const questCountLabel = label('count', { size: 22, bold: true, color: color.gold, x: 236, y: -76 })
  const getBtn = commonButton('take', { text: '领取', w: 240, h: 68, y: -340 })
  const shine = node('shine')
  shine.add(Skeleton)
  getBtn.node.addChild(shine)
  const rewardedNode = sprite(
    'rewarded',
    { picture: 'kit/chip', w: 150, h: 44, y: -340, active: false },
    label('text', { text: '已领取', size: 20, bold: true, color: color.good }),
  ).node
  const heading = section('title', '获得途径', { w: 640, x: -264, y: -76 })
  const parts = [effNode, card, pageComp, prevNode, nextNode, cardCountLabel, heading, questInfoText, questCountLabel]
  const root = node('exclusivebuildcardView', {}, ...parts, getBtn, rewardedNode)
  const view = root.add(ExclusivebuildcardView, {
    effNode,
    buildCardComp: card,
    pageComp,
    prevNode,
    nextNode,
    cardCountLabel,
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
