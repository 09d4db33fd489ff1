import type { Point } from '#engine'

// Cuts polygons into pieces. Every outline runs counter-clockwise; nothing is changed in place.

const tolerance = 1e-6

/** (b - a) x (c - a): positive when c lies left of the way from a to b. */
export function crossFrom(a: Point, b: Point, c: Point): number {
  return (b.x - a.x) * (c.y - a.y) - (c.x - a.x) * (b.y - a.y)
}

export function toleranceSign(x: number, y: number): -1 | 0 | 1 {
  if (Math.abs(x - y) <= tolerance) return 0
  return x > y ? 1 : -1
}

/** For p on the line through a and b: -1 between them, 0 on one of them, 1 beyond. */
export function dotSign(p: Point, a: Point, b: Point): -1 | 0 | 1 {
  return toleranceSign((a.x - p.x) * (b.x - p.x) + (a.y - p.y) * (b.y - p.y), 0)
}

/** The sides that meet at b belong to the triangle, the one from c to a does not. */
export function isInTriangle(p: Point, a: Point, b: Point, c: Point): boolean {
  const ab = crossFrom(a, b, p)
  const bc = crossFrom(b, c, p)
  const ca = crossFrom(c, a, p)
  return crossFrom(a, b, c) >= 0 ? ab >= 0 && bc >= 0 && ca > 0 : ab < 0 && bc < 0 && ca <= 0
}

/**
 * 1 when p lies on the edge, 0 when a ray from p to the right crosses it, else -1. A point level with a vertex is
 * counted with one of the two edges that meet there: an edge has its lower end but not its upper one.
 */
export function rayCrossing(p: Point, a: Point, b: Point): -1 | 0 | 1 {
  if (a.y === b.y || p.y < Math.min(a.y, b.y) || p.y > Math.max(a.y, b.y) || p.x > Math.max(a.x, b.x)) return -1
  const x = a.x + ((b.x - a.x) / (b.y - a.y)) * (p.y - a.y)
  if (x === p.x) return 1
  return x > p.x && p.y < Math.max(a.y, b.y) ? 0 : -1
}

function isSamePoint(a: Point, b: Point): boolean {
  const near = (u: number, v: number) => Math.abs(u - v) <= tolerance * Math.max(1, Math.abs(u), Math.abs(v))
  return near(a.x, b.x) && near(a.y, b.y)
}

/** 2 on a vertex, 1 on an edge, 0 inside, -1 outside. */
export function pointInPolygon(p: Point, polygon: readonly Point[]): -1 | 0 | 1 | 2 {
  if (polygon.some(corner => isSamePoint(p, corner))) return 2
  let crossings = 0
  for (const [i, a] of polygon.entries()) {
    const crossing = rayCrossing(p, a, polygon[(i + 1) % polygon.length]!)
    if (crossing === 1) return 1
    if (crossing === 0) crossings++
  }
  return crossings % 2 ? 0 : -1
}

/** A proper crossing (0), a touch (1) or neither (-1) of the cut from c to u and the edge from h to q. */
export function segmentIntersect(c: Point, u: Point, h: Point, q: Point): [0 | 1, Point] | [-1, null] {
  const r = crossFrom(c, u, h)
  const a = crossFrom(c, u, q)
  const s = toleranceSign(r, 0)
  const o = toleranceSign(a, 0)
  const l = toleranceSign(crossFrom(h, q, c), 0)
  const d = toleranceSign(crossFrom(h, q, u), 0)
  if (s * o < 0 && l * d < 0) return [0, { x: (h.x * a - q.x * r) / (a - r), y: (h.y * a - q.y * r) / (a - r) }]
  if (s === 0 && dotSign(h, c, u) <= 0) return [1, h]
  if (o === 0 && dotSign(q, c, u) <= 0) return [1, q]
  if (l === 0 && dotSign(c, h, q) <= 0) return [1, c]
  if (d === 0 && dotSign(u, h, q) <= 0) return [1, u]
  return [-1, null]
}

