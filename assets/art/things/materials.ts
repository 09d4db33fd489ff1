// What things are made of. Light falls on them from the upper left.
import { across, fill, type Pen, type Stops, stroke } from '#assets/art/core/brush'

export interface Material {
  /** from the lit corner to the far one */
  colors: Stops
  /** of its outline, and of what is carved into it */
  ink: string
}

/** Polished metal mirrors its surroundings, so a second light follows the first. */
const metal = (light: string, main: string, dark: string, ink: string): Material => ({
  colors: [
    [0, light],
    [0.3, main],
    [0.54, dark],
    [0.72, main],
    [0.82, light],
    [1, dark],
  ],
  ink,
})
const dull = (light: string, main: string, dark: string, ink: string): Material => ({
  colors: [light, main, dark],
  ink,
})

export const materials = {
  gold: metal('#FFF6C4', '#FFCB4C', '#C47A20', '#4A1E08'),
  silver: metal('#FFFFFF', '#CBD8EC', '#8393B6', '#232C4C'),
  steel: metal('#F4FAFF', '#A9BDDC', '#5F7298', '#161F3E'),
  iron: metal('#B9C6E0', '#66759A', '#35415F', '#0C1228'),
  bronze: metal('#FFE2BC', '#DE965A', '#96532A', '#34140A'),
  wood: dull('#E8B078', '#A8663A', '#6A361C', '#2A120A'),
  leather: dull('#D08C60', '#96502E', '#5A2A1C', '#240E0A'),
  paper: dull('#FFFDF4', '#F6E7C4', '#D2AE7A', '#4A2C14'),
  bone: dull('#FFFDF0', '#EADFC2', '#AE9C7C', '#2E2418'),
  stone: dull('#D8DEEA', '#98A2BA', '#5E6886', '#1A2038'),
  white: dull('#FFFFFF', '#F0F4FF', '#B4C2E4', '#2A3566'),
  skin: dull('#FFE8CC', '#F0B488', '#B06A4C', '#3E160E'),
  fur: dull('#E2AE7C', '#9E6A42', '#5C3420', '#22100A'),
  raven: dull('#8C9CE6', '#3C4690', '#181C48', '#060818'),
  shade: dull('#A48CE0', '#56389E', '#26164E', '#0C0620'),
  red: dull('#FF9C84', '#DC3C42', '#84162E', '#32060E'),
  blue: dull('#9CC8FF', '#3C78E0', '#1C3A92', '#081238'),
  green: dull('#C4F59A', '#4CAE54', '#1C6440', '#06221A'),
  violet: dull('#EEC4FF', '#A35CE8', '#55269C', '#1C0A40'),
  pink: dull('#FFE0E4', '#F2909E', '#B0486E', '#3C1024'),
  ruby: dull('#FFC4B4', '#F0303C', '#8E0C2C', '#34040E'),
  topaz: dull('#FFF6C0', '#FFB42C', '#B8601A', '#3E1808'),
  emerald: dull('#D2FFD8', '#2CC486', '#0C6A58', '#04241E'),
  sapphire: dull('#DCF4FF', '#3E96F6', '#1846B0', '#081640'),
  amethyst: dull('#FBE4FF', '#B45CF4', '#5A22A8', '#1E0A44'),
  turquoise: dull('#D8FFF6', '#34C8C0', '#0E6E80', '#04262E'),
  jade: dull('#EAFFE0', '#86D4A0', '#34866A', '#0C2E26'),
  blood: dull('#FF8A70', '#C81C30', '#6A0820', '#28020A'),
  flame: {
    colors: [
      [0, '#E8362C'],
      [0.3, '#FF7A22'],
      [0.62, '#FFC23A'],
      [1, '#FFF8C8'],
    ],
    ink: '#5A0C14',
  },
  bolt: dull('#FFFFFF', '#FFF2A0', '#FFB82E', '#4A2A0A'),
  ice: dull('#FFFFFF', '#B8ECFF', '#54A4DC', '#0E2E58'),
  water: dull('#E4FAFF', '#58BCF4', '#1A62C4', '#08204E'),
  cloud: dull('#F4F2FF', '#A8A8E0', '#5C5CA8', '#1A1A48'),
  soul: dull('#FFFFFF', '#A8F6E4', '#36A89C', '#06302E'),
} satisfies Record<string, Material>
export type MaterialName = keyof typeof materials

/** The box that a thing fills. */
export const thingSize = 100
/** Paints a thing in that box. */
export type ObjectPaint = (g: Pen) => void
export const coat = (g: Pen, { colors }: Material, from = -thingSize / 2, to = thingSize / 2) =>
  across(g, from * 0.6, from, to * 0.6, to, colors)

/** Light on the edges that face it: what lies over it is shifted by this much. */
export function lit(g: Pen, shape: Path2D, shift: number, cover: () => void): void {
  fill(g, shape, '#FFFFFF')
  g.translate(shift, shift)
  cover()
  g.translate(-shift, -shift)
}

/** A body of one material with its outline. The light spans its height. */
export function solid(
  g: Pen,
  shape: Path2D | string,
  name: MaterialName,
  [from, to]: [number, number] = [-50, 50],
  edge = 1,
): void {
  const path = typeof shape === 'string' ? new Path2D(shape) : shape
  const material = materials[name]
  g.lineJoin = 'round'
  stroke(g, path, material.ink, 4.6)
  lit(g, path, edge, () => fill(g, path, coat(g, material, from, to)))
}
