import { expect, test } from 'vitest'
import type { MessageType } from '#schema/messages'
import { gods } from '#test/battles/gods'
import { createGame } from './createGame'
import { bossSeat } from './modes/boss'
import { banId } from './rules/spellIds'
import type { Battle } from './state/Battle'
import { Card, type Zone } from './state/Card'
import { conf } from './state/conf'
import type { Role } from './state/Role'

const [stones, alone, pairs, identity, boss] = [1, 3, 7, 5, 8]

const put = (card: Card, zone: Zone, at: number) => {
  card.zone = zone
  zone.cards[at] = card
}

/** Gives the role other cards of the same kinds, under the same numbers. */
function exchange({ hand }: Role, variant: number): void {
  const templates = [...conf.templates.values()]
  for (const [i, { id, template }] of hand.cards.entries()) {
    const alike = templates.filter(({ Category }) => Category === template.Category)
    const other = alike[(i * 7 + variant) % alike.length]!
    put(new Card(id, other, 1 + ((i + variant) % 4), 1 + ((i + variant) % 13)), hand, i)
  }
}

/** As far as anybody can count, the card that cancels others may still be in a hand. */
function keepBan(battle: Battle): void {
  const { pile } = battle
  if (pile.cards.some(({ spell }) => spell === banId)) return
  put(battle.card(conf.templateOf.get(banId)!.Id), pile, pile.cards.length)
}

const text = (type: MessageType, message: object) =>
  type.typeName + JSON.stringify(message, (_, value) => (typeof value === 'bigint' ? String(value) : value))

/** Only these may show a card to others; anything else that names one gives a secret away. */
const shows = /^\d+ (CNotifyMoveCard|CNotifyShowCard|CAskChooseCard)/

/** What the others hear while the last seat, which holds such cards, does nothing and shows none of them. */
function overhear(mode: number, seats: number, seed: number, variant: number): string[] {
  const told: string[] = []
  const players = Array.from({ length: seats }, (_, i) => ({ user_id: i + 1, heroes: gods }))
  const game = createGame({
    mode,
    seats: mode === boss ? [...players, bossSeat(10002)] : players,
    seed,
    hear: ({ id, seat }, type, message) => seat !== seats && told.push(`${id} ${text(type, message)}`),
  })
  game.start()
  const secretive = game.battle.roles[seats - 1]!
  const decide = (role: Role) => game.answer(role, game.ask!.idea(role))
  while (!game.battle.turn) decide(game.waiting[0]!)
  /** Who keeps his secrets declines, or gives the card that came last. */
  const next = () => {
    const role = game.waiting[0]!
    keepBan(game.battle)
    if (role !== secretive) return decide(role)
    return game.answer(role, null) || game.answer(role, { numbers: [role.publicCards.at(-1)?.id ?? 0] })
  }
  exchange(secretive, variant)
  const hidden = secretive.hand.cards.map(({ id }) => `"id":${id},"template_id"`)
  for (let heard = 0, goesOn = true; goesOn && !game.winners; goesOn = next()) {
    const shown = told.findIndex((one, i) => i >= heard && shows.test(one) && hidden.some(each => one.includes(each)))
    if (shown >= 0) return told.slice(0, shown)
    heard = told.length
  }
  return told
}

test.each([
  [alone, 2, 150],
  [pairs, 4, 60],
  [identity, 5, 40],
  [boss, 4, 40],
  [stones, 2, 60],
])('nothing tells what somebody holds before he shows it (mode %i)', (mode, seats, battles) => {
  for (let seed = 1; seed <= battles; seed++) {
    const [one, other] = [0, 3].map(variant => overhear(mode, seats, seed, variant)) as [string[], string[]]
    const difference = one.findIndex((each, i) => i < other.length && each !== other[i])
    expect(other[difference], `seed ${seed}`).toBe(one[difference])
  }
})
