import { expect, test } from 'vitest'
import type { Node } from '#engine'
import adventure from '../bundles/adventure'
import prefabs from '../bundles/prefabs'
import workshop from '../bundles/workshop'

/** Fields declared with `!` that nobody wired, by node and class. */
function missing(node: Node): string[] {
  const own = node.components.flatMap(component =>
    Object.entries(component)
      .filter(([, value]) => value === undefined)
      .map(([field]) => `${node.path}: ${component.constructor.name}.${field}`),
  )
  return [...own, ...node.children.flatMap(missing)]
}

test('every prefab builds and wires all fields of its components', () => {
  const broken: string[] = []
  for (const [file, build] of Object.entries({ ...prefabs, ...adventure, ...workshop })) {
    try {
      const root = (build as () => Node)()
      broken.push(...missing(root).map(line => `${file}: ${line}`))
      root.destroy()
    } catch (error) {
      broken.push(`${file}: ${error}`)
    }
  }
  expect(broken).toEqual([])
})
