/*
 * Builds the dialog of recommended decks: a list inside a titled frame, handed to
 * BuildRecommendWin as its ctrl.
 */
import { framed, listView, snug, titledDialog } from '#ui/look/frames'
import { BuildRecommendWin } from './BuildRecommendWin'

export default () => {
  const ctrl = listView('decks', { w: 1240, h: 610, y: -20 }, { spacingy: 10 })
  const frame = titledDialog('buildRecommendWin', { title: '推荐卡组', w: 1320, h: 720 }, ctrl)
  return framed(snug(frame, ctrl, 240), BuildRecommendWin, { ctrl })
}
