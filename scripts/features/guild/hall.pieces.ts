// What all windows of a guild have in common: its banner, its tabs, its figures.
import { type Kid, label, layout, type Node, type NodeProps, sprite } from '#engine'
import { color, gold, panel } from '#ui/look/look'

export interface Arms {
  flag: number
  emblem: number
}

/** 320 x 440 before it is scaled. */
export function guildBanner({ flag, emblem }: Arms, props: NodeProps = {}): Node {
  return sprite(
    'flagImg',
    { picture: `guild/flag_${flag}`, ...props },
    sprite('emblemImg', { picture: `guild/emblem_${emblem}`, w: 152, h: 152, y: 30 }),
  ).node
}

/** Lies over the lower end of a banner; as wide as that of the home, before it is scaled. */
export function nameRibbon(text: string, props: NodeProps = {}, ...kids: Kid[]): Node {
  return sprite(
    'name',
    { picture: 'kit/ribbon', w: 460, h: 76, ...props },
    label('nameLabel', { text, font: 'serif', bold: true, size: 38, gradient: gold, outline: 3, y: 6 }),
    ...kids,
  ).node
}

/** A panel 440 wide: the hall of a guild, and below y = -80 room for what is told about it. */
export function hallPanel(name: string, guild: Arms & { name: string }, props: NodeProps, ...kids: Kid[]): Kid {
  const fire = (x: number) => sprite('fire', { picture: 'guild/fire', x, y: 34, scale: 0.56 })
  return panel(
    name,
    { w: 440, h: 776, ...props },
    sprite('view', { picture: 'guild/view', y: 122 }),
    fire(-170),
    fire(170),
    guildBanner(guild, { y: 158, scale: 0.96 }),
    nameRibbon(guild.name, { scale: 0.9, y: -42 }),
    ...kids,
  )
}

/** A sign and a number. */
export function fact(name: string, glyph: string, text: string, size = 17, tint = color.text): Kid {
  return layout(
    name,
    { gapX: 4 },
    sprite('sign', { picture: `kit/glyph_${glyph}`, w: size * 1.35, h: size * 1.35 }),
    label('text', { text, size, bold: true, color: tint, outline: 2 }),
  )
}
