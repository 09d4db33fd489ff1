/*
 * Checks when a card acts and when its notice counts as finished, measured from the landing of its
 * shots. The effects are replaced by a stub that collects the landing callbacks, so the test
 * decides when each shot arrives, while the card, the loop and the message hold are real.
 */
import { expect, test, vi } from 'vitest'
import { BallisticAnimateType } from '#common/GameEnum'
import { loop } from '#engine'
import { WebSocketMgr } from '#network/WebSocketMgr'
import { gameconf } from '#schema/messages'
import { startBattle } from '#test/battles/battle'
import type { GameAnimateMgr } from './GameAnimateMgr'
import { SpellAnimation } from './spellAnimation'

const { CATUseCard } = gameconf.ClientAnimationType

/** A card whose shots land when the test says so. */
async function shooting(waitTime: number) {
  const battle = await startBattle({ seats: 3 })
  battle.seatCard(1)
  const card = battle.deal(78)
  vi.spyOn(card, 'getAnimationParam').mockReturnValue({ AnimType: CATUseCard, WaitTime: waitTime })
  vi.spyOn(card.spell!, 'ballisticAnimateType', 'get').mockReturnValue(BallisticAnimateType.Magic)
  const landings: (() => void)[] = []
  const playUseCard = vi.fn()
  const animate = {
    // Only the last target's shot brings a callback; the others get an empty one so that
    // `landings` counts every shot.
    playBallistic: (...args: unknown[]) => void landings.push((args[3] as () => void) ?? (() => {})),
    playUseCard,
  }
  const done = vi.fn()
  const animation = new SpellAnimation(animate as unknown as GameAnimateMgr, () => null)
  animation.play({ type: CATUseCard, caster: 1, targets: [2, 3], cardId: card.id, done })
  // Steps the loop 60 times for each second.
  const wait = (seconds: number) => {
    for (let i = 0; i < seconds * 60; i++) loop.step()
  }
  return { landings, playUseCard, done, wait }
}

test('a card acts when its last shot has landed; the next notice comes when its time is over', async () => {
  const { landings, playUseCard, done, wait } = await shooting(800)
  // The first landing changes nothing: the card has not acted and the messages still wait.
  landings[0]!()
  expect([landings.length, playUseCard.mock.calls.length, WebSocketMgr.instance.isCaching]).toEqual([2, 0, true])
  landings[1]!()
  expect(playUseCard).toHaveBeenCalledTimes(1)
  // 0.75 s is just short of the 800 ms, 0.85 s is past them.
  wait(0.75)
  expect([done.mock.calls.length, WebSocketMgr.instance.isCaching]).toEqual([0, true])
  wait(0.1)
  expect([done.mock.calls.length, WebSocketMgr.instance.isCaching]).toEqual([1, false])
})

// With a wait of 0 `done` runs within the last landing, and the messages are released without a
// step of the loop.
test('a card without a time of its own only waits for its shots', async () => {
  const { landings, done } = await shooting(0)
  for (const land of landings) land()
  expect([done.mock.calls.length, WebSocketMgr.instance.isCaching]).toEqual([1, false])
})
