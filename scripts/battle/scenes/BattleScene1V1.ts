import { sceneMethods } from '#battle/notices/sceneMethods'
import type { HeroCardComp } from '#battle/seats/hero/HeroCardComp'
import { BattleMgr } from '#battle/state/BattleMgr'
import type { MainAttriView } from '#battle/table/info/MainAttriView'
import { GameCore } from '#core/GameCore'
import { UserDataMgr } from '#core/player/UserDataMgr'
import { hearNotices } from '#core/server/Notices'
import type { Align } from '#engine'
import { ProtoBufId } from '#network/ProtoBufId'
import { gameconf } from '#schema/messages'
import { BattleSceneBase } from './BattleSceneBase'
import type { DuelCardArea } from './duel/DuelCardArea'

/** Played cards have so much room in the middle of the table, or they would cover the last pair of a duel. */
const besideDuels = 580

/** The table of two players. */
export class BattleScene1V1 extends BattleSceneBase {
  heroEnemy!: HeroCardComp
  duelArea!: DuelCardArea
  /** Stretches the row of played cards between the piles. */
  stackPlace!: Align
  myAttriView: MainAttriView | null = null

  override onLoad(): void {
    super.onLoad()
    GameCore.on(GameCore.UPDATE_SETTING, this.onUpdateSetting, this)
  }

  protected override initEvents(): void {
    super.initEvents()
    const notices = {
      [ProtoBufId.LOGICMSG_CNOTIFYROLES]: () => this.takeSeats(),
      [ProtoBufId.LOGICMSG_CNOTIFYGAMEDATA]: () => this.openDuels(),
    }
    hearNotices(notices, this, sceneMethods)
  }

  private takeSeats(): void {
    for (const role of BattleMgr.roles) {
      if (role.isSelf) this.bindOwnSeat(role)
      else this.heroEnemy.roleId = role.id
    }
  }

  /** Where turns go by seat there are no duels. */
  private openDuels(): void {
    this.duelArea.node.active = !BattleMgr.isDuijue
    const zone = BattleMgr.getZoneByType(gameconf.CardZoneType.CZTDuel)
    if (!zone || BattleMgr.isDuijue) return
    this.duelArea.initZoneEvent(zone.id)
    this.stackPlace.enabled = false
    this.stackPlace.node.width = besideDuels
  }

  override handleSetHeroFinish(): void {
    super.handleSetHeroFinish()
    this.onUpdateSetting()
  }

  private onUpdateSetting(): void {
    if (this.myAttriView) this.myAttriView.active = UserDataMgr.settingData.openMainAttriView > 0
  }
}
