import { GameStyles } from '#common/GameStyles'
import { UserConfMgr } from '#common/tables/UserConfMgr'
import { GameCore } from '#core/GameCore'
import { Button, Component, Label, type Node, opacity, Sprite, sprite } from '#engine'
import { WarningComponent } from '#ui/controls/marks/WarningComponent'
import { createPrefabNode } from '#ui/prefabs/createPrefabNode'
import { UnlockView } from '#ui/scene/UnlockView'

const lockName = 'lockView'
const nightName = 'night'
/** What an entry says below its name. */
const subName = 'sub'
/** From the lower edge of an entry to the middle of its lock, at least: one plate is low. */
const lockMargin = 26

/** The entry's own picture in the blue of the night. */
function night(entry: Node): Node {
  const { picture } = entry.need(Sprite)
  return opacity(
    nightName,
    { value: 130 },
    sprite('blue', { picture, w: entry.width, h: entry.height, color: 0x3a52a8 }),
  ).node
}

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
    const level = UserConfMgr.getFunctionOpenById(functionId)?.LevelOpen ?? 0
    const isLocked = level > GameCore.myUserData.level
    const button = entry.need(Button)
    button.greyWhenOff = false
    button.interactable = !isLocked
    const warning = entry.get(WarningComponent)
    if (warning) warning.isMuted = isLocked
    entry.need(Sprite).color = isLocked ? GameStyles.color_mask : GameStyles.color_white_pure
    if (!isLocked) {
      this.clearLockView(entry)
      return
    }
    if (!entry.child(nightName)) entry.addChild(night(entry), 0)
    const lock = entry.child(lockName) ?? createPrefabNode('prefabs/common/unlockView')
    if (!lock) return
    lock.name = lockName
    lock.y = y
    entry.addChild(lock)
    const view = lock.need(UnlockView)
    view.level = level
    view.lockNode.y = Math.max(0, lockMargin - entry.height / 2 - y)
    this.replaceSub(entry, view.lockNode)
    // The whole entry answers a tap.
    lock.hits = (x, y) => entry.contains(x, y + lock.y)
    lock.on('touch-end', view.tellReason, view)
  }

  /** Both lines are too long to stand side by side in small windows. */
  private replaceSub(entry: Node, lock: Node): void {
    const sub = entry.child(subName)
    if (!sub?.get(Label)?.text) return
    sub.active = false
    lock.x = sub.x
    lock.y = sub.y - lock.parent!.y
  }

  private clearLockView(entry: Node): void {
    for (const part of [lockName, nightName]) entry.child(part)?.destroy()
    const sub = entry.child(subName)
    if (sub) sub.active = true
  }
}
