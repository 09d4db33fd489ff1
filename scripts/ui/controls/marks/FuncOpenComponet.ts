/*
 * Sizes a cover over a mode's tile and words the reason for the lock: first the level, then a
 * closing time that has passed, otherwise the opening time. setData keeps the mode's id, and a
 * later click looks the mode up again by it, so setData has to come first.
 */
import { ModeDataMgr } from '#common/tables/ModeDataMgr'
import { StringUtils } from '#common/texts/StringUtils'
import { words_ch } from '#common/texts/words_ch'
import { DateUtils } from '#common/time/DateUtils'
import { GameCore } from '#core/GameCore'
import type { Label, Sprite } from '#engine'
import { BaseComponent } from '#ui/controls/BaseComponent'

/** Covers a mode that is not open, and says why. */
export class FuncOpenComponet extends BaseComponent {
  levelLimit!: Label
  mask!: Sprite
  private modeId = 0

  setData(modeId: number, width: number, height: number): void {
    this.modeId = modeId
    this.levelLimit.node.width = width
    for (const node of [this.mask.node, this.node]) Object.assign(node, { width, height })
    if (width < 300) Object.assign(this.levelLimit, { size: 20, lineHeight: 28 })
    const mode = ModeDataMgr.getModeByid(modeId)
    // An unknown mode leaves the cover resized but its text as it was.
    if (!mode) return
    const level = mode.LevelReq ?? 0
    if (GameCore.myUserData.level < level) {
      this.levelLimit.text = StringUtils.Format(words_ch.lockLevelReqMode, level)
      return
    }
    // Server time is in seconds and dates count milliseconds, hence the factor. A date that
    // converts to NaN makes this false.
    const isOver = GameCore.serverTimeStamp * 1000 > +DateUtils.stringFormatToDate(mode.CloseTime ?? '')
    this.levelLimit.text = isOver ? words_ch.closeFunction : this.openingText
  }

  private get openingText(): string {
    return StringUtils.Format(words_ch.openFunction, ModeDataMgr.getModeByid(this.modeId)?.OpenTime ?? '')
  }

  setPositon(x: number, y: number): void {
    Object.assign(this.mask.node, { x, y })
  }

  /** Tells the day on which the mode opens; one that only waits for the player's level has none. */
  onClick(): void {
    const mode = ModeDataMgr.getModeByid(this.modeId)
    if (!mode) return
    // Without a day, the click repeats the text on the cover.
    const hasDay = mode.OpenTime && mode.OpenTime !== ModeDataMgr.SINCE_EVER
    GameCore.addActionInfo(hasDay ? this.openingText : this.levelLimit.text)
  }
}
