/*
 * Celebrates a new player level, or with `isVip` an active VIP status, in the same window. `show`
 * picks text and sound, notes the old level and draws the news; `start` plays the effect and drops
 * the mark into place, and it reads `isVip`, so `show` must have run before. Quest events redraw
 * the news while the window is open. Closing clears the stored notice that belongs to the case
 * shown.
 */
import { strikeSeconds } from '#assets/art/rigs/reveal'
import { UIEffectName } from '#common/GameEnum'
import type { HandlerData } from '#common/HandlerData'
import { words_ch } from '#common/texts/words_ch'
import { AudioMgr } from '#core/AudioMgr'
import { GameCore } from '#core/GameCore'
import { UserDataMgr } from '#core/player/UserDataMgr'
import { type Label, type Node, Opacity, tween } from '#engine'
import { questEvents } from '#features/quest/data/questEvents'
import type { NumLabel } from '#ui/controls/labels/NumLabel'
import type { LayoutComp } from '#ui/lists/LayoutComp'
import type { RuntimeImg } from '#ui/runtime/RuntimeImg'
import type { RuntimeSpine } from '#ui/runtime/RuntimeSpine'
import { BaseWindow } from '#ui/windows/BaseWindow'
import { type LevelNews, levelNews } from './levelNews'

const effect = 'UI/levelup/levelup'

/** Celebrates a new player level, or that the VIP status is active now. */
export class LevelUpgradeWin extends BaseWindow {
  override leadsOn = true
  override openingSound = ''
  level!: NumLabel
  /** The mark of the VIP level, in the place of the player's. */
  vip!: RuntimeImg
  spine!: RuntimeSpine
  headline!: Label
  /** Holds `opens` and `gifts`. */
  news!: Node
  /** What the new level opens. */
  opens!: Label
  /** What it brings, and where that waits. */
  gifts!: { row: Node; place: Label; items: LayoutComp; claim: Node }[]
  /** How to go on, at the foot of the news. */
  hint!: Node
  override isBlur = true
  private isVip = false
  private oldLevel = 0

  override show(closed: HandlerData, isVip = false): void {
    super.show()
    this._cb = closed
    this.isVip = isVip
    // The sound depends on `isVip`, so it is chosen here and not in `openingSound`.
    AudioMgr.inst.playUIEffect(isVip ? UIEffectName.vip_active : UIEffectName.level_up)
    this.headline.text = isVip ? words_ch.vip_activeInfo : words_ch.level_up
    const { level, levelUpgradeInfo } = GameCore.myUserData
    // Without a noted old level one step is assumed: level 12 counts as coming from 11. For VIP
    // both levels are equal, so `told` spans no step.
    this.oldLevel = isVip ? level : (levelUpgradeInfo?.oldLevel ?? level - 1)
    this.gifts.forEach(({ claim }, i) => claim.on('click', () => this.leadTo(i)))
    this.redrawOn(...questEvents)
    this.redraw()
    this.level.node.active = !isVip
    this.vip.node.active = isVip
    if (isVip) this.vip.load(`vip/viplv/V${UserDataMgr.vipData.level}`)
    // Invisible until `start` fades it in, so that it is not seen at rest before it falls.
    this.level.node.need(Opacity).value = 0
    this.level.setOriginData('popup/match/{1}', 98, '', 'raw')
    this.level.init(0, -24)
    this.level.num = level
  }

  /**
   * Worked out afresh at each read and not kept, so a click acts on the present level and not on
   * that of the last drawing.
   */
  private get told(): LevelNews {
    return levelNews(this.oldLevel, GameCore.myUserData.level)
  }

  protected override redraw(): void {
    const { opens, gifts } = this.told
    this.opens.text = opens.length > 0 ? `${words_ch.level_opens}：${opens.join('、')}` : ''
    this.gifts.forEach(({ row, place, items }, i) => {
      // Rows and gifts are matched by index, so `told` must hold an entry for each row; one
      // without items hides its row.
      const gift = gifts[i]!
      row.active = gift.items.length > 0
      place.text = gift.place
      items.initLayout(gift.items)
    })
    const hasGifts = gifts.some(({ items }) => items.length > 0)
    this.news.active = hasGifts || opens.length > 0
    this.news.height = hasGifts ? 184 : 90
    // The hint follows the height of the news: 162 below `news.y` with gifts, 68 with opened
    // functions alone, and 27 when the news is hidden.
    this.hint.y = this.news.y - (this.news.active ? this.news.height - 22 : 27)
  }

  /** Whoever comes back from one gift finds the other. */
  private leadTo(index: number): void {
    const { gifts } = this.told
    gifts[index]!.lead()
    // `gifts` was read before `lead` ran, so this judges by the state before the click. The window
    // stays open while another gift has items.
    if (!gifts.some(({ items }, i) => i !== index && items.length > 0)) this.handleClose()
  }

  override start(): void {
    const [once, loop] = this.isVip ? ['animation2', 'loop2'] : ['animation', 'loop']
    // The opening animation plays once, and its callback starts the loop.
    this.spine.loadAndPlay(effect, once, false, () => this.spine.loadAndPlay(effect, loop, true))
    const { node } = this.isVip ? this.vip : this.level
    // `show` made just the level's node transparent, so the VIP mark needs no fading in.
    if (!this.isVip) tween(node.need(Opacity)).wait(0.02).to(0.2, { value: 255 }).start()
    // It comes down with weight, and the light bursts from under it.
    const { scale } = node
    // All sizes are shares of the node's own scale: at scale 1 it falls from 2.6 to 0.92, springs
    // to 1.08 and settles at 1.
    node.scale = scale * 2.6
    tween(node)
      .to(strikeSeconds, { scale: scale * 0.92 }, 'sineIn')
      .to(0.1, { scale: scale * 1.08 }, 'sineOut')
      .to(0.16, { scale })
      .start()
  }

  /**
   * Clears just the notice of the case shown, so closing a level window leaves a VIP notice
   * standing. `leadTo` comes through here as well.
   */
  override handleClose(byUser?: boolean): void {
    if (this.isVip) UserDataMgr.vipData.vipActiveInfo = 0
    else GameCore.myUserData.levelUpgradeInfo = null
    super.handleClose(byUser)
  }
}

/**
 * Ties the window's key to the parameters of `show`, so a change there reaches the type of the
 * arguments by itself.
 */
declare module '#ui/windows/WindowKeys' {
  interface WindowArgs {
    'prefabs/win/user/levelUpgradeWin': Parameters<LevelUpgradeWin['show']>
  }
}
