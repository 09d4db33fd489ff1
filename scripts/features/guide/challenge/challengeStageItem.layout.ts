/*
 * Builds the node tree of one stage on the road and binds its parts to ChallengeStageItemComp.
 * Altar, ring and the two plates get no picture here, since the component picks them by the state
 * of the stage. Taps land on a node of their own and go on as a click of the root, where
 * ChallengeWin listens.
 */
import { Button, drawing, label, node, sprite } from '#engine'
import { color } from '#ui/look/look'
import { RuntimeImg } from '#ui/runtime/RuntimeImg'
import { ChallengeStageItemComp } from './ChallengeStageItemComp'

export default () => {
  const selectedNode = sprite('selected', { picture: 'challenge/open', y: -84, active: false }).node
  const altar = sprite('altar', { y: -186 })
  const heroImg = sprite('hero', { w: 136, h: 136 }).node.add(RuntimeImg)
  const maskNode = drawing('mask').circle(0, 0, 66, 0x060a1a, 0.35).node
  const ring = sprite('ring')
  const lockNode = sprite('lock', { picture: 'challenge/lock', w: 52, h: 52, x: 48, y: -46 }).node
  const passedNode = sprite('passed', { picture: 'kit/done', x: 46, y: -44 }).node
  const lb_stageNum = label('text', { font: 'serif', bold: true, size: 22, color: color.ice, y: 4 })
  const numberPlate = sprite('number', { y: 74 }, lb_stageNum)
  // The component enlarges this node for the open stage, so what lies in it grows together, while
  // altar and name plate keep their size.
  const medal = node('medal', { y: -84 }, heroImg, maskNode, ring, lockNode, passedNode, numberPlate)
  const lb_stageName = label('text', { size: 19, bold: true, most: 176 })
  const namePlate = sprite('name', { w: 188, h: 38, y: -222 }, lb_stageName)
  // It hangs from the point where it stands on the road.
  const touch = node('touch', { w: 180, h: 250, y: -115 })
  const root = node('challengeStageItem', { w: 190, h: 250 }, selectedNode, altar, medal, namePlate, touch)
  touch.add(Button)
  touch.on('click', () => root.emit('click'))
  root.add(ChallengeStageItemComp, {
    heroImg,
    medal,
    altar,
    ring,
    selectedNode,
    lockNode,
    maskNode,
    passedNode,
    numberPlate,
    lb_stageNum,
    namePlate,
    lb_stageName,
  })
  return root
}
