// The windows of spirits, with some that are invented here.

import { HeroSpiritDataMgr } from '#common/tables/HeroSpiritDataMgr'
import { GameCore } from '#core/GameCore'
import { UserDataMgr } from '#core/player/UserDataMgr'
import type { Node, Type } from '#engine'
import { HeroSpiritDetailWin } from '#features/spirit/detail/HeroSpiritDetailWin'
import heroSpiritDetailWin from '#features/spirit/detail/heroSpiritDetailWin.layout'
import { HeroSpiritDisBanWin } from '#features/spirit/disband/HeroSpiritDisBanWin'
import heroSpiritDisBanWin from '#features/spirit/disband/heroSpiritDisBanWin.layout'
import { ExpeditionSpeedupWin } from '#features/spirit/expedition/ExpeditionSpeedupWin'
import { ExpeditionStartWin } from '#features/spirit/expedition/ExpeditionStartWin'
import { ExpeditionWin } from '#features/spirit/expedition/ExpeditionWin'
import expeditionSpeedupWin from '#features/spirit/expedition/expeditionSpeedupWin.layout'
import expeditionStartWin from '#features/spirit/expedition/expeditionStartWin.layout'
import expeditionWin from '#features/spirit/expedition/expeditionWin.layout'
import { HeroSpiriMainWin } from '#features/spirit/hall/HeroSpiriMainWin'
import heroSpiritMainWin from '#features/spirit/hall/heroSpiritMainWin.layout'
import { DrawSpiritCardWin } from '#features/spirit/recruit/DrawSpiritCardWin'
import { HeroSpiritRecuitWin } from '#features/spirit/recruit/HeroSpiritRecuitWin'
import heroSpiritDrawcardWin from '#features/spirit/recruit/heroSpiritDrawcardWin.layout'
import heroSpiritRecruitWin from '#features/spirit/recruit/heroSpiritRecruitWin.layout'
import { HeroSpiritReshapeWin } from '#features/spirit/reshape/HeroSpiritReshapeWin'
import heroSpiritReshapeWin from '#features/spirit/reshape/heroSpiritReshapeWin.layout'
import { TreasuryWin } from '#features/spirit/treasury/TreasuryWin'
import treasuryWin from '#features/spirit/treasury/treasuryWin.layout'
import { cmsg, gamedef } from '#schema/messages'
import type { BaseWindow } from '#ui/windows/BaseWindow'
import { page } from '../../page'
import { opened } from '../../parts'

/**
 * The place in this list gives the id, counted from 1, so the two spirits of kind 3 have ids 3 and
 * 4. The pages for detail, disbanding and treasury name id 1 directly, so the first entry should
 * stay first.
 */
const own: [kind: number, level: number, status?: number][] = [
  [1, 62, 2],
  [2, 8],
  [3, 41, 3],
  [3, 12],
  [5, 50],
  [6, 33, 1],
  [7, 25],
  [8, 17],
  [9, 9],
  [9, 1],
]
/**
 * These are kinds, not ids: kind 1 happens to have id 1 and kind 5 id 5 in `own`.
 */
const [mulan, sigurd] = [1, 5]

/** Everything that the server has told. */
function tell(): void {
  const { spiritData, itemData } = UserDataMgr
  const now = GameCore.serverTimeStamp
  spiritData.sync(
    own.map(([hero_spirit_id, level, status], i) => {
      // Experience is looked up by rarity and level and set one above that level's total, so it
      // agrees with the level. Each pair must exist in the table, or the lookup throws.
      const rarity = HeroSpiritDataMgr.getHeroSpiritData(hero_spirit_id)!.Rare
      const exp = HeroSpiritDataMgr.getLevelData(rarity, level)!.TotalExp + 1
      return new gamedef.HeroSpirit({ id: i + 1, hero_spirit_id, level, status, exp })
    }),
  )
  // Only quest 12 has an end, 6128 seconds from now, or 1 h 42 min 8 s. The speed-up page opens
  // that one, and the start page opens quest 23, which has no status yet.
  spiritData.questData = new gamedef.HeroSpiritQuest({
    quests: [
      { quest_id: 8, pos: 1, status: 2 },
      { quest_id: 12, pos: 2, status: 1, complete_time: now + 6128 },
      { quest_id: 23, pos: 3 },
    ],
  })
  // 19,930 of the 28,800 seconds have passed, about 5 h 32 min of 8 hours, so the treasury is
  // still filling.
  spiritData.treasuryData = new gamedef.HeroSpiritTreasury({
    spirit_id: 1,
    last_get_reward_time: now - 19_930,
    max_reward_accum_time: 28_800,
    rewards: [
      { Id: 100_099, Count: 2840 },
      { Id: 10_044, Count: 26 },
      { Id: 10_039, Count: 3 },
    ],
  })
  itemData.updateItem([10_044, 10_045, 10_047, 10_048].map(item_id => new gamedef.Item({ item_id, count: 12 })))
}

