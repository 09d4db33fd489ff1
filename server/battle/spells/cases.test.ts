/*
 * Plays whole battles on a fixed seed and compares the state of the roles, or the messages they
 * were sent, with what the rules demand. A battle is brought to its first play phase, then effects
 * are pushed in as generators through interject. Where such an effect asks something, the game
 * waits until the test answers for that role, passes with null, or lets the computer decide. Turns
 * have to be ended one after the other, since many expectations depend on whose turn it is and how
 * many have gone by.
 */
import { expect, test } from 'vitest'
import { PhaseType } from '#common/GameEnum'
import { gameconf, logicmsg, type MessageType } from '#schema/messages'
import { cardIdeas } from '#server/battle/computer/ideas'
import { createGame } from '#server/battle/createGame'
import type { Game } from '#server/battle/Game'
import { bannedCardsBuff } from '#server/battle/rules/buffIds'
import { heal, hurt, lose } from '#server/battle/rules/harm'
import { canPlay } from '#server/battle/rules/legal'
import { drop, take } from '#server/battle/rules/moves'
import { attackId, attackRuleId, defenceId, sealId, sweepId } from '#server/battle/rules/spellIds'
import { resolveCard } from '#server/battle/rules/useCard'
import type { Steps } from '#server/battle/state/asks'
import type { Listener } from '#server/battle/state/Battle'
import { addBuff } from '#server/battle/state/buffs'
import type { Card, Zone } from '#server/battle/state/Card'
import { conf } from '#server/battle/state/conf'
import type { Role } from '#server/battle/state/Role'
import { spectatorView } from '#server/battle/table/spectatorView'

const { DTSpell } = gameconf.DamageType
const { CZTBuild } = gameconf.CardZoneType
/**
 * The short numbers are card templates, as newCard wants them; snakes at the end is a spell id,
 * looked up in the book.
 */
const lightningCard = 10
const apple = 36
const scarab = 307
const goddessShield = 305
const healing = 13
const wisdom = 5
const wheelOfFate = 63
const phoenix = 312
const trap = 156
const snakes = 100156

/** A battle of two in the first play phase: whose turn it is, and the other one. */
function begin(skills: number[], hear?: Listener, mode = 3): { game: Game; own: Role; foe: Role } {
  // The tests count on these values: attributes of 6, 20 hit points and a known hand. The skills
  // of a test go to each seat alike, so both sides may react with them.
  const fighter = { hero: 100004, stats: [6, 6, 6], hp: 20, ownSkills: [], hand: [55, 49, 71, 44] }
  const seats = (mode === 3 ? [1, 2] : [1, 2, 3, 4]).map(user_id => ({ user_id, fighter: { ...fighter, skills } }))
  const game = createGame({ mode, seed: 1, seats, hear })
  game.start()
  // Whatever is asked before the first play phase is answered by the computer. A listener given to
  // begin may therefore hear messages from before the test's own first step.
  while (!game.battle.turn || game.battle.phase !== PhaseType.PhaseTypePlay) decide(game)
  const own = game.battle.turn
  return { game, own, foe: game.battle.foes(own)[0]! }
}

/**
 * Needs an open question: with nobody waiting, or no ask, the assertions hide an undefined and the
 * call fails.
 */
const decide = (game: Game) => game.answer(game.waiting[0]!, game.ask!.idea(game.waiting[0]!))

function endTurn(game: Game): void {
  const { turn } = game.battle
  // Passing is tried first. Where null is refused, answer returns false and the computer's idea is
  // used instead, so that questions which demand a choice cannot hold up the loop.
  while (game.battle.turn === turn) if (!game.answer(game.waiting[0]!, null)) decide(game)
}

/**
 * The amount is read when burnt is called, but the damage is dealt when the game runs the steps.
 * Passing foe.hp therefore makes a blow that is deadly unless something steps in.
 */
const burnt = (by: Role, target: Role, amount = 1): Steps<number> =>
  hurt(by.battle, { target, by, amount, type: DTSpell, kind: 'spell', spell: 100039 })

