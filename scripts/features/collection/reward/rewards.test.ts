/*
 * Runs the lobby against a test server and checks what is shown when rewards arrive. Each test
 * starts the lobby, lets a second pass, clears the windows, sends CMSG_CNOTIFYGETITEMS and
 * advances the clock before it looks at texts, nodes or the last popup. The clearing has to come
 * before the message, or a window from the start of the lobby could be taken for the one that the
 * message brought.
 */
import { expect, test } from 'vitest'

import { UserDataMgr } from '#core/player/UserDataMgr'
import { ProtoBufId } from '#network/ProtoBufId'
import { gamedef } from '#schema/messages'
import { startLobby } from '#test/battles/scenes'
import { WinMgr } from '#ui/windows/WinMgr'

const skin = 400_035
const card = 200_001
const hero = 300_002
const advancedPass = 10_016

test.each([
  { what: 'a skin', Id: skin },
  { what: 'a build card', Id: card },
])('$what that the player has already is shown with what it turned into', async ({ Id }) => {
  const { world, server } = await startLobby({ user: { guide_step: 9999 } })
  world.advance(1)
  WinMgr.clear()
  server.tell(ProtoBufId.CMSG_CNOTIFYGETITEMS, {
    change_reason: gamedef.ItemChangeReason.ICR_QUEST_REWARD,
    replace_items: [{ source_item: { Id, Count: 1 }, new_items: [{ Id: 10017, Count: 45 }] }],
    items: [{ item_id: 10017, count: 45 }],
  })
  world.advance(2)
  expect(WinMgr.lastPopupName).toBe(WinMgr.GET_ITEM)
  expect(world.texts('getItem').join()).toContain('45')
})

test('of two new cards of one kind both are told, the second as what it turned into', async () => {
  const { world, server } = await startLobby({ user: { guide_step: 9999 } })
  world.advance(1)
  WinMgr.clear()
  const bronzeSword = 200_008
  server.tell(ProtoBufId.CMSG_CNOTIFYGETITEMS, {
    change_reason: gamedef.ItemChangeReason.ICR_QUEST_REWARD,
    get_items: [
      { Id: bronzeSword, Count: 1 },
      { Id: 10017, Count: 3 },
    ],
    replace_items: [{ source_item: { Id: bronzeSword, Count: 1 }, new_items: [{ Id: 4_222_229, Count: 20 }] }],
  })
  world.advance(2)
  // The order is left open: 3 is the count of the new 10017, and 20 that of what the second sword
  // turned into.
  expect(world.texts('getItem/normal')).toEqual(expect.arrayContaining(['青铜短剑', '3', '20']))
})

test('the advanced pass is offered beside rewards until the player has it', async () => {
  const { world, server } = await startLobby({
    user: { guide_step: 9999 },
    battle_pass: { season_id: 1, level: 5 },
  })
  world.advance(1)
  WinMgr.clear()
  UserDataMgr.bpData.getType = 1
  server.tell(ProtoBufId.CMSG_CNOTIFYGETITEMS, {
    change_reason: gamedef.ItemChangeReason.ICR_BATTLE_PASS_LEVEL_REWARD,
    get_items: [{ Id: 10017, Count: 3 }],
  })
  world.advance(1)
  // All of them can be seen at once.
  expect(world.texts('advancedRewards')).toEqual(expect.arrayContaining(['钻石', '通行币', '神灵碎片', '海姆达尔']))
  // The pass arrives while the rewards are still on show, so the offer has to go without the
  // window being opened anew.
  server.tell(ProtoBufId.CMSG_CNOTIFYUPDATEITEM, { items: [{ item_id: advancedPass, count: 1 }] })
  world.advance(0.1)
  expect([world.find('getItem/pass'), world.find('advancedRewards')]).toEqual([null, null])
})

test('a new god can be played at once, whatever else was to be shown', async () => {
  const { world, server } = await startLobby({ user: { guide_step: 9999 } })
  world.advance(1)
  WinMgr.clear()
  // The god shares his message with a card and 10017, so the tap on play has to lead to LADDERWIN
  // in spite of them.
  server.tell(ProtoBufId.CMSG_CNOTIFYGETITEMS, {
    change_reason: gamedef.ItemChangeReason.ICR_QUEST_REWARD,
    get_items: [hero, card, 10017].map(Id => ({ Id, Count: 1 })),
  })
  world.advance(1)
  world.tap('newGet/play')
  world.advance(1)
  expect([WinMgr.lastPopupName, WinMgr.hasOnePop]).toEqual([WinMgr.LADDERWIN, true])
})
