/*
 * Lays out the page of the gods that come with the levels: one wide open window, a glow around it,
 * the button to a match and the experience bar. openWindow and experience build their parts and
 * wire or return them; the default export joins them into the hall and gives NewbieLevelView what
 * it has to move and fill. The page starts inactive and waits to be opened.
 */
import { words_ch } from '#common/texts/words_ch'
import { GameCore } from '#core/GameCore'
import { Button, label, layout, node, sprite } from '#engine'
import { rewardTiles } from '#features/quest/pieces/questRow.pieces'
import { sink } from '#ui/look/higher'
import { color, commonButton, letters } from '#ui/look/look'
import { keystone, light, size, superRare } from './hallWindow.pieces'
import { NewbieLevelInfoComp } from './NewbieLevelInfoComp'
import { NewbieLevelView } from './NewbieLevelView'

/**
 * Returns the component instead of its node, since the page places it in the hall and also hands
 * it to NewbieLevelView.
 */
function openWindow(): NewbieLevelInfoComp {
  // 44 - 348 gives -304, which is 44 inside the window's left edge. Everything in the left column
  // starts there.
  const left = 44 - size.wide / 2
  const heroImg = sprite('picture')
  heroImg.node.add(Button, { zoom: 1 })
  const heroName = label('name', { ...letters, size: 56 })
  const rareNode = superRare({})
  const lent = label('lent', { size: 22, bold: true, color: 0x4bfffd, outline: 3, anchorX: 0, x: left, y: -28 })
  const spellContainer = layout('spells', { gapX: 10, anchorX: 0, x: left, y: -124 })
  const rewards = rewardTiles('rewards', { gapX: 12, size: 0.86, anchorX: 0, x: left, y: -206 })
  // The button, the lock and the received mark share this place and would cover one another, so
  // just one of them should be active at a time.
  const right = { x: 186, y: -218 }
  const lb_condition = label('condition', { size: 22, bold: true, outline: 2, color: color.good, x: right.x, y: -161 })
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
  // The clicks are wired after the component exists, and view is passed along so that the handlers
  // run with it as this.
  heroImg.node.on('click', view.clickHeroInfo, view)
  btn.node.on('click', view.onClickGet, view)
  return view
}

/** How far it is to the next god. */
function experience() {
  const text = { outline: 2, y: 18 }
  // Anchored at its right end, the number grows to the left and keeps 14 clear of the bar, which
  // begins at -180.
  const level = label('level', { ...letters, size: 62, anchorX: 1, x: -194 })
  const toNext = label('toNext', { ...text, size: 19, color: color.text, anchorX: 1, x: 180 })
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

export default () => {
  const newbieInfoComp = openWindow()
  // Larger than the window by 95 at the left and right and by 59 above and below, and centred on
  // the same height.
  const glow = sprite('glow', { picture: 'newbie/glow', w: size.wide + 190, h: size.h + 118, y: size.y })
  const itemNode = node('gods', {}, glow, newbieInfoComp)
  // Splits off the node to place; level, toNext and fill stay in progress and reach the view by
  // these names.
  const { root: own, ...progress } = experience()
  const match = commonButton('match', { text: '前往匹配', kind: 'second', w: 240, h: 76, size: 28, x: 128, y: -375 })
  // Higher windows show more of the hall: its floor lies lower.
  const hall = sink(node('hall', {}, itemNode, match, own), 0.6)
  const root = node('levels', { active: false }, hall)
  // fillWidth is the fill at its full length: the bar's 360 less 3 at either end.
  const parts = { hall, itemNode, newbieInfoComp, glow, goMatchNode: match.node, ...progress, fillWidth: 354 }
  const view = root.add(NewbieLevelView, parts)
  match.node.on('click', view.clickMatchBtn, view)
  return root
}
