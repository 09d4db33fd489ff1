/*
 * Builds the full screen announcement of a changed rank. Backdrop, sun, glory, emblem with stars,
 * ribbon and the row from old to new rank are stacked in that order, and the component receives
 * the parts it has to fill or animate. A touch on the backdrop closes the window.
 */
import { words_ch } from '#common/texts/words_ch'
import { label, layout, node, Opacity, sprite } from '#engine'
import { color, gilded, scrim, windowRoot } from '#ui/look/look'
import { LadderUpgradeWin } from './LadderUpgradeWin'
import { rankView } from './rank.pieces'

export default () => {
  const rankOldLv = sprite('old', { w: 170, h: 54 })
  const rankNewLv = sprite('new', { w: 170, h: 54 })
  // This Opacity is not handed over below, unlike the emblem's `fade`; it is reached through the
  // node of `rankNewLv`.
  rankNewLv.node.add(Opacity)
  const arrow = sprite('arrow', { picture: 'kit/arrow_down', w: 34, h: 26, angle: 90 })
  // Nothing is to lie between emblem and stars here, so the plate is an empty node.
  const view = rankView('rank', 1, node('plate'), { y: 60 })
  const headline = label('words', { text: '段位变化', ...gilded, size: 36, outline: 3, y: 6 })
  const back = scrim()
  // Left empty for the component; its place in the order keeps what is put in it above the sun and
  // behind the emblem.
  const glory = node('glory', { y: 60 })
  const root = windowRoot(
    'ladderUpgradeWin',
    {},
    back,
    // The ladder's own emblem and decks lie right below, as bright as these.
    sprite('night', { picture: 'kit/scrim', w: 3200, h: 1800 }),
    sprite('sun', { picture: 'ladder/sun', y: 60 }),
    glory,
    view.root,
    sprite('ribbon', { picture: 'kit/ribbon', w: 520, h: 84, y: 366 }, headline),
    layout('change', { gapX: 18, y: -292 }, rankOldLv, arrow, rankNewLv),
    label('hint', { text: words_ch.tap_to_go_on, size: 18, color: color.label, y: -392 }),
  )
  const window = root.add(LadderUpgradeWin, {
    mainRank: view.emblem,
    ladderStars: view.ladderStars,
    topStar: view.topStar,
    fade: view.emblem.node.add(Opacity),
    rankOldLv,
    rankNewLv,
    glory,
  })
  back.node.on('touch-end', window.onClose, window)
  return root
}
