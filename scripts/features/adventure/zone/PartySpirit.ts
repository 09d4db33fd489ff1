/*
 * Setting `mapId` looks up the spirit of the map's active run and shows its picture, border, name
 * and level, and `spiritId` keeps the result for the click that opens the info window.
 */
import { HeroSpiritDataMgr } from '#common/tables/HeroSpiritDataMgr'
import { words_ch } from '#common/texts/words_ch'
import { UserDataMgr } from '#core/player/UserDataMgr'
import { Component, type Label, type Sprite } from '#engine'
import type { RuntimeImg } from '#ui/runtime/RuntimeImg'
import { WinMgr } from '#ui/windows/WinMgr'

/** The spirit that leads the party on a map. */
export class PartySpirit extends Component {
  spiritImg!: RuntimeImg
  border!: Sprite
  nameLabel!: Label
  levelLabel!: Label
  spiritId = 0

  override onLoad(): void {
    this.node.on('click', this.clickSpirit, this)
  }

  set mapId(mapId: number) {
    // A gap anywhere along this chain gives id 0.
    this.spiritId = UserDataMgr.wsqzData.getMapInfo(mapId)?.active_info?.hero_spirit?.spirit_id ?? 0
    const spirit = UserDataMgr.spiritData.getSpiritById(this.spiritId)
    const row = HeroSpiritDataMgr.getHeroSpiritData(spirit?.hero_spirit_id ?? 0)
    // Without a table row the node is hidden, and the return below leaves the former picture and
    // texts as they were.
    this.node.active = row !== undefined
    if (!spirit || !row) return
    this.spiritImg.loadSpiritBig(row.Id)
    this.border.picture = `kit/quality_${row.Rare}`
    this.nameLabel.text = row.Name
    this.levelLabel.text = words_ch.herospirit + spirit.level
  }

  private clickSpirit(): void {
    if (UserDataMgr.spiritData.hasSpirit(this.spiritId)) {
      WinMgr.showWin(WinMgr.HeroSpiritInfoWin, WinMgr.None, this.spiritId)
    }
  }
}
