/*
 * Logs in while the rest of the game is still on its way. The loading of the features is held back
 * until the test releases it. A first connection is authorized and then dropped, a second one is
 * authorized and must wait, and only after the release may the login itself be sent.
 */
import { afterEach, expect, test, vi } from 'vitest'
import '#features/first'
import { words_ch } from '#common/texts/words_ch'
import { GameCore } from '#core/GameCore'
import { restOfGame } from '#core/restOfGame'
import { assets } from '#engine'
import type { HotUpdateView } from '#hotUpdate/HotUpdateView'
import { InitRes } from '#hotUpdate/InitRes'
import { startCore } from '#hotUpdate/startCore'
import { ProtoBufId } from '#network/ProtoBufId'
import { settled, start } from '#test/harness'
import { GameSocket } from '#test/players/gameSocket'
import { pressClose } from '#ui/windows/pressClose'

afterEach(() => {
  vi.unstubAllGlobals()
  vi.restoreAllMocks()
})

test('the login needs nothing of what comes meanwhile, and lets nobody in before that', async () => {
  const world = await start({ scene: 'main' })
  GameSocket.install()
  let bring = (_ok: boolean) => {}
  // Taken before the spy replaces it, so that the other directories still load in the ordinary
  // way.
  const loadDir = assets.loadDir.bind(assets)
  vi.spyOn(assets, 'loadDir').mockImplementation((dir, done) => {
    // Keeps the callback instead of calling it. bring(true) later reports the features as loaded.
    if (dir === 'features') bring = done
    else loadDir(dir, done)
  })
  vi.spyOn(GameCore.res, 'loadRemote').mockResolvedValue({})
  restOfGame.begin()
  await startCore()
  new InitRes({ loadResProgress() {} } as unknown as HotUpdateView).start()
  world.advance(1)
  await settled(world)
  world.tap('homeWin/announce/button')
  world.advance(1)
  pressClose()
  world.advance(1)
  const logIn = async () => {
    world.tap('homeWin/entry')
    await settled(world)
    const server = GameSocket.last.accept()
    world.advance(1)
    world.type('loginPhoneWin/phone', '13900000001')
    world.type('loginPhoneWin/code', '123456')
    return server
  }
  const letIn = (server: GameSocket) => {
    world.tap('loginPhoneWin/byPhone/login')
    server.tell(ProtoBufId.CMSG_CRESPACCOUNTAUTH, { user_id: 7, real_name_status: true })
    world.advance(2)
  }
  const lost = await logIn()
  // Consent is given once and not again for the second login.
  world.tap('loginPhoneWin/consent')
  letIn(lost)
  lost.drop()
  world.advance(1)
  expect(world.texts()).toContain(words_ch.socket_error)
  const server = await logIn()
  letIn(server)
  const sent = () => server.sent.map(({ name }) => name)
  expect(sent()).toEqual(['CReqAccountAuth'])
  await import('#features/index')
  bring(true)
  world.advance(0.5)
  // The lost connection never got beyond its one request. The new one sends CReqLogin only now,
  // after the features have come.
  expect([lost.sent.length, sent()]).toEqual([1, ['CReqAccountAuth', 'CReqLogin']])
})
