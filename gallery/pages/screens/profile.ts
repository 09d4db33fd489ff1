// A player who has been here for a while: his profile with all of its pages, what he wears, and a series that he won.

import { ItemDataMgr } from '#common/tables/ItemDataMgr'
import { daySeconds, hourSeconds } from '#common/time/seconds'
import { GameCore } from '#core/GameCore'
import { UserDataMgr } from '#core/player/UserDataMgr'
import { type Node, node } from '#engine'
import { UserLevelWin } from '#features/profile/cosmetics/UserLevelWin'
import userLevelWin from '#features/profile/cosmetics/userLevelWin.layout'
import { BattleDetailinfoWin } from '#features/profile/detail/BattleDetailinfoWin'
import battleDetailinfoWin from '#features/profile/detail/battleDetailinfoWin.layout'
import { GameReportWin } from '#features/profile/report/GameReportWin'
import gameReportWin from '#features/profile/report/gameReportWin.layout'
import { UserLadderView } from '#features/profile/seasons/UserLadderView'
import { UserInfoWin } from '#features/profile/window/UserInfoWin'
import userInfoWin from '#features/profile/window/userInfoWin.layout'
import { cmsg, gameconf, gamedef } from '#schema/messages'
import { page } from '../../page'
import { lobby } from '../../parts'

const { GRTWin, GRTLose, GRTDraw } = gameconf.GameResultType
const { GRT1v1, GRT2v2, GRTFactionBattle, GRTZhuShenZhengBa } = gameconf.GameRuleType
const { LT1V1, LT2V2 } = gameconf.LadderType
/**
 * Id of the opponent. The boss battle adds the index of a fighter to it, which keeps the ids of
 * the other players distinct.
 */
const rival = 200_001

/**
 * Cards by hero id. Each hero used in the samples below needs an entry here, otherwise its
 * build_cards would be undefined.
 */
const decks: Record<number, number[]> = {
  52: [1114, 1130, 1123, 1018, 1012, 1033, 1053, 1030],
  4: [1132, 1013, 1022, 1024, 1044, 1030, 1025, 1007],
  24: [1134, 1015, 1020, 1036, 1048, 1040, 1047, 1054],
  13: [1005, 1133, 1051, 1024, 1027, 1017, 1046, 1032],
  18: [1050, 1022, 1048, 1054, 1043, 1039, 1016, 1025],
}
/**
 * Oldest first, since settle dates them by position. The fourth value may be left out; when it is
 * there, the game also counts as one in which the player was the best.
 */
const battles: [mode: number, hero: number, result: gameconf.GameResultType, titles?: string[]][] = [
  [7, 18, GRTDraw],
  [11, 13, GRTWin, ['1', '4', '6']],
  [5, 24, GRTLose],
  [2, 4, GRTWin],
  [2, 52, GRTWin, ['5', '2']],
]

const used = (hero_id: number, total_count: number, win_count: number) => ({
  ...{ hero_id, total_count, win_count },
  build_cards: decks[hero_id],
})

