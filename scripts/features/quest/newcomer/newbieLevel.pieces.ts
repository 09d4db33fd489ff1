/*
 * Builds the hall of the gods in code and returns its view. One wide window stands open, and the
 * narrow closed ones come from closedWindow, which the view receives as a function. Both kinds
 * share the size, the keystone and the light on the floor, so they line up side by side. The
 * experience bar and the button to a match stand below, in the same hall, and sink along with it.
 */
import { words_ch } from '#common/texts/words_ch'
import { GameCore } from '#core/GameCore'
import { Button, label, layout, type NodeProps, node, sprite } from '#engine'
import { rewardTiles } from '#features/quest/pieces/questRow.pieces'
import { sink } from '#ui/look/higher'
import { color, commonButton, letters } from '#ui/look/look'
import { NewbieLevelInfoComp } from './NewbieLevelInfoComp'
import { NewbieLevelItem } from './NewbieLevelItem'
import { NewbieLevelView } from './NewbieLevelView'

/**
 * Both kinds of window have the same height and the same centre, 28 above the hall's origin; they
 * differ in width.
 */
const size = { wide: 696, narrow: 200, h: 600, y: 28 }
/**
 * Measured in the hall, not in a window, which is why light has to convert it.
 */
const floor = -361

/** At the top of a window, with the level that brings its god. */
function keystone() {
  // The level is a child of the keystone sprite and moves with it; it is returned as well so that
  // the window's component can set its text.
  const level = label('level', { font: 'serif', size: 32, bold: true, color: 0xffe9a8, y: 1 })
  return { level, keystone: sprite('keystone', { picture: 'newbie/keystone', y: size.h / 2 - 16 }, level) }
}

/**
 * The window is raised by size.y, so that is taken off again: -361 - 28 puts the light at -389
 * within the window. It is wider than the window by 16 percent, 232 for a narrow one.
 */
const light = (w: number) => sprite('light', { picture: 'newbie/light', w: w * 1.16, h: 178, y: floor - size.y })
const superRare = (props: NodeProps) => sprite('rare', { picture: 'newbie/icon_superare', ...props }).node

/**
 * Each call makes a new window with parts of its own. It returns the component, through which the
 * view can reach the node.
 */
function closedWindow(): NewbieLevelItem {
  const runtime = sprite('picture')
  const lock = sprite('lock', { picture: 'challenge/lock', y: -70 }).node
  const getIcon = sprite('received', { picture: 'kit/done', w: 84, h: 84, y: -60 }).node
  const rareImg = superRare({ y: -140 })
  // 180 of the 200 leaves 10 at both sides; the condition below may come 2 closer to the edges.
  const heroName = label('name', { ...letters, size: 36, w: 180, align: 'center', y: -188 })
  const condition = label('condition', { size: 17.5, color: 0xc6d0f4, outline: 2, w: 184, align: 'center', y: -242 })
  const top = keystone()
  const ground = light(size.narrow)
  const warnNode = sprite('dot', { picture: 'kit/dot', x: 40, y: size.h / 2 + 16 }).node
  const root = node(
    'god',
    { w: size.narrow, h: size.h, y: size.y },
    ground,
    runtime,
    lock,
    getIcon,
    rareImg,
    heroName,
    condition,
    top.keystone,
    warnNode,
  )
  root.add(Button, { zoom: 0.98 })
  // The spread adds level and keystone, so these names have to match the fields of
  // NewbieLevelItem.
  const parts = { runtime, heroName, condition, rareImg, lock, getIcon, warnNode, ...top, light: ground }
  return root.add(NewbieLevelItem, parts)
}

/**
 * Makes the one open window. Words, spells and rewards run down the left, and what can be done
 * about the god stands at the right.
 */
