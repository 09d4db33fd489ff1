/*
 * Plays whole battles on the server's rules while the client's model listens from one seat, and
 * gathers every kind of disagreement between the two. Whenever that seat is asked, the numbers,
 * the wording and the possible choices are compared: what the rules allow must be offered, and
 * what is offered must be accepted. The battle then goes on with the computer's idea or with one
 * of the client's own offers. One seed feeds both the game and the chance decisions of the test,
 * and it is noted with each finding so that the battle can be played again. A mode passes when its
 * map of findings is empty.
 */
import { expect, test } from 'vitest'
import { BattleMgr } from '#battle/state/BattleMgr'
import { TableDataMgr } from '#core/TableDataMgr'
import { app } from '#engine'
import type { MessageType } from '#schema/messages'
import { createGame } from '#server/battle/createGame'
import type { Game } from '#server/battle/Game'
import { bossSeat } from '#server/battle/modes/boss'
import type { Seat } from '#server/battle/modes/Seat'
import { preview } from '#server/battle/rules/faceUp'
import type { Choice } from '#server/battle/state/asks'
import { conf } from '#server/battle/state/conf'
import type { Role } from '#server/battle/state/Role'
import { choices } from '#server/battle/table/choices'
import { replay } from '#server/battle/table/replay'
import { Random } from '#server/Random'
import { rows } from '#server/tables'
import { type ClientSeat, sitDown, standUp } from '#test/battles/clientSeat'
import { moves, wronglyLit } from '#test/battles/moves'
import { type GameSocket, idOf } from '#test/players/gameSocket'
import { logIn, newDevice } from '#test/players/player'
import { shipTables } from '#test/tables'

/** A thousand take a minute and find what is rare. */
const battles = Number(process.env.BATTLES ?? 100)

const adventure = 9
const bossBattle = 8
const series = 11
const bosses = rows('mode', 'FactionBattleConf').flatMap(({ Boss }) => Boss.map(({ HeroId }) => HeroId))
const heroes = [...conf.heroes.values()].filter(row => !row.HideInBook).map(row => row.Id)

/** Players build what they like. */
const anybody = (random: Random) => ({
  hero: random.anyOf(heroes),
  cards: random.some([...conf.buildCards.keys()], 8),
})

const monsters = [...conf.heroes.values()].filter(row => row.HideInBook && row.Id > 100000).map(row => row.Id)
const blessings = [10010, 310002, 310004, 310007, 320002, 320003, 320004, 320011]
/**
 * The hero drawn by anybody is replaced, but its cards stay. That draw still uses up chance, so
 * leaving it out would change what each seed gives.
 */
const monster = (random: Random) => ({
  ...anybody(random),
  hero: random.anyOf(monsters),
  hp: 12,
  skills: random.some(blessings, 3),
})

function seatOf(mode: number, i: number, random: Random): Omit<Seat, 'user_id'> {
  // The boss takes the fifth seat, so this mode has to be played with five.
  if (mode === bossBattle && i === 4) return bossSeat(random.anyOf(bosses))
  if (mode !== adventure) return { fighter: anybody(random) }
  // They come one after the other.
  if (i) return { side: 2, fighter: monster(random), reserves: [monster(random), monster(random)] }
  // Only the first seat of the adventure gets here; it stands alone on side 1 against all the
  // others.
  return { side: 1, fighter: { ...anybody(random), skills: random.some(blessings, 3) } }
}

type Report = (what: string, detail?: unknown) => void
type Request = keyof typeof choices

function compareNumbers({ battle }: Game, report: Report): void {
  const stats = ['attack', 'strength', 'intellect', 'speed', 'handLimit'] as const
  // Roles that lie face down are left out of the comparison, and so are the dead.
  for (const role of battle.living.filter(each => !each.isFaceDown)) {
    const model = BattleMgr.getRoleById(role.id)!
    const { hp, maxHp, atk, strength, intellect, speed, handLimit, pubCardCount, buildCardCount } = model
    const shown = [hp, maxHp, atk, strength, intellect, speed, handLimit, pubCardCount, buildCardCount]
    const cards = [role.publicCards.length, role.buildCards.length]
    const real = [role.hp, role.maxHp, ...stats.map(stat => role.value(stat)), ...cards]
    // Both lists are joined in the same order: points, then the five stats, then the two card
    // counts. A new number must go to the same place in both.
    if (shown.join() !== real.join()) report('other numbers than the server', { shown, real })
  }
}

/** Whatever the rules allow, and whatever a computer would choose, the client must let the player do. */
function checkIsOffered(game: Game, self: Role, client: ClientSeat, idea: Choice | null, report: Report): void {
  // An idea of null means passing, and the client must allow that too. Ideas that are face up are
  // not checked here.
  if (!idea?.isFaceUp && !client.allows(idea)) report('not offered', idea)
  if (!BattleMgr.isActive) return
  for (const each of wronglyLit(game, self, client)) report(each)
  for (const choice of moves(game, self)) {
    const { template } = self.hand.cards.find(({ id }) => id === choice.card) ?? {}
    if (!client.allows(choice)) report(`not offered: ${template?.Name ?? choice.spell}`, choice)
  }
}

