// What all windows of a guild have in common: its banner, its tabs, its figures.
import { type Kid, type Label, label, layout, type Node, type NodeProps, node, sprite } from '#engine'
import type { TabGroup } from '#ui/controls/choices/TabGroup'
import { goldTabs, tabStrip } from '#ui/look/frames'
import { color, gilded, panel } from '#ui/look/look'
import { RuntimeImg } from '#ui/runtime/RuntimeImg'
import type { GuildArms } from './join/arms'

/** The middle of the hall, where its sun stands. */
export const hallX = -292

/** 320 x 440 before it is scaled. */
export function guildBanner(props: NodeProps = {}): GuildArms & { banner: Node } {
  const emblem = sprite('emblemImg', { w: 152, h: 152, y: 30 }).node
  const flag = sprite('flagImg', {}, emblem).node
  return {
    banner: node('arms', props, flag),
    flagImg: flag.add(RuntimeImg),
    emblemImg: emblem.add(RuntimeImg),
  }
}

/** Lies over the lower end of a banner; as wide as that of the home, before it is scaled. */
export function nameRibbon(props: NodeProps = {}, ...kids: Kid[]): { ribbon: Node; nameLabel: Label } {
  const nameLabel = label('nameLabel', {
    ...gilded,
    size: 38,
    outline: 3,
    y: 6,
    // What is beside a name takes some of its room.
    w: kids.length > 0 ? 236 : 300,
    lines: 1,
    fit: 'shrink',
    align: 'center',
  })
  return {
    ribbon: sprite('name', { picture: 'kit/ribbon', w: 460, h: 76, ...props }, nameLabel, ...kids).node,
    nameLabel,
  }
}

export const fire = (x: number, y: number, scale: number) => sprite('fire', { picture: 'guild/fire', x, y, scale })

/** A panel 440 wide: the hall of a guild, and below y = -80 room for what is told about it. */
export function hallPanel(name: string, props: NodeProps, ...kids: Kid[]) {
  const { banner, ...arms } = guildBanner({ y: 158, scale: 0.96 })
  const { ribbon, nameLabel } = nameRibbon({ scale: 0.9, y: -42 })
  const view = sprite('view', { picture: 'guild/view', y: 122 })
  const fires = [fire(-170, 34, 0.56), fire(170, 34, 0.56)]
  return {
    hall: panel(name, { w: 440, h: 776, ...props }, view, ...fires, banner, ribbon, ...kids).node,
    arms,
    nameLabel,
  }
}

/** A sign and a number. */
export function fact(name: string, glyph: string, size = 17, tint = color.text): { row: Node; text: Label } {
  const text = label('text', { size, bold: true, color: tint, outline: 2 })
  const sign = sprite('sign', { picture: `kit/glyph_${glyph}`, w: size * 1.35, h: size * 1.35 })
  return { row: layout(name, { gapX: 4 }, sign, text).node, text }
}

/** The pages of a window, beside its name. They keep these colours when `init` is told so. */
export function guildTabs(): TabGroup {
  const tabs = tabStrip('pages', { w: 148, h: 54, across: true, x: -524, y: 434 })
  return Object.assign(goldTabs(tabs), { fontSize: 23 })
}

/** A list within a page of a guild's window. */
export function listTabs(name: string, props: NodeProps & { w: number }): TabGroup {
  return Object.assign(tabStrip(name, { h: 52, across: true, ...props }), { fontSize: 21 })
}
