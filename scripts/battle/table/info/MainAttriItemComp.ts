/*
 * Shows sign, title and effect of a hero's main attribute in an item that can be unfolded. Setting
 * heroData fills it, and both setters end in updateOpenHeight, so the height follows text and fold
 * alike.
 */
import type { HeroItemRecord } from '#common/tables/HeroDataMgr'
import { SpellDataMgr } from '#common/tables/SpellDataMgr'
import { word } from '#common/texts/words_ch'
import { Component, type Label, type RichText, type Sprite } from '#engine'

const closedHeight = 47
const headHeight = 70

/** What the main attribute of the player's hero does for him. */
export class MainAttriItemComp extends Component {
  icon_mainAttri!: Sprite
  lb_prompt!: Label
  lb_desc!: RichText
  private open = false

  set heroData(hero: Pick<HeroItemRecord, 'MainStat' | 'MainStatSpellId'> | null) {
    // No hero, or one without MainStat, counts as -1 and hides the item; 0 is a real attribute and
    // is shown.
    const { MainStat: stat = -1, MainStatSpellId: spellId = 0 } = hero ?? {}
    this.node.active = stat >= 0
    if (stat < 0) return
    this.icon_mainAttri.picture = `battle/battlingInfo/attri_${stat}`
    this.lb_prompt.text = word(`mainAttri_prompt_${stat}`) ?? ''
    this.lb_desc.text = SpellDataMgr.getSpellPromptData(spellId)?.Desc ?? ''
    this.updateOpenHeight()
  }

  get isOpen(): boolean {
    return this.open
  }
  set isOpen(open: boolean) {
    this.open = open
    this.updateOpenHeight()
  }

  private updateOpenHeight(): void {
    const { open } = this
    this.lb_desc.node.active = open
    // An effect text 52 high makes the open item 122 high.
    this.node.height = open ? this.lb_desc.node.height + headHeight : closedHeight
  }
}
