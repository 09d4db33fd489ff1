// The gods who join a new player: with his first levels, and for a journey of seven days.

import { HeroDataMgr } from '#common/tables/HeroDataMgr'
import { daySeconds } from '#common/time/seconds'
import { GameCore } from '#core/GameCore'
import { UserDataMgr } from '#core/player/UserDataMgr'
import type { Node } from '#engine'
import { NewbieHeroWin } from '#features/quest/newcomer/NewbieHeroWin'
import { NewbieWin } from '#features/quest/newcomer/NewbieWin'
import newBieHeroInfoWin from '#features/quest/newcomer/newBieHeroInfoWin.layout'
import newBieWin from '#features/quest/newcomer/newBieWin.layout'
import { gamedef } from '#schema/messages'
import { page } from '../../page'
import { sampleQuest } from '../../questParts'

const nuwa = 33

/**
 * Fills the shared player data first, then builds and shows the window, then picks the tab. A
 * hero_id of 0 stands for no god chosen yet, and it is written as well, so the choice page does
 * not depend on which page ran before.
 */
function newcomer(tab: number, hero_id = 0): Node {
  const { baseInfo } = GameCore.myUserData
  // Needs baseInfo to exist already. The time is counted back from the server's clock, so the
  // player is three days in whenever the page is opened.
  Object.assign(baseInfo!, { level: 3, complete_info_time: GameCore.serverTimeStamp - 3 * daySeconds })
  sampleQuest(240, 'claimable')
  for (const id of [241, 242, 243, 244]) sampleQuest(id, 'waiting', 3)
  // The first three quests are claimed and the fourth waits with a count of 1. Fewer than four ids
  // do no harm, as slice just returns what there is.
  HeroDataMgr.heroCompleteQuestIds.slice(0, 4).forEach((id, i) => sampleQuest(id, i < 3 ? 'claimed' : 'waiting', 1))
  UserDataMgr.heroData.setHeroJourneyData(new gamedef.HeroJourneyData({ hero_id }))
  const window = newBieWin()
  window.need(NewbieWin).show()
  window.need(NewbieWin).selectTab(tab)
  return window
}

/**
 * Takes its god directly and leaves the player data alone.
 */
function preview(): Node {
  const window = newBieHeroInfoWin()
  window.need(NewbieHeroWin).show(nuwa)
  return window
}

export default [
  page('newcomer', () => newcomer(0)),
  page('hero_journey', () => newcomer(1, nuwa)),
  page('hero_journey_choice', () => newcomer(1)),
  page('hero_journey_god', preview),
]
