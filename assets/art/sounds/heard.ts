// What the game asks for by name, and how long it takes: known from the start, while who plays it comes later.
import type { Time } from './scores/perform'

/** Seconds, and how many ways there are to play it: what comes often must not sound like a machine. */
export const effects: Record<string, readonly [seconds: number, takes: number]> = {
  ui_click: [0.3, 4],
  ui_open: [0.9, 2],
  ui_close: [0.7, 2],
  ui_cancel: [0.5, 1],
  ui_task: [0.9, 1],
  ui_mail: [1.4, 1],
  ui_shop: [1, 1],
  ui_collect: [0.9, 1],
  ui_reward: [2.2, 1],
  ui_sendcard: [0.5, 1],
  ui_pick: [0.9, 3],
  ui_find: [2, 1],
  ui_match: [1.6, 2],
  ui_draw: [0.3, 4],
  ui_play: [0.4, 3],
  ui_land: [0.6, 3],
  ui_discard: [0.4, 2],
  ui_equip: [1.6, 1],
  ui_burn: [1.2, 1],
  ui_crack: [1, 1],
  ui_shatter: [2, 1],
  ui_attack: [0.8, 3],
  ui_attack_big: [1.6, 3],
  ui_magicATK: [1.1, 3],
  ui_magicATK_big: [1.8, 3],
  ui_parry: [0.9, 3],
  ui_awaken: [1.4, 1],
  ui_heal: [1.5, 1],
  ui_combo_1: [0.9, 1],
  ui_combo_2: [0.9, 1],
  ui_combo_3: [0.9, 1],
  ui_combo_4: [1.2, 1],
  ui_triumph: [2.2, 1],
  ui_downfall: [2, 1],
  ui_win_small: [1.8, 1],
  ui_lose_small: [1.5, 1],
  draw_one: [1, 1],
  draw_ten: [1.4, 1],
  refine_save: [1.6, 1],
}

export type MomentName = keyof typeof momentTimes

/** Short pieces, before which the music steps back, and how many seconds they ring on. */
export const momentTimes = {
  ui_win: { beat: 0.32, bar: 4, bars: 4, rest: 2 },
  ui_lose: { beat: 0.42, bar: 4, bars: 4, rest: 1.5 },
  ui_MVP: { beat: 0.32, bar: 4, bars: 2, rest: 2 },
  ui_matchwait: { beat: 0.3, bar: 4, bars: 4, rest: 2 },
  draw_rare: { beat: 0.26, bar: 4, bars: 4, rest: 2.4 },
  level_up: { beat: 0.28, bar: 4, bars: 2, rest: 2 },
  vip_up: { beat: 0.28, bar: 4, bars: 2, rest: 2 },
  open_function: { beat: 0.3, bar: 4, bars: 2, rest: 2 },
  merge: { beat: 0.2, bar: 4, bars: 2, rest: 1.6 },
  legend: { beat: 0.22, bar: 4, bars: 2, rest: 2 },
} satisfies Record<string, Time & { rest: number }>

/** The word that ends a battle comes seconds before the windows that celebrate it. */
export const followers: Partial<Record<string, readonly MomentName[]>> = {
  ui_triumph: ['ui_MVP', 'ui_win'],
  ui_downfall: ['ui_MVP', 'ui_lose'],
}

/** What cards are made of, by their templates: those of one kind share their sounds. */
const cards = {
  thunder: [10, 15, 38, 45, 77, 108, 199, 324],
  fire: [39, 51, 69, 144, 205, 312, 313],
  strings: [13, 36, 41, 49, 184, 210, 311, 316],
  blade: [2, 78, 14, 16, 17, 37, 59, 134, 167, 198, 203, 301, 302, 303, 326, 328],
  shield: [1, 23, 79, 172, 304, 305, 306, 307, 308, 309],
  stone: [7, 27, 28, 123, 314],
  wind: [3, 6, 11, 40, 88, 315, 322],
  /** All others, each on one of five tones. */
  magic: [],
} satisfies Record<string, number[]>

export type Matter = keyof typeof cards

/** How many ways there are to play it. */
const takesOf: Partial<Record<Matter, number>> = { blade: 3, magic: 5 }

const takes = (matter: Matter) => Array.from({ length: takesOf[matter] ?? 1 }, (_, take) => `card/${matter}/${take}`)

const matters = Object.keys(cards) as Matter[]
export const cardSounds = matters.flatMap(takes)

export function takesOfCard(card: number): string[] {
  const matter = matters.find(one => (cards[one] as number[]).includes(card))
  return matter ? takes(matter) : [takes('magic')[card % 5]!]
}
