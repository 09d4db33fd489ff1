// Five players do what they like in rooms of the real server. What one of them is told reaches the real window, which
// must show the truth after each step.
import { expect, test, vi } from 'vitest'
import { words_ch } from '#common/texts/words_ch'
import { TableDataMgr } from '#core/TableDataMgr'
import { type Node, scenes } from '#engine'
import { type MessageId, ProtoBufId } from '#network/ProtoBufId'
import { cmsg, type Message } from '#schema/messages'
import { openRooms, roomOf } from '#server/features/rooms/Room'
import { Random } from '#server/Random'
import { TestClient } from '#server/testClient'
import { startTestServer } from '#server/testServer'
import { startLobby } from '#test/battles/scenes'
import { clock } from '#test/players/player'
import { WinMgr } from '#ui/windows/WinMgr'
import { TablePlayerItem } from './seats/TablePlayerItem'
import { TableWin } from './window/TableWin'

/**
 * Both come as text: by default three tests run, one for each seed, with 80 steps apiece.
 */
const { SEEDS = '1,2,3', STEPS = '80' } = process.env
const cards = [1000, 1004, 1013, 1050, 1006, 1019, 1024, 1131]
const modes = [31, 32, 33, 34]
const people = 5
/**
 * Turned round from id to type, because a message carries only its constructor and server.tell
 * wants the id.
 */
const idOf = new Map([...ProtoBufId.ProtocolDict!].map(([id, type]) => [type as unknown, id as MessageId]))

/**
 * Replies are left out even when they concern rooms: only the news itself goes on to the window.
 */
const isOfRooms = (message: Message) =>
  /CNotify(Table|WaitHost)/.test(ProtoBufId.GetProto(idOf.get(message.constructor)!)!.typeName)

/** What the first of them hears, step by step. */
async function play(seed: number): Promise<{ self: number; told: { deed: string; messages: Message[] }[] }> {
  // Server and choices share the seed, so a failing seed can be run again by itself.
  const server = await startTestServer({ pace: 0.3, seed })
  const random = new Random(seed)
  const clients = await Promise.all(
    Array.from({ length: people }, (_, i) => TestClient.login(server.port, `1390000500${i}`)),
  )
  // Has to be read before the lists are emptied below, since the user data came with the login.
  const ids = clients.map(client => client.all(cmsg.CNotifyUserData)[0]!.user!.user_id)
  for (const id of ids) server.console('level 30', id)
  for (const client of clients) client.heard.splice(0)
  const told: { deed: string; messages: Message[] }[] = []
  for (let i = 0; i < Number(STEPS); i++) {
    const n = random.between(0, people - 1)
    const client = clients[n]!
    const rooms = [...openRooms(server.game).values()].filter(room => !room.isLasting)
    const room = random.anyOf(rooms)
    const own = roomOf(server.game.player(ids[n]!)!)
    const seat = random.between(1, people)
    // The password is taken from the room on the server, so nobody has to be told it.
    const enter = room && { table_id: room.id, table_pwd: room.setting.pw }
    // Built anew at each step around the room and seat just drawn. Only one of them is called; one
    // that lacks its room gives undefined and sends nothing. Adding a name changes what every seed
    // plays.
    const deeds: Record<string, () => Promise<Message> | undefined> = {
      create: () =>
        rooms.length < 2
          ? client.ask(cmsg.CReqTableCreate, cmsg.CRespTableCreate, {
              game_mode: random.anyOf(modes),
              is_spectate_allowed: true,
              seat_mode: 2,
            })
          : undefined,
      join: () => enter && client.ask(cmsg.CReqTableJoin, cmsg.CRespTableJoin, enter),
      // The same as join under a second name, which gives entering a room two chances among the
      // fourteen.
      joinAgain: () => enter && client.ask(cmsg.CReqTableJoin, cmsg.CRespTableJoin, enter),
      leave: () => client.ask(cmsg.CReqTableLeave, cmsg.CRespTableLeave),
      ready: () => client.ask(cmsg.CReqTableReady, cmsg.CRespTableReady, { is_ready: true }),
      unready: () => client.ask(cmsg.CReqTableReady, cmsg.CRespTableReady, { is_ready: false }),
      kick: () => client.ask(cmsg.CReqTableKick, cmsg.CRespTableKick, { dest_user_id: random.anyOf(ids) }),
      watch: () => enter && client.ask(cmsg.CReqTableSpectate, cmsg.CRespTableSpectate, enter),
      standUp: () =>
        own &&
        client.ask(cmsg.CReqTableSpectate, cmsg.CRespTableSpectate, {
          table_id: own.id,
          table_pwd: own.setting.pw,
          is_switch: true,
        }),
      unwatch: () => client.ask(cmsg.CReqTableSpectateLeave, cmsg.CRespTableSpectateLeave),
      move: () => client.ask(cmsg.CReqTableChangeSeat, cmsg.CRespTableChangeSeat, { dest_seat: seat }),
      close: () =>
        client.ask(cmsg.CReqTableChangeSeatStatus, cmsg.CRespTableChangeSeatStatus, {
          seat_pos: seat,
          is_close: random.between(0, 1) > 0,
        }),
      computer: () => client.ask(cmsg.CReqTableEnterRobot, cmsg.CRespTableEnterRobot, { seat }),
      set: () =>
        client.ask(cmsg.CReqTableModifySetting, cmsg.CRespTableModifySetting, {
          seat_mode: random.between(1, 2),
          is_spectate_allowed: true,
        }),
    }
    const deed = random.anyOf(Object.keys(deeds))
    await deeds[deed]!()
    // Serves as a barrier: the answers come after whatever the server sent earlier on the same
    // connections, so the news of this deed is in before the list is taken.
    await Promise.all(clients.map(each => each.ask(cmsg.CReqHeartBeat, cmsg.CRespHeartBeat)))
    const messages = clients[0]!.heard.splice(0).filter(message => isOfRooms(message))
    // Steps of which the first player hears nothing are dropped. Players count from 1 here, so "1
    // leave" is his own deed.
    if (messages.length > 0) told.push({ deed: `${n + 1} ${deed}`, messages })
  }
  await server.close()
  return { self: ids[0]!, told }
}

