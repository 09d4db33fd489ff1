/*
 * Builds the page of god-bound cards and joins its parts to `ExclusiveView`. `owner`, `effect` and
 * `way` each make one block and return its container along with the labels and sprites that change
 * with the chosen card. `exclusiveView` places the containers and spreads the other parts into the
 * component, so their names have to match its fields.
 */
import { words_ch } from '#common/texts/words_ch'
import { label, mask, node, richText, sprite } from '#engine'
import { hold, listView, reachDown, section } from '#ui/look/frames'
import { sink, tall } from '#ui/look/higher'
import { color, commonButton, letters, panel, well } from '#ui/look/look'
import { BuildBigCardComp } from '#ui/tiles/cards/BuildBigCardComp'
import buildBigCard from '#ui/tiles/cards/buildbigcardview.layout'
import { type ConditionLine, ExclusiveView } from './ExclusiveView'

const stage = { x: 130, y: 66 }
const deeds = { w: 428, h: 716 }
/**
 * The number of condition rows built; `ExclusiveView` hides the unused ones and can't show more
 * than this.
 */
const maxConditions = 4

/**
 * Rows are 72 apart and 64 high, which leaves a gap of 8: their centres lie at -26, -98, -170 and
 * -242. A fifth would be at -314, beyond the -296 of the button.
 */
function conditionLine(i: number): ConditionLine {
  // The tick is a child of the box, so switching it off leaves an empty box.
  const done = sprite('done', { picture: 'kit/check_mark', w: 26, h: 26 })
  const box = sprite('box', { picture: 'kit/check', w: 28, h: 28, x: -166 }, done)
  const text = richText(`condition${i + 1}`, { size: 20, lineHeight: 26, maxWidth: 314, anchorX: 0, x: -140 })
  return { row: well('row', { w: 388, h: 64, y: -26 - i * 72 }, box, text).node, text, done: done.node }
}

/** Whose the card is: he stands in his land, behind a frame that hides the corners of the view. */
function owner() {
  const heroLand = sprite('land', { picture: 'deck/land_neutral', scale: 0.6, y: 0 })
  const heroFigure = sprite('hero', { w: 600, h: 800, scale: 0.56, y: -30 })
  const heroName = label('name', { ...letters, size: 42, outline: 4, y: -104 })
  const dusk = sprite('dusk', { picture: 'pass/dusk', y: -146 })
  const scene = mask('scene', { w: 390, h: 280 }, heroLand, heroFigure, dusk, heroName)
  // The frame is 6 wider than the masked scene on every side, so it covers the edge of the cut.
  const frame = sprite('frame', { picture: 'kit/quality_4', w: 402, h: 292 })
  return { portrait: node('portrait', { y: 198 }, scene, frame), heroLand, heroFigure, heroName }
}

/** What the chosen card does. */
function effect() {
  const cardType = label('type', { ...letters, size: 26, y: 50 })
  // `as const` keeps `'shrink'` a literal type instead of widening it to `string` when the object
  // is spread.
  const look = { size: 20, lineHeight: 30, w: 360, h: 96, maxWidth: 360, fit: 'shrink', color: color.text } as const
  const spellDesc = richText('effect', { ...look, y: -22 })
  const place = { picture: 'kit/tip', w: 400, h: 156, x: stage.x - 4, y: -268 }
  return { rules: sprite('rules', place, cardType, spellDesc), cardType, spellDesc }
}

/** Whose it is, and what brings it. */
function way() {
  const { portrait, ...god } = owner()
  const spellRich = Array.from({ length: maxConditions }, (_, i) => conditionLine(i))
  // Same height as the button below; `ExclusiveView` shows one or the other depending on the claim
  // state.
  const staus = label('status', { size: 25, bold: true, color: color.label, y: -296 })
  const commonBtn = commonButton('get', { text: words_ch.btl_get, w: 280, h: 76, size: 30, y: -296 })
  const root = panel(
    'deeds',
    { ...deeds, x: 552, y: -58 },
    portrait,
    section('way', '获得条件', { w: 420, x: -176, y: 30 }),
    ...spellRich.map(({ row }) => row),
    staus,
    commonBtn,
  ).node
  // `tall` gets the status and the button together, so that they are treated alike and keep
  // sharing their place.
  return { questNode: tall(root, [], [staus, commonBtn]), ...god, spellRich, staus, commonBtn }
}

/** Cards on the left, the chosen one before the sun, and on the right whose it is and what brings it. */
export function exclusiveView(): ExclusiveView {
  const ctrl = listView('cards', { w: 700, h: 700, x: -426, y: -82 }, { spacingx: 14, spacingy: 14 })
  // The size of one tile. Four fit across the width of 700: 4 * 154 + 3 * 14 = 658.
  ctrl.initListCtrl(154, 210)
  const ownText = richText('own', { size: 22, bold: true, color: color.text, anchorX: 0, x: -762, y: 306 })
  const card = buildBigCard().need(BuildBigCardComp)
  // Both the component and its node get the same scale; change them together.
  card.node.scale = card.scale = 0.98
  const qualityIcon = sprite('halo', { scale: 0.76 })
  const { rules, ...does } = effect()
  const brings = way()
  const root = node(
    'exclusive',
    { active: false },
    sink(node('shown', stage, qualityIcon, card), 0.5),
    sink(rules, 0.5),
    hold('left', ownText),
    hold('left', reachDown(ctrl)),
    hold('right', brings.questNode),
  )
  // `rules` and `portrait` were split off before, so just the parts that the view controls are
  // passed on.
  const view = root.add(ExclusiveView, { ctrl, ownText, qualityIcon, card, ...does, ...brings })
  view.commonBtn.node.on('click', view.onClickBtn, view)
  return view
}
