import { words_ch } from '#common/texts/words_ch'
import { type Kid, label, node, sprite } from '#engine'
import { color, gilded, scrim, windowRoot } from '#ui/look/look'
import { RuntimeSpine } from '#ui/runtime/RuntimeSpine'

/** A medal before the sun says what the player has won, a ribbon below names it; the effect plays between them. */
export function celebration(name: string, ...onMedal: Kid[]) {
  const spine = node('effect', { y: 40 }).add(RuntimeSpine)
  const headline = label('headline', { ...gilded, size: 44, outline: 3.5, y: 4 })
  const back = scrim()
  const hint = label('hint', { text: words_ch.tap_to_go_on, size: 18, color: color.label, y: -330 })
  const root = windowRoot(
    name,
    {},
    back,
    sprite('rays', { picture: 'bg/burst', scale: 1.2, y: 40 }),
    sprite('sun', { picture: 'bg/sun', w: 800, h: 800, y: 40 }),
    sprite('medal', { picture: 'bg/medal', w: 270, h: 270, y: 46 }),
    sprite('ribbon', { picture: 'kit/ribbon', w: 560, h: 84, y: -150 }, headline),
    spine,
    ...onMedal,
    hint,
  )
  return { root, back: back.node, headline, spine, hint }
}
