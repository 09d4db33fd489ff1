// Music and sounds, all made by rule. The page only knows what there is and how long it takes.

import { seedOf } from '#assets/art/core/random'
import { promptSounds, soundFamily } from '#engine/assets/sounds'
import { cardSounds, effects, followers, type Matter, type MomentName, momentTimes, takesOfCard } from './heard'
import { barsOfPhrase, type MusicName, pieces } from './pieces'

/**
 * Loaded only when samples are first asked for; lengths and paths are answered without it. Later
 * calls get the same module.
 */
const studio = () => import('./studio')

const pieceOf = (name = '') => (name in pieces ? name : 'lobby') as MusicName
/**
 * A lobby phrase lasts 0.82 * 4 * 4 = 13.12 seconds. Moments pass their own number of bars.
 */
const secondsOf = ({ beat, bar }: { beat: number; bar: number }, bars = barsOfPhrase) => beat * bar * bars

/**
 * A letter that returns in the form gives the same path again. The lobby has eleven letters, so it
 * lasts 144.32 seconds.
 */
const whole = (name: MusicName) => ({
  seconds: secondsOf(pieces[name]) * pieces[name].form.length,
  parts: [...pieces[name].form].map(letter => `music/${name}/${letter}`),
})
soundFamily(/^music\/(\w+)$/, ([, asked]) => whole(pieceOf(asked)))
/** What is heard with a painted film has its path. */
soundFamily(/^guide\/createrole_story$/, () => whole('opening'))
soundFamily(/^music\/(\w+)\/(\w)$/, ([, name, letter]) => ({
  seconds: secondsOf(pieces[pieceOf(name)]),
  stereo: true,
  samples: async rate => (await studio()).phrase(pieceOf(name), letter!, rate),
}))

/** Moments that are heard under other names too. */
const alike: Record<string, MomentName> = {
  vip_active: 'vip_up',
  buildcard_merge: 'merge',
  skincard_merge: 'merge',
  spirit_level_up: 'merge',
  spirit_reshape_up: 'merge',
  createrole_finish: 'level_up',
  usecard_legend: 'legend',
}
/**
 * These names go into a pattern unescaped, so they may hold only letters, digits and underscores.
 */
const moments = [...Object.keys(momentTimes), ...Object.keys(alike)]
soundFamily(new RegExp(`^(?:base/sound|dub)/(${moments.join('|')})$`), ([, asked]) => {
  // Other names are translated first, so `vip_active` takes the times of `vip_up`: 0.28 * 4 * 2 +
  // 2 = 4.24 seconds.
  const name = alike[asked!] ?? (asked as MomentName)
  const time = momentTimes[name]
  return {
    seconds: secondsOf(time, time.bars) + time.rest,
    stereo: true,
    solo: true,
    rings: true,
    samples: async rate => (await studio()).moment(name, rate),
  }
})

soundFamily(/^base\/sound\/draw_(start|end)(\d)$/, ([, step, pool]) => ({
  seconds: 2.4,
  samples: async rate => (await studio()).sun(step!, Number(pool), 2.4, rate),
}))

/**
 * An unknown name is played as `ui_open`, with its length and its two takes.
 */
const known = (name = '') => (name in effects ? name : 'ui_open')
// The take is a single digit, so an effect can have ten at most.
soundFamily(/^base\/sound\/(\w+)\/(\d)$/, ([, name, take]) => {
  const [seconds] = effects[known(name)]!
  return { seconds, samples: async rate => (await studio()).effect(known(name), Number(take), seconds, rate) }
})
// Holds no samples itself: `ui_click` lists the paths ending in /0 to /3, which the family above
// answers.
soundFamily(/^base\/sound\/(\w+)$/, ([, name]) => {
  const [seconds, takes] = effects[known(name)]!
  return {
    seconds,
    takes: Array.from({ length: takes }, (_, take) => `base/sound/${known(name)}/${take}`),
    next: followers[known(name)]?.map(moment => `base/sound/${moment}`),
  }
})
/** Heard once in a while, but on the frame on which something breaks, heals or is won. */
const sudden = [
  'ui_combo_1',
  'ui_combo_2',
  'ui_combo_3',
  'ui_combo_4',
  'ui_awaken',
  'ui_heal',
  'ui_equip',
  'ui_crack',
  'ui_shatter',
  'ui_triumph',
  'ui_downfall',
  'ui_win_small',
  'ui_lose_small',
]
// `ui_click` gets in by its four takes and `ui_heal` by the list; `ui_shop`, with one take and not
// listed, stays out.
for (const [name, [, takes]] of Object.entries(effects)) {
  if (takes > 1 || sudden.includes(name)) promptSounds.add(`base/sound/${name}`)
}

const cardSeconds = 1.8
// `usecard_normalbuild` has no number and counts as card 0, which no matter lists, so it plays
// `card/magic/0`. Card 2 is a blade and offers three takes.
soundFamily(/^dub\/(?:effect_card_(\d+)|usecard_normalbuild)$/, ([, id = '0']) => ({
  seconds: cardSeconds,
  rings: true,
  takes: takesOfCard(Number(id)),
}))
soundFamily(/^card\/(\w+)\/(\d)$/, ([, matter, take]) => ({
  seconds: cardSeconds,
  samples: async rate => (await studio()).card(matter as Matter, Number(take), cardSeconds, rate),
}))

for (const path of [...cardSounds, 'resruntime/dub/usecard_legend']) promptSounds.add(path)

/** Voices are silent until there are any, but they take their time. */
soundFamily(/^dub\//, ({ input }) => ({
  seconds: 1.6 + (seedOf(input!) % 20) / 10,
  samples: () => new Float32Array(1),
}))
