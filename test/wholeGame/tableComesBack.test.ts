/*
 * Plays battles on a real table and, now and then, sends the whole state again as after a lost
 * connection. All pictures and texts are read from the scene before and after, and both readings
 * must be equal. The table has to come to rest before each reading, or unfinished animations would
 * count as differences.
 */
import { expect, test, vi } from 'vitest'
import { GameCore } from '#core/GameCore'
import { type Component, type Node, Skeleton, Sprite, scenes } from '#engine'
import { ProtoBufId } from '#network/ProtoBufId'
import { WebSocketMgr } from '#network/WebSocketMgr'
import { replay } from '#server/battle/table/replay'
import { startGame } from '#test/battles/tableGame'
import { falsehoods } from '#test/battles/tableTruth'
import type { World } from '#test/harness'
import { idOf } from '#test/players/gameSocket'

/** More of each mode find what is rare. */
const battles = Number(process.env.BATTLES ?? 1)

/** What passes by itself, and what is told only once. */
const fleeting =
  /record|touchEffect|marquee|actionInfo|timebar|chatBubble|lights|popup|guidePrompt|light$|effect$|stackCardArea|duelArea/
/**
 * Nodes of exactly this name are left out along with all that is in them.
 */
const hands = /^card$/

/** Every picture and text of the table, by its place. */
function look(): Map<string, string> {
  const seen = new Map<string, string>()
  const read = (node: Node, path: string) => {
    // Leaves out the whole branch, not just this node.
    if (!node.active || fleeting.test(node.name)) return
    for (const component of node.components) {
      const value = shownBy(component)
      if (value) seen.set(`${path} ${component.constructor.name}`, value)
    }
    const names = new Map<string, number>()
    for (const child of node.children) {
      // Siblings of one name are told apart by their order: item, item1, item2. Otherwise the
      // later ones would overwrite the first.
      const place = names.get(child.name) ?? 0
      names.set(child.name, place + 1)
      if (!hands.test(child.name)) read(child, `${path}/${child.name}${place || ''}`)
    }
  }
  read(scenes.root, '')
  return seen
}

/**
 * An empty result means there is nothing to see, and `look` leaves it out. A number 0 becomes '0'
 * and stays.
 */
function shownBy(component: Component): string {
  const { plain, text, num } = component as { plain?: unknown; text?: unknown; num?: unknown }
  if (component instanceof Skeleton) return component.playing && `${component.path} ${component.playing}`
  if (component instanceof Sprite) return `${component.picture}${component.grey ? ' grey' : ''}`
  return String(plain ?? text ?? num ?? '')
}

/** Until nothing waits any more. */
function rest(world: World): void {
  // Wants 60 steps in a row without cached messages; a single one that is waiting starts the count
  // anew.
  for (let calm = 0; calm < 60; ) {
    world.steps(1)
    calm = WebSocketMgr.instance.isCaching ? 0 : calm + 1
  }
  world.advance(2)
}

test.each([
  [3, 2],
  [1, 2],
  [7, 4],
  [8, 4],
  [5, 8],
  [11, 2],
])(
  'who comes back to a battle of mode %i with %i players sees it as it was',
  { timeout: battles * 300_000 },
  async (mode, count) => {
    for (let seed = 1; seed <= battles; seed++) {
      const { server, world, game, self, pickHeroes } = await startGame(mode, count, { seed })
      // Puts the real loading of scenes back in place of the mock, before the heroes are picked.
      vi.mocked(GameCore.loadScene).mockRestore()
      pickHeroes()
      rest(world)
      for (let asked = 1; !game.winners; ) {
        // The other seats are answered by the server's own idea, or by null where it has none. The
        // loop goes round until the own seat is asked.
        for (const role of game.waiting) if (role !== self) game.answer(role, game.ask?.idea(role) ?? null)
        if (!game.waiting.includes(self)) continue
        // Every sixth question to the own seat is a candidate: 6, 12, 18. The count goes up even
        // if the other conditions fail. Time passes in both rests while the question stays open,
        // so it needs at least 20 seconds.
        if (asked++ % 6 === 0 && game.ask!.seconds >= 20 && game.battle.isOpen) {
          rest(world)
          const before = look()
          server.tell(ProtoBufId.CMSG_CNOTIFYTABLEGAMEDATARECOVERSTART)
          replay(game, self, (type, message) => server.tell(idOf(type), message as never))
          server.tell(ProtoBufId.CMSG_CNOTIFYTABLEGAMEDATARECOVERFINISHED)
          rest(world)
          expect(Object.fromEntries(look())).toEqual(Object.fromEntries(before))
          // Two equal readings could both be wrong, so the table is also held against the game
          // itself.
          expect(falsehoods(game, self)).toEqual([])
        }
        game.answer(self, game.ask!.idea(self))
        server.sent.length = 0
      }
    }
  },
)
