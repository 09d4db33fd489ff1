import { assets, type Node } from '#engine'

export function hasPrefab(path: string): boolean {
  return !!assets.prefab(path)
}

/** A new node of a prefab that is already loaded; null when there is none. */
export function createPrefabNode(path: string): Node | null {
  return assets.prefab(path)?.() ?? null
}
