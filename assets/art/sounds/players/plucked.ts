// Harp, lyre, zither and lutes: a wave that runs to and fro in a string and loses its brightness on the way.
import { band, halftones, type Player, smooth } from './wave'

interface Strings {
  /** Seconds until a string in the middle is silent. */
  ring: number
  /** How fast the brightness goes. */
  dull: number
  /** Where it is plucked: near its end it sounds thin. */
  place: number
  /** Milliseconds that a finger takes; a plectrum is quick. */
  finger: number
  /** Pitches at which the wood sounds. */
  body: readonly number[]
  /** Cents by which the player shakes the string. */
  shake?: number
}

const maxPeriodSamples = 2048
const middleHertz = 300

function plucked({ ring, dull, place, finger, body, shake = 0 }: Strings): Player {
  return ({ pitch, seconds, loud = 0.7, from = 0 }, rate, chance) => {
    const period = rate / pitch
    const keep = Math.min(0.6, (dull * middleHertz) / pitch)
    const turn = (Math.PI * 2) / period
    const late = Math.atan2(keep * Math.sin(turn), 1 - keep * Math.cos(turn)) / turn
    const lasts = ring * (middleHertz / pitch) ** 0.4
    const loss = 10 ** (-3 / (pitch * lasts))
    const line = new Float32Array(maxPeriodSamples)
    const length = Math.round(period / halftones(from))
    pull(line, length, place + (chance() - 0.5) * 0.04, (finger * rate) / 1000 / (0.4 + loud))
    const count = Math.ceil(Math.min(lasts, seconds + 0.5 * lasts) * rate)
    const samples = new Float32Array(count)
    const wood = body.map(hum => band(hum, hum * 0.35, rate))
    let delay = 0
    let low = 0
    for (let i = 0; i < count; i++) {
      if (i % 16 === 0) {
        const at = i / rate
        const bend = from * (1 - smooth((at - 0.05) / 0.14))
        const shaken = shake ? Math.sin(at * 34) * shake * smooth((at - 0.25) * 3) * 0.01 : 0
        delay = period / halftones(bend + shaken) - late
      }
      const back = length + i - delay
      const whole = Math.floor(back)
      const wave = between(line, whole, back - whole)
      low += (wave - low) * (1 - keep)
      const out = low * loss
      line[(length + i) % maxPeriodSamples] = out
      let heard = out
      for (const hum of wood) heard += hum(out) * 0.9
      samples[i] = heard * smooth(i / 24) * smooth((count - i) / (0.25 * count))
    }
    return samples
  }
}

/** The shape of the string when the finger lets go. */
function pull(line: Float32Array, length: number, place: number, finger: number): void {
  const wide = Math.max(1, Math.min(length / 3, finger))
  const edge = (at: number) => smooth(at / wide + 0.5)
  const held = place * length
  let sum = 0
  for (let i = 0; i < length; i++) {
    line[i] = edge(i - wide / 2) * edge(held - i)
    sum += line[i]!
  }
  let power = 0
  for (let i = 0; i < length; i++) power += (line[i]! -= sum / length) ** 2
  for (let i = 0; i < length; i++) line[i]! *= 0.4 / Math.sqrt(power / length)
}

/** A curve through four neighbours: straight lines between them would swallow the brightness. */
function between(line: Float32Array, i: number, share: number): number {
  const a = line[(i - 1) & (maxPeriodSamples - 1)]!
  const b = line[i & (maxPeriodSamples - 1)]!
  const c = line[(i + 1) & (maxPeriodSamples - 1)]!
  const d = line[(i + 2) & (maxPeriodSamples - 1)]!
  const e = (c - a) / 2
  const f = a - 2.5 * b + 2 * c - d / 2
  return b + share * (e + share * (f + share * ((d - a) / 2 + 1.5 * (b - c))))
}

export const harp = plucked({ ring: 3, dull: 0.075, place: 0.27, finger: 0.2, body: [220, 430] })
export const lyre = plucked({ ring: 1.8, dull: 0.13, place: 0.2, finger: 0.18, body: [260, 520] })
export const zither = plucked({ ring: 2.6, dull: 0.06, place: 0.13, finger: 0.12, body: [240, 610], shake: 14 })
export const lute = plucked({ ring: 1.1, dull: 0.12, place: 0.16, finger: 0.15, body: [190, 380, 700] })
