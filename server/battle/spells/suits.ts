/*
 * Tests a card's colour; a card without a suit passes neither test.
 */
import { gameconf } from '#schema/messages'
import type { Card } from '#server/battle/state/Card'

const { CCTRed, CCTBlack } = gameconf.CardColorType

export const red = (card: Card) => card.color === CCTRed
export const black = (card: Card) => card.color === CCTBlack