// biome-ignore lint/correctness/useYield: nothing is asked
function* move(role: Role, card: Card): Steps {
  // As the body of a generator, this runs when the game steps through it, not when move is called.
  take(role.battle, role, [card])
}

function* after(steps: Steps<unknown>): Steps {
  // Hands on the questions of the inner steps and drops their result, so that steps returning a
  // number, such as those of hurt, can be interjected as well.
  yield* steps
}

test.each([
  [210032, 1],
  [210091, 154],
])('what %i does to an attacker lasts until his next turn is over', (skill, buff) => {
  const { game, own, foe } = begin([skill])
  game.interject(after(burnt(own, foe)))
  game.answer(foe, { spell: skill })
  expect(own.buff(buff)).toBeDefined()
  endTurn(game)
  expect(own.buff(buff)).toBeDefined()
  // The second call ends foe's turn and the third the attacker's next one. The buff has to outlast
  // the turn in which it was put on.
  endTurn(game)
  endTurn(game)
  expect(own.buff(buff)).toBeUndefined()
})

test('who cannot go on with a combo in the next turn can until then, and opens none in it', () => {
  const told: number[] = []
  const { game, own, foe } = begin([210032], (role, type, message) => {
    const { buff_id, wait_turn } = message as logicmsg.CNotifyRoleBuffEffect
    // Listening at one seat keeps an announcement that goes to several roles from being counted
    // more than once.
    if (role.seat === 1 && type === logicmsg.CNotifyRoleBuffEffect && buff_id === 1) told.push(wait_turn)
  })
  const wins = () => {
    const cards = own.hand.cards.filter(card => card.spell === attackId).slice(0, 1)
    game.answer(own, { spell: attackRuleId, cards: cards.map(({ id }) => id), targets: [foe.id] })
    // Foe passes on whatever he is asked, so the attack gets through and a combo opens unless it
    // is forbidden.
    while (game.waiting[0] === foe) game.answer(foe, null)
    return own.combo !== null
  }
  game.interject(after(burnt(own, foe)))
  game.answer(foe, { spell: 210032 })
  expect(wins()).toBe(true)
  endTurn(game)
  endTurn(game)
  // The buff is announced first with one turn to wait, then with 0 once the attacker's next turn
  // has begun. That is why the first attack opened a combo and this one does not.
  expect([wins(), told]).toEqual([false, [1, 0]])
})

test('everybody hears which of several effects was chosen', () => {
  const told: number[] = []
  const { game, own, foe } = begin([], (role, type, message) => {
    if (role.seat !== 1) return
    if (type === logicmsg.CNotifyUseCard) told.push((message as logicmsg.CNotifyUseCard).effect_idx)
    // The cast checks nothing: for other kinds of message these fields are simply undefined, and
    // the comparison of the type below decides whether they count.
    const { spell_id, effect_index } = message as logicmsg.CNotifyUseSpell
    if (type === logicmsg.CNotifyUseSpell && spell_id === 100063) told.push(effect_index)
  })
  const card = game.battle.newCard(wisdom)
  game.interject(move(own, card))
  game.answer(own, { card: card.id, targets: [own.id], index: 2 })
  game.interject(resolveCard(game.battle, foe, game.battle.newCard(wheelOfFate), []))
  endTurn(game)
  game.answer(foe, { numbers: [1] })
  // The leading 2 is the index that was played with the card, the closing 1 the number that foe
  // answered with.
  expect(told).toEqual([2, 0, 1])
})

test('a computer that swaps an attribute card names nobody else for it', () => {
  const { game, own, foe } = begin([])
  const swaps = cardIdeas(game.battle, own, game.battle.newCard(wisdom)).filter(({ choice }) => choice.index === 2)
  const targets = swaps.sort((a, b) => b.worth - a.worth).map(({ choice }) => choice.targets![0])
  // Best idea first: there have to be exactly two ideas for a swap, and the one that names the
  // computer itself must be worth more.
  expect(targets).toEqual([own.id, foe.id])
})

