// Everybody who plays. Loaded when there is something to hear, and not before.
import { battleEffects, cardEffect } from './effects/battle'
import { closing, drawEffects, opening } from './effects/draws'
import { type Effect, level, play } from './effects/effect'
import { interfaceEffects } from './effects/interface'
import { glory, moments } from './effects/moments'
import { type Matter, type MomentName, momentTimes } from './heard'
import { type MusicName, pieces, rings } from './pieces'
import { scores } from './scores/index'
import { perform } from './scores/perform'

/**
 * Where two of these share a name, the later one wins.
 */
const effects: Record<string, Effect> = { ...interfaceEffects, ...battleEffects, ...drawEffects }

/**
 * The name picks both the score and its time, so it must stand in both tables. Unlike a moment,
 * the result is not levelled afterwards; `loud` in the score has to do that.
 */
export const phrase = (name: MusicName, letter: string, rate: number) =>
  perform(scores[name], letter, pieces[name], rings, rate)

/**
 * Levelled after all places are mixed, to -22 unless `glory` names another value for this moment.
 */
export function moment(name: MomentName, rate: number): Float32Array {
  const time = momentTimes[name]
  return level(perform(moments, name, time, time.rest, rate), glory[name] ?? -22, rate)
}

/**
 * The name chooses the effect and is also handed on to `play`. It must be a key of `effects`,
 * since nothing here stands in for a missing one.
 */
export const effect = (name: string, take: number, seconds: number, rate: number) =>
  play(effects[name]!, name, take, seconds, rate)

/** The sun of a pool opens or closes. */
export const sun = (step: string, pool: number, seconds: number, rate: number) =>
  play(step === 'start' ? opening(pool) : closing(pool), step, pool, seconds, rate)

export const card = (matter: Matter, take: number, seconds: number, rate: number) =>
  play(cardEffect(matter), matter, take, seconds, rate)
