import { label, type NodeProps, sprite } from '#engine'

// What the windows of the hall have in common, open or closed.

export const size = { wide: 696, narrow: 200, h: 600, y: 28 }
const floor = -361

/** At the top of a window, with the level that brings its god. */
export function keystone() {
  const level = label('level', { font: 'serif', size: 32, bold: true, color: 0xffe9a8, y: 1 })
  return { level, keystone: sprite('keystone', { picture: 'newbie/keystone', y: size.h / 2 - 16 }, level) }
}

export const light = (w: number) => sprite('light', { picture: 'newbie/light', w: w * 1.16, h: 178, y: floor - size.y })
export const superRare = (props: NodeProps) => sprite('rare', { picture: 'newbie/icon_superare', ...props }).node
