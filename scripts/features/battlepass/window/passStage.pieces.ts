/*
 * Builds the parts of the pass's stage: the showcased reward, the offer of the advanced pass, the
 * laurel level and the bar at the foot. Each function returns what its caller has to reach later,
 * be it a component, a bare node, or a root together with its controls. No player data is read
 * here; the components fill the parts afterwards. laurelLevel serves both the foot and the shop
 * page.
 */
import { words_ch } from '#common/texts/words_ch'
import { Button, label, type Node, type NodeProps, node, richText, sprite } from '#engine'
import { NumLabel } from '#ui/controls/labels/NumLabel'
import { sink, standing } from '#ui/look/higher'
import { color, commonButton, gilded, letters } from '#ui/look/look'
import { BattleBigRewardComp } from './BattleBigRewardComp'

const barWidth = 410
/** In higher windows what lies beside the god stays near the ground. */
export const besideGod = 0.6

/** The god of the season before the sun; his name beside him. */
export function bigReward(name: string, x: number, words: { x: number; y: number }): BattleBigRewardComp {
  const superRare = node('light')
  const runtimeBg = sprite('picture', { w: 600, h: 800, scale: 0.8 })
  const width = 306
  // Here and in the name below, y stands after the spread in order to replace the one from words.
  // For a y of 260 the caption lies at 245 and the name at 196.
  const caption = label('caption', {
    size: 22,
    bold: true,
    outline: 2.5,
    color: color.gold,
    w: width,
    align: 'left',
    anchorX: 0,
    // A second line stands above the first.
    anchorY: 0,
    ...words,
    y: words.y - 15,
  })
  const itemName = label('name', {
    ...letters,
    size: 62,
    outline: 4,
    w: width,
    fit: 'shrink',
    anchorX: 0,
    ...words,
    y: words.y - 64,
  })
  // The light comes before the picture, so that it lies behind the god.
  const figure = standing('figure', x, [node('god', { y: 92 }, superRare, runtimeBg)])
  const root = node(name, {}, figure, sink(caption, besideGod), sink(itemName, besideGod))
  return root.add(BattleBigRewardComp, { runtimeBg, itemName, caption, superRare })
}

/** The way to the advanced pass. */
export function passOffer(): Node {
  const made = sprite(
    'buyAdvance',
    { picture: 'pass/offer', x: 592, y: 204 },
    label('name', {
      text: '进阶通行证',
      ...gilded,
      size: 34,
      outline: 3,
      outlineColor: 0x1a0c44,
      anchorX: 0,
      x: -152,
      y: -8,
    }),
    sprite(
      'buy',
      { picture: 'kit/chip_ready', w: 128, h: 38, x: -86, y: -56 },
      label('text', { text: words_ch.bp_btnBuy, size: 20, bold: true, outline: 1.5 }),
    ),
  ).node
  // Gives the plain sprite the click event that the window's layout listens for.
  made.add(Button)
  return made
}

/** The player's level in laurels. */
export function laurelLevel(name: string, props: NodeProps = {}): { root: Node; numLabel: NumLabel } {
  const numLabel = node('level', { y: 2 }).add(NumLabel)
  numLabel.setOriginData('popup/match/{1}', 98)
  numLabel.init(49, -20)
  return { root: node(name, props, sprite('laurels', { picture: 'pass/laurels' }), numLabel), numLabel }
}

/** How far the player is in the season, and what takes him further. */
export function passFoot() {
  const level = laurelLevel('laurelLevel', { x: -710, y: 4 })
  const progressLabel = richText('exp', { size: 20, anchorX: 0, x: -620, y: 16 })
  // Has no width yet, as updateExp sets it from progressWidth. Starting at -618 against the bar's
  // -620, and 16 high against 20, it leaves a rim of 2.
  const progress = sprite('fill', { picture: 'kit/bar_gold', h: 16, anchorX: 0, x: -618, y: -14 })
  const buyLevelBtn = commonButton('buyLevels', { text: '购买等级', kind: 'second', w: 184, h: 62, x: -102 })
  const getAllBtn = commonButton('getAll', { text: '全部领取', w: 300, h: 76, size: 30, x: 622 })
  const bar = sprite('bar', { picture: 'kit/bar', w: barWidth, h: 20, anchorX: 0, x: -620, y: -14 })
  // The bar goes in before its fill, so that the fill lies on top.
  const root = node('levelInfo', { y: -403 }, level.root, progressLabel, bar, progress, buyLevelBtn, getAllBtn)
  // The full width of the fill is 406, the bar's 410 less the rim of 2 at either end.
  const parts = { progressLabel, progress, progressWidth: barWidth - 4, buyLevelBtn, getAllBtn }
  return { root, parts: { numLabel: level.numLabel, ...parts } }
}
