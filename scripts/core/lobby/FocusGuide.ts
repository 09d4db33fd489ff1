/*
 * Decides from level, finished quest and stored flags which lobby node a newcomer should press,
 * and moves one animated mark there, at times with a speech bubble. checkFocusGuide picks the
 * place; the opened newbie window and the finished 2v2 hint write their flags to local storage,
 * which the next check reads through seen.
 */
import { LocalDataMgr } from '#common/LocalDataMgr'
import { Component, Node, Skeleton } from '#engine'
import { QuestDataMgr } from '#features/quest/data/QuestDataMgr'
import { createPrefabNode } from '#ui/windows/createPrefabNode'
import { WinMgr } from '#ui/windows/WinMgr'
import { AudioMgr } from '../AudioMgr'
import { GameCore } from '../GameCore'
import { UserDataMgr } from '../UserDataMgr'

/** The bubble belongs to the tutorial, which the lobby does without where it is not loaded. */
interface Hint extends Component {
  setData(words: string): void
}

/**
 * Both flags are stored as the number 1; the strict comparison takes anything else as not seen.
 */
const seen = (key: string) => LocalDataMgr.getStorageValue(key, true) === 1

/** Points newcomers at what they should do next. One mark, moved from place to place. */
export class FocusGuide extends Component {
  newbeeNode!: Node
  newBeegiftNode!: Node
  entryNormalNode!: Node
  /** The hint to try two against two is on the normal match. */
  private isIn2v2Guide = false
  private mark: Node | null = null
  private bubble: Node | null = null

  /**
   * The first branch that fits wins, so order matters. With guide_xslc seen and the quest not
   * complete, level 6 gets the mark on the normal match without a bubble, and level 10 gets the
   * 2v2 hint until guide_2v2 is stored.
   */
  checkFocusGuide(): void {
    if (WinMgr.hasPopup) return
    const { level } = GameCore.myUserData
    this.newBeegiftNode.active = false
    if (!seen(LocalDataMgr.guide_xslc) || level < 5) this.pointAt(this.newbeeNode)
    else if (UserDataMgr.questData.questIsComplete(QuestDataMgr.Enze_id)) {
      this.newBeegiftNode.active = true
      this.pointAt(this.newBeegiftNode)
      this.hint(this.newBeegiftNode, 'guide_enze1', -48)
    } else if (level < 8) {
      this.pointAt(this.entryNormalNode)
      this.removeBubble()
    } else if (level > 9 && !seen(LocalDataMgr.guide_2v2)) {
      this.isIn2v2Guide = true
      this.pointAt(this.entryNormalNode)
      this.hint(this.entryNormalNode, 'guide_2v2', -102)
    }
  }

  private pointAt(place: Node): void {
    // The mark hangs under a lobby node and may have been destroyed since; a dead one is replaced.
    if (!this.mark?.alive) {
      this.mark = new Node('focus')
      this.mark.add(Skeleton, { path: 'UI/ydts/ydts' }).play('animation', { loop: true })
    }
    place.addChild(this.mark)
  }

  private hint(place: Node, words: string, x: number): void {
    // Repeated checks must not stack bubbles.
    if (this.bubble) return
    this.bubble = createPrefabNode('prefabs/win/guide/guideOperateDialogView')
    if (!this.bubble) return
    place.addChild(this.bubble)
    this.bubble.x = x
    this.bubble.y = 120
    const hint = this.bubble.getNamed('GuideOperateDialogView') as Hint | null
    hint?.setData(words)
  }

  private removeBubble(): void {
    this.bubble?.destroy()
    this.bubble = null
  }

  newbieWindowOpened(): void {
    if (seen(LocalDataMgr.guide_xslc)) return
    this.removeMark()
    LocalDataMgr.setStrogeValueByKey(LocalDataMgr.guide_xslc, 1, true)
  }

  finish2v2Guide(): void {
    // Without this guard, any call would store the hint as seen before it was ever shown.
    if (!this.isIn2v2Guide) return
    this.isIn2v2Guide = false
    LocalDataMgr.setStrogeValueByKey(LocalDataMgr.guide_2v2, 1, true)
    this.clearFocusGuide()
  }

  clearFocusGuide(): void {
    // Must come before removeBubble, which sets the field to null.
    if (this.bubble) AudioMgr.inst.stopEffect()
    this.removeBubble()
    this.removeMark()
  }

  private removeMark(): void {
    this.mark?.destroy()
    this.mark = null
  }
}
