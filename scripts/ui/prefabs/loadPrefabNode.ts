import { GameCore } from '#core/GameCore'
import type { Node } from '#engine'
import { createPrefabNode } from '#ui/prefabs/createPrefabNode'

/** A new node of a prefab that may still have to come; nobody hears of one that cannot. */
export function loadPrefabNode(path: string, made: (node: Node) => void): void {
  GameCore.res.load(path, () => {
    const node = createPrefabNode(path)
    if (node) made(node)
    else console.error(`名为【${path}】的资源加载失败`)
  })
}

export function createPrefabNodeAsync(path: string): Promise<Node> {
  return new Promise(made => loadPrefabNode(path, made))
}
