// The lower edge of the table: the player's cards, what he wears, his skills, and the bar with which he answers.

import { ButtonbarArea } from '#battle/hand/ButtonbarArea'
import { BesideSkills } from '#battle/hand/choices/BesideSkills'
import { EquipCardComp } from '#battle/hand/equip/EquipCardComp'
import { SelfEquipArea } from '#battle/hand/equip/SelfEquipArea'
import { OperateArea } from '#battle/hand/OperateArea'
import { SpellArea } from '#battle/hand/spells/SpellArea'
import { TimeBar } from '#battle/hand/TimeBar'
import { GameCore } from '#core/GameCore'
import { Align, Button, label, layout, node, richText, sprite } from '#engine'
import { checkBox, color, commonButton, roundButton } from '#ui/look/look'
import { NotchScreenAdapter } from '#ui/screen/NotchScreenAdapter'

/** Of a question, and of what the chosen card does: free of the piles at both ends of the table. */
export const promptWidth = () => (GameCore.isNative ? 880 : 720)

export function timeBar(name: string, w = 480): TimeBar {
  const strip = sprite('strip', { picture: 'battle/operate/timebar_blue', w, h: 12, anchorX: 0, x: -w / 2 })
  const seconds = label('seconds', { size: 20, bold: true })
  const marker = sprite('marker', { picture: 'battle/operate/seconds', w: 38, h: 38 }, seconds).node
  const descLabel = label('note', { size: 18, outline: 2, color: color.label, y: -26, active: false })
  const groove = sprite('groove', { picture: 'kit/bar', w: w + 8, h: 20 })
  const root = node(name, { w, h: 20, active: false }, groove, strip, marker, descLabel)
  return root.add(TimeBar, { progressImg: strip, label: marker, seconds, descLabel, enableShake: true })
}

/** What cannot be pressed now leaves the table to what can. */
export function quieten(button: Button): void {
  const [normal, pressed] = button.pictures!
  button.pictures = [normal, pressed, 'battle/operate/button_off']
}

/** Thumbs get higher buttons, for which the time and the question move up. */
export const barLook = () =>
  GameCore.isNative
    ? { button: { w: 200, h: 88, size: 30, y: -180 }, beside: 154, end: 410, timeY: -125, promptY: -82, spare: 20 }
    : { button: { h: 54, y: -183 }, beside: 144, end: 370, timeY: -142, promptY: -98, spare: 0 }

function buttonbar(): ButtonbarArea {
  const { button, beside, end, timeY, promptY, spare } = barLook()
  const timebar = Object.assign(timeBar('timebar').node, { y: timeY }).need(TimeBar)
  const line = { w: promptWidth(), align: 'center', outline: 2, fit: 'shrink' } as const
  const prompt = richText('prompt', { ...line, size: GameCore.isNative ? 26 : 24, lineHeight: 28 })
  const briefLabel = label('brief', { ...line, size: 19, lineHeight: 22, color: 0x9fb4dc })
  const words = layout('words', { dir: 'column' }, prompt, briefLabel)
  const promptPlate = sprite(
    'promptPlate',
    { picture: 'kit/toast', w: promptWidth() + 40, h: 54, y: promptY },
    words,
  ).node
  const cancel = commonButton('cancel', { text: '取消', kind: 'second', x: -beside, ...button })
  const confirm = commonButton('confirm', { text: '确定', x: beside, ...button })
  for (const { node } of [cancel, confirm]) quieten(node.need(Button))
  const endTurn = commonButton('endTurn', { text: '结束回合', kind: 'danger', x: end, ...button })
  const multiSelect = layout('options', { gapX: 18, y: button.y, active: false }).node
  // Larger letters reach farther towards the button.
  const boxX = -beside - (GameCore.isNative ? 350 : 310)
  const cancelBox = checkBox('cancelBox', { text: '只响应针对自己的牌', x: boxX, y: button.y })
  Object.assign(cancelBox.labelNode!, { color: color.text, outline: 2 })
  const root = node('buttonbar', {}, promptPlate, timebar, cancel, confirm, endTurn, multiSelect, cancelBox)
  root.add(Align, { bottom: 450 })
  return root.add(ButtonbarArea, {
    timebar,
    prompt,
    briefLabel,
    promptPlate,
    spare,
    confirm,
    cancel,
    endTurnNode: endTurn.node,
    multiSelect,
    cancelBox,
  })
}

function slot(name: string, y: number): EquipCardComp {
  const size = { w: 62, h: 62 }
  const bg = sprite('bg', { picture: 'battle/equip/empty_bg', ...size })
  const qualityIcon = sprite('quality', { ...size, active: false })
  const equipIcon = sprite('icon', { w: 50, h: 50 })
  // The next slot lies where a second line would, and the hero and the hand at both ends.
  const place = GameCore.isNative ? { w: 114, x: 9, y: -24 } : { w: 84, y: -24 }
  const words = label('name', { ...place, lines: 1, size: 15, outline: 2, fit: 'shrink', align: 'center' })
  const remainLabel = label('turns', { size: 16, bold: true })
  const remainNode = sprite('remain', { picture: 'kit/chip', w: 24, h: 24, x: 24, y: 24 }, remainLabel).node
  const cdLabel = label('turns', { size: 26, bold: true, outline: 2 })
  const lockIcon = sprite('lock', { picture: 'kit/glyph_padlock', w: 32, h: 32 }).node
  const cdNode = sprite('rest', { picture: 'kit/scrim', ...size }, cdLabel, lockIcon).node
  const root = node(name, { ...size, y }, bg, qualityIcon, equipIcon, words, remainNode, cdNode)
  const parts = { bg, label: words, equipIcon, qualityIcon, remainNode, remainLabel, cdNode, cdLabel, lockIcon }
  return root.add(EquipCardComp, parts)
}

/** For each scene anew. The hand grows with the screen between what stands at both sides. */
export function ownHand() {
  const [weapon, armor, tressure] = [slot('weapon', 68), slot('armor', 0), slot('tressure', -68)]
  const equip = node('equipAreaSelf', { w: 64, h: 200 }, weapon, armor, tressure)
  equip.add(Align, { left: 218, bottom: 8 })
  const equipSelf = equip.add(SelfEquipArea, { weapon, armor, tressure })

  const spells = node('spellAreaSelf', { w: 184, h: 0, anchorY: 0 })
  spells.add(Align, { right: 16, bottom: 40 })
  const spellArea = spells.add(SpellArea)

  const buttonbarArea = buttonbar()
  buttonbarArea.node.add(BesideSkills, { bar: buttonbarArea, skills: spells })
  const hand = node('operateArea', { w: 1000, h: 210 })
  // Where there is a notch, what stands at the right of the hand moves farther in than the hand.
  hand.add(Align, { left: 316, right: GameCore.isNative ? 250 : 216, bottom: 2 })
  // It moves as far in as what the player wears, whose names it leaves in sight.
  hand.add(NotchScreenAdapter, { listLeft: 45 })
  const operateArea = hand.add(OperateArea, { equipSelf, spellArea, buttonbarArea })

  const sort = roundButton('sort', 'card-pickup', {
    w: GameCore.isNative ? 56 : 48,
    click: () => operateArea.sortPubCard(),
  })
  sort.node.add(Align, { right: GameCore.isNative ? 28 : 30, bottom: GameCore.isNative ? 8 : 6 })
  return {
    operateArea,
    equipSelf,
    spellArea,
    buttonbarArea,
    // A card that spreads out pushes others under the skills.
    nodes: [equip, hand, spells, sort.node, buttonbarArea.node],
  }
}
