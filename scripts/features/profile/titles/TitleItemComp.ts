import { DateUtils } from '#common/DateUtils'
import type { TitleConfRow } from '#common/tables'
import { words_ch } from '#common/words_ch'
import { GameCore } from '#core/GameCore'
import { Component, hex, type Label, type Node, register, type Sprite } from '#engine'
import type { gamedef } from '#schema/messages'
import { getTitleIconPath } from '#ui/view/paths'

const ink = { owned: hex('#A2AFC8'), missing: hex('#cccccc') }
const shade = 0x8890b0

/** A title as a statue in its niche, which is dark until somebody has it. */
export class TitleItemComp extends Component {
  niche!: Sprite
  statue!: Sprite
  picture!: Sprite
  source!: Label
  since!: Label
  countdown!: Label
  usingMark!: Node
  titleId = 0
  private owned: gamedef.Title | null = null
  private isSelected = false

  show({ Id, SourceDesc }: TitleConfRow, owned: gamedef.Title | null, isUsing: boolean): void {
    this.titleId = Id
    this.owned = owned
    this.statue.picture = `title_statue/${Id}`
    this.picture.picture = getTitleIconPath(Id)
    this.statue.grey = this.picture.grey = !owned
    this.statue.color = owned ? 0xffffff : shade
    this.source.text = SourceDesc ?? ''
    this.source.color = owned ? ink.owned : ink.missing
    this.since.text = owned ? words_ch.getTime_desc + DateUtils.formatDateStringYMD(owned.create_time) : ''
    this.usingMark.active = isUsing
    this.drawNiche()
    this.onTick()
  }

  set selected(selected: boolean) {
    this.isSelected = selected
    this.drawNiche()
  }

  private drawNiche(): void {
    const lit = this.owned ? 'lit' : 'dark'
    this.niche.picture = `profile/niche_${this.isSelected ? 'chosen' : lit}`
  }

  onTick(): void {
    const left = (this.owned?.expire_time || 0) - GameCore.serverTimeStamp
    this.countdown.text = left > 0 ? DateUtils.timeRemainDesc(left) : ''
  }
}
register('TitleItemComp', TitleItemComp)
