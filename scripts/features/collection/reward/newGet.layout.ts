/*
 * Builds the tree that NewGetWin drives: a backdrop, a layer that takes the taps, and a body with
 * the hero panel, the card panel and the gifts beside them. Each helper makes one part and returns
 * both its nodes and the references the window needs, which are spread into NewGetWin under its
 * own field names. `heroPanel` also returns the pieces that `advent` animates. That clip and a
 * shorter one for cards are stored on the root, where the window picks one for each item.
 */
import {
  Align,
  Clips,
  clip,
  label,
  layout,
  mask,
  type Node,
  node,
  opacity,
  richText,
  Skeleton,
  Sprite,
  sprite,
  track,
} from '#engine'
import { ExpiryLabel } from '#features/collection/ExpiryLabel'
import { RewardTiles } from '#features/quest/pieces/RewardTiles'
import { NumLabel } from '#ui/controls/labels/NumLabel'
import { GuideOperateDialogView } from '#ui/guide/GuideOperateDialogView'
import guideOperateDialogView from '#ui/guide/guideOperateDialogView.layout'
import { across } from '#ui/look/higher'
import { backdrop, color, commonButton, gilded, layer, well } from '#ui/look/look'
import { RuntimeImg } from '#ui/runtime/RuntimeImg'
import { RuntimeSpine } from '#ui/runtime/RuntimeSpine'
import { Cover } from '#ui/screen/Cover'
import { BuildBigCardComp } from '#ui/tiles/cards/BuildBigCardComp'
import buildBigCard from '#ui/tiles/cards/buildbigcardview.layout'
import { advent } from './advent.pieces'
import { BuildCardNewInfo } from './BuildCardNewInfo'
import { NewGetWin } from './NewGetWin'

/**
 * The figure stands here, under the sun that advent.pieces sets at the same x of -240; move both
 * together.
 */
const middle = -240
const side = 560

function stat(name: string, text: string, x: number) {
  const icon = sprite('icon', { w: 34, h: 34, x: -26, y: 10 })
  // The digits must stay a direct child of the well: the window hides their parent when the
  // attribute is 0.
  const digits = node('digits', { x: 18, y: 12 }).add(NumLabel)
  const root = well(
    name,
    { w: 120, h: 78, x },
    icon,
    digits,
    label('name', { text, size: 15, color: color.label, y: -24 }),
  )
  return { icon, digits, root }
}

/** Written from above, beside the figure. */
function writtenName() {
  // Hung from its top, the name grows downwards, however many letters it has. The mask is hung the
  // same way, so when `advent` lets its height grow from 0 to 620 the letters appear from the
  // first to the last.
  const look = { ...gilded, size: 104, outline: 6, outlineColor: 0x3a0a18, align: 'center' } as const
  const itemName = label('name', { ...look, anchorY: 1, y: -8 })
  return { written: mask('written', { w: 150, h: 620, anchorY: 1, x: 240, y: 380 }, itemName).node, itemName }
}

/** His attributes, and below them attack and life. */
function stats() {
  const strength = stat('strength', '力量', -130)
  const intellect = stat('intellect', '智力', 0)
  const speed = stat('speed', '速度', 130)
  // Anchored at the left, so longer numbers grow to the right and the start of the text stays in
  // place.
  const value = { size: 22, bold: true, color: color.text, outline: 2, anchorX: 0, y: 88 }
  const atkLabel = label('attack', { ...value, x: -116 })
  const hpLabel = label('health', { ...value, x: 26 })
  // Strength, speed, intellect, as the window takes the array apart, although intellect stands in
  // the middle on screen.
  const digits: NewGetWin['attributeNodes'] = [strength.digits, speed.digits, intellect.digits]
  return {
    attriNode: node('stats', { x: side, y: 246 }, strength.root, intellect.root, speed.root, atkLabel, hpLabel),
    stengthSp: strength.icon,
    speedSp: speed.icon,
    intellectSp: intellect.icon,
    attributeNodes: digits,
    atkLabel,
    hpLabel,
  }
}

/** What he says. */
function speech() {
  const labelLines1 = richText('words', { size: 20, maxWidth: 560, align: 'center', color: color.text })
  const strip = sprite('strip', { picture: 'kit/toast', w: 700, h: 60 })
  // The strip needs its own opacity, because the window fades it in anew for each line.
  return { bgLines1: opacity('line', { x: middle, y: -300 }, strip, labelLines1).node, labelLines1 }
}

