// Skins: a frame drum with an open and a rim stroke, and the great drum.
import { band, cycle, type Player, read, smooth } from './wave'

interface Skin {
  pitch: number
  seconds: number
  /** How far the pitch falls after the stroke. */
  falls: number
  /** Pitch and loudness of the stick's noise. */
  stick: readonly [pitch: number, loud: number]
}

const sine = cycle([1])

/** How a round skin sounds together with its lowest tone. */
const modes = [
  [1, 1, 1],
  [1.59, 0.42, 0.6],
  [2.14, 0.24, 0.42],
  [2.65, 0.14, 0.3],
] as const

function skin({ pitch, seconds, falls, stick: [snap, hard] }: Skin): Player {
  return ({ loud = 0.7, pitch: tuned }, rate, chance) => {
    const samples = new Float32Array(Math.ceil(seconds * rate))
    const base = (pitch * (tuned || 1) * (0.985 + chance() * 0.03)) / rate
    const settles = Math.exp(-34 / rate)
    for (const [ratio, share, lasts] of modes) {
      const fade = Math.exp(-6.2 / (seconds * lasts * rate))
      let phase = 0
      let strained = falls
      let left = share
      for (let i = 0; left > 0.0005 && i < samples.length; i++) {
        phase += base * ratio * (1 + strained)
        samples[i]! += read(sine, phase) * left
        strained *= settles
        left *= fade
      }
    }
    const noise = band(snap, snap * 1.2, rate)
    const brief = Math.exp(-70 / rate)
    let left = hard * (0.3 + loud)
    for (let i = 0; left > 0.0005 && i < samples.length; i++) {
      samples[i]! += noise(chance() * 2 - 1) * left
      left *= brief
    }
    for (let i = 0; i < samples.length; i++) {
      samples[i]! *= 0.6 * smooth(i / rate / 0.002) * smooth((seconds - i / rate) / 0.05)
    }
    return samples
  }
}

export const frame = skin({ pitch: 104, seconds: 0.5, falls: 0.16, stick: [700, 0.9] })
export const rim = skin({ pitch: 330, seconds: 0.14, falls: 0.06, stick: [2100, 2.2] })
export const taiko = skin({ pitch: 71, seconds: 1.1, falls: 0.35, stick: [420, 1.5] })
/** High skins that keep the time. */
export const tabor = skin({ pitch: 176, seconds: 0.26, falls: 0.12, stick: [1300, 1.1] })

/** A rattle of thin bronze, which Egypt's temples gave to everybody. */
export const sistrum: Player = ({ loud = 0.7 }, rate, chance) => {
  const samples = new Float32Array(Math.ceil(0.12 * rate))
  const [low, high] = [band(4700, 1400, rate), band(7900, 2600, rate)]
  const back = Math.round(0.03 * rate)
  const fade = Math.exp((loud * 12 - 34) / rate)
  let left = 1
  for (let i = 0; i < samples.length; i++) {
    // The plates strike once more on their way back.
    left = i === back ? left + 0.4 : left * fade
    const noise = (chance() * 2 - 1) * left
    samples[i] = (low(noise) + high(noise) * 1.3) * smooth(i / rate / 0.006) * smooth((0.12 - i / rate) / 0.03)
  }
  return samples
}

/** Lacquered wood, on which everything in this game is laid. */
export const lacquer: Player = ({ pitch, loud = 0.7 }, rate, chance) => {
  const samples = new Float32Array(Math.ceil(0.16 * rate))
  const tick = band(pitch * 5, pitch * 5, rate)
  const parts = [1, 2.57, 4.9].map(ratio => ratio * pitch * (0.98 + chance() * 0.04))
  for (let i = 0; i < samples.length; i++) {
    const at = i / rate
    let sum = tick(chance() * 2 - 1) * Math.exp(-at * 420) * (0.5 + loud) * 2
    for (const [n, part] of parts.entries()) {
      sum += (Math.sin(at * part * Math.PI * 2) * Math.exp(-at * (46 + n * 50))) / (n + 1.2)
    }
    samples[i] = sum * smooth(at / 0.0012) * smooth((0.16 - at) / 0.03) * 0.7
  }
  return samples
}
