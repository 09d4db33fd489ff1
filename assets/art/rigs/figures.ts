// Pictures that live: gods, cards, borders and the sky of the lobby.
import { clip, label, node, Opacity, rig, sprite, track } from '#engine'
import { cloudsScaleX } from './pieces'

const gold = [0xfff7dc, 0xffd88c, 0xe0a44c]

/** One turn of all that moves: the rings look the same after 30 degrees. */
const turnSeconds = 15

/** Scenes place the god so far left of their middle; the clouds lie across the whole screen. */
const cloudsX = 202

/** The god over the sea of clouds, before his turning sun. */
rig(/^UI\/aobing\/aobing(?:\/(.+))?$/, match => {
  const name = match[1] ?? '阿瑞斯'
  const rays = sprite('rays', { picture: 'bg/rays' }).node
  const rings = sprite('rings', { picture: 'bg/rings' }).node
  const sun = sprite('sun', { picture: 'bg/sun' }).node
  const god = sprite('god', { picture: `god/turned/${name}`, w: 570, h: 760, y: -510, anchorY: 0 }).node
  const far = sprite('clouds_far', { picture: 'bg/clouds_1', y: -398, scaleX: cloudsScaleX }).node
  const near = sprite('clouds_near', { picture: 'bg/clouds_3', y: -478, scaleX: cloudsScaleX }).node
  const words = label('name', { text: name, font: 'serif', bold: true, size: 27, gradient: gold, outline: 2, y: 8 })
  const stars = [-2, -1, 0, 1, 2].map(i =>
    sprite('star', { picture: 'kit/glyph_round-star', w: 15, h: 15, x: i * 18, y: -17 }),
  )
  const frame = sprite('frame', { picture: 'kit/title', w: 250, h: 56, scale: 1.2 })
  const plate = node('plate', { y: -372 }, frame, words, ...stars)
  const drift = (bank: typeof far, way: number) =>
    track(
      bank,
      'x',
      [0, cloudsX - way],
      [turnSeconds / 2, cloudsX + way, 'sineInOut'],
      [turnSeconds, cloudsX - way, 'sineInOut'],
    )
  return {
    root: node('living', {}, rays, rings, sun, god, far, near, plate),
    bones: { god },
    clips: {
      animation: clip(
        track(rings, 'angle', [0, 0], [turnSeconds, -30]),
        track(rays, 'angle', [0, 0], [turnSeconds, 11.25]),
        track(
          god,
          'scaleY',
          [0, 1],
          [turnSeconds / 8, 1.01, 'sineInOut'],
          [turnSeconds / 4, 1, 'sineInOut'],
          [(turnSeconds * 3) / 8, 1.01, 'sineInOut'],
          [turnSeconds / 2, 1, 'sineInOut'],
          [(turnSeconds * 5) / 8, 1.01, 'sineInOut'],
          [(turnSeconds * 3) / 4, 1, 'sineInOut'],
          [(turnSeconds * 7) / 8, 1.01, 'sineInOut'],
          [turnSeconds, 1, 'sineInOut'],
        ),
        drift(far, 45),
        drift(near, -70),
      ),
    },
  }
})

/** An animated skin or card is its picture, breathing under a passing light. */
rig(/^(skin|card)\/(\d+)(?:\/|$)/, match => {
  const isCard = match[1] === 'card'
  const [w, h] = isCard ? [257, 350] : [420, 560]
  const picture = sprite('picture', { picture: `${isCard ? 'card_big' : 'hero_big'}/${match[2]}`, w, h }).node
  const light = sprite('light', { picture: 'fx/glow', color: 0xffe2a6, w: w * 1.2, h: w * 1.2 }).node
  const fade = light.add(Opacity)
  const breathSeconds = 4
  const breath = clip(
    // It only becomes slimmer: while the larger scale changes, no picture is painted anew for the size it has grown to.
    track(picture, 'scaleX', [0, 1], [breathSeconds / 2, 0.988, 'sineInOut'], [breathSeconds, 1, 'sineInOut']),
    track(light, 'y', [0, -h / 2], [breathSeconds, h / 2]),
    track(fade, 'value', [0, 0], [breathSeconds / 2, 90], [breathSeconds, 0]),
  )
  const names = ['animation', 'idle', 'loop', 'born', 'hover', 'click', 'exit', 'hit', 'atk']
  return { root: node('figure', {}, picture, light), clips: Object.fromEntries(names.map(name => [name, breath])) }
})

/** Borders, name cards, broadcasts and titles of the VIP levels, each in its own size. */
const decorations: [paths: RegExp, w: number, h: number, picture: string, y?: number][] = [
  [/^battle\/kapaikuang\/100138/, 264, 360, 'kit/quality_4'],
  [/^battle\/kapaikuang\/100139/, 255, 349, 'kit/quality_5'],
  [/^UI\/vip_namecard\/vip_namecard_(\d)/, 954, 478, 'userTips/$1'],
  // Its words stand below the middle.
  [/^UI\/VIPbg\//, 609, 92, 'kit/ribbon', -10],
  [/^UI\/vip_title\/(\d+)/, 422, 147, 'title/$1'],
]
for (const [paths, w, h, picture, y = 0] of decorations) {
  rig(paths, match => {
    const frame = sprite('frame', { picture: picture.replace('$1', match[1] ?? ''), w, h, y }).node
    const light = sprite('light', { picture: 'fx/glow', color: 0xffd88c, w: h * 0.8, h: h * 0.8, y }).node
    const fade = light.add(Opacity)
    const shine = clip(
      track(light, 'x', [0, -w / 2], [2.4, w / 2, 'sineInOut']),
      track(fade, 'value', [0, 0], [1.2, 150], [2.4, 0]),
    )
    return { root: node('decoration', {}, frame, light), clips: { animation: shine, animation2: shine, loop: shine } }
  })
}