/** Fills the stores as a login does. */
function settle(): void {
  // Taken once, so that the times of battles, titles and items are all relative to the same
  // moment. They are in seconds.
  const now = GameCore.serverTimeStamp
  const user = GameCore.myUserData
  Object.assign(user.baseInfo!, {
    title_id: 90_005,
    show_deck_data: new gamedef.ShowDeckData({ hero: 52, build_cards: decks[52] }),
  })
  // Losses are whatever was not won: 412 games with 251 wins give 161 losses, with no room for
  // draws.
  const count = (total_count: number, win_count: number) => ({
    ...{ total_count, win_count },
    lose_count: total_count - win_count,
  })
  user.gameResult = new gamedef.GameResultData({
    rule_record: {
      [GRT1v1]: count(412, 251),
      [GRT2v2]: count(168, 92),
      [GRTFactionBattle]: count(73, 31),
      [GRTZhuShenZhengBa]: count(56, 34),
    },
  })
  // The default ladder type stands before the spread in the map at the end, so a season that names
  // its own type keeps it. Here that is only the second entry for season 2; the others become
  // LT1V1.
  UserDataMgr.ladderData.ladderDatas = [
    { season_id: 1, rank: 6, total_count: 84, win_count: 41, max_score: 1290 },
    { season_id: 2, rank: 11, total_count: 342, win_count: 188, max_score: 2840 },
    { season_id: 2, rank: 8, total_count: 94, win_count: 49, max_score: 1900, ladder_type: LT2V2 },
    {
      ...{ season_id: 3, rank: 20, total_count: 286, win_count: 172, max_score: 8460 },
      ...{ winning_streak: 4, max_winning_streak: 11 },
      often_used_heros: [used(52, 118, 81), used(4, 96, 58), used(13, 41, 22), used(24, 31, 11)],
    },
  ].map(ladder => new gamedef.LadderData({ ladder_type: LT1V1, ...ladder }))
  // With five battles the first ended five hours ago and the last one hour ago, so none lies at or
  // after the present moment. The ids count from 1.
  UserDataMgr.instance.myGameRecord = battles.map(
    ([mode_id, hero_id, result, game_title], i) =>
      new gamedef.UserGameRecord({
        ...{ mode_id, hero_id, result, game_title },
        game_id: BigInt(i + 1),
        build_cards: decks[hero_id],
        is_mvp: !!game_title,
        game_end_time: now - (battles.length - i) * hourSeconds,
      }),
  )
  // Titles were gained 40 days apart: the first 300 days ago, the sixth 100 days ago.
  const titles = [90_001, 90_002, 90_003, 90_004, 90_005, 90_006].map((id, i) => {
    // One title gets an end, twelve days ahead, so that the page shows a limited one beside those
    // that carry 0.
    const expire_time = id === 90_006 ? now + 12 * daySeconds : 0
    return new gamedef.Title({ id, create_time: now - (300 - i * 40) * daySeconds, expire_time })
  })
  UserDataMgr.titleData.udpateTitle(titles, false)
  const owned = [100_077, 100_078, 100_079, 100_082, 800_003, 800_014, 900_061]
  // Ids above 800000 are marked as in use, which holds for the last three; the four that start
  // with 100 are merely owned.
  UserDataMgr.itemData.updateItem(
    owned.map(item_id => {
      // The item table decides whether a thing can expire. Those that can get seven days more, and
      // an id without a row is treated as lasting.
      const expire_time = ItemDataMgr.getItemDataById(item_id)?.ExpireType ? now + 7 * daySeconds : 0
      return new gamedef.Item({ item_id, count: 1, in_use: item_id > 800_000, expire_time })
    }),
  )
}

/**
 * The stores are filled first, because the window reads them. The tab is picked by index only
 * after show, when the window is already open. Calling this again simply writes the same samples
 * once more.
 */
function profile(tab = 0): Node {
  settle()
  const root = userInfoWin()
  const window = root.need(UserInfoWin)
  window.show()
  window.tabGroup.selectTabByIndex(tab)
  return root
}

function season(): Node {
  const root = profile(3)
  const seasons = root.find('userLadderView')!.need(UserLadderView)
  // Opens the details by clicking the last season in the list, as a player would. With an empty
  // list nothing is clicked and the plain page remains.
  seasons.list.items.at(-1)?.emit('click')
  return root
}

function cosmetics(): Node {
  // The profile is built first, which also fills the stores that the second window needs, and it
  // lies beneath that window.
  const screen = node('page', { w: 1600, h: 900 }, profile(), userLevelWin())
  screen.find('userLevelWin')!.need(UserLevelWin).show()
  return screen
}