/**
 * Returns a function, so nothing is told or built until the page is asked for. `tell` runs before
 * the window is built, which lets the window find its data at once. The type parameter ties `show`
 * to the window's own class.
 */
const shown =
  <W extends BaseWindow>(build: () => Node, type: Type<W>, show?: (window: W) => void) =>
  () => {
    tell()
    return opened(build, type, show)
  }

/** The old one breaks, and the new one stands in his light. */
function reshape(window: HeroSpiritDetailWin): void {
  // `findIndex` counts from 0 and ids from 1: kind 5 is at index 4, so the id is 5.
  const id = own.findIndex(([kind]) => kind === sigurd) + 1
  window.show(sigurd, id)
  // The window first shows the old spirit. After the delay the event brings the new spirit
  // together with the old one's id, as a reshape would.
  window.after(1, () => {
    GameCore.emit(GameCore.NOTIFY_UPDATENEWSPIRIT, new gamedef.HeroSpirit({ id: 1, hero_spirit_id: mulan }), id)
  })
}

/** He reads much at once. */
function levelUp(window: HeroSpiritDetailWin): void {
  // The search goes by level, because kind 3 occurs twice. Level 12 is at index 3, which gives id
  // 4.
  const id = own.findIndex(([, level]) => level === 12) + 1
  const spirit = UserDataMgr.spiritData.getSpiritById(id)!
  window.show(spirit.hero_spirit_id, id)
  // The wait lets the window show level 12 before it jumps to 51. The spread makes a new spirit
  // with the same id and kind, and leaves the object that was read before unchanged.
  window.after(0.5, () => {
    UserDataMgr.spiritData.spirit = [new gamedef.HeroSpirit({ ...spirit, level: 51, exp: 4000 })]
  })
}

/**
 * A spirit comes as an item whose id is 330,000 plus its kind, so kind 7 is 330,007. Eight come as
 * they are and two of kind 9 are replaced by 8 of item 10,044, which makes ten draws in all.
 */
const drawn = new cmsg.CNotifyGetItems({
  get_items: [7, 5, 1, 6, 10, 3, 8, 4].map(kind => ({ Id: 330_000 + kind, Count: 1 })),
  replace_items: [{ source_item: { Id: 330_009, Count: 2 }, new_items: [{ Id: 10_044, Count: 8 }] }],
})

/**
 * Each call of `shown` only prepares a builder. Windows without a third argument are opened with
 * no `show` callback.
 */
export default [
  page('spirits', shown(heroSpiritMainWin, HeroSpiriMainWin)),
  page(
    'spirits_detail',
    shown(heroSpiritDetailWin, HeroSpiritDetailWin, window => window.show(mulan, 1)),
  ),
  page('spirit_level_up', shown(heroSpiritDetailWin, HeroSpiritDetailWin, levelUp)),
  page('spirit_reshape', shown(heroSpiritDetailWin, HeroSpiritDetailWin, reshape)),
  page(
    'spirit_reshape_preview',
    shown(heroSpiritReshapeWin, HeroSpiritReshapeWin, window => window.show(sigurd)),
  ),
  page(
    'spirit_disband',
    shown(heroSpiritDisBanWin, HeroSpiritDisBanWin, window => window.show(1)),
  ),
  page('spirit_recruit', shown(heroSpiritRecruitWin, HeroSpiritRecuitWin)),
  page(
    'spirit_draw',
    shown(heroSpiritDrawcardWin, DrawSpiritCardWin, window => window.show(drawn)),
  ),
  page('expedition', shown(expeditionWin, ExpeditionWin)),
  page(
    'expedition_start',
    shown(expeditionStartWin, ExpeditionStartWin, window => window.show(23)),
  ),
  page(
    'expedition_speed',
    shown(expeditionSpeedupWin, ExpeditionSpeedupWin, window => window.show(12)),
  ),
  page('treasury', shown(treasuryWin, TreasuryWin)),
]
