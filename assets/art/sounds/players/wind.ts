// Flutes: few harmonics, a wavering that comes late, and the breath itself.
import { band, cycle, halftones, type Player, read, smooth } from './wave'

interface Flute {
  /** Loudness of the first, which is always there, and of those that a stronger breath wakes. */
  harmonics: readonly number[]
  breath: number
  /** Cents by which the tone wavers. */
  waver: number
}

function flute({ harmonics, breath, waver }: Flute): Player {
  const [first, second, ...high] = harmonics
  // The second harmonic is shared between both waves: for aulos 0.3 gives 0.15 here, which sounds
  // at any strength, and 0.15 in the edge, which follows the breath.
  const wave = cycle([first!, second! / 2])
  // The leading 0 holds the place of the first harmonic, since cycle goes by position; without it
  // the others would sound too low.
  const edge = cycle([0, second! / 2, ...high])
  return ({ pitch, seconds, loud = 0.7, from = -0.35 }, rate, chance) => {
    const riseSeconds = 0.07
    const fallSeconds = 0.14
    const samples = new Float32Array(Math.ceil((seconds + fallSeconds) * rate))
    const air = band(Math.min(2400, pitch * 3), 3000, rate)
    const speed = 4.8 + chance() * 0.5
    let phase = 0
    let step = 0
    let swell = 0
    for (let i = 0; i < samples.length; i++) {
      const at = i / rate
      // Pitch and swell are worked out once in 16 samples and held between; phase runs on, so a
      // new step bends the tone without a click.
      if (i % 16 === 0) {
        const wavering = Math.sin(at * speed * Math.PI * 2) * smooth((at - 0.25) * 2)
        step = (pitch * halftones((wavering * waver) / 100 + from * (1 - smooth(at / 0.09)))) / rate
        const shape = smooth(at / riseSeconds) * smooth((seconds + fallSeconds - at) / fallSeconds)
        swell = shape * (0.86 + 0.14 * smooth(at / 0.6) + wavering * 0.07)
      }
      phase += step
      const start = 1 + 2.4 * (1 - smooth(at / 0.06))
      // The square lets the edge wake after the tone and fade before it: at loud 0.7 a swell of 1
      // gives 1.2, but 0.5 only 0.3.
      const strong = swell * swell * (0.5 + loud)
      samples[i] =
        swell *
        (read(wave, phase) + strong * read(edge, phase) + air(chance() * 2 - 1) * breath * start * (0.6 + loud * 0.6))
    }
    return samples
  }
}

export const aulos = flute({ harmonics: [0.8, 0.3, 0.16, 0.07, 0.03], breath: 0.1, waver: 9 })
export const bamboo = flute({ harmonics: [0.8, 0.36, 0.2, 0.12, 0.06, 0.03], breath: 0.17, waver: 16 })
export const reed = flute({ harmonics: [0.8, 0.16, 0.22, 0.05, 0.06], breath: 0.24, waver: 22 })
