/*
 * Builds the dialog of the season's gods: a strip of tabs above a grid, both handed to the
 * component that fills them.
 */
import type { TabGroup } from '#ui/controls/choices/TabGroup'
import { framed, listView, tabStrip, titledDialog } from '#ui/look/frames'
import { LadderHeroWin } from './LadderHeroWin'

export default () => {
  const tagGroup = tabStrip('forces', { w: 150, h: 52, across: true, x: -404, y: 258 }) as TabGroup
  // Eight tiles fit a row: 8 * 112 + 7 * 7 = 945 of 960.
  const content = listView(
    'heroes',
    { w: 960, h: 490, y: -56 },
    { itemWidth: 112, itemHeight: 140, spacingx: 7, spacingy: 10 },
  )
  const frame = titledDialog('ladderHeroWin', { title: '赛季神灵', w: 1040, h: 660 }, tagGroup, content)
  return framed(frame, LadderHeroWin, { tagGroup, content })
}
