/*
 * Tests the builders: how one props object is split between node and component, which children are
 * kept, which fields the types refuse, and how hex reads colours.
 */
import { expect, test } from 'vitest'
import { drawn, hex, make, type Node, node } from '#engine'

class Panel extends drawn({ picture: '', color: 0xffffff, size: 'custom' as 'custom' | 'raw' }) {
  target: Node | null = null
  onLink: ((name: string) => void) | null = null
}
const panel = make(Panel)

test('a builder takes the fields of node and component, then children', () => {
  const ok = node('ok')
  const made = panel(
    'panel',
    { x: 3, w: 40, scale: 2, color: 1, size: 'raw', target: ok, active: false },
    ok,
    null,
    false,
    panel('inner'),
  )
  const { x, width, scaleY, active } = made.node
  expect([x, width, scaleY, active, made.color, made.size, made.target]).toEqual([3, 40, 2, false, 1, 'raw', ok])
  expect(made.node.children.map(n => n.name)).toEqual(['ok', 'inner'])
  // @ts-expect-error no such field
  panel('wrong', { colour: 1 })
  // @ts-expect-error methods and hooks are no fields
  panel('wrong', { onLoad: () => {} })
  // @ts-expect-error not one of the values
  panel('wrong', { size: 'huge' })
  // Compiles because Fields drops only keys whose whole type is a function; with null in the
  // union, onLink stays settable.
  panel('link', { onLink: name => name.length })
})

test('colours', () => {
  // Only six digits count once the hash is gone, so the seventh in '4bffffd' is cut off.
  expect(['#E5CA8D', 'ffe4aa', '4bffffd', ''].map(hex)).toEqual([0xe5ca8d, 0xffe4aa, 0x4bffff, 0])
})
