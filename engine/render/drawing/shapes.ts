import type { Picture } from '#engine/assets/pictures'
import { clamp } from '#engine/clamp'

export interface Box {
  left: number
  top: number
  right: number
  bottom: number
}

export interface Triangles {
  positions: number[]
  /** from 0 to 1 over the picture */
  uvs: number[]
  indices: Uint16Array
}

/** Lines at which a picture is cut, with their place on the screen and in the picture. */
interface Lines {
  at: number[]
  uv: number[]
}

const grids = new Map<number, Uint16Array>()

function gridIndices(columns: number, rows: number): Uint16Array {
  const key = columns * 16 + rows
  let indices = grids.get(key)
  if (indices) return indices
  const list: number[] = []
  for (let y = 0; y < rows - 1; y++) {
    for (let x = 0; x < columns - 1; x++) {
      const corner = y * columns + x
      list.push(corner, corner + 1, corner + columns + 1, corner, corner + columns + 1, corner + columns)
    }
  }
  indices = new Uint16Array(list)
  grids.set(key, indices)
  return indices
}

/** Nine-slice scaling: borders keep their size while the middle stretches; they shrink when there is no room. */
function sliced(from: number, to: number, size: number, first: number, last: number): Lines {
  const shrink = Math.min(1, (to - from) / (first + last || 1))
  return { at: [from, from + first * shrink, to - last * shrink, to], uv: [0, first / size, 1 - last / size, 1] }
}

function cut({ at, uv }: Lines, low: number, high: number): Lines {
  const uvAt = (place: number) => {
    let i = 1
    while (i < at.length - 1 && at[i]! < place) i++
    const [a, b] = [at[i - 1]!, at[i]!]
    return uv[i - 1]! + (uv[i]! - uv[i - 1]!) * (b > a ? (place - a) / (b - a) : 0)
  }
  const places = at.map(place => clamp(place, low, high))
  return { at: places, uv: places.map(uvAt) }
}

/** The lower left part of a picture, up to these shares, sliced if it has borders that keep their size. */
export function grid({ w, h, slice }: Picture, box: Box, shareX = 1, shareY = 1): Triangles {
  const { left, top, right, bottom } = box
  let x: Lines = slice ? sliced(left, right, w, slice[0], slice[2]) : { at: [left, right], uv: [0, 1] }
  let y: Lines = slice ? sliced(top, bottom, h, slice[1], slice[3]) : { at: [top, bottom], uv: [0, 1] }
  if (shareX < 1) x = cut(x, left, left + (right - left) * shareX)
  if (shareY < 1) y = cut(y, bottom - (bottom - top) * shareY, bottom)
  const positions: number[] = []
  const uvs: number[] = []
  for (let row = 0; row < y.at.length; row++) {
    for (let column = 0; column < x.at.length; column++) {
      positions.push(x.at[column]!, y.at[row]!)
      uvs.push(x.uv[column]!, y.uv[row]!)
    }
  }
  return { positions, uvs, indices: gridIndices(x.at.length, y.at.length) }
}

/** A sector that begins at the top and grows clockwise. */
export function sector({ left, top, right, bottom }: Box, share: number): Triangles {
  const uvs = [0.5, 0.5]
  const end = clamp(share, 0, 1) * 2 * Math.PI
  const corners = [1, 3, 5, 7].map(eighth => (eighth * Math.PI) / 4)
  const angles = [0, ...corners.filter(corner => corner < end), end]
  for (const angle of angles) {
    const x = Math.sin(angle)
    const y = -Math.cos(angle)
    const reach = 0.5 / Math.max(Math.abs(x), Math.abs(y))
    uvs.push(0.5 + x * reach, 0.5 + y * reach)
  }
  const indices = new Uint16Array((angles.length - 1) * 3)
  for (let i = 1; i < angles.length; i++) indices.set([0, i, i + 1], (i - 1) * 3)
  const positions = uvs.map((uv, i) => (i & 1 ? top + uv * (bottom - top) : left + uv * (right - left)))
  return { positions, uvs, indices }
}