test('each time that an attacker is weakened counts, and ends in its own time', () => {
  const { game, own, foe } = begin([210091])
  const weaken = () => {
    game.interject(after(burnt(own, foe)))
    game.answer(foe, { spell: 210091 })
    return own.value('strength')
  }
  expect([weaken(), weaken()]).toEqual([5, 4])
  endTurn(game)
  endTurn(game)
  // The first two doses still last here, so the third takes strength from 4 to 3. When this turn
  // ends they run out together and the third remains: 6 - 1 = 5.
  expect(weaken()).toBe(3)
  endTurn(game)
  expect(own.value('strength')).toBe(5)
})

test('whoever steps in for a friend defends himself as his own speed allows', () => {
  const { game, own, foe } = begin([210211, 210361], undefined, 7)
  const friend = game.battle.friends(foe).find(role => role !== foe)!
  // One speed is set above the attacker's and one below, so that the result depends on whose speed
  // is compared.
  friend.base.speed = own.base.speed + 1
  foe.base.speed = own.base.speed - 1
  const [card] = own.hand.cards.filter(({ spell }) => spell === attackId)
  game.answer(own, { spell: attackRuleId, cards: [card!.id], targets: [foe.id] })
  game.answer(friend, { spell: 210361 })
  const [defence] = friend.hand.cards.filter(({ spell }) => spell === defenceId)
  expect(game.answer(friend, { numbers: [defence!.id] })).toBe(true)
})

test('who cannot use skills in the next turn can until then, and is not offered them afterwards', () => {
  const { game, own, foe } = begin([210032])
  // Buff 30 yields 1 only while its carrier is in his turn, so foe is still asked during own's
  // turn.
  addBuff(game.battle, { conf: 30, role: foe, caster: own, spell: 210321, turns: 1 })
  game.interject(after(burnt(own, foe)))
  expect(game.waiting).toEqual([foe])
  game.answer(foe, null)
  endTurn(game)
  game.interject(after(burnt(own, foe)))
  // It is foe's turn by now, so he would be the one waiting with or without an offer. The phase
  // shows that no question came between.
  expect(game.battle.phase).toBe(PhaseType.PhaseTypePlay)
})

test('what the awakened strength gives is told whenever it grows', () => {
  const told: number[] = []
  const { game, own } = begin([200100], (role, type, message) => {
    const { buff_id, role_id, effects } = message as logicmsg.CNotifyRoleBuffEffect
    const isIt = type === logicmsg.CNotifyRoleBuffEffect && buff_id === 71 && role_id === role.id
    // The listener cannot use own: it may run while begin is still playing, before own has a
    // value, and reading it then would throw. The role whose turn it is stands in for it.
    if (isIt && role.battle.turn === role) told.push(effects[0]!.base_value)
  })
  for (const strength of [10, 10, 11, 12]) {
    own.base.strength = strength
    own.changed()
    game.battle.update(own)
  }
  // Half the strength, rounded down, is 5 for 10, 10 and 11, and 6 for 12. Only a changed result
  // is told, so four updates make two messages.
  expect(told).toEqual([5, 6])
})

test.each([
  ['has no card to pay with', 200041, 0],
  ['is not harmed any more', 200111, goddessShield],
])('nobody is offered a skill who %s', (_, skill, worn) => {
  const { game, own, foe } = begin([skill])
  // A worn id of 0 means no equipment; foe then loses his public cards instead. The shield brings
  // the damage to 0, which leaves nothing for the skill to react to.
  if (worn) game.interject(resolveCard(game.battle, foe, game.battle.newCard(worn), []))
  else game.interject(drop(game.battle, foe.publicCards))
  game.interject(after(burnt(own, foe)))
  expect(game.waiting).toEqual([own])
  endTurn(game)
  expect(game.battle.phase).toBe(PhaseType.PhaseTypePlay)
})

