// What lives in the window before a lesson: its god, the way into the battle, and the light behind its tab.
import { clip, label, node, rig, sprite, track } from '#engine'
import { breath, by, cloudsScaleX, edge, figure, flash, group, halo, piece, ring } from './pieces'
import { tones } from './tones'

const { cream, gold } = tones
/** Scenes place the god so far left of their middle; the clouds lie across the whole screen. */
const cloudsX = 360

const teachers: Record<string, [name: string, skin: number]> = {
  leishen: ['索尔', 13],
  sunwukong: ['孙悟空', 52],
  nezha: ['哪吒', 10_057_001],
}

rig(/^UI\/xsgq\/(leishen|sunwukong|nezha)$/, match => {
  const [name, skin] = teachers[match[1]!]!
  const roundSeconds = 16
  const rays = sprite('rays', { picture: 'bg/rays', y: 60 }).node
  const sun = sprite('sun', { picture: 'bg/sun', y: 60, scale: 1.36 }).node
  const god = sprite('god', { picture: `hero_fullscreen/${skin}`, w: 900, h: 900, y: -490, anchorY: 0 }).node
  const clouds = sprite('clouds', { picture: 'guide/clouds', y: -380, scaleX: cloudsScaleX }).node
  const words = label('name', {
    text: name,
    font: 'serif',
    bold: true,
    size: 34,
    gradient: [0xfff7dc, 0xffd88c, 0xe0a44c],
    outline: 2,
  })
  const plate = sprite('plate', { picture: 'kit/title', w: 250, h: 56, scale: 1.2, y: -366 })
  return {
    root: node('teacher', {}, rays, sun, god, clouds, plate, node('words', { y: -366 }, words)),
    bones: { god },
    clips: {
      animation: clip(
        track(rays, 'angle', [0, 0], [roundSeconds, 11.25]),
        track(god, 'scaleY', ...breath(4, 1, 1.01)),
        track(clouds, 'x', ...breath(roundSeconds, cloudsX - 24, cloudsX + 24)),
      ),
    },
  }
})

const words = () =>
  label('words', { text: '开始挑战', font: 'serif', bold: true, size: 58, color: 0x4a2206, y: 4 }).node

/** It breathes, glows under the pointer, and bursts when it is pressed. */
rig(/^UI\/xsgq\/kstz$/, () => {
  const gate = (scale = by([0, 1])) =>
    group('gate', [piece({ picture: 'guide/start', solid: true }, {}), { node: words(), moves: [] }], { scale })
  return figure({
    animation: [halo(gold, 620, 2.4, 0.25, 0.5), gate(breath(2.4, 1, 1.015))],
    hover: [halo(cream, 700, 1.2, 0.5, 0.8), gate(breath(1.2, 1.03, 1.045))],
    enter: [
      gate(by([0, 1], [0.08, 0.95], [0.24, 1.06, 'backOut'], [0.5, 1.06])),
      flash(cream, 760, { at: 0.1, seconds: 0.4 }),
      ring(gold, 900, { at: 0.1, seconds: 0.4 }),
    ],
  })
})

rig(/^UI\/xsgq\/biaoqian$/, () => figure({ animation: [edge(gold, 194, 92, breath(1.6, 0.5, 1))] }))
