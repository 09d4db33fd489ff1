/*
 * Remembers the simple values of the game's stores as they are at loading, and writes them back on
 * demand. The features are loaded first, since their parts count among the stores, and the copy is
 * taken just once.
 */
import '#features/index'
import { BattleState } from '#battle/state/BattleState'
import { features } from '#core/Feature'
import { GameCore } from '#core/GameCore'
import { UserDataMgr } from '#core/player/UserDataMgr'
import { TableDataMgr } from '#core/TableDataMgr'
import { WebSocketMgr } from '#network/WebSocketMgr'
import { WinMgr } from '#ui/windows/WinMgr'

const owners: object[] = [
  GameCore,
  GameCore.myUserData,
  WinMgr,
  TableDataMgr,
  TableDataMgr.instance,
  BattleState,
  WebSocketMgr.instance,
  UserDataMgr.instance,
  ...features.flatMap(({ parts }) => Object.values(parts ?? {})),
]
/**
 * Objects and functions stay out, as a copy of the reference would not undo changes inside them.
 */
const isPlain = (value: unknown) => value === null || !['object', 'function'].includes(typeof value)
const first = owners.map(owner => Object.fromEntries(Object.entries(owner).filter(([, value]) => isPlain(value))))

/** Numbers, texts and marks of the game's stores are again as they were when the game was loaded. */
export function restoreFlags(): void {
  owners.forEach((owner, i) => {
    // Only keys in the copy are overwritten; those added since then stay.
    Object.assign(owner, first[i])
  })
}