function heroPanel() {
  const art = sprite('art', { w: 760, h: 760, x: middle, y: -10 })
  const front = clouds()
  const { written, itemName } = writtenName()
  const forceIcon = sprite('force', { w: 62, h: 62, x: side - 162, y: 334 })
  const qualityIcon = sprite('quality', { w: 120, h: 50, x: side + 140, y: 334 })
  const values = stats()
  // Hung from its upper left corner at x 560 - 196 = 364, so it grows downwards with each spell.
  const spells = layout('spells', { dir: 'column', gapY: 14, pad: 18, anchorX: 0, anchorY: 1, x: side - 196, y: 192 })
  // The background sits on the container's own node; as a child it would be destyoyed with the
  // spells when the panel is cleared.
  spells.node.add(Sprite, { picture: 'kit/well' })
  const line = speech()
  const countdown = label('time', { size: 22, bold: true, color: color.good, outline: 2, x: side, y: -326 })
  const play = commonButton('play', { text: '立即出战', kind: 'second', w: 220, x: side, y: -388 })
  const root = node(
    'hero',
    {},
    art,
    front,
    sideShade(),
    written,
    forceIcon,
    qualityIcon,
    values.attriNode,
    spells,
    line.bgLines1,
    countdown,
    play,
  )
  // The keys are field names of the window, so renaming one here means renaming it there.
  const parts = {
    heroCardInfo: root,
    itemImg: art.node.add(RuntimeImg),
    qualityIcon,
    spellContainer: spells.node,
    itemName,
    forceIcon,
    ...values,
    ...line,
    playBtnNode: play.node,
    countdownLabel: countdown.node.add(ExpiryLabel),
  }
  // The order sets the delay: `advent` starts them 0.06 seconds apart, the force at 0.64, the
  // stats at 0.70 and the spells at 0.76.
  const powers = [forceIcon.node, values.attriNode, spells.node]
  return { parts, play, arrives: { art, clouds: front, written, powers, button: play.node } }
}

/** On the far side of the figure. */
function besides() {
  // Hung from its top below the caption, so more tiles extend it downwards.
  const beside = layout('beside', { dir: 'column', gapY: 14, anchorY: 1, y: -26 }).node.add(RewardTiles)
  const caption = label('caption', { text: '同时获得', size: 20, bold: true, color: color.gold, outline: 2 })
  return { beside, besideNode: node('besides', { x: -716, y: 210 }, caption, beside) }
}

/**
 * Each panel calls this for clouds of its own, since a node has one parent. As a constant it is
 * not hoisted, but the panels are built only when the default export runs.
 */
const clouds = () => across(sprite('clouds', { picture: 'popup/newget_clouds', y: -390 }))

function sideShade(): Node {
  const shade = sprite('side', { picture: 'popup/newget_side', w: 820 }).node
  shade.add(Align, { right: 0, top: 0, bottom: 0 })
  return shade
}

function requirement(name: string, stat: number, text: string, x: number) {
  const value = label('value', { size: 26, bold: true, x: 22, y: 10 })
  // The number is part of the picture's name: strength takes `attri_0`, intellect `attri_1` and
  // speed `attri_2`.
  const icon = sprite('icon', { picture: `base/card/attri_${stat}`, w: 34, h: 34, x: -24, y: 10 })
  return {
    value,
    root: well(name, { w: 120, h: 78, x }, icon, value, label('name', { text, size: 15, color: color.label, y: -24 }))
      .node,
  }
}

/** What the card asks of a god, and what it does. */
function effect() {
  const strength = requirement('strength', 0, '力量', -130)
  const intellect = requirement('intellect', 1, '智力', 0)
  const speed = requirement('speed', 2, '速度', 130)
  const needs = layout('needs', { gapX: 10, anchorX: 0, x: 20 }, strength.root, intellect.root, speed.root)
  const look = { size: 25, lineHeight: 40, maxWidth: 370, color: color.text }
  const text = richText('effect', { ...look, anchorX: 0, x: 20 })
  // An empty node as wide as the text may become, 370, which keeps the column from shrinking
  // around a short text.
  const width = node('width', { w: 370, anchorX: 0, x: 20 })
  const place = { dir: 'column', gapY: 12, pad: 20, anchorX: 0, anchorY: 1, x: side - 196, y: 190 } as const
  const told = layout('told', place, needs, text, width).node
  told.add(Sprite, { picture: 'kit/well' })
  const parts = {
    richText: text,
    attributeStr: strength.root,
    attributeInt: intellect.root,
    attributeSpeed: speed.root,
    attributeStrLb: strength.value,
    attributeIntLb: intellect.value,
    attributeSpeedLb: speed.value,
  }
  return { told, parts }
}