/** The pieces into which the cut from a to b divides the polygon; none when it does not cross it. */
export function cutPolygon(a: Point, b: Point, polygon: readonly Point[]): Point[][] {
  const { outline, crossings } = withCrossings(a, b, polygon)
  const [first, second] = crossings
  if (first === undefined || second === undefined) return []
  const start = outline[first]!
  let inside = startsInside(outline, crossings, polygon)
  const startedInside = inside
  const pieces: Point[][] = []
  const rest = [start]
  let piece = inside ? [start] : []
  let next = 1
  for (let step = 1; step < outline.length; step++) {
    const place = (first + step) % outline.length
    const point = outline[place]!
    if (place !== crossings[next]) {
      ;(inside ? piece : rest).push(point)
      continue
    }
    next = (next + 1) % crossings.length
    rest.push(point)
    if (inside) {
      pieces.push([...piece, point])
      piece = []
    } else piece = [point]
    inside = !inside
  }
  if (inside && !startedInside && piece.length > 1) pieces.push([...piece, start])
  else if (inside) rest.push(...piece)
  pieces.push(rest)
  // A cut along an edge leaves nothing on one of its sides.
  return pieces.every(({ length }) => length > 2) ? pieces : []
}

/** The outline with the points where the cut meets it, and the places of these, each once. */
function withCrossings(a: Point, b: Point, polygon: readonly Point[]) {
  const outline: Point[] = []
  const crossings: number[] = []
  for (const [i, from] of polygon.entries()) {
    const isLast = i === polygon.length - 1
    outline.push(from)
    const [kind, point] = segmentIntersect(a, b, from, polygon[isLast ? 0 : i + 1]!)
    if (kind === -1) continue
    if (kind === 0) crossings.push(outline.push(point) - 1)
    else {
      const end = isLast ? 0 : outline.length
      const place = point === from ? outline.length - 1 : end
      if (!crossings.includes(place)) crossings.push(place)
    }
  }
  return { outline, crossings }
}

/** Whether the way from the first crossing to the one that follows it lies in the polygon. */
function startsInside(outline: readonly Point[], crossings: readonly number[], polygon: readonly Point[]): boolean {
  const [first, second, last] = [crossings[0]!, crossings[1]!, crossings.at(-1)!].map(place => outline[place]!)
  const far = (p: Point) => Math.hypot(p.x - first!.x, p.y - first!.y)
  const isHeld = (p: Point) => pointInPolygon({ x: (first!.x + p.x) / 2, y: (first!.y + p.y) / 2 }, polygon) >= 0
  return crossings.length > 2 && far(second!) > far(last!) ? !isHeld(last!) : isHeld(second!)
}

/** Cuts off one corner after the other; three places in the outline for each triangle. */
export function triangulate(polygon: readonly Point[]): number[] {
  const left = polygon.map((_, i) => i)
  const triangles: number[] = []
  let cursor = 0
  let tries = 0
  // An outline without any corner to cut off, as rounding may leave one, is filled as a fan.
  while (left.length > 3 && tries < left.length) {
    const [a, b, c] = [0, 1, 2].map(step => left[(cursor + step) % left.length]!) as [number, number, number]
    if (isEar(polygon, left, a, b, c)) {
      triangles.push(a, b, c)
      left.splice(left.indexOf(b), 1)
      tries = 0
    } else {
      cursor = (cursor + 1) % left.length
      tries++
    }
  }
  for (let i = 2; i < left.length; i++) triangles.push(left[0]!, left[i - 1]!, left[i]!)
  return triangles
}

function isEar(polygon: readonly Point[], left: readonly number[], a: number, b: number, c: number): boolean {
  const [from, tip, to] = [polygon[a]!, polygon[b]!, polygon[c]!]
  if (crossFrom(from, tip, to) < 0) return false
  return left.every(i => i === a || i === b || i === c || !isInTriangle(polygon[i]!, from, tip, to))
}
