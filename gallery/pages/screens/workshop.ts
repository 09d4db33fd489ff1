// The windows of the hero workshop, with designs that are invented here.
import { HeroSpellType } from '#common/GameEnum'
import { GameCore } from '#core/GameCore'
import type { Node, Type } from '#engine'
import { learnSpells } from '#features/workshop/data/learnSpells'
import { WorkShopConfMgr } from '#features/workshop/data/WorkShopConfMgr'
import { WorkShopDataMgr } from '#features/workshop/data/WorkShopDataMgr'
import { HeroDesignWin } from '#features/workshop/design/HeroDesignWin'
import heroDesignWin from '#features/workshop/design/heroDesignWin.layout'
import { HeroDesignInfoWin } from '#features/workshop/hub/HeroDesignInfoWin'
import heroDesignInfoWin from '#features/workshop/hub/heroDesignInfoWin.layout'
import { WorkShopWin } from '#features/workshop/hub/WorkShopWin'
import workshopWin from '#features/workshop/hub/workshopWin.layout'
import { AddEcaWin } from '#features/workshop/spell/AddEcaWin'
import addEcaWin from '#features/workshop/spell/addEcaWin.layout'
import { HeroVoteWin } from '#features/workshop/vote/HeroVoteWin'
import { HeroVotingInfoWin } from '#features/workshop/vote/HeroVotingInfoWin'
import heroVoteWin from '#features/workshop/vote/heroVoteWin.layout'
import heroVotingInfoWin from '#features/workshop/vote/heroVotingInfoWin.layout'
import { SelectModeWin } from '#features/workshop/vote/SelectModeWin'
import selectModeWin from '#features/workshop/vote/selectModeWin.layout'
import { client, gamedef } from '#schema/messages'
import type { BaseWindow } from '#ui/windows/BaseWindow'
import { page } from '../../page'
import { opened } from '../../parts'

/**
 * Fills the workshop's shared data with made-up designs, votes and spells, and builds a gallery
 * page for each of its windows. Every page goes through shown, which runs tell and then hands the
 * window to opened. As tell writes to the one WorkShopDataMgr instance, the pages share their
 * state, and each opening sets it up anew. The hero in this constant is the one whose design is
 * filled in by hand, and the hero and design pages show him.
 */
const loki = 22
const [hints, designs] = [50_000_010, 13]
/**
 * The vote list takes these in turn by remainder, so designs 1, 5, 9 and 13 all use hero 42. The
 * details page opens the first entry together with design 1.
 */
const heroes = [42, loki, 37, 35]

function tell(): void {
  WorkShopConfMgr.init()
  const shop = WorkShopDataMgr.instance
  // The instance outlives a page, so clearing has to come before the fields below are set.
  shop.clear()
  shop.baseInfo = new gamedef.UserWorkshopBaseInfo({
    permission_status: 2,
    activity_id: 5,
    design_score: 900,
    score: 100,
  })
  // The ids run on from hints: i = 0 gives 50000010, a trigger spell, and i = 1 gives 50000011, an
  // active one. Each design below refers to both by these ids, so they must stay in step.
  learnSpells(
    ['影火', '戏法'].map(
      (name, i) =>
        new gamedef.WorkshopHeroInfo.Spell({
          spell_id: hints + i,
          name,
          client_spell_type: i ? HeroSpellType.Active : HeroSpellType.Trigger,
          desc: i ? '令你获得1个其他目标1张公共牌' : '造成伤害后，对任意 1个目标，造成3点法术伤害',
        }),
    ),
  )
  shop.heroVoteList = Array.from({ length: designs }, (_, i) => {
    // Remainders keep the numbers varied but repeatable. For i = 5 they give hero 22 with atk 4,
    // hp 15, strength 7, intellect 7, speed 3 and main_stats 2. As hp is 20 - i, more than 20
    // designs would bring it down to 0.
    const hero_base_data = {
      hero_id: heroes[i % heroes.length]!,
      atk: 3 + (i % 4),
      hp: 20 - i,
      strength: (i * 3) % 8,
      intellect: (i * 5) % 9,
      speed: (i * 2) % 7,
      main_stats: i % 3,
    }
    // Each score is four fifths of the one before: 3860, 3088, 2470 and so on to 265 for the 13th.
    // The list is thus already ordered from most to fewest.
    const score = Math.round(3860 * 0.8 ** i)
    return new gamedef.WorkshopHeroInfo({ design_id: i + 1, score, hero_base_data, spell_ids: [hints, hints + 1] })
  })
  // No server would answer.
  shop.lastReqVoteListTime = GameCore.serverTimeStamp
  const values = { atk: 5, hp: 10, strength: 3, intellect: 8, speed: 4, main_stats: 1 }
  Object.assign(shop.getDesignHeroData(loki).hero_base_data, values)
  // Turns short pairs into parameter objects: part(2, 20101, [6, 1]) gives params [{ id: 6, value:
  // 1 }], and a call without pairs gives an empty list.
  const part = (ecaType: number, optionId: number, ...params: [id: number, value: number][]) => ({
    ecaType,
    optionId,
    params: params.map(([id, value]) => ({ id, value })),
  })
  // Slot 0 is the same spell that the 'workshop' page clicks. Parameter 23 of the action carries
  // 3010201, which is also the optionId of child_action.
  Object.assign(shop.getDesignHeroSpell(loki, 0), {
    name: '影火诅咒',
    intro: '谎言之神从不空手而归。',
    client_spell_type: HeroSpellType.Trigger,
    ecaData: new client.WorkShopECAData({
      event: part(1, 10306),
      condition: part(2, 20101, [6, 1]),
      action: part(3, 3060219, [18, 1], [23, 3010201]),
      child_action: part(3, 3010201, [1, 2], [5, 2], [6, 3]),
    }),
  })
}

/**
 * Returns a function, so nothing is filled or built until the page asks for it. Without a show
 * argument, opened falls back to calling the window's show with no arguments.
 */
const shown =
  <W extends BaseWindow>(build: () => Node, type: Type<W>, show?: (window: W) => void) =>
  () => {
    // The data must be there before the window is built, and so also before its show, which opened
    // puts off with after(0).
    tell()
    return opened(build, type, show)
  }

export default [
  page('workshop_hub', shown(workshopWin, WorkShopWin)),
  page(
    'workshop_hero',
    shown(heroDesignInfoWin, HeroDesignInfoWin, window => window.show(loki)),
  ),
  page(
    'workshop_attributes',
    shown(heroDesignWin, HeroDesignWin, window => window.show(loki)),
  ),
  page(
    'workshop',
    shown(heroDesignWin, HeroDesignWin, window => {
      // The window gets its hero first, as the click picks a spell by its place in that hero's
      // design.
      window.show(loki)
      window.clickSpell(null, 0)
    }),
  ),
  page('workshop_option', shown(addEcaWin, AddEcaWin)),
  page('vote', shown(heroVoteWin, HeroVoteWin)),
  page(
    'vote_details',
    shown(heroVotingInfoWin, HeroVotingInfoWin, window => window.show(heroes[0]!, 1)),
  ),
  page(
    'vote_trial',
    shown(selectModeWin, SelectModeWin, window => window.show([3, 7, 8], 1, loki)),
  ),
]
