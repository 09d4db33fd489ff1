/*
 * Runs the treasury window: who guards it, for how long, what he has gathered, and the choice of
 * another guard. What is drawn comes from the player's treasury data and two local states, whether
 * a choice is open and who is picked in it. Server news and clicks lead to redraw, while a tick
 * each second leads only to drawTime. Clicks that concern the server just send a request; the
 * guard and the rewards on show change when new data have come in.
 */
import { HeroSpiritDataMgr } from '#common/tables/HeroSpiritDataMgr'
import { ItemDataMgr } from '#common/tables/ItemDataMgr'
import { words_ch } from '#common/texts/words_ch'
import { DateUtils } from '#common/time/DateUtils'
import { GameCore } from '#core/GameCore'
import { UserDataMgr } from '#core/player/UserDataMgr'
import { type Label, type Layout, type Node, richText, type Sprite } from '#engine'
import type { SpiritPicker } from '#features/spirit/picker/SpiritPicker'
import type { HeroSpiritHeadItem } from '#features/spirit/tiles/HeroSpiritHeadItem'
import { WebSocketMgr } from '#network/WebSocketMgr'
import { gameconf, gamedef } from '#schema/messages'
import type { CommonBtn } from '#ui/controls/buttons/CommonBtn'
import { createPrefabNode } from '#ui/prefabs/createPrefabNode'
import { createItem } from '#ui/prefabs/widgetFactories'
import type { RuntimeImg } from '#ui/runtime/RuntimeImg'
import { ItemComp } from '#ui/tiles/items/ItemComp'
import { BaseWindow } from '#ui/windows/BaseWindow'
import { WinMgr } from '#ui/windows/WinMgr'
import { previewsOf } from './previewsOf'
import { TreasuryPreviewItemComp } from './TreasuryPreviewItemComp'

const { HeroSpiritSpellTypeTreasury } = gameconf.HeroSpiritSpellType

/** The treasury: a spirit guards it, and gathers things there until the player takes them. */
export class TreasuryWin extends BaseWindow {
  override isFullScreen = true
  override hideBanner = true
  override black = 'popup/bg/bg/spriteFrame'
  bgImg!: RuntimeImg
  guardArt!: RuntimeImg
  guardingSpirit!: HeroSpiritHeadItem
  guardQuality!: Sprite
  guardName!: Label
  /** Signs on the guard for what a tap on him does: choose another one, or call him back. */
  switchIconNode!: Node
  cancelIconNode!: Node
  noSpiritPrompt!: Node
  guardTimeLabel!: Label
  guardStatuLabel!: Label
  countdownIcon!: Node
  timeUpNode!: Node
  dropContainer!: Layout
  mySpiritsNode!: Node
  picker!: SpiritPicker
  rewardPanel!: Node
  rewardContent!: Layout
  rewardBtn!: CommonBtn
  comfirmBtn!: CommonBtn
  spellContainer2!: Layout
  /** What the chosen one brings stands in it. */
  spellWell!: Node
  private isChoosing = false
  /**
   * Id of the player's spirit picked as the next guard; 0 means nobody.
   */
  private chosen = 0
  /**
   * The preview ids on show, joined by commas, so that drawTime can tell whether its rows are
   * still right.
   */
  private shownPreviews = ''

  override show(): void {
    const { NOTIFY_UPDATETREASURY, NOTIFY_UPDATESPIRIT, NOTIFY_DELETESPIRIT } = GameCore
    this.redrawOn(NOTIFY_UPDATETREASURY, NOTIFY_UPDATESPIRIT, NOTIFY_DELETESPIRIT)
    // The time runs on without any news from the server, so the tick has to move it between
    // redraws.
    GameCore.on(GameCore.SECOND_TICK, this.drawTime, this)
    super.show()
  }

  override init(): void {
    this.bgImg.load('popup/bg_treasury', true)
    // Set before the first redraw, which reads both: the guard's head bears no status sign and
    // does not go dark when he is not idle.
    this.guardingSpirit.statuVisible = false
    this.guardingSpirit.enableActive = false
    this.guardingSpirit.showAddIcon()
    // Both handlers are attached before picker.init, so that nothing it raises on the way is lost.
    // A new list drops the choice; the arrow makes sure that choose gets 0 and not what the event
    // brings along.
    this.picker.node.on('listed', () => this.choose(0), this)
    this.picker.node.on('picked', this.choose, this)
    this.picker.init()
    this.redraw()
  }

  /**
   * Until the server has told of the treasury an empty message stands in, so readers need no null
   * check, and isGuarded is false for it.
   */
  private get treasury(): gamedef.HeroSpiritTreasury {
    return UserDataMgr.spiritData.treasuryData ?? new gamedef.HeroSpiritTreasury()
  }

  private get isGuarded(): boolean {
    return this.treasury.spirit_id > 0
  }

  /** Since the last collection. */
  private get seconds(): number {
    const { last_get_reward_time, max_reward_accum_time, is_reach_reward_accum_time } = this.treasury
    // The server's flag decides, not a comparison here: once it is set, the time stays at the
    // maximum. Before that, a server time of 5000 and a last collection at 1400 give 3600.
    return is_reach_reward_accum_time ? max_reward_accum_time : GameCore.serverTimeStamp - last_get_reward_time
  }

