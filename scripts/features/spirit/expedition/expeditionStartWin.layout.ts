/*
 * Lays out the dialog in which spirits are chosen and sent off. The upper half is the sea with
 * three places, the title, the chance and the rewards; below it lie the picker and two buttons.
 * The parts become fields of ExpeditionStartWin, and the buttons are wired once that window
 * exists.
 */
import { label, layout, sprite } from '#engine'
import { spiritPicker } from '#features/spirit/picker/spiritPicker.pieces'
import { HeroSpiritHeadItem } from '#features/spirit/tiles/HeroSpiritHeadItem'
import heroSpiritHead from '#features/spirit/tiles/heroSpiritHead.layout'
import { framed, titledDialog } from '#ui/look/frames'
import { color, commonButton, gilded } from '#ui/look/look'
import { RuntimeImg } from '#ui/runtime/RuntimeImg'
import { ExpeditionStartWin } from './ExpeditionStartWin'

const left = -548

/**
 * Makes a head outside the picker's list and returns its component, which the window takes as a
 * field. The number in the name keeps the three apart.
 */
function place(n: number): HeroSpiritHeadItem {
  const view = heroSpiritHead().need(HeroSpiritHeadItem)
  view.node.name = `place_${n}`
  return view
}

export default () => {
  const [spiritHead1, spiritHead2, spiritHead3] = [place(1), place(2), place(3)]
  const title = label('title', { ...gilded, size: 40, outline: 3, anchorX: 0, x: left, y: 100 })
  const rate = label('rate', { text: '完美远征概率：', size: 20, color: color.ice, anchorX: 0, x: left, y: -68 })
  const perfectRateIcon = sprite('chance', { anchorX: 0, x: left - 8, y: -120, scale: 1.5 })
  const value = label('value', { size: 22, bold: true, color: color.gold, anchorX: 0, x: -424, y: -120 })
  const rewardContainer = layout('rewards', { gapX: 14, anchorX: 1, x: 552, y: -98, scale: 0.76 })
  // Children count from the middle of the sea, not of the dialog: the title's 100 comes out at 188
  // + 100 = 288.
  const sea = sprite(
    'sea',
    { y: 188 },
    layout('places', { gapX: 18, x: -6, y: 4 }, spiritHead1, spiritHead2, spiritHead3),
    title,
    rate,
    perfectRateIcon,
    value,
    rewardContainer,
  ).node
  // The picker's own node stays at the origin, so both places count from the dialog. The heads end
  // at -148 - 138 = -286, and the drop-down shares the row of the buttons below.
  const picker = spiritPicker('picker', { w: 1160, h: 276, y: -148 }, { w: 200, x: -464, y: -340, up: true })
  const auto = commonButton('auto', { text: '一键派遣', kind: 'second', w: 200, h: 68, x: 170, y: -342 })
  const startBtn = commonButton('start', { text: '开始远征', w: 270, h: 76, size: 30, x: 430, y: -342 })
  const frame = titledDialog('expeditionStartWin', { title: '英灵派遣', w: 1208, h: 800 }, sea, auto, startBtn, picker)
  const root = framed(frame, ExpeditionStartWin, {
    deck: sea.add(RuntimeImg),
    title,
    rewardContainer,
    perfectRateIcon,
    value,
    spiritHead1,
    spiritHead2,
    spiritHead3,
    picker,
    startBtn,
  })
  const window = root.need(ExpeditionStartWin)
  auto.node.on('click', window.clickRandomAdd, window)
  startBtn.node.on('click', window.clickStart, window)
  return root
}
