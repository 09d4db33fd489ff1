// The colours of the game. Frames show quality, pictures show the force.

export const night = ['#070B1A', '#0E1630', '#16224A', '#22336A'] as const
export const gold = ['#FFF3CF', '#FFD88C', '#E0B062', '#A8763A', '#5E3F22'] as const
/** The gradient of every gold wire. */
export const goldWire: [number, string][] = [
  [0, '#FFF3CF'],
  [0.22, '#FFD88C'],
  [0.55, '#B98340'],
  [0.8, '#8A5A2C'],
  [1, '#E0B062'],
]
export const goldText = ['#FFF7DC', '#FFD88C', '#E0A44C']
export const outline = { tile: '#0A0D1E', panel: '#1B0F0A', text: '#070B1C' } as const
export const text = '#ECE7D7'
export const ice = '#E9F2FD'
export const label = '#8694B6'
export const good = '#31F797'
export const bad = '#FF6B6B'
export const alert = '#FF4068'
export const skill = '#37DBD9'

/** Light, main, dark and deep colour of a picture. */
export type Hue = [light: string, main: string, dark: string, deep: string]

export interface Quality {
  main: string
  dark: string
}

/** By quality, 1 to 5; 0 counts as 1. */
export const qualities: Quality[] = [
  { main: '#C6D3EE', dark: '#56648C' },
  { main: '#C6D3EE', dark: '#56648C' },
  { main: '#31C7FF', dark: '#145A9E' },
  { main: '#ED7EFE', dark: '#6E2C92' },
  { main: '#FFCE57', dark: '#96601C' },
  { main: '#FF7A59', dark: '#9C2440' },
]

export function quality(n: number): Quality {
  return qualities[Math.min(Math.max(Math.round(n), 0), 5)]!
}

export interface Force {
  light: string
  main: string
  dark: string
  deep: string
  cloth: string
  badge: string
}

export type ForceName = 'greek' | 'norse' | 'china' | 'egypt' | 'neutral'

/** By their numbers in the tables. Bosses from beyond the lands are of the last one. */
export const forceOrder: readonly ForceName[] = ['neutral', 'greek', 'norse', 'china', 'egypt', 'neutral']

export const forces: Record<ForceName, Force> = {
  greek: {
    light: '#BFE0FF',
    main: '#4B8FE8',
    dark: '#1B3A86',
    deep: '#0C1A46',
    cloth: '#2C5FC0',
    badge: 'ionic-column',
  },
  norse: { light: '#BFFBE6', main: '#35B79B', dark: '#12565C', deep: '#07262E', cloth: '#1F7F7C', badge: 'rune-stone' },
  china: {
    light: '#FFD2B8',
    main: '#E2583F',
    dark: '#7C1F2C',
    deep: '#320B1C',
    cloth: '#B7322F',
    badge: 'dragon-spiral',
  },
  egypt: { light: '#FFEBB0', main: '#DD9A34', dark: '#7A4418', deep: '#2E1710', cloth: '#B26E1E', badge: 'ankh' },
  neutral: {
    light: '#DCD2FF',
    main: '#8C78E6',
    dark: '#3C2F86',
    deep: '#181240',
    cloth: '#5A48B4',
    badge: 'star-swirl',
  },
}
