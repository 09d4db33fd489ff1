/*
 * Shows the open modes of a group as cards and leads from a card to the ladder window, or from the
 * buttons to creating or finding a room. Opening the window adds the cards; each time it is
 * enabled they are refreshed and slide in from the right. The animation takes its end positions
 * from the list, so the list has to be laid out first.
 */
import { GuideStepId, type ModeFilterType } from '#common/GameEnum'
import { ModeDataMgr } from '#common/tables/ModeDataMgr'
import { UserDataMgr } from '#core/player/UserDataMgr'
import { type Node, Opacity, stopTweens, tween } from '#engine'
import { checkTargetLadderMode } from '#features/match/entry/modes/ModeChoice'
import type { ListViewCtrl } from '#ui/lists/ListViewCtrl'
import { createPrefabNode } from '#ui/prefabs/createPrefabNode'
import { BaseWindow } from '#ui/windows/BaseWindow'
import { WinMgr } from '#ui/windows/WinMgr'
import { ModeSelectComp } from './ModeSelectComp'

/** The open modes of a group as cards, and the ways into a room. */
export class ModeSelectWin extends BaseWindow {
  override isFullScreen = true
  override black = 'popup/bg/bg/spriteFrame'
  override hideBanner = true
  ctrl!: ListViewCtrl

  override show(filter: ModeFilterType): void {
    super.show()
    this.initModesView(filter)
  }

  private initModesView(filter: ModeFilterType): void {
    for (const id of ModeDataMgr.getModeIdsByFilter(filter)) {
      const mode = ModeDataMgr.getModeByid(id)
      // Modes for which a table can be created are left out here; the create button serves those.
      if (!mode || mode.IsHide || mode.IsAllowCreateTable) continue
      if (!ModeDataMgr.isCaiquan(id) && ModeDataMgr.modeIsOpen(id, false)) this.addCard(id)
    }
  }

  private addCard(modeId: number): void {
    const card = createPrefabNode('prefabs/win/ladder/modeSelectItem')
    if (!card) return
    card.need(ModeSelectComp).modeId = modeId
    this.ctrl.addItem(card)
    // The card hands over its mode id, which is turned into the ladder mode to open.
    card.on('click', () => this.onTouch(modeId), this)
    if (modeId === ModeDataMgr.NORMAL_MODE_1V1) UserDataMgr.guideData.checkAndAddGuide(card, GuideStepId.match5_2)
  }

  private onTouch(modeId: number): void {
    WinMgr.showWin(WinMgr.LADDERWIN, WinMgr.Hide, checkTargetLadderMode(modeId))
  }

  /** Also when the window above closes. */
  override onEnable(): void {
    super.onEnable()
    for (const card of this.ctrl.items) card.need(ModeSelectComp).udpateView()
    // The items are read when the frame comes, so cards added in the meantime take part too.
    this.nextFrame(() => {
      // An earlier entry may have been cut short: the list knows where its cards belong.
      this.ctrl.relayoutItems()
      this.ctrl.resizeContent()
      for (const [i, card] of this.ctrl.items.entries()) this.playEntryAnimation(card, i)
    })
  }

  private playEntryAnimation(card: Node, place: number): void {
    const opacity = card.get(Opacity) ?? card.add(Opacity)
    // Position and opacity are tweened as separate targets, so both must be stopped before a new
    // entry starts.
    for (const moving of [card, opacity]) stopTweens(moving)
    // The resting place, valid because the list was laid out just before. Taken halfway through a
    // tween, it would leave the card displaced for good.
    const { x } = card
    opacity.value = 0
    // With a width of 292 the first card starts 146 to the right and the third 438, so later cards
    // travel further and, by the times below, longer.
    card.x = x + (place + 1) * card.width * 0.5
    tween(opacity)
      .to(0.15 + 0.2 * place, { value: 255 })
      .start()
    tween(card)
      .to(0.15 + 0.06 * place, { x: x + 2 })
      .to(0.2, { x })
      .start()
  }

  showCreate(): void {
    WinMgr.showWin(WinMgr.CREATE_TABLE)
  }

  showFind(): void {
    WinMgr.showTableSearch()
  }
}

/**
 * Takes the argument types from the show method, so a new parameter there reaches this table by
 * itself.
 */
declare module '#ui/windows/WindowKeys' {
  interface WindowArgs {
    'prefabs/win/ladder/modeSelectWin': Parameters<ModeSelectWin['show']>
  }
}
