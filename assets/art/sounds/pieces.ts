/** Of every phrase. */
export const barsOfPhrase = 4

export interface Piece {
  /** Seconds of a beat. */
  beat: number
  /** Beats of a bar. */
  bar: number
  /** Its phrases of four bars, in their order. */
  form: string
}

export const pieces = {
  login: { beat: 0.92, bar: 4, form: 'iabcdebf' },
  opening: { beat: 0.56, bar: 4, form: 'abc' },
  lobby: { beat: 0.82, bar: 4, form: 'iabcdiaghef' },
  '1v1fight': { beat: 0.53, bar: 4, form: 'iabfcdaebfce' },
  battle: { beat: 0.58, bar: 4, form: 'iabcdabefce' },
  fight_force: { beat: 0.6, bar: 4, form: 'ignctgecnt' },
  boss: { beat: 0.7, bar: 4, form: 'iabdcabc' },
  greek: { beat: 0.5, bar: 3.5, form: 'iabcdabcad' },
  norse: { beat: 0.66, bar: 3, form: 'iabcdabcd' },
  china: { beat: 0.76, bar: 4, form: 'iabcdab' },
  egypt: { beat: 0.6, bar: 4, form: 'iabcdabcd' },
} satisfies Record<string, Piece>

export type MusicName = keyof typeof pieces

/** Seconds for which a phrase is still heard while the next one plays. */
export const rings = 3.5
