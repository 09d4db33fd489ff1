import { GameCore } from '#core/GameCore'
import { UserDataMgr } from '#core/player/UserDataMgr'
import { Component } from '#engine'
import type { BattleInfo } from './BattleInfo'

/** Brings the skills of both heroes down and up again, for players who want them on their table. */
export class SkillsButton extends Component {
  info!: BattleInfo

  override onLoad(): void {
    this.node.on('click', () => this.info.updateHeroSpellViewVisible(!this.info.heroSpellView.node.active))
    GameCore.on(GameCore.UPDATE_SETTING, this.followSetting, this)
    this.followSetting()
  }

  private followSetting(): void {
    const isWanted = UserDataMgr.settingData.openSpellView > 0
    this.node.active = isWanted
    if (!isWanted) this.info.updateHeroSpellViewVisible(false)
  }
}
