/*
 * Plays the battle records through a lobby whose server is told what to answer, then counts rows
 * and reads texts on the screen. The first tests open the window with a chosen mode and check
 * filters, totals and late answers. Two more touch a row and follow it into the details of a
 * battle. The last ones need no lobby: they hand made-up details to sidesOf and compare who stands
 * left and right.
 */
import { beforeAll, expect, test } from 'vitest'
import { words_ch } from '#common/texts/words_ch'
import { GameCore } from '#core/GameCore'
import { sidesOf } from '#features/profile/detail/sides'
import { parseConfData } from '#hotUpdate/InitRes'
import { ProtoBufId } from '#network/ProtoBufId'
import { cmsg, gamedef, type Init } from '#schema/messages'
import { startLobby } from '#test/battles/scenes'
import { GameSocket } from '#test/players/gameSocket'
import { clock, logIn } from '#test/players/player'
import { shipTables } from '#test/tables'
import { WinMgr } from '#ui/windows/WinMgr'

/**
 * Mode ids as the shipped tables know them, so the tables have to be loaded before a test uses
 * them.
 */
const [single, ladder, gold, boss, identity, series, stones] = [3, 2, 15, 8, 5, 11, 1]
/**
 * The player whose view the cases at the end take.
 */
const self = 7

beforeAll(() => {
  shipTables()
  parseConfData()
})

/**
 * Opens the window on a mode with the given battles and waits until the rows are there. The
 * returned rows counts anew at each call.
 */
async function start(records: Init<gamedef.UserGameRecord>[], mode: number) {
  // The ladder falls under rule 4, whose 9 wins of 12 make 75.0%. Rule 7 is there to tell a sum of
  // all apart: that would be 10 and 4.
  const rule_record = { 4: { win_count: 9, lose_count: 3, total_count: 12 }, 7: { win_count: 1, lose_count: 1 } }
  const { world, server } = await startLobby({ game_result_data: { rule_record } })
  clock('2026-12-24 12:00')
  // The record is spread last, so a test can override hero, result or id. Ids count from 1 in the
  // order given, and the list shows them in reverse.
  server.tell(ProtoBufId.CMSG_CRESPUSERGAMERECORD, {
    game_records: records.map((record, i) => ({ hero_id: 13, result: 1, game_id: BigInt(i + 1), ...record })),
  })
  WinMgr.clear()
  WinMgr.showWin(WinMgr.GAMERECORD, WinMgr.Hide, mode)
  world.advance(0.8)
  const rows = () => world.need('gameRecordWin').find('content')!.children.length
  return { world, server, rows }
}

test('a ladder mode lists all ladder battles of one against one, and sums up its rule', async () => {
  // Both ladder battles stay, and the single one drops out.
  const { world, server, rows } = await start([{ mode_id: ladder }, { mode_id: gold }, { mode_id: single }], ladder)
  expect(rows()).toBe(2)
  expect(world.texts('gameRecordWin')).toEqual(expect.arrayContaining(['9', '3', '75.0%']))
  server.tell(ProtoBufId.CMSG_CNOTIFYUPDATEGAMERECORD, { game_records: [{ mode_id: ladder, hero_id: 4, game_id: 9n }] })
  world.advance(0.3)
  expect(rows()).toBe(3)
  world.tap('gameRecordWin/mode')
  expect(world.texts('gameRecordWin/mode').filter(text => text.includes('单人天梯'))).toHaveLength(2)
  // Row 0 is the entry for all modes; the group is still the ladders, so the single battle stays
  // hidden.
  world.tap('gameRecordWin/mode/row_0')
  world.advance(0.3)
  expect(rows(), 'those of higher ranks, too, belong to the ladders').toBe(3)
  world.tap('gameRecordWin/group')
  // The rows are all, ladder, common and activity, so this is the common group. The ladder mode is
  // not in it, and the mode box falls back to all.
  world.tap('gameRecordWin/group/row_2')
  world.advance(0.3)
  expect([rows(), world.texts('gameRecordWin/mode')]).toEqual([1, ['  全部']])
})

test('battles that are still on their way are not said to be none, nor do they leave with the line', async () => {
  const { world, server } = await startLobby()
  const answer = () => {
    server.tell(ProtoBufId.CMSG_CRESPUSERGAMERECORD, { game_records: [{ mode_id: single, hero_id: 13, game_id: 1n }] })
  }
  const seen = () => {
    world.advance(0.5)
    const { length } = world.need('gameRecordWin').find('content')!.children
    return [length, world.texts('gameRecordWin').includes(words_ch.UserBattleInfoView)]
  }
  WinMgr.clear()
  WinMgr.showWin(WinMgr.GAMERECORD, WinMgr.Hide, single)
  // Before the answer there are no rows, but the note for an empty list must not show either.
  expect(seen()).toEqual([0, false])
  answer()
  expect(seen()).toEqual([1, false])
  logIn()
  // A new login and the notice of the reconnection come before the records are sent again; the row
  // has to outlast that gap.
  GameCore.emit(GameCore.NOTIFY_RECONNECTINFO)
  expect(seen()).toEqual([1, false])
  // The same battle again must not be listed twice.
  answer()
  expect(seen()).toEqual([1, false])
})

test('the first battle of a newcomer, against his teacher, is listed among the duels', async () => {
  // Mode 14 is the guide mode, which the filter treats as the normal duel; the ladder battle shows
  // that others are still left out.
  const { rows } = await start([{ mode_id: 14 }, { mode_id: ladder }], single)
  expect(rows()).toBe(1)
})

