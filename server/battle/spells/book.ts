import type { Book, Power } from '#server/battle/state/Power'
import { armors } from './armors'
import { buffs } from './buffs'
import { conditions } from './conditions'
import { publicCards } from './publicCards'
import { skillCards } from './skillCards'
import { awakenings } from './skills/awakenings'
import { egypt } from './skills/egypt'
import { greece } from './skills/greece'
import { huaxia } from './skills/huaxia'
import { kings } from './skills/kings'
import { monsters } from './skills/monsters'
import { north } from './skills/north'
import { spirits } from './skills/spirits'
import { treasures } from './treasures'
import { weapons } from './weapons'

/** By id. Players add to them what they have designed. */
export const spells: Record<number, Power> = {
  ...publicCards,
  ...skillCards,
  ...weapons,
  ...armors,
  ...treasures,
  ...greece,
  ...north,
  ...huaxia,
  ...egypt,
  ...monsters,
  ...awakenings,
  ...kings,
  ...spirits,
  ...conditions,
}

/** Everything that cards, skills and buffs do. */
export const book: Omit<Book, 'play'> = { spells, buffs }
