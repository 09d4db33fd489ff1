/*
 * Compares what the client lights up with what the server's rules accept, for many heroes, hands,
 * pieces of equipment and settings. A server battle runs in the same process and tells the
 * client's socket what the first seat hears. Between comparisons the battle is not played on:
 * cards are laid directly into the hand or equipment, and wronglyLit lists the differences. Both
 * sides must be set to the same mode, and each test expects an empty list.
 */
import { expect, test } from 'vitest'
import { MoveCardType, PhaseType } from '#common/GameEnum'
import { TableDataMgr } from '#core/TableDataMgr'
import { gameconf, logicmsg } from '#schema/messages'
import { createGame } from '#server/battle/createGame'
import { armorBuff, shieldBuff } from '#server/battle/rules/buffIds'
import { beginCombo } from '#server/battle/rules/combo'
import { move } from '#server/battle/rules/moves'
import { give } from '#server/battle/rules/setup'
import { attackId, attackRuleId } from '#server/battle/rules/spellIds'
import { markUse } from '#server/battle/rules/uses'
import type { Steps } from '#server/battle/state/asks'
import { addBuff } from '#server/battle/state/buffs'
import type { Zone } from '#server/battle/state/Card'
import { conf } from '#server/battle/state/conf'
import type { Role } from '#server/battle/state/Role'
import { sitDown, standUp } from '#test/battles/clientSeat'
import { wronglyLit } from '#test/battles/moves'
import { type GameSocket, idOf } from '#test/players/gameSocket'
import { logIn, newDevice } from '#test/players/player'
import { shipTables } from '#test/tables'

const { SpellTypeEquip } = gameconf.SpellType
const duel = 3
const stones = 1
const stone = 1
const boss = 8
const maat = 41
const erlang = 37
const helmetOfDarkness = 85
const markOfEarth = 53
const blessingOfWar = 2
/** Buffs that forbid something. */
const hindrances = [1, 25, 29, 30, 40, 91, 138]

/**
 * Leads from a build card over its template to the spell. Both rows must exist.
 */
const spellOf = (buildCard: number) => conf.templates.get(conf.buildCards.get(buildCard)!.TemplateId)!.SpellId
const gods = [...conf.heroes.values()].filter(row => !row.HideInBook).map(({ Id }) => Id)
/** One of each kind and suit. */
const publicCards = [
  ...new Map(
    conf.piles.get(boss)!.data.map(id => {
      const { TemplateId, Suit } = conf.publicCards.get(id)!
      // The map keeps one id for each pair of template and suit. Of several equal cards the last
      // one stays.
      return [`${TemplateId} ${Suit}`, id]
    }),
  ).values(),
]
const buildCards = [...conf.buildCards.keys()]
const equipment = buildCards.filter(id => conf.spells.get(spellOf(id))!.SpellType === SpellTypeEquip)
const [attackCard, defenceCard, heart, wound, weapon] = [46, 42, 73, 280, 1007]

type Cards = readonly number[]
/**
 * Gives each list of beside alone and then once with each card in front. hands([1, 2], [[], [9]])
 * yields [], [1], [2], [9], [1, 9] and [2, 9].
 */
const hands = (cards: Cards, beside: readonly Cards[] = [[]]): Cards[] =>
  beside.flatMap(others => [[...others], ...cards.map(id => [id, ...others])])
const full: Cards = [...publicCards, ...buildCards]

type Setting = (self: Role, foe: Role) => void
/**
 * Marks one attack as used and begins a combo with the attack cards in the hand. It relies on
 * running before the hands are exchanged, while the fighter's first hand with its attack card is
 * still there.
 */
const afterWonAttack: Setting = (self, foe) => {
  markUse(self.battle, self, attackRuleId, 1)
  beginCombo(
    self.battle,
    self,
    foe,
    self.hand.cards.filter(card => card.spell === attackId),
  )
}

/**
 * The names are keys: two hindrances with the same name would share one, and only the later would
 * be tried.
 */
const settings: Record<string, Setting> = {
  'as it begins': () => {},
  'hurt and slow': self => {
    self.hp = 3
    for (const stat of ['strength', 'intellect', 'speed'] as const) self.base[stat] = 1
    // The values were set directly, so the client learns of them only through the tags.
    self.battle.tags(self)
  },
  'after a won attack': afterWonAttack,
  ...Object.fromEntries(
    hindrances.map(id => [
      `under ${conf.buffs.get(id)!.Name}`,
      (self: Role, foe: Role) => addBuff(self.battle, { conf: id, role: self, caster: foe, spell: 0 }),
    ]),
  ),
  'in the thick of it': (self, foe) => {
    const { battle } = self
    const { ROLE_TAG_DAMAGE_HP } = logicmsg.RoleTag
    for (const conf of [shieldBuff, armorBuff, markOfEarth]) {
      for (const role of [self, foe]) addBuff(battle, { conf, role, caster: self, spell: 0 })
    }
    self.damage = 3
    battle.tag(self, ROLE_TAG_DAMAGE_HP, { uValue: self.damage })
    foe.hp--
    battle.tags(foe)
    give(battle, foe, [weapon, weapon])
    // Leaves the first build card where it is and puts the rest into the equipment, so the foe has
    // both a held and a worn one.
    move(battle, foe.buildCards.slice(1), foe.equip, MoveCardType.MoveCardTypeUseCard)
  },
  'in the combo of a blessed weapon': (self, foe) => {
    // The blessing comes before the combo, so that the combo begins with it in force.
    addBuff(self.battle, { conf: blessingOfWar, role: self, caster: self, spell: 0 })
    afterWonAttack(self, foe)
  },
  'against somebody who hides': ({ battle }, foe) => {
    foe.isFaceDown = true
    battle.tag(foe, logicmsg.RoleTag.ROLE_TAG_FACE_DOWN, { bValue: true })
  },
  'against somebody whom nobody can choose': (self, foe) =>
    addBuff(self.battle, { conf: helmetOfDarkness, role: foe, caster: foe, spell: 0 }),
  'against somebody who has nothing': ({ battle }, foe) =>
    move(battle, foe.hand.cards.slice(), battle.removed, MoveCardType.MoveCardTypeDiscard),
}

