/*
 * Builds the node tree of the card window and attaches CardInfoWin to its root. The two leaves are
 * made by rules and story, which return their nodes together with parts keyed by the window's
 * field names. The default function stacks light, leaves, card and buttons from back to front,
 * spreads those parts into the window and then connects the clicks. Several nodes start inactive
 * and appear only when they are switched on through these fields.
 */
import { Blocker, blocker, type Kid, label, type Node, node, opacity, richText, sprite } from '#engine'
import { composeView } from '#features/collection/composeView.pieces'
import { StoryViewComp } from '#features/collection/StoryViewComp'
import { section } from '#ui/look/frames'
import { closeButton, color, commonButton, layer, scrim, tileName } from '#ui/look/look'
import { BuildBigCardComp } from '#ui/tiles/cards/BuildBigCardComp'
import buildBigCard from '#ui/tiles/cards/buildbigcardview.layout'
import { CardInfoWin } from './CardInfoWin'

/** Where the card rests. */
const artY = 86
/**
 * Anchored at the top left, so longer texts grow downwards and keep their first line in place.
 */
const text = { size: 23, lineHeight: 40, maxWidth: 324, anchorX: 0, anchorY: 1 } as const

/** Side -1 stands on the left, 1 on the right; the card covers the inner edge. */
function wing(name: string, side: 1 | -1, ...kids: Kid[]): Node {
  // The leaf picture is mirrored on the right: side 1 gives scaleX -1. Only the leaf carries the
  // scale, so the texts beside it in the node stay readable.
  const leaf = sprite('leaf', { picture: 'card/wing', scaleX: -side })
  // Keeps touches on the leaf from reaching the ground behind, where they would close the window.
  leaf.node.add(Blocker)
  return node(name, { x: side * 344 }, leaf, ...kids)
}

function rules() {
  const x = -166
  const typeIcon = sprite('type', { w: 40, h: 40, x: x + 20, y: 158 })
  const typeLabel = tileName('typeLabel', { w: 120, size: 32, align: 'left', anchorX: 0, x: x + 50, y: 158 })
  const tagLabel = label('text', { size: 16, bold: true, color: color.ice })
  const tagNode = sprite('ability', { picture: 'kit/chip', w: 62, h: 32, x: -10, y: 157 }, tagLabel).node
  const qualityLabel = label('quality', { font: 'serif', size: 24, bold: true, outline: 2, anchorX: 1, x: 160, y: 157 })
  const conditionIcon = sprite('attribute', { w: 32, h: 32, x: 28 })
  const conditionLabel = label('condition', { size: 20, bold: true, anchorX: 0, x: 54 })
  // Anchored at its left edge, so the icon at 28 and the label at 54 are measured from there. The
  // row ends at -166 + 326 = 160, in line with the right edge of the quality label.
  const row = { picture: 'kit/row', w: 326, h: 48, anchorX: 0, x, y: 100 }
  const conditionNode = sprite('needs', row, conditionIcon, conditionLabel).node
  const descLabel = richText('desc', { ...text, color: color.text, y: -26 })
  // No y is given here because CardTextsWin sets it to 46 or 104, depending on whether the card
  // has needs.
  const effectNode = node('effect', { x }, section('title', '效果', { w: 440 }), descLabel)
  const root = wing('rules', -1, typeIcon, typeLabel, tagNode, qualityLabel, conditionNode, effectNode)
  const parts = { typeIcon, typeLabel, tagNode, tagLabel, qualityLabel, conditionNode, conditionIcon, conditionLabel }
  // The keys must match the window's field names, as they are spread into it unchanged.
  return { root, parts: { ...parts, effectNode, descLabel } }
}

function story() {
  const x = -150
  const storyTitle = tileName('storyTitle', { w: 324, size: 28, align: 'left', anchorX: 0, x, y: 108 })
  const storyText = label('storyText', { ...text, size: 21, lineHeight: 34, align: 'left', color: 0xc2cce6, x, y: 78 })
  const way = { w: 324, size: 17, color: color.label, align: 'left', anchorX: 0, y: -36, fit: 'shrink' } as const
  const howToGet = label('howToGet', way)
  const wayNode = node('way', { x, y: -104 }, section('title', '获得途径', { w: 400 }), howToGet)
  const heading = section('story', '传记', { w: 440, x, y: 158 })
  const legend = wing('legend', 1, heading, storyTitle, storyText, wayNode)
  // The story component sits on the leaf itself, so hiding the legend hides title, text and way
  // together.
  const view = legend.add(StoryViewComp, { title: storyTitle, content: storyText })
  return { legend, parts: { legend, story: view, wayNode, howToGet } }
}

/** A touch beside the card, its texts and its price closes it. */
export default () => {
  const ground = scrim()
  const halo = sprite('halo', { y: artY })
  // Twice as dark as behind other windows: the light round the card needs the night.
  const light = opacity('light', {}, scrim(), ground, halo)
  const { root: left, parts } = rules()
  const { legend, parts: storyParts } = story()
  const card = buildBigCard().need(BuildBigCardComp)
  card.enableTip = false
  card.node.y = artY
  // Below the closing button, which may lie on the card's corner.
  const behind = blocker('behind', { w: card.node.width, h: card.node.height })
  // The blocker comes last among the leaves and so lies over their inner edges. It has the card's
  // size, and both it and the card are centred on artY.
  const leaves = node('leaves', { y: artY }, left, legend, behind)
  // The x of 530 suits a card with a story; CardTextsWin moves the button to 160 when the right
  // leaf is hidden.
  const close = closeButton({ x: 530, y: artY + 196 })
  // Holds leaves and closing button in one opacity node, so that they can be shown or faded
  // together, apart from the card.
  const other = opacity('other', { active: false }, leaves, close)
  const lb_buffInfo = label('turns', { size: 20, bold: true, color: color.bad })
  const buffNode = sprite('forbidden', { picture: 'kit/toast', w: 420, h: 48, y: -170 }, lb_buffInfo).node
  const notOwnNode = sprite(
    'notOwned',
    { picture: 'kit/chip', w: 132, h: 40, y: artY - 206, active: false },
    sprite('lock', { picture: 'kit/glyph_padlock', w: 26, h: 26, x: -42 }),
    label('text', { text: '未拥有', size: 19, bold: true, color: color.gold, x: 14 }),
  ).node
  const btn = commonButton('action', { w: 280, h: 76, y: -262, active: false })
  const refusal = label('refusal', { size: 19, color: color.label, y: -322, active: false })
  const cancel = commonButton('cancel', { text: '取消', kind: 'second', w: 180, h: 60, y: -350, active: false })
  const craft = composeView({ y: -264, active: false })
  // Without it a touch between the controls of the composing view would fall through to the ground
  // and close the window.
  craft.node.add(Blocker)
  // Later children lie above earlier ones: the card covers the leaves, and the buttons stay on top
  // of everything.
  const root = layer('cardInfo', light, other, card, buffNode, notOwnNode, craft, btn, refusal, cancel)
  const window = root.add(CardInfoWin, {
    light,
    halo,
    card,
    other,
    leaves,
    ...parts,
    ...storyParts,
    close: close.node,
    btn,
    refusal,
    cancelBtn: cancel.node,
    notOwnNode,
    composeView: craft,
    buffNode,
    lb_buffInfo,
  })
  for (const way of [close.node, cancel.node]) way.on('click', window.onCloseClick, window)
  // The ground is a bare scrim and not a button, hence the raw touch event. It lies over the other
  // scrim and so is the one that is touched.
  ground.node.on('touch-end', window.onCloseClick, window)
  btn.node.on('click', window.onBtnClick, window)
  return root
}
