/*
 * Gives pages of buttons that play music, effects and card voices by name. They share one
 * AudioSource, so a track begun on one page gives way to the next one begun on another.
 */
import { effects, momentTimes } from '#assets/art/sounds/heard'
import { pieces } from '#assets/art/sounds/pieces'
import { AudioSource, button } from '#engine'
import { page, samples } from '../page'

const music = new AudioSource()

/** Each name on a button that plays it; music takes the place of other music. */
const listen = (folder: string, names: string[]) =>
  samples(
    194,
    84,
    names.map(name => {
      const key = button(name, { text: name, picture: 'kit/button_primary', w: 180, h: 48 })
      key.node.on('touch-end', () => {
        // Effects are played once without stopping the music. Card voices from 'dub' take the
        // other branch and so replace it.
        if (folder === 'base/sound') music.playOnce(`${folder}/${name}`, 0.7)
        else {
          music.stop()
          music.path = `${folder}/${name}`
          music.volume = 0.6
          music.play()
        }
      })
      return ['', key]
    }),
  )

/**
 * Gives six names: draw_start1, draw_end1, draw_start3 and so on.
 */
const draws = [1, 3, 5].flatMap(pool => [`draw_start${pool}`, `draw_end${pool}`])

export default [
  page('sounds/music', () => listen('music', Object.keys(pieces))),
  page('sounds/effects', () => listen('base/sound', [...Object.keys(effects), ...Object.keys(momentTimes), ...draws])),
  page('sounds/cards', () =>
    listen(
      'dub',
      [10, 39, 13, 2, 1, 7, 3, 200].map(card => `effect_card_${card}`),
    ),
  ),
]
