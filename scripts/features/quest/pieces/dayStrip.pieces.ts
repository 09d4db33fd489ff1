/*
 * Builds a strip of tabs that share its width equally, and adds a DayStrip that gets the tabs with
 * the pictures and colors for their states. Each tab hands over its ground, label, lock, dot and
 * chosen plate as separate parts, so DayStrip can change them without searching the tree.
 */
import { Button, label, layout, type NodeProps, node, sprite } from '#engine'
import { type DayLook, DayStrip, type DayTab } from './DayStrip'

const gap = 8
const look: DayLook = {
  pictures: { open: 'quests/day', locked: 'quests/day_locked' },
  colors: { open: 0xd6e0ff, chosen: 0x4a2206, locked: 0x8694b6 },
}

function dayTab(text: string, w: number, h: number): DayTab {
  const chosen = node(
    'chosen',
    {},
    sprite('plate', { picture: 'quests/day_on', w, h }),
    sprite('pointer', { picture: 'quests/day_pointer', y: -h / 2 - 6 }),
  )
  const day = label('day', { text, font: 'serif', size: 25, bold: true, y: 1 })
  const lock = sprite('lock', { picture: 'kit/hint_padlock', w: 24, h: 24, x: 22 - w / 2, y: 1 }).node
  const dot = sprite('dot', { picture: 'kit/dot', x: w / 2 - 6, y: h / 2 - 6 }).node
  const ground = sprite(text, { w, h }, chosen, day, lock, dot)
  ground.node.add(Button, { zoom: 1 })
  return { node: ground.node, ground, day, chosen, lock, dot }
}

/** Tabs with these names side by side. */
export function dayStrip(name: string, texts: readonly string[], { w = 1080, h = 66, ...props }: NodeProps = {}) {
  // The gaps come off first: 7 texts in 1080 leave (1080 - 48) / 7, about 147.4 for each tab.
  const tabs = texts.map(text => dayTab(text, (w - gap * (texts.length - 1)) / texts.length, h))
  return layout(name, { gapX: gap, ...props }, ...tabs.map(tab => tab.ground)).node.add(DayStrip, { tabs, look })
}
