export interface Sound {
  path: string
  seconds: number
}

export interface MadeSound extends Sound {
  loop?: boolean
  /** one channel, -1 to 1 */
  samples(rate: number): Float32Array
  /** a shipped file, which is played instead */
  url?: string
}

export interface SoundFile {
  url: string
  seconds: number
}

interface SoundFamily {
  paths: RegExp
  make: (m: RegExpMatchArray) => Omit<MadeSound, 'path'>
}

const families: SoundFamily[] = []
const made = new Map<string, MadeSound>()
let shipped: Record<string, SoundFile> = {}
const SILENCE = 1

/** One synthesizer for every path that matches; the family registered first wins. */
export function soundFamily(paths: RegExp, make: SoundFamily['make']): void {
  families.push({ paths, make })
}

/** Real files by path: each wins over the family of its path. */
export function shipSounds(files: Record<string, SoundFile>): void {
  shipped = files
  made.clear()
}

/** Answers every path: without a family, a second of silence. */
export function madeSound(path: string): MadeSound {
  let sound = made.get(path)
  if (sound) return sound
  sound = { ...synthesized(path.replace(/^resruntime\//, '')), ...shipped[path], path }
  made.set(path, sound)
  return sound
}

function synthesized(key: string): Omit<MadeSound, 'path'> {
  for (const { paths, make } of families) {
    const match = key.match(paths)
    if (match) return make(match)
  }
  return { seconds: SILENCE, samples: rate => new Float32Array(Math.ceil(rate * SILENCE)) }
}