/** A question without words leaves the player guessing. */
function checkIsWorded(report: Report): void {
  const { lastOperateSpell: asked, lastTriggerSpell: offered } = BattleMgr
  // A spell that is being carried out goes before one that is merely offered, and each takes its
  // text from other fields.
  const spell = asked ?? offered
  if (!spell) return
  const text = asked ? (asked.isAskOperate ? asked.promptAsking : asked.promptOperating) : offered!.promptTrigger
  // Braces left in the text, or the word undefined, count as having no words, just like an empty
  // text.
  if (!text || /[{}]|undefined/.test(text)) report(`no words for ${spell.spellName}`, text)
}

/** Whatever the client lets the player do, the rules must take. Answers with these choices. */
function takeOffers(game: Game, self: Role, client: ClientSeat, socket: GameSocket, report: Report): (Choice | null)[] {
  // All offers are collected before the first is confirmed, since confirming acts on the same
  // client that lists them.
  return [...client.offers()].flatMap(({ what, detail, confirm }) => {
    // Remembers where the next message will land. If confirming sends nothing, there is no name,
    // the choice stays undefined and the offer is reported as refused.
    const before = socket.sent.length
    confirm()
    const { name = '', message } = socket.sent[before] ?? {}
    if (name) socket.confirm(name)
    const choice = name in choices ? choices[name as Request](message as never) : undefined
    // Null is a real choice here, so both tests are against undefined. The choice is only read,
    // not played, which leaves the question open for the remaining offers.
    if (choice !== undefined && game.ask!.read(self, choice) !== undefined) return [choice]
    report(`refused: ${what}`, { detail, choice })
    return []
  })
}

/**
 * One seat of the battle is played through the client's model, by chance or as a computer would. Sometimes the player
 * drops out and goes on with nothing but what he hears when he comes back.
 */
function play(mode: number, seats: number, seed: number, socket: GameSocket, found: Map<string, string>): number {
  TableDataMgr.instance.gameMode = mode
  let { table, client } = sitDown()
  const hear = (type: MessageType, message: object) => socket.tell(idOf(type), message as never)
  const random = new Random(seed)
  const game = createGame({
    mode,
    seats: Array.from({ length: seats }, (_, i) => ({ user_id: 7 + i, ...seatOf(mode, i, random) })),
    seed,
    // Only the messages for seat 1 reach the client. That is the seat of self, the first role.
    hear: (role, type, message) => role.seat === 1 && hear(type, message),
  })
  const self = game.battle.roles[0]!
  const report: Report = (what, detail) => {
    // Only the first case of each kind is kept, so a frequent fault does not bury the others.
    if (!found.has(what)) found.set(what, `seed ${seed}, round ${game.battle.round}: ${JSON.stringify(detail)}`)
  }
  let turns = 0
  game.start()
  while (!game.winners) {
    const role = game.waiting[0]!
    let choice = game.ask!.idea(role)
    if (role === self && game.battle.isOpen) {
      turns++
      for (const skill of self.skills) preview(game.battle, self, skill, random.happens(50))
      // About one turn in twenty the client is thrown away and a new one sits down, which knows
      // only what the replay tells. The flag is raised just for the replay, so that later messages
      // count as live again.
      if (random.between(1, 20) === 1) {
        standUp(table)
        ;({ table, client } = sitDown())
        TableDataMgr.gameIsReconnect = true
        replay(game, self, hear)
        TableDataMgr.gameIsReconnect = false
      }
      // The comparisons come before takeOffers, because confirming offers touches the client's
      // state.
      compareNumbers(game, report)
      checkIsWorded(report)
      checkIsOffered(game, self, client, choice, report)
      const possible = takeOffers(game, self, client, socket, report)
      // If the client offered anything that the rules take, one such offer replaces the computer's
      // idea about half of the time.
      if (possible.length && random.between(0, 1)) choice = random.anyOf(possible)
    }
    // A refused answer would leave the same question open and the loop would never end.
    if (!game.answer(role, choice)) throw new Error(`impossible after all: ${JSON.stringify(choice)}`)
  }
  standUp(table)
  // The socket serves all battles of a mode, so its list is emptied between them.
  socket.sent.length = 0
  return turns
}

// Mode, seats, and the share of the battles that it gets: with 100 battles, mode 3 plays 70 seeds
// and mode 7 plays 30.
test.each([
  [3, 2, 0.7],
  [7, 4, 0.3],
  [1, 2, 0.1],
  [5, 5, 0.1],
  [bossBattle, 5, 0.2],
  [adventure, 2, 0.1],
  [series, 2, 0.1],
])('mode %i: client and server agree on what can be done', { timeout: 600_000 }, async (mode, seats, share) => {
  shipTables()
  const socket = await newDevice()
  logIn()
  const found = new Map<string, string>()
  // Errors that the app reports would not fail the test by themselves, so they join the findings
  // under their message. The map also serves as the owner by which offAll removes the listener.
  app.on('error', ({ message, stack }: Error) => found.set(message, String(stack)), found)
  let turns = 0
  for (let seed = 1; seed <= battles * share; seed++) turns += play(mode, seats, seed, socket, found)
  app.offAll(found)
  expect(Object.fromEntries(found)).toEqual({})
  // Guards against passing because hardly anything was checked: 70 battles must bring more than
  // 350 turns.
  expect(turns).toBeGreaterThan(battles * share * 5)
})
