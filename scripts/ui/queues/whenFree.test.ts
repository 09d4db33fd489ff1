/*
 * Checks when windows brought by server messages open. A message that comes while there is no
 * popup layer must show its window once there is one again, and one that comes during a question
 * must leave the question on top. Both tests start a lobby, clear the windows of the first second,
 * then send messages through the test server and move the clock by hand.
 */
import { expect, test } from 'vitest'
import { GameCore } from '#core/GameCore'
import { ProtoBufId } from '#network/ProtoBufId'
import { startLobby } from '#test/battles/scenes'
import type { GameSocket } from '#test/players/gameSocket'
import { WinMgr } from '#ui/windows/WinMgr'

const mode_id = 32
const news: [what: string, window: string, tell: (server: GameSocket) => void][] = [
  [
    'a room',
    WinMgr.TABLE,
    server =>
      server.tell(ProtoBufId.CMSG_CNOTIFYTABLEINFO, {
        table_id: 9,
        game_mode: mode_id,
        setting: {},
        user_info: [{ seat: 1, user_info: { user_id: 7 } }],
      }),
  ],
  [
    'a team',
    WinMgr.LADDERWIN,
    server => server.tell(ProtoBufId.CMSG_CNOTIFYTEAMJOIN, { team_id: 4, mode_id, leader_user_id: 8 }),
  ],
  [
    'opponents',
    WinMgr.MatchReadyWin,
    server => {
      server.tell(ProtoBufId.CMSG_CNOTIFYSTARTMATCH, { mode_id })
      server.tell(ProtoBufId.CMSG_CNOTIFYMATCHSUCCESS, { wait_time: 20, datas: [{ user_id: 7, pos: 1 }] })
    },
  ],
]

// Setting the popup layer to null makes the gap between two scenes. Half a second passes without
// it, then half a second with it, and in that time the window must have opened. The opponents'
// window must be urgent as well, because that holds back whatever waits through whenFree.
test.each(news)('%s that comes while scenes change shows itself in the next one', async (_, window, tell) => {
  const { world, server } = await startLobby({ user: { level: 30, guide_step: 9999 } })
  world.advance(1)
  WinMgr.clear()
  const { popupLayer } = GameCore
  GameCore.popupLayer = null
  tell(server)
  world.advance(0.5)
  GameCore.popupLayer = popupLayer
  world.advance(0.5)
  expect(WinMgr.lastPopupName).toBe(window)
  if (window === WinMgr.MatchReadyWin) expect(WinMgr.isUrgent).toBe(true)
})

// Both messages arrive between the question and the tap, so a window opened at once would lie over
// the button. The question has to get exactly one 'yes'; only after that may the items appear.
test('nothing that comes by itself takes the tap with which a question is answered', async () => {
  const { world, server } = await startLobby({ user: { level: 30, guide_step: 9999 } })
  world.advance(1)
  WinMgr.clear()
  const answers: string[] = []
  WinMgr.ask('sure?', () => answers.push('yes'))
  world.advance(0.5)
  server.tell(ProtoBufId.CMSG_CNOTIFYTEAMINVITE, { team_id: 4, mode_id: 7, inviter_info: { nickname: 'friend' } })
  server.tell(ProtoBufId.CMSG_CNOTIFYGETITEMS, { get_items: [{ Id: 10_020, Count: 5 }] })
  world.tap('confirmWin/ok')
  expect(answers).toEqual(['yes'])
  world.advance(0.5)
  expect(WinMgr.lastPopupName).toBe(WinMgr.GET_ITEM)
})
