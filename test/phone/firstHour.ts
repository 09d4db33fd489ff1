// What every player meets before anything else.
import { expect, test } from 'vitest'
import { scenes } from '#engine'
import { PhoneLoginWin } from '#features/login/PhoneLoginWin'
import { begin, learn } from '#test/battles/lessons'
import { startGuide, startLogin } from '#test/battles/scenes'
import { type StartOptions, settled } from '#test/harness'
import { WinMgr } from '#ui/windows/WinMgr'
import { look } from './look'

/**
 * This only registers tests. What look finds is gathered in its own module and fails none of them,
 * so judge has to be registered after them.
 */
export function firstHour(phone: StartOptions): void {
  test('the way in', async () => {
    const { world } = await startLogin(phone, { TakesAnyCode: true })
    world.advance(1)
    look('login', scenes.root)
    world.tap('homeWin/entry')
    await settled(world)
    world.advance(1)
    expect(WinMgr.lastPopupName).toBe(WinMgr.LoginPhoneWin)
    const login = world.need('loginPhoneWin')
    look('login by phone', login)
    login.need(PhoneLoginWin).clickAccPwdLogin()
    world.advance(0.5)
    look('login by password', login)
    for (const key of [WinMgr.bindDescWin, WinMgr.authenWin] as const) {
      // Nothing is cleared between these windows. look gets the node of the new one alone, so what
      // lies below it is not measured again.
      const window = WinMgr.showWin(key)!
      world.advance(1)
      look(key, window.node)
    }
  })

  test.each([1, 2, 3])('lesson %i', async guideId => {
    // Lesson 1 starts from guide_step 0, lesson 3 from 2.
    const { world } = await startGuide({ guide_step: guideId - 1, complete_info_time: 1 }, phone)
    world.advance(1)
    look(`chapter ${guideId}`, scenes.root)
    begin(world)
    // The label names the step but not the lesson: sizes found on the same node at step 2 of two
    // lessons share one entry, which keeps the worse.
    learn(world, guideId, step => look(`step ${step}`, scenes.root))
    world.advance(2)
    expect(WinMgr.lastPopupName).toBe(WinMgr.GAME_RESULT)
    look(`end of chapter ${guideId}`, scenes.root)
  })
}
