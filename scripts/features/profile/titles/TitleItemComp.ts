/*
 * Draws one title of the list: statue, picture, source, date and time left. The owner has to set
 * titleData before titleId, because setting the id redraws with the data at hand. A later change
 * of titleData shows only after updateView, while selection and the mark of use take effect at
 * once. The countdown moves when the owner calls onTick.
 */
import { GameStyles } from '#common/GameStyles'
import { UserConfMgr } from '#common/tables/UserConfMgr'
import { words_ch } from '#common/texts/words_ch'
import { DateUtils } from '#common/time/DateUtils'
import { GameCore } from '#core/GameCore'
import { Component, hex, type Label, type Node, type Sprite } from '#engine'
import type { gamedef } from '#schema/messages'
import { getTitleIconPath } from '#ui/describe/paths'

const ink = { owned: hex(GameStyles.hex_text_blue_l), missing: hex(GameStyles.hex_text_gray2) }
const missingColor = 0x8890b0

/** A title as a statue in its niche, which is dark until somebody has it. */
export class TitleItemComp extends Component {
  niche!: Sprite
  statue!: Sprite
  picture!: Sprite
  source!: Label
  since!: Label
  countdown!: Label
  usingMark!: Node
  /** The title as somebody has it. */
  titleData: gamedef.Title | null = null
  private id = 0
  private isSelected = false

  get titleId(): number {
    return this.id
  }
  set titleId(id: number) {
    this.id = id
    this.statue.picture = `title_statue/${id}`
    this.picture.picture = getTitleIconPath(id)
    this.updateView()
  }

  set isUsing(isUsing: boolean) {
    this.usingMark.active = isUsing
  }

  /**
   * Only the niche depends on the selection, so the rest is not drawn again.
   */
  set selected(selected: boolean) {
    this.isSelected = selected
    this.drawNiche()
  }

  updateView(): void {
    const { titleData } = this
    this.statue.grey = this.picture.grey = !titleData
    this.statue.color = titleData ? 0xffffff : missingColor
    // An id without a row in the table leaves the source empty.
    this.source.text = UserConfMgr.getTitleById(this.id)?.SourceDesc ?? ''
    this.source.color = titleData ? ink.owned : ink.missing
    // On phones the day alone fits into a line.
    const caption = GameCore.isNative ? '' : words_ch.getTime_desc
    this.since.text = titleData ? caption + DateUtils.formatDateStringYMD(titleData.create_time) : ''
    this.drawNiche()
    this.onTick()
  }

  private drawNiche(): void {
    const lit = this.titleData ? 'lit' : 'dark'
    // Selection wins over ownership: a chosen title that nobody has still gets niche_chosen, and
    // niche_dark returns when it is left.
    this.niche.picture = `profile/niche_${this.isSelected ? 'chosen' : lit}`
  }

  onTick(): void {
    // A missing title or an expire_time of 0 makes this negative, so no countdown appears. With
    // 1000 against a server time of 940, 60 are left; at 1000 the text is emptied.
    const left = (this.titleData?.expire_time || 0) - GameCore.serverTimeStamp
    this.countdown.text = left > 0 ? DateUtils.timeRemainDesc(left) : ''
  }
}
