// Who won: the word comes down with weight, before a flash. The best player's three letters drop one by one.
import { clip, label, node, Opacity, rig, sprite, track } from '#engine'

/**
 * The key is the digit of the folder in the path. A digit that is not listed gets the entry of 0.
 */
const words: Record<string, [text: string, letters: [number, number, number], light: number]> = {
  0: ['结束', [0xffffff, 0xc6d2ea, 0x8694b6], 0x8694b6],
  1: ['胜利', [0xfff7dc, 0xffd88c, 0xd0782c], 0xffc046],
  2: ['失败', [0xf0f4ff, 0x9db4e8, 0x4a62a8], 0x5a78d0],
  3: ['平局', [0xffffff, 0xbfe8dc, 0x4a9a88], 0x63ceac],
}
/** When the word touches the table. */
export const landingSeconds = 0.3

rig(/^UI\/gameresult\/(\d)\/gameresult\d$/, match => {
  const [text, gradient, color] = words[match[1]!] ?? words[0]!
  const light = sprite('light', { picture: 'fx/glow', color, w: 900, h: 520 }).node
  const flash = light.add(Opacity, { value: 0 })
  const word = label('word', {
    text,
    font: 'brush',
    size: 150,
    gradient,
    outline: 10,
    outlineColor: match[1] === '1' ? 0x3a1a0a : 0x121a40,
  }).node
  const ink = word.add(Opacity, { value: 0 })
  // The word is fully visible halfway down, at 0.15 s, and the light stays dark until it lands.
  // Most times hang on landingSeconds, but 0.8 and 1.1 are fixed, so the landing has to stay well
  // before them.
  return {
    root: node('result', {}, light, word),
    clips: {
      animation: clip(
        track(
          word,
          'scale',
          [0, 2.4],
          [landingSeconds, 1, 'sineIn'],
          [landingSeconds + 0.06, 1.08],
          [landingSeconds + 0.2, 1, 'sineOut'],
        ),
        track(ink, 'value', [0, 0], [landingSeconds * 0.5, 255]),
        track(flash, 'value', [0, 0], [landingSeconds, 0], [landingSeconds + 0.05, 255], [1.1, 110, 'sineOut']),
        track(light, 'scale', [0, 0.4], [landingSeconds, 0.4], [0.8, 1, 'sineOut']),
      ),
    },
  }
})

const dropSeconds = 0.22

rig(/^UI\/mvp\/mvpNode$/, () => {
  const letters = Object.entries({ M: -162, V: 30, P: 200 }).map(([text, x]) => {
    const { node: letter } = sprite(text, { picture: `mvp/letter_${text}`, x })
    return { letter, ink: letter.add(Opacity, { value: 0 }) }
  })
  // The letters fall in the order M, V, P, 0.16 s apart, so each sets out before the last has
  // landed. P starts at 0.52 s, lands at 0.74 s and has done its small bounce at 0.9 s.
  const falls = letters.flatMap(({ letter, ink }, i) => {
    const start = 0.2 + i * 0.16
    const end = start + dropSeconds
    return [
      track(ink, 'value', [0, 0], [start, 0], [end, 255]),
      track(
        letter,
        'y',
        [0, 220],
        [start, 220],
        [end, 0, 'sineIn'],
        [end + 0.08, 16, 'sineOut'],
        [end + 0.16, 0, 'sineIn'],
      ),
    ]
  })
  const breaths = letters.map(({ letter }, i) =>
    track(
      letter,
      'scale',
      [0, 1],
      [i * 0.2, 1],
      [i * 0.2 + 0.25, 1.05, 'sineOut'],
      [i * 0.2 + 0.6, 1, 'sineIn'],
      [3.6, 1],
    ),
  )
  // The loop moves only the scale. The letters start with opacity 0 and just the falls raise it,
  // so animation has to be played before loop on the same nodes.
  return {
    root: node('mvp', {}, ...letters.map(({ letter }) => letter)),
    clips: { animation: clip(...falls), loop: clip(...breaths) },
  }
})
