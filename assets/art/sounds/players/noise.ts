// What has no tone of its own: silk, cards, fire, breaking stone, thunder.
import type { Random } from '#assets/art/core/random'
import { halftones, type Player, smooth } from './wave'

/** Noise round a pitch that may move; `sharp` is narrow. */
function hiss(rate: number, chance: Random, sharp: number): (pitch: number) => number {
  let low = 0
  let middle = 0
  return pitch => {
    const turn = 2 * Math.sin((Math.PI * Math.min(pitch, rate / 7)) / rate)
    low += turn * middle
    middle += turn * (chance() * 2 - 1 - low - middle / sharp)
    return middle
  }
}

interface Air {
  sharp: number
  /** Share of its time in which it rises. */
  rise: number
}

const air =
  ({ sharp, rise }: Air): Player =>
  ({ pitch, seconds, from = 0 }, rate, chance) => {
    const samples = new Float32Array(Math.ceil(seconds * rate))
    const next = hiss(rate, chance, sharp)
    for (let i = 0; i < samples.length; i++) {
      const share = i / samples.length
      const shape = smooth(share / rise) * smooth((1 - share) / (1 - rise)) ** 1.5
      samples[i] = next(pitch * halftones(from * (1 - share))) * shape
    }
    return samples
  }

/** Cloth and wings: `from` says whether it comes or goes. */
export const silk = air({ sharp: 1.6, rise: 0.45 })
/** Card on card, quicker than the eye. */
export const paper = air({ sharp: 0.9, rise: 0.12 })

export const fire: Player = ({ pitch, seconds }, rate, chance) => {
  const samples = new Float32Array(Math.ceil(seconds * rate))
  const roar = hiss(rate, chance, 0.7)
  const spark = hiss(rate, chance, 2)
  let crackle = 0
  let flicker = 0
  for (let i = 0; i < samples.length; i++) {
    const share = i / samples.length
    if (chance() < 26 / rate) crackle = 0.4 + chance()
    crackle *= 0.9965
    flicker += (chance() - 0.5 - flicker) * 0.0008
    const shape = smooth(share / 0.12) * smooth((1 - share) / 0.7)
    samples[i] = (roar(pitch) * (1.4 + flicker * 40) + spark(pitch * 5.5) * crackle * 0.7) * shape
  }
  return samples
}

/** Stone and glass: a blow, and splinters that follow it ever more rarely. */
export const splinters: Player = ({ pitch, seconds }, rate, chance) => {
  const samples = new Float32Array(Math.ceil(seconds * rate))
  const next = hiss(rate, chance, 3)
  let left = 1
  let high = pitch
  for (let i = 0; i < samples.length; i++) {
    const share = i / samples.length
    if (chance() < (70 * (1 - share) ** 2) / rate) {
      left = (1 - share) * (0.2 + chance() * 0.5)
      high = pitch * (0.7 + chance() * 1.6)
    }
    left *= 0.9975
    samples[i] = next(high) * left * smooth(i / 30)
  }
  return samples
}

export const thunder: Player = ({ pitch, seconds }, rate, chance) => {
  const samples = new Float32Array(Math.ceil(seconds * rate))
  const crack = hiss(rate, chance, 0.8)
  const roll = hiss(rate, chance, 1.2)
  let rumble = 0
  for (let i = 0; i < samples.length; i++) {
    const at = i / rate
    if (i % 2048 === 0) rumble = 0.5 + chance()
    const sharp = Math.exp(-at * 16) + 0.5 * Math.exp(-Math.abs(at - 0.09) * 60)
    samples[i] =
      (crack(pitch * 14 * Math.exp(-at * 9) + pitch * 2) * sharp * 1.4 * smooth(i / 30) +
        roll(pitch) * (0.6 + 0.4 * rumble) * smooth(at / 0.03) * (1 - at / seconds) ** 2) *
      smooth((seconds - at) / 0.1)
  }
  return samples
}
