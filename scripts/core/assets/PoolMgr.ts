import { StringUtils } from '#common/texts/StringUtils'
import { assets, type Node } from '#engine'
import { ResUtil } from './ResUtil'

/** The object pool of the rows of lists. Yet each is made anew: they cost less than mistakes with used ones. */
export class PoolMgr {
  static readonly instance = new PoolMgr()
  private readonly _dictPool = new Map<string, Node[]>()

  getNode(path: string): Node | null
  getNode(path: string, made: (node: Node | null) => void): void
  getNode(path: string, made?: (node: Node | null) => void): Node | null | undefined {
    const node = assets.prefab(path)?.() ?? null
    if (!made) return node
    made(node)
    return undefined
  }

  putNode(node: Node): void {
    node.destroy()
  }

  /** All pools, if there is one of that name. */
  findNode(name: string): ReadonlyMap<string, readonly Node[]> | null {
    return this._dictPool.has(name) ? this._dictPool : null
  }

  clearPool(name: string): void {
    for (const node of this._dictPool.get(name)?.splice(0) ?? []) node.destroy()
  }

  clearAll(): void {
    for (const name of this._dictPool.keys()) this.clearPool(name)
  }

  /** Fills the pool of the prefab's name anew. */
  prePool(path: string, _type: unknown, count: number): void {
    const name = StringUtils.getNameByPath(path)
    this.clearPool(name)
    const nodes = Array.from({ length: count }, () => ResUtil.instantiate(path))
    this._dictPool.set(
      name,
      nodes.filter(node => node !== null),
    )
  }
}
