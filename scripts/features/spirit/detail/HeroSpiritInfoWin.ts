/*
 * Looks up the kind of one owned spirit and fills picture, name and battle spells once, when the
 * window is shown. No event is heard, so later changes of the spirit do not appear until show runs
 * again.
 */
import { HeroSpiritDataMgr } from '#common/tables/HeroSpiritDataMgr'
import { UserDataMgr } from '#core/player/UserDataMgr'
import type { Label, RichText } from '#engine'
import { gameconf } from '#schema/messages'
import { describeSpell } from '#ui/describe/describeSpell'
import type { RuntimeImg } from '#ui/runtime/RuntimeImg'
import { BaseWindow } from '#ui/windows/BaseWindow'

const { HeroSpiritSpellTypeGame } = gameconf.HeroSpiritSpellType

/** The spirit that goes along, and how he helps in battle. */
export class HeroSpiritInfoWin extends BaseWindow {
  override updateCurrency = false
  spiritImg!: RuntimeImg
  spiritNameLabel!: Label
  spellDesc!: RichText

  override show(spiritId: number): void {
    super.show()
    const { spiritData } = UserDataMgr
    // From the player's spirit to its kind, and from there to the table. If either is missing the
    // name is empty and the picture is left alone.
    const kind = HeroSpiritDataMgr.getHeroSpiritData(spiritData.getSpiritTmplIdById(spiritId))
    if (kind) this.spiritImg.loadSpiritBig(kind.Id, true)
    this.spiritNameLabel.text = kind?.Name ?? ''
    // Asks for the battle spells alone, turns each step into its GameSpellId and joins the
    // descriptions without anything between them.
    this.spellDesc.text = spiritData
      .getSpiritSpells(spiritId, HeroSpiritSpellTypeGame)
      .map(id => describeSpell(HeroSpiritDataMgr.getSpiritSpellData(id)?.GameSpellId ?? 0))
      .join('')
  }
}

declare module '#ui/windows/WindowKeys' {
  interface WindowArgs {
    'adventure/prefabs/herospirit/heroSpiritInfoWin': Parameters<HeroSpiritInfoWin['show']>
  }
}
