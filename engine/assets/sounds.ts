import { Families } from './families'

export interface Sound {
  path: string
  seconds: number
}

export interface MadeSound extends Sound {
  /** -1 to 1, also longer than `seconds`: then it rings on over what follows. */
  samples(rate: number): Float32Array | Promise<Float32Array>
  /** `samples` has the left channel and then the right one. */
  stereo?: boolean
  /** Sounds that it consists of, one after another: it begins as soon as there is the first. */
  parts?: readonly string[]
  /** Sounds that take turns, so that none tires when it comes often. */
  takes?: readonly string[]
  /** Music steps back for it. */
  solo?: boolean
  /** Whoever stops it does not silence it: it dies away. */
  rings?: boolean
  /** What is likely heard after it, and takes long to make: that begins while it plays. */
  next?: readonly string[]
  /** a shipped file, which is played instead */
  url?: string
}

export interface SoundFile {
  url: string
  seconds: number
}

type Made = Partial<Omit<MadeSound, 'path'>>

const families = new Families<Made>()
const made = new Map<string, MadeSound>()
let shipped: Record<string, SoundFile> = {}
const nothing = { seconds: 1, samples: (rate: number) => new Float32Array(rate) }

/** Sounds that answer a touch: they are made before anybody needs them. */
export const promptSounds = new Set<string>()

/** One synthesizer for every path that matches. */
export function soundFamily(paths: RegExp, make: (m: RegExpMatchArray) => Made): void {
  families.add(paths, make)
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
  sound = { ...nothing, ...(shipped[path] ?? families.make(path.replace(/^resruntime\//, ''))), path }
  made.set(path, sound)
  return sound
}
