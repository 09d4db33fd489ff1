/*
 * Checks the geometry of `grid` and `sector` on one box of 100 by 40: where cut lines land, which
 * part of the picture they show, and how much area a sector covers.
 */
import { expect, test } from 'vitest'
import { grid, sector } from './shapes'

const box = { left: 0, top: 0, right: 100, bottom: 40 }
const plate = { path: 'plate', w: 40, h: 40, slice: [10, 10, 10, 10] as [number, number, number, number] }

/**
 * Vertices come row by row, so the first four are the top row: one for each vertical cut line.
 */
const columns = ({ positions, uvs }: { positions: number[]; uvs: number[] }) =>
  [0, 1, 2, 3].map(i => [positions[i * 2], uvs[i * 2]])

test.each([
  [
    'borders keep their size',
    1,
    [
      [0, 0],
      [10, 0.25],
      [90, 0.75],
      [100, 1],
    ],
  ],
  [
    'a partial fill ends inside the stretched middle',
    0.5,
    [
      [0, 0],
      [10, 0.25],
      [50, 0.5],
      [50, 0.5],
    ],
  ],
  [
    'a partial fill ends inside the border',
    0.05,
    [
      [0, 0],
      [5, 0.125],
      [5, 0.125],
      [5, 0.125],
    ],
  ],
])('%s', (_, share, expected) => {
  expect(columns(grid(plate, box, share))).toEqual(expected)
})

// Two borders of 10 share a width of 10, so each shrinks by half and the middle has no width.
test('borders shrink where they have no room', () => {
  expect(columns(grid(plate, { ...box, right: 10 })).map(([x]) => x)).toEqual([0, 5, 5, 10])
})

test('a sector grows clockwise from the top and covers the whole picture in the end', () => {
  // Signed areas are summed, so a triangle wound the other way would lower the result.
  const area = ({ positions, indices }: ReturnType<typeof sector>) => {
    let sum = 0
    for (let i = 0; i < indices.length; i += 3) {
      const [a, b, c] = [0, 1, 2].map(n => indices[i + n]! * 2)
      const x = (n: number) => positions[n]! - positions[a!]!
      const y = (n: number) => positions[n + 1]! - positions[a! + 1]!
      sum += (x(b!) * y(c!) - x(c!) * y(b!)) / 2
    }
    return sum
  }
  expect(area(sector(box, 0))).toBeCloseTo(0)
  expect(area(sector(box, 0.25))).toBeCloseTo(1000)
  expect(area(sector(box, 1))).toBeCloseTo(4000)
  expect(Math.min(...sector(box, 0.5).positions.filter((_, i) => i % 2 === 0))).toBe(50)
})
