import { assets, type Node } from '#engine'

/** A new node of a prefab that is already loaded; null when there is none. */
export function createPrefabNode(path: string): Node | null {
  if (assets.awaits(path)) console.error(`${path} is needed before its bundle has come`)
  return assets.prefab(path)?.() ?? null
}