test('a card that saves whoever changes it is gone and changes no more', () => {
  const { game, own, foe } = begin([200098])
  const card = game.battle.newCard(healing)
  game.interject(move(own, card))
  own.hp = 1
  const held = own.hand.cards.length
  game.answer(own, { spell: 200098, cards: [card.id] })
  // The card already given to the skill is played as the answer to the question that follows. It
  // must leave the hand once, hence held - 1, and the skill may not use it again.
  game.answer(own, { card: card.id })
  while (game.waiting[0] === foe) game.answer(foe, null)
  expect([own.hp, own.hand.cards.length]).toEqual([4, held - 1])
})

test('who is not clever enough for a card cannot be saved by it either', () => {
  const { game, own, foe } = begin([])
  game.interject(move(foe, game.battle.newCard(phoenix)))
  foe.base.intellect = 2
  game.interject(after(burnt(own, foe, foe.hp)))
  // Asked like everybody, he has nothing to answer with.
  expect(game.answer(foe, { card: foe.hand.cards.at(-1)!.id })).toBe(false)
  // The refused answer has left the question open, so foe still has to pass before the battle can
  // be decided.
  game.answer(foe, null)
  expect(game.winners).toEqual([own])
})

test('whoever shows herself later awes the others from then on', () => {
  const { game, own, foe } = begin([])
  foe.skills.push(210042)
  foe.changed()
  endTurn(game)
  expect([own.buff(18), foe.buff(18)]).toMatchObject([{ caster: foe }, undefined])
})

test('lightning passes by whoever it cannot harm', () => {
  const { game, own, foe } = begin([200099])
  game.interject(resolveCard(game.battle, own, game.battle.newCard(lightningCard), []))
  const [lightning] = own.judge.cards
  for (let i = 0; i < 4; i++) endTurn(game)
  // Either of the two may hold the card after four turns, but it has to be there exactly once.
  expect([...own.judge.cards, ...foe.judge.cards]).toEqual([lightning])
})

test('whoever is below a threshold already does not fall to it again', () => {
  const { game, own, foe } = begin([210322])
  // Exactly half already counts as below the threshold. Starting one point higher, as a later test
  // does, the same kind of loss does set the skill off.
  foe.hp = foe.maxHp / 2
  game.interject(lose(game.battle, foe, 3))
  expect(own.value('strength')).toBe(6)
})

test('poison that was given twice costs twice as much', () => {
  const { game, own, foe } = begin([])
  // Each call makes new steps, because a generator that has run to its end cannot be run again.
  // The name hides the card id trap within this test.
  const trap = () => after(game.battle.book.spells[snakes]!.act!.do({ ...own.use(snakes), targets: [foe] })!)
  game.interject(trap())
  game.interject(trap())
  endTurn(game)
  const before = foe.hp
  endTurn(game)
  // Buff 90 takes 1 at the end of its carrier's turn, and the two doses are kept apart instead of
  // merging, so foe loses 1 + 1.
  expect(before - foe.hp).toBe(2)
})

test('a card that cannot be used for a while is no better in the hands of a thief', () => {
  const { game, own, foe } = begin([])
  const card = game.battle.newCard(trap)
  game.interject(move(own, card))
  addBuff(game.battle, {
    conf: bannedCardsBuff,
    role: own,
    caster: foe,
    spell: sealId,
    turns: 2,
    data: [card.id],
    isApart: true,
  })
  game.interject(move(foe, card))
  endTurn(game)
  // The ban has followed the card: its former holder no longer carries the buff, and the new one
  // cannot play it.
  expect([own.buff(bannedCardsBuff), canPlay(game.battle, foe, card)]).toEqual([undefined, false])
  endTurn(game)
  endTurn(game)
  // With this call foe has finished two turns, as many as the ban was given.
  endTurn(game)
  expect(canPlay(game.battle, foe, card)).toBe(true)
})

