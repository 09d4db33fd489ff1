import type { Opacity } from '#engine'
import { reserve } from '#ui/look/look'

const tables = ['slot', 'sun', 'light'].map(name => `battle/table/${name}`)

/** What a battle begins with, and what `more` it will show: painted while the player still reads who meets whom. */
export const tableInReserve = (...more: string[]): Opacity =>
  reserve('popup/bg_battle', ...tables, 'battle/seat/foot', 'card/card_0_1', 'card/card_0_2', ...more)
