/*
 * Gives the client plain functions over two shared stores: the cache of resources, reached by
 * path, and one pool of card nodes. The icon getters look a picture up by path and may give null,
 * so callers must cope with a missing one.
 */
import { CoreState } from '#core/CoreState'
import type { Node, Picture } from '#engine'
import { BuildCardPool } from './BuildCardPool'
import { PoolMgr } from './PoolMgr'

/**
 * Read once at load: if CoreState were given other objects later, these functions would go on
 * using the old ones.
 */
const { res, cacedRes } = CoreState
const cardPool = new BuildCardPool()

export function hasRef(path: string): boolean {
  return cacedRes.has(path)
}

export function getRes(path: string): unknown {
  return cacedRes.take(path)
}

export function addResRef(path: string, asset?: unknown): void {
  cacedRes.add(path, asset)
}

export function delResRef(path: string): void {
  cacedRes.release(path)
}

/** Empties the cache, whatever still counts on it: the scene ends. */
export function clearAllCachedTexture(): void {
  PoolMgr.instance.clearAll()
  cacedRes.clear()
}

export function getBuildCardNode(forceNew = false): Node | null {
  return cardPool.take(forceNew)
}

export function returnBuildCardNode(node: Node): void {
  cardPool.giveBack(node)
}

export function clearCardPool(): void {
  cardPool.clear()
}

export function getWarningIcon(): Picture | null {
  return res.get('base/baseui/icon_warning')
}

export function getFreeIcon(): Picture | null {
  return res.get('base/baseui/bg_mf')
}

export function getNewIcon(): Picture | null {
  return res.get('base/baseui/icon_new')
}

/** Who wears no title has number 0. */
export function getTitleIcon(id = 0): Picture | null {
  // 0 is falsy, so no path is built for it; id 12 asks for base/title/12.
  return id ? res.get(`base/title/${id}`) : null
}

export function getRankIcon(rank: number): Picture | null {
  return res.get(`popup/ladder/ladder_s_${rank}`)
}

export function getGameFont(): string {
  return 'base/SourceHanSerifCN-Heavy'
}
