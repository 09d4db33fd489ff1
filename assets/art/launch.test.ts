import { expect, test } from 'vitest'
import type { Node } from '#engine'
import { paintedPicture } from '#engine/assets/pictures'
import loginPrefabs from '../../bundles/login'
import './launch'

const scenes = import.meta.glob<() => Node>(
  ['../../scripts/hotUpdate/main.layout.ts', '../../scripts/features/login/loginscene.layout.ts'],
  { eager: true, import: 'default' },
)

function* picturesOf(node: Node): Generator<string> {
  for (const component of node.components) {
    const { picture } = component as { picture?: unknown }
    if (typeof picture === 'string' && picture) yield picture
  }
  for (const child of node.children) yield* picturesOf(child)
}

test('launch and login show no picture whose painter comes later', () => {
  const built = Object.entries({ ...scenes, ...(loginPrefabs as typeof scenes) })
  const unknown = built.flatMap(([file, make]) =>
    [...picturesOf(make())].filter(path => !paintedPicture(path)).map(path => `${file}: ${path}`),
  )
  expect(Object.keys(scenes)).toHaveLength(2)
  expect(unknown).toEqual([])
})