/**
 * Each hero tries each hand, and does so again for each piece of worn.
 */
interface Case {
  heroes: Cards
  hands: readonly Cards[]
  worn?: Cards
}

const cases: Record<string, Case> = {
  gods: { heroes: gods, hands: [...hands(publicCards), [heart, attackCard], [weapon], [wound, 290], full] },
  cards: { heroes: [maat], hands: hands(buildCards, [[], [heart], [attackCard, heart]]) },
  equipment: {
    heroes: [maat],
    hands: [[], [heart], [defenceCard], [attackCard, heart, heart], full],
    worn: equipment,
  },
}

// biome-ignore lint/correctness/useYield: nothing is asked
function* meanwhile(run: () => void): Steps {
  // Runs as a step of the battle once interject gets to it, and asks nobody anything.
  run()
}

/**
 * Plays one battle for each hero up to the first free play of the first role, applies the setting
 * once and then changes only the equipment and the hand. What a setting did therefore holds for
 * all hands of that hero. Differences are returned once each, under the name of the role.
 */
function findDifferences(
  { heroes, hands, worn = [0] }: Case,
  setting: Setting,
  socket: GameSocket,
  mode = duel,
): string[] {
  const found = new Set<string>()
  for (const hero of heroes) {
    const { table, client } = sitDown()
    const fighter = { stats: [9, 9, 9], hand: [attackCard, heart] }
    const game = createGame({
      mode,
      seed: 1,
      seats: [hero, maat].map((each, i) => ({ user_id: 7 + i, fighter: { hero: each, ...fighter } })),
      // Only the notices for the first seat reach the client, as it would hear them from a real
      // server.
      hear: (role, type, message) => role.seat === 1 && socket.tell(idOf(type), message as never),
    })
    const [self, foe] = game.battle.roles as [Role, Role]
    game.start()
    while (game.waiting[0] !== self || game.battle.phase !== PhaseType.PhaseTypePlay)
      game.decide(game.waiting[0]!, null)
    game.interject(meanwhile(() => setting(self, foe)))
    // Clears the zone and gives the cards to the role, whose hand receives them. For another zone,
    // the last cards of the hand are moved on, as many as were given: one piece means slice(-1).
    // The list must not be empty there, since slice(-0) would take the whole hand.
    const lay = (cards: Cards, zone: Zone) => {
      move(game.battle, [...zone.cards], game.battle.removed, MoveCardType.MoveCardTypeDiscard)
      give(game.battle, self, cards)
      if (zone !== self.hand)
        move(game.battle, self.hand.cards.slice(-cards.length), zone, MoveCardType.MoveCardTypeUseCard)
    }
    for (const piece of worn) {
      // The default of 0 stands for nothing worn: it lays no piece but still lets the hands be
      // tried once.
      if (piece) game.interject(meanwhile(() => lay([piece], self.equip)))
      for (const hand of hands) {
        game.interject(meanwhile(() => lay(hand, self.hand)))
        for (const each of wronglyLit(game, self, client)) found.add(`${self.name}: ${each}`)
      }
    }
    // Each sitDown needs its standUp before the next hero takes the seat.
    standUp(table)
  }
  return [...found]
}

// Crosses each case with each setting, so that a failure names both.
test.each(
  Object.entries(cases).flatMap(([what, each]) =>
    Object.entries(settings).map(([when, setting]) => ({ what, when, each, setting })),
  ),
)('$what, $when: what is lit can be played, and what can be played is lit', async ({ each, setting }) => {
  shipTables()
  const socket = await newDevice()
  logIn()
  // The client's tables must be in the mode that findDifferences uses by default.
  TableDataMgr.instance.gameMode = duel
  expect(findDifferences(each, setting, socket)).toEqual([])
})

test('among stones, a skill that breaks what others hold stays dark while they hold nothing', async () => {
  shipTables()
  const socket = await newDevice()
  logIn()
  TableDataMgr.instance.gameMode = stones
  const bare: Setting = (self, foe) => {
    const { battle } = self
    self.damage = 1
    battle.tag(self, logicmsg.RoleTag.ROLE_TAG_DAMAGE_HP, { uValue: self.damage })
    // A copy of the list is passed, so that it stays whole while the hand empties.
    move(battle, foe.hand.cards.slice(), battle.removed, MoveCardType.MoveCardTypeDiscard)
  }
  expect(findDifferences({ heroes: [erlang], hands: [[stone]] }, bare, socket, stones)).toEqual([])
})
