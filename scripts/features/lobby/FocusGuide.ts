import { LocalDataMgr } from '#common/LocalDataMgr'
import { AudioMgr } from '#core/AudioMgr'
import { GameCore } from '#core/GameCore'
import { UserDataMgr } from '#core/UserDataMgr'
import { Component, type Node } from '#engine'
import { QuestDataMgr } from '#features/quest/data/QuestDataMgr'
import { FocusMark } from '#ui/scene/FocusMark'
import { WinMgr } from '#ui/windows/WinMgr'

const seen = (key: string) => LocalDataMgr.getStorageValue(key, true) === 1

/** Points newcomers at what they should do next. One mark, moved from place to place. */
export class FocusGuide extends Component {
  newbeeNode!: Node
  newBeegiftNode!: Node
  entryNormalNode!: Node
  /** The hint to try two against two is on the normal match. */
  private isIn2v2Guide = false
  private readonly mark = new FocusMark()

  override onLoad(): void {
    this.newbeeNode.on('click', this.newbieWindowOpened, this)
  }

  checkFocusGuide(): void {
    if (WinMgr.hasPopup) return
    const { level } = GameCore.myUserData
    this.newBeegiftNode.active = false
    if (!seen(LocalDataMgr.guide_xslc) || level < 5) this.mark.pointAt(this.newbeeNode)
    else if (UserDataMgr.questData.questIsComplete(QuestDataMgr.Enze_id)) {
      this.newBeegiftNode.active = true
      this.mark.pointAt(this.newBeegiftNode)
      this.mark.say('guide_enze1', this.newBeegiftNode, -48, 120)
    } else if (level < 8) {
      this.mark.pointAt(this.entryNormalNode)
      this.mark.silence()
    } else if (level > 9 && !seen(LocalDataMgr.guide_2v2)) {
      this.isIn2v2Guide = true
      this.mark.pointAt(this.entryNormalNode)
      this.mark.say('guide_2v2', this.entryNormalNode, -770, 0)
    }
  }

  private newbieWindowOpened(): void {
    if (seen(LocalDataMgr.guide_xslc)) return
    this.mark.clear()
    LocalDataMgr.setStrogeValueByKey(LocalDataMgr.guide_xslc, 1, true)
  }

  finish2v2Guide(): void {
    if (!this.isIn2v2Guide) return
    this.isIn2v2Guide = false
    LocalDataMgr.setStrogeValueByKey(LocalDataMgr.guide_2v2, 1, true)
    this.clearFocusGuide()
  }

  clearFocusGuide(): void {
    if (this.mark.speaks) AudioMgr.inst.stopEffect()
    this.mark.clear()
  }
}
