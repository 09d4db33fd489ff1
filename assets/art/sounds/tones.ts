import { pitchOf } from './synthesis'

/** Halftones of a pentatonic scale: whatever falls together sounds well. */
const scale = [0, 3, 5, 7, 10]

export const tone = (step: number) => pitchOf(scale[((step % 5) + 5) % 5]! + 12 * Math.floor(step / 5))
