/*
 * Builds a side panel around a scrolling list of decks and a button for the season's gods. The
 * component gets the list and title to fill, and the button's click is wired once the panel
 * exists.
 */
import { sidePanel } from '#features/match/entry/side.pieces'
import { listView, reachDown } from '#ui/look/frames'
import { commonButton } from '#ui/look/look'
import { LadderDecksWin } from './LadderDecksWin'

export default () => {
  const scrollCtrl = reachDown(listView('decks', { w: 812, h: 756, y: -26 }, { spacingy: 8, spacingx: 6 }))
  const heroes = commonButton('seasonHeroes', { text: '赛季神灵', kind: 'second', w: 180, h: 54, x: -320, y: 404 })
  const side = sidePanel('ladderDecksWin', '天梯卡组', 870, scrollCtrl, heroes)
  const root = side.window(LadderDecksWin, { scrollCtrl, sjslNode: heroes.node, titleLabel: side.titleLabel })
  // `window` above has already attached the component, so it is looked up here instead of added
  // again.
  const window = root.need(LadderDecksWin)
  heroes.node.on('click', window.clickSeasonHero, window)
  return root
}
