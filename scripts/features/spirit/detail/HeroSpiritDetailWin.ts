/*
 * Shows one spirit or kind in a window with two pages, of which one is active at a time. kind and
 * spiritId decide what is drawn, and a reshape exchanges both while the window stays open. Events
 * of the player's data redraw the frame, close the window when the spirit is gone, or start the
 * rebirth. While the rebirth is showing, redraw and showPage do nothing, and its end calls both.
 */
import { UIEffectName } from '#common/GameEnum'
import { HeroSpiritDataMgr } from '#common/tables/HeroSpiritDataMgr'
import { words_ch } from '#common/texts/words_ch'
import { AudioMgr } from '#core/AudioMgr'
import { GameCore } from '#core/GameCore'
import { UserDataMgr } from '#core/player/UserDataMgr'
import type { Label, Node, Sprite } from '#engine'
import type { gamedef } from '#schema/messages'
import type { TabGroup } from '#ui/controls/choices/TabGroup'
import type { RuntimeImg } from '#ui/runtime/RuntimeImg'
import { BaseWindow } from '#ui/windows/BaseWindow'
import { WinMgr } from '#ui/windows/WinMgr'
import type { HeroSpiritAttributeViewCtrl } from './HeroSpiritAttributeViewCtrl'
import type { HeroSpiritStoryViewCtrl } from './HeroSpiritStoryViewCtrl'
import type { SpiritRebirth } from './SpiritRebirth'

/**
 * The values serve as tab values, by which showPage picks the page.
 */
enum Page {
  INFO = 0,
  STORY = 1,
}

/** A reshape takes the former spirit away before it tells who comes in his place. */
const successorTimeoutSeconds = 1

/** One spirit of the player, or a kind that he has not. */
export class HeroSpiritDetailWin extends BaseWindow {
  override isFullScreen = true
  override hideBanner = true
  override black = 'popup/bg/bg/spriteFrame'
  ground!: RuntimeImg
  tabGroup!: TabGroup
  heroAttributeViewCtrl!: HeroSpiritAttributeViewCtrl
  heroStoryViewCtrl!: HeroSpiritStoryViewCtrl
  heroImg!: RuntimeImg
  heroSpiritName!: Label
  heroSpiritQuialty!: Sprite
  disBanSpirit!: Node
  previewSpirit!: Node
  rebirth!: SpiritRebirth
  private kind = 0
  /**
   * 0 for a kind that the player has not; then nothing waits for a deletion and disBanSpirit stays
   * hidden.
   */
  private spiritId = 0

  override show(kind: number, spiritId = 0): void {
    // Kept before anything is drawn, since redraw and showPage take both from here.
    this.kind = kind
    this.spiritId = spiritId
    this.redrawOn(GameCore.NOTIFY_UPDATESPIRIT)
    GameCore.on(GameCore.NOTIFY_DELETESPIRIT, this.onGone, this)
    GameCore.on(GameCore.NOTIFY_UPDATENEWSPIRIT, this.onReshaped, this)
    // The page follows single steps, and those of a broken line are never told.
    GameCore.on(GameCore.NOTIFY_RECONNECTINFO, this.showPage, this)
    super.show()
  }

  override init(): void {
    // Set before the tabs are filled, so that a choice made during init opens its page too.
    this.tabGroup.node.on('onTabChanged', this.showPage, this)
    this.tabGroup.init([
      { label: words_ch.herospiritdetail_1, value: Page.INFO, sign: 'kit/hint_upgrade' },
      { label: words_ch.herospiritdetail_2, value: Page.STORY, sign: 'kit/hint_scroll-unfurled' },
    ])
    this.redraw()
  }

  protected override redraw(): void {
    // Name and buttons would otherwise come back in the middle of the rebirth.
    if (this.rebirth.isShowing || this.isClosing) return
    const { spiritId } = this
    if (spiritId && !UserDataMgr.spiritData.hasSpirit(spiritId)) {
      // The id is handed over as it is now. If a successor arrives within the second, spiritId has
      // changed, onGone finds another id and the window stays open.
      this.after(successorTimeoutSeconds, () => this.onGone(spiritId))
      return
    }
    this.updateSpiritView()
  }

