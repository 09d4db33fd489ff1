import { play } from '../computer/player'
import type { Book } from '../state/Power'
import { buffs } from './buffs'
import { publicCards } from './publicCards'

/** Everything that cards, skills and buffs do. */
export const book: Book = { spells: { ...publicCards }, buffs, play }
