/*
 * Builds the boss window: art and name on the left, skills on the right, the deck below, and the
 * page controls above the skills. The parts are made first, then handed to BossInfoWin, whose
 * methods the buttons call.
 */
import { layout, node, richText, sprite } from '#engine'
import { barredView } from '#ui/look/frames'
import { closeButton, panel, roundButton, scrim, tileName, windowRoot } from '#ui/look/look'
import { RuntimeImg } from '#ui/runtime/RuntimeImg'
import { BossInfoWin } from './BossInfoWin'
import { PageBossComp } from './PageBossComp'

const size = { w: 1240, h: 780 }
const art = { w: 336, h: 448 }

export default () => {
  const picture = sprite('art', { ...art, x: -410, y: 110 }).node
  const frame = sprite('frame', { picture: 'kit/quality_5', ...art, x: -410, y: 110 })
  const nameLabel = tileName('name', { w: 320, size: 32, x: -410, y: -78 })
  const spellText = richText('skills', { size: 21, lineHeight: 34, maxWidth: 740, anchorX: 0, anchorY: 1, x: -375 })
  const skills = barredView('skillList', { w: 760, h: 350, x: 195, y: 108 }, spellText.node)
  // The row of 1120 that BossInfoWin fills starts here, so it runs from -560 to 560, in the middle
  // of the 1240 wide panel.
  const deckContainer = node('deck', { x: -560, y: -236 })
  const pageComp = layout('heads', { gapX: 8 }).node.add(PageBossComp)
  const prev = roundButton('prev', 'plain-arrow', { x: -352, angle: -90 })
  const next = roundButton('next', 'plain-arrow', { x: 352, angle: 90 })
  // Arrows and heads share one node, so that the window can hide them together for a boss in
  // battle.
  const bossViewTabGruop = node('pages', { x: 195, y: 332 }, prev, pageComp, next)
  // Lies at 610 and 380, ten inside the upper right corner of the panel.
  const close = closeButton({ x: size.w / 2 - 10, y: size.h / 2 - 10 })
  const root = windowRoot(
    'bossInfoWin',
    size,
    scrim(),
    panel('panel', size),
    picture,
    frame,
    nameLabel,
    skills,
    deckContainer,
    bossViewTabGruop,
    close,
  )
  const window = root.add(BossInfoWin, {
    bossImg: picture.add(RuntimeImg),
    deckContainer,
    nameLabel,
    spellText,
    bossViewTabGruop,
    prevNode: prev.node,
    nextNode: next.node,
    pageComp,
  })
  prev.node.on('click', window.onPreClick, window)
  next.node.on('click', window.onNextClick, window)
  close.node.on('click', window.onClose, window)
  return root
}