test('nothing of whoever gave up stays on the table', () => {
  const { game, own } = begin([])
  game.interject(resolveCard(game.battle, own, game.battle.newCard(lightningCard), []))
  game.surrender(own)
  // The build pile is left out of the comparison and may keep its cards. The lightning was laid
  // down first so that a zone other than the hand is put to the test too.
  expect(own.zones.flatMap(({ type, cards }) => (type === CZTBuild ? [] : cards))).toEqual([])
})

test('whoever was saved needs no second amulet', () => {
  const { game, own, foe } = begin([])
  const worn = [apple, scarab]
  for (const id of worn) game.interject(resolveCard(game.battle, foe, game.battle.newCard(id), []))
  game.interject(after(burnt(own, foe, foe.hp)))
  // The blow takes all hit points and the apple brings back 1. Had the scarab acted as well, it
  // would have healed 2 and been discarded.
  expect([foe.hp, foe.equip.cards.map(({ template }) => template.Id)]).toEqual([1, [scarab]])
})

test('hit points that are lost weaken as much as damage does', () => {
  const { game, own, foe } = begin([210322])
  foe.hp = foe.maxHp / 2 + 1
  game.interject(lose(game.battle, foe, 1))
  expect([own.value('strength'), foe.value('strength')]).toEqual([7, 7])
})

test('a computer gives its cards for its life', () => {
  const { game, own, foe } = begin([200034])
  game.interject(after(burnt(own, foe, foe.hp)))
  // The computer answers here, so what counts is that it values its life above the cards it has to
  // pay.
  decide(game)
  expect([foe.hp, foe.publicCards]).toEqual([1, []])
})

test('nobody is praised for healing a foe, or for the wounds and the fall of a friend', () => {
  const { game, own, foe } = begin([], undefined, 7)
  const friend = game.battle.friends(own).find(role => role !== own)!
  for (const role of [friend, foe]) role.hp = 10
  for (const role of [friend, foe]) game.interject(after(heal(game.battle, role, 2, { by: own })))
  game.interject(after(burnt(own, friend, friend.hp)))
  while (!friend.isDead) game.answer(game.waiting[0]!, null)
  game.interject(after(burnt(own, foe, 1)))
  // Foe was healed by 2 as well and the friend took a deadly blow, yet the tally holds just the
  // friend's 2 points and the 1 point of damage to foe.
  expect(own.tally).toMatchObject({ healed: 2, damage: 1, best: 1, kills: 0 })
})

test('who falls exhausted was beaten by his only foe', () => {
  const { game, own, foe } = begin([])
  // No cause is passed along, so the kill cannot be credited through a named source.
  game.interject(after(lose(game.battle, foe, foe.hp)))
  while (!game.winners) game.answer(game.waiting[0]!, null)
  expect(own.tally.kills).toBe(1)
})

test.each([
  ['Anubis', 200075, 100325],
  ['a sweep', sweepId, 100167],
])('%s takes as much as the question said, also with better equipment', (_, spell, piece) => {
  const stakes: number[] = []
  const { game, own, foe } = begin([200075], ({ seat }, type, message) => {
    const ask = message as logicmsg.CAskOperate
    if (seat === 1 && type === logicmsg.CAskOperate && ask.spell_id === spell) stakes.push(ask.datas.at(-1)!)
  })
  const give = (id: number, zone: Zone) => {
    const card = game.battle.newCard(conf.templateOf.get(id)!.Id)
    // The card is put straight into the zone, without the usual moves, so card.zone and zone.cards
    // have to be set together by hand.
    card.zone = zone
    zone.cards.push(card)
    own.changed()
    return card
  }
  for (const _ of [0, 1]) {
    const { hp } = foe
    const card = give(sweepId, own.hand)
    // Both rounds take place in the same turn, so the counters of uses per turn are reset to allow
    // the second.
    for (const uses of own.uses.values()) uses.turn = 0
    game.answer(own, spell === sweepId ? { card: card.id } : { spell, cards: [card.id], targets: [foe.id] })
    while (game.waiting[0] === foe) game.answer(foe, null)
    expect(hp - foe.hp).toBe(stakes.at(-1))
    // The piece is put on after the first round, so that round gives the plain damage and the
    // second the raised one, which has to be 1 higher.
    give(piece, own.equip)
  }
  expect(stakes[1]).toBe(stakes[0]! + 1)
})

