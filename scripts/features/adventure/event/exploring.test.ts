/*
 * Tests the window of an event stop in a started lobby with a test server. arrive announces a map
 * holding one suitable stage, makes it the current map and returns open, so that each test can
 * still prepare things before the window appears. One test follows the spoken line and the choice,
 * the other a stop without words.
 */
import { expect, test } from 'vitest'
import { JsonUtil } from '#common/tables/JsonUtil'
import { UserDataMgr } from '#core/player/UserDataMgr'
import { ProtoBufId } from '#network/ProtoBufId'
import { startLobby } from '#test/battles/scenes'
import { WinMgr } from '#ui/windows/WinMgr'
import type { EventExploerWin } from './EventExploerWin'

const map = 1

async function arrive() {
  const { world, server } = await startLobby({ user: { level: 30, guide_step: 9999 } })
  // Taken from the real table: the first stage with at least two events, as a single card could
  // not show that only one choice counts.
  const stop = JsonUtil.get('wsqz')!.OuterGodsExpelStageConf.find(({ Events = [] }) => Events.length > 1)!
  server.tell(ProtoBufId.CMSG_CNOTIFYOGEXPELMAPSTART, {
    map_id: map,
    map_info: { stages: [{ stage_id: stop.StageId }], items: [6000001, 6000002].map(id => ({ id, count: 99 })) },
  })
  UserDataMgr.wsqzData.currentMapId = map
  WinMgr.clear()
  const open = () => WinMgr.showWin(WinMgr.wsqzExploerWin, WinMgr.None, stop.StageId, map) as EventExploerWin
  return { world, server, stop, open }
}

test('what may happen at a stop is offered when all is told, and one thing is chosen; a tap on the words ends the tale', async () => {
  const { world, server, stop, open } = await arrive()
  const win = open()
  expect(win.itemContainer.node.active).toBe(false)
  win.clickQuitStory()
  // Long enough for the fade of 0.3, so the cards must have reached full opacity.
  world.advance(1)
  expect([win.contentLabel.text, win.itemContainer.value]).toEqual([stop.DialogContent, 255])
  const [event_id] = stop.Events!
  // Every card is clicked, yet one request is expected: while the first waits for its answer, the
  // window ignores the others.
  for (const card of win.cards.children) card.emit('click')
  const message = { map_id: map, stage_id: stop.StageId, event_id, root_event_id: event_id }
  const asked = server.sent.filter(({ name }) => name === 'CReqOGExpelStartEvent')
  expect(asked).toMatchObject([{ message }])
})

test('where nobody tells anything the choice is there at once', async () => {
  const { world, stop, open } = await arrive()
  const told = stop.DialogContent
  // Has to happen before open, because show reads the row. The row is shared, so the text is put
  // back at the end for other tests.
  stop.DialogContent = ''
  const win = open()
  world.advance(1)
  expect([win.itemContainer.node.active, win.itemContainer.value]).toEqual([true, 255])
  stop.DialogContent = told
})
