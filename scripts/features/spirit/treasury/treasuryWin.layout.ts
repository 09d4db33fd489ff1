/*
 * Builds the treasury window's node tree and joins its buttons to `TreasuryWin`. Each helper makes
 * one region and returns the nodes to be placed along with the parts the component needs. The
 * default export arranges the regions on a full screen, passes the parts to `TreasuryWin` as its
 * fields, and adds the click listeners last, since they need the finished component. The keys in
 * the returned objects are therefore field names: renaming one here means renaming it in the
 * component too.
 */
import { words_ch } from '#common/texts/words_ch'
import { Button, label, layout, type Node, node, sprite } from '#engine'
import { spiritPicker } from '#features/spirit/picker/spiritPicker.pieces'
import { HeroSpiritHeadItem } from '#features/spirit/tiles/HeroSpiritHeadItem'
import heroSpiritHead from '#features/spirit/tiles/heroSpiritHead.layout'
import { cover, floor, framed, fullScreen, hang, hold, section } from '#ui/look/frames'
import { across, atFoot, sink, standing } from '#ui/look/higher'
import { backdrop, color, commonButton, gilded, panel, roundButton, well } from '#ui/look/look'
import { rounded } from '#ui/look/phones'
import { RuntimeImg } from '#ui/runtime/RuntimeImg'
import { Cover } from '#ui/screen/Cover'
import { TreasuryWin } from './TreasuryWin'

const side = { w: 448, h: 556, x: 552, y: 62 }
const door = -240
const heading = { font: 'serif', bold: true, color: color.gold } as const

/**
 * Both marks lie on the same spot of the head, at 42, 42, so they would cover each other if shown
 * together. They are returned separately so that the window can switch each one.
 */
function guardPlace() {
  const head = heroSpiritHead()
  head.add(Button, { zoom: 0.97 })
  const mark = (name: string, glyph: string) =>
    sprite(name, { picture: `kit/round_${glyph}`, w: 46, h: 46, x: 42, y: 42 }).node
  const switchIconNode = mark('switch', 'cycle')
  const cancelIconNode = mark('recall', 'return-arrow')
  const place = node('guard', { x: -700, y: -350 }, head, switchIconNode, cancelIconNode)
  return { place, head, switchIconNode, cancelIconNode }
}

/** At the lower left: who guards the treasure, and since when. */
function guard() {
  const { place, head, switchIconNode, cancelIconNode } = guardPlace()
  const guardQuality = sprite('quality', { scale: 0.8 })
  const guardName = label('name', { ...gilded, size: 24, outline: 2 })
  const countdownIcon = sprite('clock', { picture: 'kit/glyph_hourglass', w: 34, h: 34 }).node
  const guardTimeLabel = label('time', { size: 26, bold: true, color: color.good })
  const lines = [
    layout('who', { gapX: 8, anchorX: 0, x: -626, y: -326 }, guardQuality, guardName),
    layout('since', { gapX: 8, anchorX: 0, x: -616, y: -376 }, countdownIcon, guardTimeLabel),
  ]
  // The component comes with the head's own layout, so it is fetched here and not added a second
  // time.
  const guardingSpirit = head.need(HeroSpiritHeadItem)
  return {
    kids: [place, ...lines].map(part => hold('left', part)),
    parts: { guardingSpirit, switchIconNode, cancelIconNode, guardQuality, guardName, countdownIcon, guardTimeLabel },
  }
}

/** Before the door as long as nobody guards it. */
function vacancy(): Node {
  const made = node(
    'nobody',
    { w: 600, h: 500, y: 60 },
    sprite('shadow', { picture: 'adventure/treasury/vacant', y: 20 }),
    sprite('ribbon', { picture: 'kit/ribbon', w: 440, h: 70, y: -60 }),
    label('words', { text: '请选择守卫英灵', ...gilded, size: 32, outline: 3, y: -60 }),
  )
  // The button sits on the whole 600 by 500 node, so a tap beside the words counts as well. The
  // listener is added at the end of the default export.
  made.add(Button)
  return made
}

