// What designers write, used by taps on the real table: whatever lights up is accepted by the rules, there is always a way on,
// and at the end the seats show what is true.
import { expect, test } from 'vitest'
import { seatOf } from '#battle/seats/seatOf'
import { nextAction } from '#common/designedSkills/skillSentence'
import { input, scenes } from '#engine'
import { learnSpells } from '#features/workshop/data/learnSpells'
import { createGame } from '#server/battle/createGame'
import { learn } from '#server/battle/spells/designed/learn'
import { choices } from '#server/battle/table/choices'
import { Random } from '#server/Random'
import { rows } from '#server/tables'
import { randomSkill, valuesOf } from '#test/battles/designedSkills'
import { startTable } from '#test/battles/scenes'
import { player } from '#test/battles/tableGame'
import { nextChoice } from '#test/browser/battlePage'
import type { World } from '#test/harness'
import { idOf } from '#test/players/gameSocket'

/** The parameter that names a card: each brings its own questions. */
const cardAsk = 19
const duel = 3
const identity = 5
/** Without any change, before the player counts as stuck. */
const maxLooks = 60
/** So many times with other events, prices and values. */
const rounds = Number(process.env.BATTLES ?? 1)
let last = 90_000_000

/** Taps what the player could choose next; answers with what it was. */
function tapNext(world: World, tried: readonly string[]): string {
  const next = nextChoice([...tried])
  if (!next) return ''
  const { node, share, what } = next
  const middle = node.toWorld((0.5 - node.anchorX + share) * node.width, (0.5 - node.anchorY) * node.height)
  const { x, y } = scenes.camera.toView(middle.x, middle.y)
  input.down(x, y)
  world.steps(3)
  input.up(x, y)
  return what
}

async function play(mode: number, count: number, action: number, card: number, seed: number): Promise<void> {
  const { server, world } = await startTable(mode)
  const random = new Random(seed)
  const skill = randomSkill(random, action, { [cardAsk]: card })
  const seats = Array.from({ length: count }, (_, i) => {
    learnSpells([learn(++last, '试招', '', skill)])
    return {
      user_id: player + i,
      fighter: { hero: 22, ownSkills: [last], hp: 14, attack: 4, stats: [5, 5, 5], cards: [] },
    }
  })
  const fail = (text: string) => {
    throw new Error(`seed ${seed}, ${JSON.stringify(skill)}: ${text}`)
  }
  const game = createGame({
    mode,
    seed,
    seats,
    hear: (role, type, message) => role.user_id === player && server.tell(idOf(type), message as never),
  })
  const self = game.battle.roles.find(role => role.user_id === player)!
  game.start()
  let tried: string[] = []
  for (let looks = 0; !game.winners && !self.isDead; looks++) {
    for (const role of game.waiting) if (role !== self) game.answer(role, game.ask?.idea(role) ?? null)
    world.advance(0.3)
    const what = tapNext(world, tried)
    tried = /card|seat|skill|cancel/.test(what) ? [...tried, what] : []
    for (const { name, message } of server.sent.splice(0)) {
      if (!(name in choices)) continue
      server.confirm(name)
      const choice = choices[name as keyof typeof choices](message as never)
      if (game.answer(self, choice)) looks = 0
      else if (game.waiting.includes(self)) fail(`what the table offers is refused: ${name} ${JSON.stringify(choice)}`)
    }
    if (!game.waiting.includes(self)) looks = 0
    if (looks <= maxLooks) continue
    if (!game.ask!.lacks?.(self)) fail(`nothing to tap for ${JSON.stringify(game.ask!.idea(self))}`)
    game.decide(self)
    looks = 0
  }
  world.advance(12)
  const { roles } = game.battle
  const shown = roles.map(({ id }) => seatOf(id)?.hpLabel?.num)
  expect(shown, `points of the seats, seed ${seed}`).toEqual(roles.map(({ hp }) => hp))
}

const cases = rows('workshop', 'action').flatMap(({ OptionType, Params, Desc }) =>
  (Params?.includes(cardAsk) ? valuesOf(cardAsk) : [0]).map(card => [Desc, OptionType, card] as const),
)
test.each(cases)('%s (%i, %i)', { timeout: 240_000 * rounds }, async (_, action, card) => {
  for (let seed = 1; seed <= rounds; seed++) await play(duel, 2, action, card, seed)
})

/** While these are at work, everybody may be asked. */
const asking = rows('workshop', 'action').filter(({ Params }) => Params?.includes(nextAction))
test.each(asking.map(({ Desc, OptionType }) => [Desc, OptionType] as const))(
  'among eight: %s (%i)',
  { timeout: 240_000 * rounds },
  async (_, action) => {
    for (let seed = 1; seed <= rounds; seed++) await play(identity, 8, action, 0, seed)
  },
)