test('a spirit has one chance a turn', () => {
  const { game, own } = begin([401181])
  const { random } = game.battle
  const tries: number[] = []
  // push returns the new length, which is at least 1, so the comparison is false. The stub notes
  // the percentage and lets the chance fail; two lost cards must still make one try.
  random.happens = percent => tries.push(percent) < 0
  const [one, other] = own.publicCards
  for (const card of [one!, other!]) game.interject(drop(game.battle, [card]))
  expect(tries).toEqual([20])
})

test('half dead, whoever is with Achilles draws cards once, and hits harder until his next turn is over', () => {
  const { game, own, foe } = begin([401125])
  const usual = { cards: foe.hand.cards.length, attack: foe.value('attack') }
  // Two blows of 6 take foe from 20 to 8 and so past half. The further point of damage below must
  // not bring cards again.
  for (const _ of [0, 1]) game.interject(after(burnt(own, foe, 6)))
  expect([foe.hand.cards.length - usual.cards, foe.value('attack') - usual.attack]).toEqual([2, 4])
  game.interject(after(burnt(own, foe)))
  expect(foe.hand.cards.length - usual.cards).toBe(2)
  endTurn(game)
  expect(foe.value('attack') - usual.attack).toBe(4)
  endTurn(game)
  expect(foe.value('attack')).toBe(usual.attack)
})

test('the wings of Icarus carry through the whole battle', () => {
  const { game, own } = begin([401172])
  const speeds = [own.value('speed')]
  for (const _ of [0, 1]) endTurn(game)
  // The base of 6 has become 9, and it is still 9 when own's turn comes round again.
  expect([...speeds, own.value('speed')]).toEqual([9, 9])
})

test('a hidden hero and the top of the pile stay secret', () => {
  const told: [Role, string][] = []
  const { game, own, foe } = begin([210032, 200041], (role, type, message) => {
    if (type === logicmsg.CNotifyTriggerSpell || type === logicmsg.CAskChooseCard) {
      told.push([role, JSON.stringify(message)])
    }
  })
  foe.isFaceDown = true
  foe.previews.add(210032)
  foe.changed()
  // The array is emptied in place because the listener holds on to this very one; what was told
  // during the setup must not count.
  told.length = 0
  game.interject(after(burnt(own, foe)))
  const hears = (role: Role, what: string) => told.some(([to, text]) => to === role && text.includes(what))
  expect([hears(foe, '210032'), hears(own, '210032')]).toEqual([true, false])
  game.answer(foe, null)
  foe.isFaceDown = false
  foe.changed()
  told.length = 0
  endTurn(game)
  game.answer(foe, { spell: 200041, cards: [foe.publicCards[0]!.id] })
  expect([hears(foe, '"template_id"'), hears(own, '"template_id"')]).toEqual([true, false])
})

test('a spectator who may not see a hand does not see it in a question either', () => {
  const { own } = begin([])
  const kinds = (message: object) => {
    const { datas } = message as logicmsg.CAskChooseCard
    return new Set(datas.flatMap(({ cards }) => cards.map(card => card.template_id))).size
  }
  const question = { datas: [{ zone_id: own.hand.id, cards: own.publicCards.map(card => card.face) }] }
  const seen: number[] = []
  const guest = spectatorView({ show: (_, message) => void seen.push(kinds(message)) }, own, () => false)
  guest.show(logicmsg.CAskChooseCard as unknown as MessageType, question)
  // Makes sure that the hand holds different cards. With equal ones, the single kind that the
  // guest sees would prove nothing.
  expect(kinds(question)).toBeGreaterThan(1)
  expect(seen).toEqual([1])
})