/** Both players meet three times. */
function series(): Node {
  const root = battleDetailinfoWin()
  const window = root.need(BattleDetailinfoWin)
  // Unlike profile, this does not call settle, so the user's baseInfo must already be present.
  const { userId, baseInfo } = GameCore.myUserData
  // Each row is seen from the player's side. He wins the first and the third, so two of three
  // games agree with the GRTWin passed to show.
  const games: [own: number, other: number, isWon: boolean][] = [
    [13, 24, true],
    [4, 18, false],
    [52, 24, true],
  ]
  // One side of one game. It is called twice per game with opposite values of isWon, so exactly
  // one side wins and only that side gets titles.
  const fought = (user_id: number, hero_id: number, isWon: boolean) => ({
    ...{ user_id, hero_id, build_cards: decks[hero_id] },
    result: isWon ? GRTWin : GRTLose,
    game_title: isWon ? ['2', '5'] : [],
  })
  const record = {
    mode_id: 11,
    game_end_time: GameCore.serverTimeStamp,
    user_detail: [
      { user_id: userId, nickname: baseInfo!.nickname, gender: 1, avatar_data: baseInfo!.avatar_data },
      {
        ...{ user_id: rival, nickname: '沉默的法老', gender: 1 },
        avatar_data: { head_item_id: 900_024, head_border_item_id: 100_081 },
      },
    ],
    bon1v1_record: games.map(([own, other, isWon]) => ({
      win_user_id: isWon ? userId : rival,
      user_data: [fought(userId, own, isWon), fought(rival, other, !isWon)],
    })),
  }
  // The window opens with the short record first, then receives the details as if the server had
  // answered. Both records must carry the same mode_id.
  window.show(userId, new gamedef.UserGameRecord({ mode_id: 11, result: GRTWin }))
  window.updateView(new cmsg.CRespGameRecordDetailInfo({ record }))
  return root
}

/** All forces against a boss. */
function boss(): Node {
  const root = battleDetailinfoWin()
  const window = root.need(BattleDetailinfoWin)
  const { userId, baseInfo } = GameCore.myUserData
  // Keys that are whole numbers are listed in ascending order, not as written: 4, 13, 18, 24, 52.
  // So the player, at index 0, fights with hero 4.
  const heroes = Object.keys(decks).map(Number)
  // Index 0 is the player himself; the others get ids and names made from their index. Forces run
  // 1, 2, 3, 4, 1, and a remainder of 0 wins, so the first and the fifth, both of force 1, are the
  // winners.
  const fighters = heroes.map((hero_id, i) => ({
    ...{ user_id: i ? rival + i : userId, nickname: i ? `沉默的法老${i}` : baseInfo!.nickname },
    ...{ hero_id, hero_force: (i % 4) + 1, build_cards: decks[hero_id], gender: (i % 2) + 1 },
    result: i % 4 ? GRTLose : GRTWin,
    is_mvp: i === 0,
  }))
  // The boss is one more entry at the end of the same list, told apart by is_boss and without a
  // user id.
  const user_detail = [...fighters, { hero_id: 10_002, is_boss: true }]
  const record = { mode_id: 8, game_end_time: GameCore.serverTimeStamp, user_detail }
  // The force has to be that of the player's own entry, which is 1 for index 0.
  window.show(userId, new gamedef.UserGameRecord({ mode_id: 8, result: GRTWin, hero_force: 1 }))
  window.updateView(new cmsg.CRespGameRecordDetailInfo({ record }))
  return root
}

function report(): Node {
  const screen = node('page', { w: 1600, h: 900 }, lobby(), gameReportWin())
  screen.find('gameReportWin')!.need(GameReportWin).show(rival)
  return screen
}

/**
 * The numbers are places of tabs in the profile window. The first entry passes the function itself
 * and relies on its default tab of 0.
 */
export default [
  page('profile', profile),
  page('records', () => profile(1)),
  page('titles', () => profile(2)),
  page('season', () => profile(3)),
  page('season_detail', season),
  page('cosmetics', cosmetics),
  page('record_detail', series),
  page('record_boss', boss),
  page('report', report),
]