test('battles that ended before anybody had a god do not hide the earlier ones', async () => {
  // Thirteen later battles without a hero would fill the first page of 12 on their own. The one
  // real battle is seen only if they are dropped before the pages are cut.
  const early = Array.from({ length: 13 }, () => ({ mode_id: single, hero_id: 0 }))
  const { rows } = await start([{ mode_id: single }, ...early], single)
  expect(rows()).toBe(1)
})

test('a mode of no group lists its own battles', async () => {
  // The mode's group is 0, so the mode box would not offer it unless the view added the chosen
  // mode itself.
  const { world, rows } = await start([{ mode_id: stones }, { mode_id: single }], stones)
  expect([rows(), world.texts('gameRecordWin/mode')]).toEqual([1, ['  灵石猜拳']])
})

test('a series shows its last game that had a hero, and a touch asks for all of it', async () => {
  const game = (hero_id: number, result: number) => ({ hero_id, result, build_cards: [1005] })
  // The last game has no hero, and neither has the record itself, so the row rests on the earlier
  // games.
  const b1v1_record = [game(4, 2), game(13, 1), game(0, 0)]
  // Without any hero and without games it gets no row.
  const lost = { mode_id: series, hero_id: 0 }
  const { world, server, rows } = await start([{ mode_id: series, hero_id: 0, b1v1_record }, lost], 0)
  expect(rows()).toBe(1)
  world.tap('battleinfoItemView/more')
  expect(GameSocket.last.sent.at(-1)).toMatchObject({ name: 'CReqGameRecordDetailInfo', message: { game_id: 1n } })
  // With an error for an answer the window of details keeps its title and shows nothing else.
  server.tell(ProtoBufId.CMSG_CRESPGAMERECORDDETAILINFO, { error_code: 10_054 })
  world.advance(0.3)
  expect(world.texts('battleDetailinfoWin')).toEqual(['对局信息'])
})

test('a game of a series that nobody won himself counts for neither side', async () => {
  const { userId } = GameCore.myUserData
  const user_data = [userId, userId + 1].map(user_id => ({ user_id, hero_id: 13, result: 2 }))
  const { world, server } = await start([{ mode_id: series, b1v1_record: user_data }], 0)
  world.tap('battleinfoItemView/more')
  // The opponent wins the first game; the second has 0 for its winner. That makes 0 to 1, although
  // the player's result is a defeat in both.
  const bon1v1_record = [userId + 1, 0].map(win_user_id => ({ win_user_id, user_data }))
  server.tell(ProtoBufId.CMSG_CRESPGAMERECORDDETAILINFO, {
    record: { mode_id: series, user_detail: user_data, bon1v1_record },
  })
  world.advance(0.3)
  expect(world.texts('battleDetailinfoWin').filter(text => /^\d$/.test(text))).toEqual(['0', '1'])
})

type Details = Init<cmsg.CRespGameRecordDetailInfo.Record>
/**
 * Gives the user ids of the left and the right side in the order they stand. The player's own
 * record takes the mode of the details unless the case says otherwise.
 */
const names = (details: Details, own: Partial<gamedef.UserGameRecord>) => {
  const record = new gamedef.UserGameRecord({ mode_id: details.mode_id, ...own })
  const known = new cmsg.CRespGameRecordDetailInfo.Record(details)
  // Each case has to include the player among its users, or there is no one to take the view of.
  const viewed = known.user_detail.find(({ user_id }) => user_id === self)!
  const sides = sidesOf(known, record, viewed)
  return [sides.left, sides.right].map(side => side.map(({ user_id }) => user_id))
}
const one = (user_id: number, more: object = {}) => ({ user_id, hero_id: 13, ...more })

// Each case gives the details, the player's own record and the expected sides, the player's first.
// Order counts as well as membership: the boss stands before the player. Among the identities, 1
// and 2 go left and 3 and 4 right, while the two users with 100 are shared out, one to each side.
// In the series every game names the opponent first, and still the player comes out on the left.
test.each<[string, Details, Partial<gamedef.UserGameRecord>, number[][]]>([
  [
    'friends stand on the player’s side',
    { mode_id: 7, user_detail: [one(1, { figure: 2 }), one(self, { figure: 1 }), one(2, { figure: 1 })] },
    { figure: 1 },
    [[self, 2], [1]],
  ],
  [
    'the boss leads the side of the player and his force',
    {
      mode_id: boss,
      user_detail: [
        ...[1, 2, 3, 4].map(id => one(id, { hero_force: id < 4 ? 2 : 1 })),
        one(self, { hero_force: 2 }),
        one(0, { is_boss: true }),
      ],
    },
    { hero_force: 2 },
    [
      [0, self, 3, 2],
      [1, 4],
    ],
  ],
  [
    'gods stand against demons, and the forgotten between them',
    {
      mode_id: identity,
      user_detail: [3, 100, 1, 100, 4, 2].map((ori_figure, i) => one(i === 2 ? self : i + 1, { ori_figure })),
    },
    {},
    [
      [self, 6, 4],
      [1, 5, 2],
    ],
  ],
  [
    'a series has a pair for every game',
    {
      mode_id: series,
      user_detail: [one(self, { hero_id: 0 }), one(1, { hero_id: 0 })],
      bon1v1_record: [1, 2, 3].map(() => ({ user_data: [one(1), one(self)] })),
    },
    {},
    [
      [self, self, self],
      [1, 1, 1],
    ],
  ],
])('%s', (_, details, own, expected) => expect(names(details, own)).toEqual(expected))
