/*
 * Compares the level each mode opens at with the player's own and makes its entry either pressable
 * and bright, or disabled, tinted and covered by a lock label. updateView can run again after a
 * level change, since locks are found by name and then reused or destroyed.
 */
import { GameStyles } from '#common/GameStyles'
import { UserConfMgr } from '#common/UserConfMgr'
import { Button, Component, type Node, Sprite } from '#engine'
import { UnlockView } from '#ui/scene/UnlockView'
import { createPrefabNode } from '#ui/windows/createPrefabNode'
import { GameCore } from '../GameCore'

const lockName = 'lockView'

/** The four large ways into a game; below their level they are dark and say when they open. */
export class ModeEntryComp extends Component {
  activityEntry!: Node
  normalEntry!: Node
  ladderEntry!: Node
  adventureEntry!: Node

  updateView(): void {
    this.updatelockView(this.activityEntry, UserConfMgr.ENTRY_ACTIVITY)
    this.updatelockView(this.normalEntry, UserConfMgr.ENTRY_NORMAL, -48)
    this.updatelockView(this.ladderEntry, UserConfMgr.ENTRY_LADDER, -54)
    this.updatelockView(this.adventureEntry, UserConfMgr.ADVENTURE_FUNC_ID, -48)
  }

  private updatelockView(entry: Node, functionId: number, y = -42): void {
    // An entry without a configured level counts as 0 and is open. With LevelOpen 8, level 7 is
    // locked and level 8 is not.
    const level = UserConfMgr.getFunctionOpenById(functionId)?.LevelOpen ?? 0
    const isLocked = level > GameCore.myUserData.level
    entry.need(Button).interactable = !isLocked
    entry.need(Sprite).color = isLocked ? GameStyles.color_mask : GameStyles.color_white_pure
    if (!isLocked) {
      entry.child(lockName)?.destroy()
      return
    }
    const lock = entry.child(lockName) ?? createPrefabNode('prefabs/common/unlockView')
    if (!lock) return
    // The next update finds the lock by this name.
    lock.name = lockName
    // The entry's name stands at the left.
    lock.x = entry.width / 2 - 70
    lock.y = y
    entry.addChild(lock)
    lock.need(UnlockView).level = level
  }
}
