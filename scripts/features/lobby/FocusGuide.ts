import { LocalDataMgr } from '#common/device/LocalDataMgr'
import { FunctionId } from '#common/GameEnum'
import { RecruitDataMgr } from '#common/tables/RecruitDataMgr'
import { AudioMgr } from '#core/AudioMgr'
import { GameCore } from '#core/GameCore'
import { UserDataMgr } from '#core/player/UserDataMgr'
import { Component, type Node } from '#engine'
import { QuestDataMgr } from '#features/quest/data/QuestDataMgr'
import { gameconf } from '#schema/messages'
import type { WarningComponent } from '#ui/controls/marks/WarningComponent'
import { FocusMark } from '#ui/scene/FocusMark'
import { WinMgr } from '#ui/windows/WinMgr'
import { markToday } from './dotsOfToday'

/** Below this level newcomers are shown one place at a time, and no red dots. */
const levelWithDots = 6

const seen = (key: string) => LocalDataMgr.getStorageValue(key, true) === 1

/** Points newcomers at what they should do next. One mark, moved from place to place. */
export class FocusGuide extends Component {
  newbeeNode!: Node
  newBeegiftNode!: Node
  entryNormalNode!: Node
  recruitNode!: Node
  /** All that call the player from the lobby, but for the newcomers' own. */
  dots: WarningComponent[] = []
  /** The hint to try two against two is on the normal match. */
  private isIn2v2Guide = false
  private readonly mark = new FocusMark()

  override onLoad(): void {
    this.newbeeNode.on('click', this.newbieWindowOpened, this)
    this.recruitNode.on('click', this.recruitOpened, this)
  }

  checkFocusGuide(): void {
    const { level } = GameCore.myUserData
    for (const dot of this.dots) dot.isWaiting = level < levelWithDots
    markToday(this.dots)
    if (WinMgr.hasPopup) return
    this.newBeegiftNode.active = false
    if (!seen(LocalDataMgr.guide_xslc) || level < 5) this.pointAtPicture(this.newbeeNode)
    else if (UserDataMgr.questData.questIsComplete(QuestDataMgr.Enze_id)) {
      this.newBeegiftNode.active = true
      this.pointAtPicture(this.newBeegiftNode)
      this.mark.say('guide_enze1', this.newBeegiftNode, -48, 120)
    } else if (level < 8) {
      this.mark.pointAt(this.hasUnusedTickets ? this.recruitNode : this.entryNormalNode)
      this.mark.silence()
    } else if (level > 9 && !seen(LocalDataMgr.guide_2v2)) {
      this.isIn2v2Guide = true
      this.mark.pointAt(this.entryNormalNode)
      this.mark.say('guide_2v2', this.entryNormalNode, -102, 120)
    }
  }

  /** Round the picture of a button, and behind its name. */
  private pointAtPicture(button: Node): void {
    this.mark.pointAt(button, { y: 12, scale: 0.8 }, 0)
  }

  /** The first tickets came before the player could draw, so nothing has told him of them yet. */
  private get hasUnusedTickets(): boolean {
    if (seen(LocalDataMgr.guide_recruit) || !UserDataMgr.instance.checkIsFunctionOpen(FunctionId.RECRUITMENT))
      return false
    const ticket = RecruitDataMgr.getRecruitParam(gameconf.RecruitCategoryType.RCTHero, gameconf.RecruitType.RTOne)
    return !!ticket && UserDataMgr.getItemCount(ticket.ReqItemId ?? 0) >= (ticket.ReqItemCount ?? 0)
  }

  private recruitOpened(): void {
    if (!this.hasUnusedTickets) return
    this.mark.clear()
    LocalDataMgr.setStrogeValueByKey(LocalDataMgr.guide_recruit, 1, true)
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