function openWindow(): NewbieLevelInfoComp {
  const left = 44 - size.wide / 2
  const heroImg = sprite('picture')
  heroImg.node.add(Button, { zoom: 1 })
  const heroName = label('name', { ...letters, size: 56 })
  const rareNode = superRare({})
  const lent = label('lent', { size: 22, bold: true, color: 0x4bfffd, outline: 3, anchorX: 0, x: left, y: -28 })
  const spellContainer = layout('spells', { gapX: 10, anchorX: 0, x: left, y: -124 })
  const rewards = rewardTiles('rewards', { gapX: 12, size: 0.86, anchorX: 0, x: left, y: -206 })
  // One place for the button, the lock and the received mark, with the condition 57 above it. The
  // spreads copy it, so moving it here moves all three.
  const right = { x: 186, y: -218 }
  const lb_condition = label('condition', { size: 22, bold: true, outline: 2, color: color.good, x: right.x, y: -161 })
  // On native platforms the button is 88 high instead of 80.
  const btn = commonButton('get', {
    text: words_ch.btl_get,
    w: 270,
    h: GameCore.isNative ? 88 : 80,
    size: 32,
    ...right,
  })
  const lockNode = sprite('lock', { picture: 'challenge/lock', ...right }).node
  const getIcon = sprite('received', { picture: 'kit/done', w: 76, h: 76, ...right }).node
  const top = keystone()
  const ground = light(size.wide)
  // The light comes first and the keystone last, so the picture lies over the light and the
  // keystone over the picture.
  const root = node(
    'info',
    { w: size.wide, h: size.h, y: size.y },
    ground,
    heroImg,
    layout('heading', { gapX: 16, anchorX: 0, x: left, y: -74 }, heroName, rareNode),
    lent,
    spellContainer,
    rewards,
    lb_condition,
    btn,
    lockNode,
    getIcon,
    top.keystone,
  )
  const view = root.add(NewbieLevelInfoComp, {
    heroImg,
    heroName,
    rareNode,
    lent,
    spellContainer,
    rewards,
    lb_condition,
    btnNode: btn.node,
    lockNode,
    getIcon,
    level: top.level,
    light: ground,
  })
  heroImg.node.on('click', view.clickHeroInfo, view)
  // The third argument makes view the this of the handler; without it the method would lose its
  // component.
  btn.node.on('click', view.onClickGet, view)
  return view
}

/** How far it is to the next god. */
function experience() {
  // Shared by the caption and toNext, which stand on one line above the bar, at its left and right
  // ends.
  const text = { outline: 2, y: 18 }
  const level = label('level', { ...letters, size: 62, anchorX: 1, x: -194 })
  const toNext = label('toNext', { ...text, size: 19, color: color.text, anchorX: 1, x: 180 })
  // Anchored at its left end, the fill grows to the right when its width is set. It starts 3
  // inside the bar, which begins at -180.
  const fill = sprite('fill', { picture: 'kit/bar_gold', h: 12, anchorX: 0, x: -177, y: -14 })
  const caption = label('caption', {
    ...text,
    text: '当前等级',
    size: 22,
    bold: true,
    color: color.gold,
    anchorX: 0,
    x: -180,
  })
  const bar = sprite('bar', { picture: 'kit/bar', w: 360, h: 18, y: -14 })
  return { root: node('experience', { x: 596, y: -375 }, caption, toNext, bar, fill, level), level, toNext, fill }
}

/**
 * The node comes back inactive, and the caller gets the component rather than the node.
 */
export function newbieLevelView(): NewbieLevelView {
  const newbieInfoComp = openWindow()
  // The glow shares the window's centre and reaches beyond it on every side: 886 by 718 around 696
  // by 600. It is placed before the window so that it lies behind.
  const glow = sprite('glow', { picture: 'newbie/glow', w: size.wide + 190, h: size.h + 118, y: size.y })
  const itemNode = node('gods', {}, glow, newbieInfoComp)
  const { root: own, ...progress } = experience()
  const match = commonButton('match', { text: '前往匹配', kind: 'second', w: 240, h: 76, size: 28, x: 128, y: -375 })
  // Higher windows show more of the hall: its floor lies lower.
  const hall = sink(node('hall', {}, itemNode, match, own), 0.6)
  const root = node('levels', { active: false }, hall)
  // With fillWidth 354 a full bar runs from -177 to 177, and half the way would be 177 wide.
  const parts = { hall, itemNode, newbieInfoComp, glow, goMatchNode: match.node, ...progress, fillWidth: 354 }
  // closedWindow is passed without being called, so no closed window exists until the view makes
  // one.
  const view = root.add(NewbieLevelView, { makeItem: closedWindow, ...parts })
  match.node.on('click', view.clickMatchBtn, view)
  return view
}