function cardPanel(): BuildCardNewInfo {
  const glow = node('glow', { x: middle, y: 20 }).add(RuntimeSpine)
  const art = buildBigCard()
  // The card's layout is shared with other places, so its position and size for this panel are set
  // on the finished node.
  Object.assign(art, { x: middle, y: 10, scale: 1.32 })
  const flash = node('flash', { x: middle, y: 20 }).add(RuntimeSpine)
  const cardType = label('type', { ...gilded, size: 44, outline: 3, anchorX: 0, x: side - 190, y: 236 })
  const letters = { font: 'serif', bold: true, size: 30, outline: 2.5 } as const
  const quality = label('quality', { ...letters, anchorX: 1, x: side + 190, y: 234 })
  const { told, parts } = effect()
  const build = commonButton('build', { text: '前往构筑', kind: 'second', w: 220, x: side, y: -220 })
  const hint = guideOperateDialogView()
  const guideNode = node('hint', { x: side - 196, y: -112, scale: 0.69, active: false }, hint)
  // The art stands between the two effects: `glow` shines from behind and `flash` passes over it.
  const root = node('card', {}, clouds(), glow, art, flash, sideShade(), cardType, quality, told, build, guideNode)
  const panel = root.add(BuildCardNewInfo, {
    bgRuntime: glow,
    card: art.need(BuildBigCardComp),
    cardRuntime: flash,
    cardType,
    quality,
    ...parts,
    buildBtnNode: build.node,
    guideNode,
    dialogView: hint.need(GuideOperateDialogView),
  })
  build.node.on('click', panel.clickGoBuild, panel)
  return panel
}

export default () => {
  const picture = backdrop('bg')
  // Its sun stays behind what is shown.
  picture.need(Cover).focusX = middle
  // Placed below the body in the root, so the buttons lie above the layer that takes the taps.
  const jumpNode = layer('next')
  const { parts, play, arrives } = heroPanel()
  const buildCardInfo = cardPanel()
  // At the top the news of all players run across.
  const others = besides()
  const lb_getPrompt = label('prompt', { size: 22, color: color.gold, outline: 2, x: middle, y: -374 })
  // Both panels share this one body, so either clip can fade and scale it without knowing which
  // panel is active.
  const body = opacity('body', {}, parts.heroCardInfo, buildCardInfo, others.besideNode)
  const ribbon = sprite(
    'ribbon',
    { picture: 'kit/ribbon_red', w: 500, h: 76, x: middle, y: 378 },
    label('words', { text: '恭喜获得', ...gilded, size: 36, outline: 3, y: 6 }),
  ).node
  // The same point as the sun in advent.pieces, and behind the body, so the burst opens around the
  // figure.
  const dawn = node('dawn', { x: middle, y: 78 }).add(Skeleton)
  // Has to run before the root is put together, because it creates the white flash that is placed
  // there; it also adds the sun to the backdrop.
  const { white, clip: god } = advent({ backdrop: picture.need(Sprite), ribbon, body, ...arrives })
  const root = layer(
    'newGet',
    picture,
    dawn.node,
    jumpNode,
    body,
    white,
    ribbon,
    lb_getPrompt,
    label('tap', { text: '点击空白处继续', size: 17, color: 0xe8c8b8, outline: 2, y: -424 }),
  )
  // The window plays these by name. A card starts at 150 and not at 0, so it can be seen from the
  // first picture on, while it settles from 1.08 to its full size in 0.3 seconds.
  root.add(Clips, {
    clips: {
      god,
      // A slow device shows the first picture for a while.
      card: clip(
        track(body, 'value', [0, 150], [0.25, 255]),
        track(body.node, 'scale', [0, 1.08], [0.3, 1, 'sineOut']),
      ),
    },
  })
  // Added after all parts exist, as it takes references to them; the clicks below need the
  // finished window.
  const window = root.add(NewGetWin, {
    bgImg: picture.add(RuntimeImg),
    ...parts,
    dawn,
    buildCardInfo,
    lb_getPrompt,
    ...others,
  })
  jumpNode.on('touch-end', window.onClickNext, window)
  play.node.on('click', window.clickPlay, window)
  return root
}
