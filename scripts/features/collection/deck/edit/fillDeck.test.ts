/*
 * Checks which of the owned cards pickCardsToAdd puts into the free places, and in which order.
 * Each case logs in a player who has one copy of each owned card. A case without a deck begins
 * with an empty one.
 */
import { expect, test } from 'vitest'
import { logIn, newDevice } from '#test/players/player'
import { shipTables } from '#test/tables'
import { pickCardsToAdd } from './fillDeck'

test.each([
  {
    name: 'a weapon, an armour and a treasure first, then the rest of the best recommended deck',
    hero: 2,
    owned: [1031, 1048, 1025, 1012, 1002, 1014],
    expected: [1002, 1012, 1048, 1025, 1031],
  },
  {
    name: 'who needs no armour gets it last',
    hero: 16,
    owned: [1012, 1005, 1021, 1023],
    expected: [1005, 1021, 1012, 1023],
  },
  {
    name: 'for all heroes what each can wear, then skills by quality',
    hero: 0,
    owned: [1007, 1000, 1048, 1017, 1025, 1023],
    expected: [1007, 1048, 1017, 1023, 1025],
  },
  {
    name: 'what the hero has the attributes for, then the rest',
    hero: 57,
    owned: [1018, 1123, 1023],
    expected: [1123, 1023, 1018],
  },
  {
    name: 'the animated card in place of its twin, never both',
    hero: 2,
    owned: [1023, 91023, 1007],
    deck: [1007],
    expected: [91023],
  },
  {
    name: 'nothing that lies in the deck as its other variant',
    hero: 0,
    owned: [1023, 91023],
    deck: [1023],
    expected: [],
  },
])('free places take $name', async ({ hero, owned, deck = [], expected }) => {
  // The picks depend on the card tables and on the cards of the logged-in player, so both must be
  // there before the call.
  shipTables()
  await newDevice()
  logIn({ build_cards: owned.map(card_id => ({ card_id, count: 1 })) })
  // At most five cards are asked for, and toEqual also compares their order.
  expect(pickCardsToAdd(hero, deck, 5)).toEqual(expected)
})
