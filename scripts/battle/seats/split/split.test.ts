/*
 * Checks the cutting and filling of polygons on small outlines whose results can be worked out by
 * hand, then runs ToolsSplit in a world that is stepped by hand. The cuts of ToolsSplit are
 * random, so the last test looks at the number of pieces, their total area and the times, not at
 * their shapes.
 */
import { expect, test } from 'vitest'
import { HandlerData } from '#common/HandlerData'
import { Mesh, node, type Point, scenes } from '#engine'
import { start } from '#test/harness'
import { crossFrom, cutPolygon, pointInPolygon, triangulate } from './polygons'
import { ToolsSplit } from './ToolsSplit'

const points = (...places: [x: number, y: number][]): Point[] => places.map(([x, y]) => ({ x, y }))
const square = points([-50, -50], [50, -50], [50, 50], [-50, 50])
const [left, right] = points([-60, 0], [60, 0]) as [Point, Point]

function area(polygon: readonly Point[]): number {
  // Adds up the triangles between the origin and each side. Counter-clockwise outlines come out
  // positive: the square gives 4 * 2500 = 10000.
  return polygon.reduce((sum, p, i) => sum + crossFrom({ x: 0, y: 0 }, p, polygon[(i + 1) % polygon.length]!) / 2, 0)
}

test('a cut makes two pieces, the upper one first', () => {
  // The crossing at the left edge comes out as y = -0, which toEqual tells apart from 0; adding 0
  // makes it plain.
  const pieces = cutPolygon(left, right, square).map(piece => piece.map(({ x, y }) => [x, y + 0]))
  expect(pieces).toEqual([
    [
      [50, 0],
      [50, 50],
      [-50, 50],
      [-50, 0],
    ],
    [
      [50, 0],
      [-50, 0],
      [-50, -50],
      [50, -50],
    ],
  ])
})

test.each([
  ['misses it', [-60, 70], [60, 70]],
  ['ends in it', [-60, 0], [0, 0]],
  ['touches a corner', [-60, 40], [-40, 60]],
  ['runs along an edge', [-60, 50], [60, 50]],
] as const)('a cut that %s leaves the polygon whole', (_, from, to) => {
  // The first cut meets the square nowhere and the next two at a single point; the last meets two
  // corners, but the piece between them would have only two points.
  expect(cutPolygon({ x: from[0], y: from[1] }, { x: to[0], y: to[1] }, square)).toEqual([])
})

test('a cut through corners makes plain pieces', () => {
  const [a, b] = points([-60, -60], [60, 60]) as [Point, Point]
  const pieces = cutPolygon(a, b, square)
  // Two sides touch the cut at each corner, yet the corner is entered once, so each half is a
  // triangle of 100 * 100 / 2.
  expect(pieces.map(area)).toEqual([5000, 5000])
})

test('a polygon that is no longer convex is cut into all its parts', () => {
  const tray = points([-50, -50], [50, -50], [50, 50], [30, 50], [30, -20], [-30, -20], [-30, 50], [-50, 50])
  const pieces = cutPolygon(left, right, tray)
  // Each arm above the cut has 20 * 50 = 1000; below it, 100 * 50 less the hollow of 60 * 20
  // leaves 3800.
  expect(pieces.map(area).toSorted((a, b) => a - b)).toEqual([1000, 1000, 3800])
})

test.each([
  ['a vertex', [50, 50], 2],
  ['an edge', [50, 10], 1],
  ['inside', [0, 0], 0],
  ['outside', [51, 0], -1],
] as const)('%s is told from the others', (_, [x, y], expected) => {
  expect(pointInPolygon({ x, y }, square)).toBe(expected)
})

test('a point level with a corner is inside once', () => {
  // The ray to the right runs through the corner (1, 0). Counted for both sides that meet there,
  // it would make two crossings, which means outside.
  expect(pointInPolygon({ x: 0, y: 0 }, points([0, -1], [1, 0], [0, 1], [-1, 0]))).toBe(0)
})

test.each([
  ['a triangle', square.slice(0, 3), [0, 1, 2]],
  ['a square', square, [0, 1, 2, 0, 2, 3]],
  ['an outline the wrong way round', square.toReversed(), [0, 1, 2, 0, 2, 3]],
  ['points in a line', points([0, 0], [1, 0], [2, 0], [3, 0]), [0, 1, 2, 0, 2, 3]],
])('%s falls into triangles', (_, polygon, expected) => {
  // The reversed square has no corner that can be cut off, so its triangles come from the fan,
  // with the same numbers.
  expect(triangulate(polygon)).toEqual(expected)
})

test('a picture breaks into pieces that cover it, and they are gone in less than half a second', async () => {
  const world = await start()
  const root = scenes.root.addChild(node('pieces'))
  let ended = 0
  const picture = { path: 'hero/1', w: 190, h: 266 }
  const tool = root.add(ToolsSplit, { rootNode: root, spriteFrame: picture, cb: new HandlerData(() => ended++) })
  world.steps(1)
  const pieces = root.children.map(child => child.need(Mesh))
  // Each of the 20 cuts adds at least one piece to the first, and the nth cut at most n: 1 + (1 +
  // ... + 20) = 211.
  expect(pieces.length).toBeGreaterThanOrEqual(21)
  expect(pieces.length).toBeLessThanOrEqual(211)
  expect(pieces.reduce((sum, { points: polygon }) => sum + area(polygon), 0)).toBeCloseTo(190 * 266, 3)
  world.advance(0.45)
  expect([root.children.length, ended]).toEqual([0, 1])
  tool.reset()
  expect(root.children.length).toBeGreaterThanOrEqual(21)
  tool.onFallDown()
  world.advance(1.5)
  // No piece lands before 0.5 + 2 seconds, and all have landed by 1.5 + 2. Pieces left at this
  // point also show that the flight begun by reset was stopped.
  expect(root.children).not.toEqual([])
  world.advance(2.1)
  expect(root.children).toEqual([])
})
