import { expect, test } from 'vitest'
import { seatOf } from '#battle/seats/seatOf'
import { BattleMgr } from '#battle/state/BattleMgr'
import { CardComp } from '#battle/table/card/CardComp'
import { scenes } from '#engine'
import { ProtoBufId } from '#network/ProtoBufId'
import { WebSocketMgr } from '#network/WebSocketMgr'
import type { Game } from '#server/battle/Game'
import type { Role } from '#server/battle/state/Role'
import { choices } from '#server/battle/table/choices'
import { Finger } from '#test/battles/Finger'
import { player, startGame } from '#test/battles/tableGame'
import type { GameSocket } from '#test/players/gameSocket'

/** A hundred of each mode find what is rare. */
const battles = Number(process.env.BATTLES ?? 1)
const timeout = battles * 240_000
/** Until something must have been offered. */
const maxLooks = 60

/** The requests that the client has sent; the rules must take every one. */
function answer(game: Game, self: Role, server: GameSocket): boolean {
  let isAnswered = false
  for (const { name, message } of server.sent.splice(0)) {
    if (!(name in choices)) continue
    server.confirm(name)
    const choice = choices[name as keyof typeof choices](message as never)
    isAnswered = game.answer(self, choice)
    // What comes too late is no matter: somebody else may have settled the question.
    if (!isAnswered && game.waiting.includes(self)) throw new Error(`${name} was refused: ${JSON.stringify(choice)}`)
  }
  return isAnswered
}

function expectTruth(): void {
  const hand = scenes.root.find('operateArea')!.children.flatMap(node => node.get(CardComp)?.cardId ?? [])
  expect(hand.toSorted()).toEqual(BattleMgr.getCardIdsByZone(BattleMgr.selfRole!.handZoneId)?.toSorted() ?? [])
  for (const { id, hp } of BattleMgr.roles) expect(seatOf(id)?.hpLabel?.num).toBe(hp)
}

test.each([
  [3, 2],
  [1, 2],
  [7, 4],
  [8, 4],
  [5, 8],
  [9, 4],
  [11, 2],
])('a battle of mode %i with %i players is played with taps to its end', { timeout }, async (mode, count) => {
  for (let seed = 1; seed <= battles; seed++) {
    const { server, world, game, self, pickHeroes } = await startGame(mode, count, { seed })
    const finger = new Finger(world)
    let looks = 0
    while (!game.winners) {
      pickHeroes()
      // As the server does, which asks nobody before the table has shown what led to the question.
      if (!WebSocketMgr.instance.isCaching) {
        for (const role of game.waiting) if (role !== self) game.answer(role, game.ask?.idea(role) ?? null)
      }
      world.advance(0.3)
      finger.tap()
      const isAnswered = answer(game, self, server)
      looks = isAnswered || !game.waiting.includes(self) ? 0 : looks + 1
      if (looks <= maxLooks) continue
      if (!game.ask!.lacks?.(self)) throw new Error(`nothing to tap for ${JSON.stringify(game.ask!.idea(self))}`)
      // The server answers for who has nothing to choose.
      game.decide(self)
      looks = 0
    }
    // The last blows may be told late, and great moments take their time.
    world.advance(12)
    expect(WebSocketMgr.instance.isCaching).toBe(false)
    expect(scenes.root.find('cardMove')!.children.map(({ path }) => path)).toEqual([])
    expectTruth()
  }
})

test('who watches a battle gives no answers, by himself or with taps', async () => {
  const { server, world, game, pickHeroes } = await startGame(3, 2)
  server.tell(ProtoBufId.CMSG_CNOTIFYTABLESPECTATORENTER, { spectator: { user_id: player } })
  pickHeroes()
  const finger = new Finger(world)
  while (!game.winners) {
    world.advance(1)
    finger.tap()
    world.advance(2)
    for (const role of game.waiting) game.answer(role, game.ask?.idea(role) ?? null)
  }
  expect(server.sent.map(({ name }) => name).filter(name => name in choices)).toEqual([])
})