/**
 * Goes down the tree until it meets a seat, so it works for whichever view the window has chosen.
 */
const seatsOf = (node: Node): TablePlayerItem[] => {
  const own = node.get(TablePlayerItem)
  return own ? [own] : node.children.flatMap(seatsOf)
}

/**
 * The same five values in the same order as the list read from the window. An empty closed seat 3
 * gives 3, 0, false, false, true; a taken seat never counts as closed.
 */
function truthOf(seat: number): unknown[] {
  const table = TableDataMgr.instance
  const user = table.tableInfo!.user_info.find(each => each.seat === seat)
  const id = user?.user_info?.user_id ?? 0
  const isClosed = table.tableInfo!.seat_info.find(each => each.seat === seat)?.is_close ?? false
  return [seat, id, id > 0 && id === table.hostUserId, user?.is_ready ?? false, id === 0 && isClosed]
}

test.each(SEEDS.split(',').map(Number))('whatever happens in a room, its window shows it (%i)', async seed => {
  // The server in play needs real time, and the test of the seed before has set the clock.
  vi.useRealTimers()
  const { self, told } = await play(seed)
  clock('2026-06-15 12:00:00')
  // The lobby's player must have the recorded id, or host, readiness and seat would be judged for
  // somebody else.
  const { world, server } = await startLobby({
    user: { user_id: self, level: 30, guide_step: 9999 },
    deck_data: { decks: [{ id: 1, hero_id: 0, is_common: true, cards }] },
  })
  WinMgr.clear()
  const table = TableDataMgr.instance
  // The instance outlives a test, so the room of the seed before must go.
  table.clear()
  const deeds: string[] = []
  for (const { deed, messages } of told) {
    deeds.push(deed)
    const after = deeds.slice(-6).join(', ')
    // All news of one step arrives before time moves on; only the state after the whole step is
    // compared.
    for (const message of messages) server.tell(idOf.get(message.constructor)!, message)
    world.advance(0.7)
    // Questions can open over the room, one after another; they are closed before the window is
    // read.
    while (WinMgr.isPopWin('confirmWin')) {
      WinMgr.closeWin()
      world.advance(0.5)
    }
    const window = scenes.root.find('tableWin')?.get(TableWin)
    // Checked both ways: no window may outlast its room, and no room may lack its window.
    expect(!!window, `${after}: the window is there`).toBe(table.tableInfo !== null)
    if (!window) continue
    const seats = seatsOf(window.viewContent)
    const shown = seats.map(item => [
      item.seat,
      item.data?.user_info?.user_id ?? 0,
      item.isHost,
      item.isReady,
      item.isLock,
    ])
    expect(shown, after).toEqual(seats.map(item => truthOf(item.seat)))
    const { startGameBtn } = window
    expect(startGameBtn.node.active, `${after}: the start button`).toBe(!TableDataMgr.isSpectator)
    if (TableDataMgr.isSpectator) continue
    // A guest's button names what a press would do, so one who is ready reads the cancelling text.
    // It can always be pressed, the host's only when all are ready.
    const guest = [table.selfIsRead ? words_ch.cancel_prepare : words_ch.prepare, true]
    const expected = table.selfIsHost ? [words_ch.start_game, table.getIsAllReady()] : guest
    expect([startGameBtn.labelstring, startGameBtn.interactable], after).toEqual(expected)
  }
  // Without enough steps heard, the loop would have compared next to nothing and still passed.
  expect(deeds.length).toBeGreaterThan(3)
})
