/*
 * Fills a row with a voice line and plays it. setData writes the texts, fits the height and
 * listens to GameCore for the names of recordings; startDub locks the button and hands the row's
 * name to AudioMgr. The button is freed when another recording starts or DUBAUDIO_COMPETE names
 * this one.
 */
import type { HeroDubbingRow } from '#common/tables/rows'
import { SpellDataMgr } from '#common/tables/SpellDataMgr'
import { word } from '#common/texts/words_ch'
import { AudioMgr } from '#core/AudioMgr'
import { GameCore } from '#core/GameCore'
import { Button, Component, type Label, type Sprite } from '#engine'

/** Room for the button beside the text. */
const buttonWidth = 124

/** One voice line, and the button that plays it. */
export class DubItemView extends Component {
  titleLabel!: Label
  lineLabel!: Label
  dubSp!: Sprite
  private _data: HeroDubbingRow | null = null

  setData(row: HeroDubbingRow, spellId = 0, width = 0): void {
    this._data = row
    if (width) {
      this.node.width = width
      this.lineLabel.maxWidth = width - buttonWidth
      this.dubSp.node.x = width - 52
    }
    const spell = spellId ? `  ${SpellDataMgr.getSpellPromptData(spellId)?.Name ?? ''}` : ''
    this.titleLabel.text = (word(`dubtype_${row.type}`) ?? '') + spell
    this.lineLabel.text = row.line ?? ''
    const { node } = this.lineLabel
    // Measured after the text is set. A text 40 high at y -50 makes the row 10 + 40 + 50 = 100
    // high.
    this.node.height = 10 + node.height - node.y
    this.isPlayable = !!row.isExist
    if (!row.isExist) return
    GameCore.on(GameCore.DUBAUDIO_START, name => this.onVoice(name !== row.Name), this)
    GameCore.on(GameCore.DUBAUDIO_COMPETE, name => this.onVoice(name === row.Name), this)
  }

  /**
   * It can only unlock: false leaves the button as it is, so the start of this row's own voice
   * doesn't free it.
   */
  private onVoice(isFree: boolean): void {
    if (isFree) this.isPlayable = true
  }

  private set isPlayable(playable: boolean) {
    this.dubSp.grey = !playable
    this.dubSp.node.need(Button).interactable = playable
  }

  startDub(): void {
    const name = this._data?.Name
    if (!name) return
    this.isPlayable = false
    AudioMgr.inst.playDub(name, null, true)
  }
}
