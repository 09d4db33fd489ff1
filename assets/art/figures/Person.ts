import type { Force, ForceName } from '#assets/art/core/palette'
import type { Head, Mood } from './Head'

/** What armour, jewels and seams are made of: four tones from light to dark, the thread of seams, the line round it. */
export interface Metal {
  tones: [string, string, string, string]
  thread: string
  line: string
}

export const gold: Metal = { tones: ['#FFF3CF', '#F2C878', '#A8713A', '#6A4426'], thread: '#E9BE74', line: '#3A220F' }

/** The colours of a force, or of a costume in its place. */
export type Tones = Omit<Force, 'badge'>

export type Skin = [light: string, main: string, dark: string]

/** Everything about a figure that was chosen or drawn by lot, before it is painted. */
export interface Person {
  head: Head
  force: Tones
  forceName: ForceName
  skin: Skin
  hair: string
  metal: Metal
  cloth: string
  /** -1 looks left, 1 right */
  yaw: number
  mood: Mood
  iris?: string
}

export const skins: Skin[] = [
  ['#FFE6CE', '#DF9F7C', '#74404A'],
  ['#F6CCA4', '#C4845E', '#5E343A'],
  ['#D9A274', '#965E42', '#44242C'],
  ['#AE7656', '#6E4634', '#30191F'],
  ['#DCE6F2', '#8FA2C8', '#3C4A78'],
  ['#E88A68', '#B04A3C', '#4A1620'],
  ['#9CC49A', '#4E8468', '#1C3A34'],
  ['#FFE9A8', '#E0A23C', '#7A4A18'],
]

export const hides: Partial<Record<string, Skin>> = {
  bull: ['#A46844', '#7A4632', '#3A201E'],
  wolf: ['#C8DCE2', '#8CA6B2', '#3E5664'],
  cat: ['#56527C', '#2E2B4C', '#12101F'],
  lion: ['#FFD896', '#D89A4C', '#74401E'],
  monkey: ['#F0B45C', '#C67A34', '#5A2E18'],
  croc: ['#A6C878', '#5E8E58', '#1C3A30'],
  dragon: ['#F08A5A', '#C2402E', '#5A1222'],
}