/** In the middle below: what the treasury has made so far. */
function produce() {
  // The status line and the drops lie almost at the same height, -368 and -360, because one stands
  // in for the other: the line speaks when there is nothing to collect.
  const title = label('dropTitle', { ...heading, text: '已生产收益', size: 21, y: -284 })
  const guardStatuLabel = label('status', { size: 21, color: color.ice, y: -368 })
  const dropContainer = layout('drops', { gapX: 20, y: -360, scale: 0.92 })
  const timeUpNode = label('full', { text: words_ch.treasuryGuardTimeup, size: 18, color: color.bad, y: -434 }).node
  return {
    kids: [title, guardStatuLabel, dropContainer, timeUpNode],
    parts: { guardStatuLabel, dropContainer, timeUpNode },
  }
}

/** On the right: what the guard will bring. */
function preview() {
  // Anchored at its top edge, the column grows downwards from y 214, so more rows never push up
  // into the title at 244.
  const rewardContent = layout('previews', { dir: 'column', gapY: 6, anchorY: 1, y: 214 })
  const title = section('title', '生产收益预览', { x: -198, y: 244, w: 400 })
  return { rewardPanel: panel('preview', side, title, rewardContent).node, rewardContent }
}

/** On the right: the spirits from whom a guard is chosen. */
function choice() {
  // This panel takes the same `side` rectangle as the preview, so the two lie on top of each
  // other. Both nodes go to the window, which needs them to show one in place of the other.
  const picker = spiritPicker('picker', { w: 396, h: 256, y: 66 }, { w: 180, x: 108, y: 232 })
  const spellContainer2 = layout('spells', { dir: 'column', gapY: 4 })
  const title = label('title', { ...heading, text: '技能', size: 18, anchorX: 0, x: -196, y: 51 })
  const spellWell = well('ground', { w: 400, h: 70, y: -138 }, title, spellContainer2).node
  const comfirmBtn = commonButton('confirm', { text: words_ch.confirm, kind: 'second', w: 240, h: 64, y: -220 })
  const mySpiritsNode = panel(
    'spirits',
    side,
    section('title', '守卫英灵', { x: -198, y: 232, w: 230 }),
    spellWell,
    comfirmBtn,
    picker,
  ).node
  return { picker, spellContainer2, spellWell, comfirmBtn, mySpiritsNode }
}

export default () => {
  const ground = backdrop('ground')
  // The ground takes its focus from the same x as the door's stand below; change `door` and both
  // move together.
  ground.need(Cover).focusX = door
  const guardArt = sprite('art', { w: 760, h: 760, y: 40 }).node.add(RuntimeImg)
  const noSpiritPrompt = vacancy()
  const guarding = guard()
  const made = produce()
  const rewards = preview()
  const spirits = choice()
  const rewardBtn = commonButton('collect', { text: '领取奖励', w: 312, h: 92, size: 36, x: 610, y: -352 })
  const intro = roundButton('intro', 'help', { x: 748, y: 407, w: rounded(54) })
  const frame = fullScreen(
    'treasuryWin',
    '宝库',
    standing('door', door, [guardArt, noSpiritPrompt]),
    atFoot(across(sprite('gold', { picture: 'adventure/treasury/gold', y: -165 }))),
    floor(196),
    ...guarding.kids,
    ...made.kids,
    hold('right', rewardBtn),
    hold('right', sink(rewards.rewardPanel, 0.4)),
    hold('right', sink(spirits.mySpiritsNode, 0.4)),
    hold('right', intro),
  )
  const sky = node('sky', {}, ground)
  // Index 0 puts the ground behind all that `fullScreen` has already placed; added at the end, it
  // would cover the window.
  frame.root.addChild(sky, 0)
  cover(frame, sky)
  const root = framed(hang(frame), TreasuryWin, {
    bgImg: ground.add(RuntimeImg),
    guardArt,
    noSpiritPrompt,
    ...guarding.parts,
    ...made.parts,
    ...rewards,
    ...spirits,
    rewardBtn,
  })
  const window = root.need(TreasuryWin)
  // The head and the empty place share one handler, so a guard can be chosen whether or not
  // somebody is on duty. `guardingSpirit` is read from the component, which is why this follows
  // `framed`.
  for (const way of [window.guardingSpirit.node, noSpiritPrompt]) way.on('click', window.clickHead, window)
  rewardBtn.node.on('click', window.clickReward, window)
  spirits.comfirmBtn.node.on('click', window.clickConfirm, window)
  intro.node.on('click', window.clickIntro, window)
  return root
}