  private showPage(): void {
    if (this.rebirth.isShowing) return
    const { heroAttributeViewCtrl, heroStoryViewCtrl } = this
    // Any other selection than the story leads to the first page.
    const isStory = this.tabGroup.selectedValue === Page.STORY
    const [page, other] = isStory
      ? [heroStoryViewCtrl, heroAttributeViewCtrl]
      : [heroAttributeViewCtrl, heroStoryViewCtrl]
    // The pages share the place, so the other one is put away first.
    other.hide()
    page.init(this.kind, this.spiritId)
  }

  updateSpiritView(): void {
    const conf = HeroSpiritDataMgr.getHeroSpiritData(this.kind)
    // An unknown kind leaves the window as it was.
    if (!conf) return
    this.ground.load(`herospirit_night/${conf.Id}`)
    this.heroImg.loadByHeroSpiritFullSkin(conf.Id)
    this.heroSpiritName.text = conf.Name
    this.heroSpiritQuialty.picture = `base/quality/rare_${conf.Rare}`
    this.disBanSpirit.active = this.spiritId > 0
    this.previewSpirit.active = true
    // A spirit that is not owned counts as level 0, so the rebirth is prepared just for one who
    // can be reshaped.
    const level = UserDataMgr.spiritData.getSpiritById(this.spiritId)?.level ?? 0
    if (level >= HeroSpiritDataMgr.getMaxLevel(conf.Rare)) this.rebirth.prepare(conf.Id)
  }

  private onGone(id: number): void {
    // The event also comes for other spirits, and a closing window is not closed again.
    if (id === this.spiritId && !this.isClosing) this.onClose()
  }

  /** He breaks, and the new one stands in his light. */
  private onReshaped({ id, hero_spirit_id }: gamedef.HeroSpirit, formerId = this.spiritId): void {
    // Reshapes of other spirits are ignored. An event without a former id is taken to mean this
    // one.
    if (formerId !== this.spiritId) return
    // The rebirth needs both kinds, so the former one is saved before it is overwritten.
    const former = this.kind
    this.spiritId = id
    this.kind = hero_spirit_id
    this.heroSpiritName.text = ''
    this.heroSpiritQuialty.picture = ''
    // Pages and buttons would still show the former spirit; they come back when the rebirth is
    // over.
    for (const page of [this.heroAttributeViewCtrl, this.heroStoryViewCtrl]) page.hide()
    for (const button of [this.disBanSpirit, this.previewSpirit]) button.active = false
    AudioMgr.inst.playUIEffect(UIEffectName.spirit_reshape_up)
    this.ground.load(`herospirit_night/${hero_spirit_id}`)
    // The callback draws the successor with the ids set above.
    this.rebirth.play(this.heroImg, former, hero_spirit_id, () => {
      this.redraw()
      this.showPage()
    })
  }

  onClickRemodeling(): void {
    // Goes by kind, which is set even when spiritId is 0.
    WinMgr.showWin(WinMgr.HeroSpiritReshapeWin, WinMgr.Hide, this.kind)
  }

  onClickDisBand(): void {
    WinMgr.showWin(WinMgr.HeroSpiritDisBanWin, WinMgr.None, this.spiritId)
  }

  override onDestroy(): void {
    super.onDestroy()
    // Tells listeners elsewhere that the spirits may have changed while the window was open.
    GameCore.emit(GameCore.NOTIFY_SPIRITDATA)
  }
}

/**
 * Takes the arguments from show itself, so that the types of the callers follow a change there.
 */
declare module '#ui/windows/WindowKeys' {
  interface WindowArgs {
    'adventure/prefabs/herospirit/heroSpiritDetailWin': Parameters<HeroSpiritDetailWin['show']>
  }
}