  protected override redraw(): void {
    const { isGuarded, isChoosing, treasury } = this
    const { spirit_id, rewards, is_reach_reward_accum_time } = treasury
    // spirit_id names the player's own spirit, while the tables go by his template id, hence the
    // step in between.
    const kind = HeroSpiritDataMgr.getHeroSpiritData(UserDataMgr.spiritData.getSpiritTmplIdById(spirit_id))
    this.guardingSpirit.spiritId = spirit_id
    if (kind) this.guardArt.loadByHeroSpiritFullSkin(kind.Id)
    else this.guardArt.unLoad()
    this.guardQuality.picture = kind ? `base/quality/rare_${kind.Rare}` : ''
    this.guardName.text = kind?.Name ?? ''
    // With a guard exactly one of the two signs shows, depending on whether a choice is open;
    // without a guard neither does.
    this.switchIconNode.active = isGuarded && !isChoosing
    this.cancelIconNode.active = isGuarded && isChoosing
    this.noSpiritPrompt.active = !isGuarded
    this.countdownIcon.active = isGuarded
    this.timeUpNode.active = isGuarded && is_reach_reward_accum_time
    // Three cases: no guard, a guard who has nothing yet, and rewards, for which the text stays
    // empty because the tiles below show them.
    this.guardStatuLabel.text = !isGuarded
      ? words_ch.treasury_guard_nospirit
      : rewards.length
        ? ''
        : words_ch.treasury_guard_noreward
    this.rewardBtn.node.active = isGuarded
    // With a guard but no rewards the button can be seen but not pressed.
    this.rewardBtn.interactable = rewards.length > 0
    this.dropContainer.node.destroyChildren()
    for (const pack of isGuarded ? rewards : []) this.addDrop(pack)
    this.mySpiritsNode.active = isChoosing
    this.picker.redraw()
    // Marked after the picker's redraw, so that the mark lands on the list as it now stands.
    // chosen is read only here, so a choice dropped in the meantime is not marked again.
    this.picker.mark([this.chosen])
    this.drawTime()
  }

  private addDrop(pack: gameconf.ItemPack): void {
    const tile = createItem()?.need(ItemComp)
    if (!tile) return
    tile.enableTips = true
    tile.item = ItemDataMgr.createItemData(pack)
    this.dropContainer.node.addChild(tile.node)
  }

  /**
   * Runs each second and at the end of redraw. The time is written every time, but the rows are
   * rebuilt only when another set of previews is due, so the tiles are not destroyed and made
   * again each second.
   */
  private drawTime(): void {
    const { isGuarded, seconds } = this
    this.guardTimeLabel.text = isGuarded ? DateUtils.timeRemainDesc2(seconds) : ''
    const previews = isGuarded ? previewsOf(this.treasury.spirit_id, seconds) : []
    this.rewardPanel.active = previews.length > 0 && !this.isChoosing
    // Stands after the panel's visibility, which also depends on isChoosing and must change even
    // if the ids do not. No previews join to an empty text, the same as at the start, so an
    // unguarded treasury builds nothing.
    if (previews.join() === this.shownPreviews) return
    this.shownPreviews = previews.join()
    this.rewardContent.node.destroyChildren()
    for (const id of previews) {
      const row = createPrefabNode('adventure/prefabs/herospirit/treasurypreviewItem')
      if (!row) continue
      row.need(TreasuryPreviewItemComp).previewId = id
      this.rewardContent.node.addChild(row)
    }
  }

  // The guard

  private choose(spiritId: number): void {
    this.chosen = spiritId
    this.picker.mark([spiritId])
    this.spellContainer2.node.destroyChildren()
    // Nobody chosen hides the well, and the method then ends before any text is added.
    this.spellWell.active = spiritId > 0
    const { spiritData } = UserDataMgr
    const spells = spiritData.getSpiritSpells(spiritId, HeroSpiritSpellTypeTreasury)
    // A treasury spell or preview data is enough to guard. With preview data alone he can be
    // confirmed, though no spell line is added; with neither, a notice stands in place of the
    // spells and the button stays off.
    const canGuard = spells.length > 0 || !!spiritData.getSpiritPreviewData(spiritId)
    this.comfirmBtn.interactable = spiritId > 0 && canGuard
    if (!spiritId) return
    const texts = canGuard
      ? spells.map(id => HeroSpiritDataMgr.getSpiritSpellData(id)?.Desc ?? '')
      : [words_ch.notreasury_spell]
    for (const text of texts)
      this.spellContainer2.node.addChild(richText('spell', { text, size: 20, maxWidth: 380 }).node)
  }

  /**
   * With a guard the first tap opens the choice and the second sends 0 to call him back. The
   * choice stays open after that, so another one can be picked at once. Without a guard a further
   * tap just clears what was picked.
   */
  clickHead(): void {
    if (this.isGuarded && this.isChoosing) {
      WebSocketMgr.instance.ReqSpiritTreasuryGuard(0)
      return
    }
    this.isChoosing = true
    this.choose(0)
    this.redraw()
  }

  clickConfirm(): void {
    // Has to come before choose(0), which clears the id sent here. With nobody chosen nothing is
    // sent and the choice simply closes.
    if (this.chosen) WebSocketMgr.instance.ReqSpiritTreasuryGuard(this.chosen)
    this.isChoosing = false
    this.choose(0)
    this.redraw()
  }

  /**
   * Clears nothing here: redraw takes the tiles from the treasury data, so they stay until those
   * have changed.
   */
  clickReward(): void {
    WebSocketMgr.instance.ReqSpiritTreasuryReward()
  }

  clickIntro(): void {
    WinMgr.showWin(WinMgr.TreasuryIntroWin)
  }
}

declare module '#ui/windows/WindowKeys' {
  interface WindowArgs {
    'adventure/prefabs/herospirit/treasuryWin': Parameters<TreasuryWin['show']>
  }
}
