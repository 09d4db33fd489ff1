// The hall in which everything sounds: places from left to right, and an echo that grows dull as it fades.

/** Seconds that a sound takes from wall to wall; no two fit into each other. */
const walls = [0.0297, 0.0353, 0.0411, 0.0467, 0.0531, 0.0613, 0.0709, 0.0797]
/** Columns that scatter it before: without them, single echoes could be heard. */
const columns = [0.0047, 0.0083, 0.0131]

export interface Hall {
  /** Seconds until its echo is gone. */
  echo: number
  /** Share of brightness that a wall swallows. */
  dark: number
}

export const temple: Hall = { echo: 2.4, dark: 0.32 }
export const chamber: Hall = { echo: 0.9, dark: 0.5 }

export class Room {
  private readonly left: Float32Array
  private readonly right: Float32Array
  private readonly sent: Float32Array

  constructor(
    readonly rate: number,
    seconds: number,
  ) {
    const length = Math.ceil(seconds * rate)
    this.left = new Float32Array(length)
    this.right = new Float32Array(length)
    this.sent = new Float32Array(length)
  }

  /** `side` from -1 to 1; `far` is the share that only the walls give back. */
  add(samples: Float32Array, at: number, loud: number, side = 0, far = 0.2): void {
    const { left, right, sent } = this
    const first = Math.round(at * this.rate)
    const turn = ((side + 1) * Math.PI) / 4
    const toLeft = loud * Math.cos(turn) * (1 - far * 0.5) * Math.SQRT2
    const toRight = loud * Math.sin(turn) * (1 - far * 0.5) * Math.SQRT2
    const toWalls = loud * far
    const count = Math.min(samples.length, left.length - first)
    for (let i = Math.max(0, -first); i < count; i++) {
      const sample = samples[i]!
      left[first + i]! += sample * toLeft
      right[first + i]! += sample * toRight
      sent[first + i]! += sample * toWalls
    }
  }

  /** The left channel and then the right one. */
  hear({ echo, dark }: Hall): Float32Array {
    const { left, right, sent, rate } = this
    this.scatter()
    const count = walls.length
    const ends = new Int32Array(count)
    const starts = new Int32Array(count)
    const keep = new Float64Array(count)
    for (const [n, seconds] of walls.entries()) {
      const samples = Math.round(seconds * rate)
      starts[n] = n > 0 ? ends[n - 1]! : 0
      ends[n] = starts[n]! + samples
      keep[n] = 10 ** ((-3 * samples) / rate / echo)
    }
    // All walls in one row: this is where most of the time goes.
    const ways = new Float32Array(ends[count - 1]!)
    const places = starts.slice()
    const dull = new Float64Array(count)
    const length = left.length
    const both = new Float32Array(length * 2)
    const fade = Math.min(length, rate * 0.6)
    for (let i = 0; i < length; i++) {
      let sum = 0
      for (let n = 0; n < count; n++) {
        dull[n]! += (ways[places[n]!]! * keep[n]! - dull[n]!) * (1 - dark)
        sum += dull[n]!
      }
      sum *= 2 / count
      const input = sent[i]!
      for (let n = 0; n < count; n++) {
        const place = places[n]!
        ways[place] = dull[n]! - sum + (n & 1 ? input : -input)
        places[n] = place + 1 === ends[n] ? starts[n]! : place + 1
      }
      const end = Math.min(1, (length - i) / fade)
      both[i] = (left[i]! + dull[0]! + dull[2]! - dull[4]! - dull[6]!) * end
      both[length + i] = (right[i]! + dull[1]! - dull[3]! + dull[5]! - dull[7]!) * end
    }
    return both
  }

  /** Columns in the way of the echo; what is deep stays out of it, where it would turn to mud. */
  private scatter(): void {
    const { sent, rate } = this
    const deep = 1 - Math.exp((-Math.PI * 2 * 220) / rate)
    let rumble = 0
    for (let i = 0; i < sent.length; i++) {
      rumble += (sent[i]! - rumble) * deep
      sent[i]! -= rumble
    }
    for (const seconds of columns) {
      const way = new Float32Array(Math.round(seconds * rate))
      let place = 0
      for (let i = 0; i < sent.length; i++) {
        const late = way[place]!
        const now = sent[i]! + late * 0.62
        way[place] = now
        if (++place === way.length) place = 0
        sent[i] = late - now * 0.62
      }
    }
  }
}
