import type { Node } from '#engine'

export type Prefab = () => Node

/** '../scripts/ui/windows/confirmWin.layout.ts' -> 'confirmWin', which all keys that end so find. */
export const nameOf = (file: string): string => file.replace(/^.*\/|\.layout\.ts$/g, '')

export function byName<T>(files: Record<string, T>): Record<string, T> {
  return Object.fromEntries(Object.entries(files).map(([file, value]) => [nameOf(file), value]))
}
