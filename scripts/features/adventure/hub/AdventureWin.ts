/*
 * Shows the hub of the adventure and leads to its four places. Data notices and every enabling run
 * redraw, which sets the lock, the running campaign and the countdown of the treasury. The
 * countdown is also refreshed by a tick each second, through the same onTick. The click methods
 * only open the next window, while closing this one leaves for the lobby.
 */
import { UserConfMgr } from '#common/tables/UserConfMgr'
import { WSQZDataMgr } from '#common/tables/WSQZDataMgr'
import { openingText } from '#common/texts/openingText'
import { StringUtils } from '#common/texts/StringUtils'
import { words_ch } from '#common/texts/words_ch'
import { DateUtils } from '#common/time/DateUtils'
import { GameCore } from '#core/GameCore'
import { UserDataMgr } from '#core/player/UserDataMgr'
import type { Label, Node, Touch } from '#engine'
import { BaseWindow } from '#ui/windows/BaseWindow'
import { WinMgr } from '#ui/windows/WinMgr'
import type { HubPlace } from './HubPlace'

/** From here every adventure begins: the lands, the spirits, their voyages and the treasury. */
export class AdventureWin extends BaseWindow {
  override isFullScreen = true
  override black = 'popup/bg_adventure'
  override hideBanner = true
  override openingSound = 'ui_match'
  wsqzSpine!: HubPlace
  yldSpine!: HubPlace
  ylyzSpine!: HubPlace
  bkSpine!: HubPlace
  /** What runs in the lands. */
  mapLabel!: Label
  statusLabel!: Label
  bkStatuText!: Label
  levelReqNode!: Node
  levelReqLabel!: Label

  override show(): void {
    super.show()
    GameCore.on(GameCore.SECOND_TICK, this.onTick, this)
    this.redrawOn(GameCore.NOTIFY_WSQZ_UPDATE_MAPINFO, GameCore.NOTIFY_UPDATE_EXP)
  }

  override start(): void {
    // yldSpine is missing here because updateLock chooses between its locked and its open look.
    for (const place of [this.wsqzSpine, this.ylyzSpine, this.bkSpine]) place.play('animation')
  }

  override onEnable(): void {
    super.onEnable()
    this.redraw()
  }

  protected override redraw(): void {
    this.updateLock()
    this.updateCampaign()
    this.onTick()
  }

  private updateLock(): void {
    const level = UserConfMgr.getFunctionOpenLevel(UserConfMgr.ADVENTURE_FUNC_ID)
    // Reaching the level is enough: with 20 required, a player of level 20 gets in and one of
    // level 19 does not.
    const isLocked = level > GameCore.myUserData.level
    this.levelReqNode.active = isLocked
    this.yldSpine.play(isLocked ? 'lock' : 'animation')
    this.levelReqLabel.text = openingText(level)
  }

  private updateCampaign(): void {
    // If several maps are active, the first in the order of the collection is named. With none the
    // lookup uses 0, and both labels are emptied when no map is found.
    const [running] = [...UserDataMgr.wsqzData.mapInfo.values()].filter(({ active_info }) => active_info)
    const map = WSQZDataMgr.getMapData(running?.base_data?.map_id ?? 0)
    this.mapLabel.text = map ? `${WSQZDataMgr.getLandData(map.LandId)!.Name} · ${map.Name}` : ''
    this.statusLabel.text = map ? words_ch.wsqz_zone_statu_1 : ''
  }

  onTick(): void {
    // Ticks keep coming while the window is out of sight; onEnable redraws when it returns.
    if (!this.node.shown) return
    const { treasuryData } = UserDataMgr.spiritData
    // Gathering needs a spirit on guard and a limit not yet reached; otherwise the countdown is
    // cleared.
    const isGathering = !!treasuryData?.spirit_id && !treasuryData.is_reach_reward_accum_time
    this.bkStatuText.node.active = isGathering
    if (!treasuryData || !isGathering) {
      this.bkStatuText.text = ''
      return
    }
    const { max_reward_accum_time: most, last_get_reward_time: since } = treasuryData
    // With a limit of 28800, a last reward at 1000 and a server time of 4600, 25200 remain. Past
    // the limit it holds at 0 and does not go negative.
    const left = Math.max(0, most - (GameCore.serverTimeStamp - since))
    const text = DateUtils.countdownFormatToDate(left)
    this.bkStatuText.text = StringUtils.Format(words_ch.treasuryGuardCountdown_label, text)
  }

  clickWsqz(): void {
    WinMgr.showWin(WinMgr.LandWin, WinMgr.Hide)
  }

  clickHeroSpirit(): void {
    WinMgr.showWin(WinMgr.HeroSpiritListWin, WinMgr.Hide)
  }

  clickYuanzheng(): void {
    WinMgr.showWin(WinMgr.ExpeditionWin, WinMgr.Hide)
  }

  clickBaoku(): void {
    WinMgr.showWin(WinMgr.TreasuryWin, WinMgr.Hide)
  }

  override onClose(touch?: Touch): void {
    super.onClose(touch)
    GameCore.gotoLobby()
  }
}

declare module '#ui/windows/WindowKeys' {
  interface WindowArgs {
    'adventure/prefabs/adventureWin': Parameters<AdventureWin['show']>
  }
}
