/*
 * Shows one card on a full screen and lets the player make it, animate it or break it up. The
 * stored card id leads to everything else: show draws the art and texts from the tables, then
 * redraw adds what depends on the player's own cards. The answers of the server come to handlers
 * that are bound at the first show. A successful upgrade or breaking up calls show again with the
 * id of the animated card.
 */
import { CardDataMgr } from '#common/tables/CardDataMgr'
import type { BuildCardConfRow } from '#common/tables/rows'
import { SpellDataMgr } from '#common/tables/SpellDataMgr'
import { StringUtils } from '#common/texts/StringUtils'
import { word, words_ch } from '#common/texts/words_ch'
import { GameCore } from '#core/GameCore'
import { UserDataMgr } from '#core/player/UserDataMgr'
import { type Effect, type Label, Layout, type Node, type Sprite, tween } from '#engine'
import type { ComposeViewComp } from '#features/collection/craft/ComposeViewComp'
import { tellFailure } from '#features/collection/craft/tellFailure'
import type { ExpiryLabel } from '#features/collection/ExpiryLabel'
import { needsOf } from '#features/collection/needsOf'
import { ProtoBufId } from '#network/ProtoBufId'
import { WebSocketMgr } from '#network/WebSocketMgr'
import type { cmsg } from '#schema/messages'
import type { TabGroup } from '#ui/controls/choices/TabGroup'
import { createAttributeLabel } from '#ui/prefabs/widgetFactories'
import type { RuntimeImg } from '#ui/runtime/RuntimeImg'
import { EfeMgr } from '#ui/scene/EfeMgr'
import { AttriLabel } from '#ui/tiles/cards/AttriLabel'
import type { BuildBigCardComp } from '#ui/tiles/cards/BuildBigCardComp'
import { qualityGlow } from '#ui/tiles/cards/qualityGlow'
import { BaseWindow } from '#ui/windows/BaseWindow'
import { WinMgr } from '#ui/windows/WinMgr'

const rowWidth = 480
/** The plain art gives way to the animated card. */
const dissolveSeconds = 1.2

/** One card of the collection: what it does, how the player stands to it, and what can be made of it. */
export class BuildCardDetailWin extends BaseWindow {
  override isFullScreen = true
  override black = 'popup/bg/bg/spriteFrame'
  override banner_itemIds = [GameCore.buildItemId]
  tabGroup!: TabGroup
  halo!: Sprite
  card!: BuildBigCardComp
  /** Round the card, in the colour of its quality. */
  glow!: Node
  /** The plain art over an animated card, while it dissolves. */
  cardImg!: RuntimeImg
  cardFadeOut!: Effect
  composeComp!: ComposeViewComp
  cardTypeName!: Label
  qualityLabel!: Label
  countdownLabel!: ExpiryLabel
  attriContainer!: Node
  notownNode!: Node
  dynamicNode!: Node
  deposeNode!: Node
  /**
   * Zero until the first show, which takes that as the sign that nothing is bound yet.
   */
  private _cardId = 0

  /**
   * Serves both for opening and for changing to another card while the window is open. An id
   * missing from the tables is stored, but nothing is drawn for it.
   */
  override show(cardId: number, isUpgraded = false): void {
    super.show()
    // Has to come before the id is stored, or the zero would be gone and the listeners never
    // bound. Later shows skip it, so they are bound once.
    if (!this._cardId) this.begin()
    this._cardId = cardId
    const { row } = this
    if (!row) return
    // The plain art is laid over the card first; then the card beneath it changes to the animated
    // one.
    if (isUpgraded) this.showUpgradeEffect(row)
    this.card.cardId = cardId
    this.halo.picture = `card/halo_${row.Quality}`
    this.playCardAnimation(row)
    this.dynamicNode.active = CardDataMgr.getDynamicBuildCardId(cardId) > 0
    this.writeTexts(row)
    this.redraw()
  }

  private begin(): void {
    this.tabGroup.init([{ label: words_ch.info, value: 0 }], 0, false)
    this.redrawOn(GameCore.NOTIFY_UPDATEBUILDCARD)
    const socket = WebSocketMgr.instance
    socket.on(ProtoBufId.CMSG_CRESPDECOMPOSEBUILDCARD, this.onDecompose, this)
    socket.on(ProtoBufId.CMSG_CRESPCOMPOSEBUILDCARD, this.onComposeResp, this)
    socket.on(ProtoBufId.CMSG_CRESPUPGRADEBUILDCARD, this.onUpgradeCard, this)
  }

  /**
   * Looked up at each reading, so it follows the stored id.
   */
  private get row(): BuildCardConfRow | undefined {
    return CardDataMgr.GetBuildCardData(this._cardId)
  }

  /** Animated cards move enough by themselves. */
  private playCardAnimation({ Quality, IsDynamic }: BuildCardConfRow): void {
    // Clears the glow of the card shown before, even if the new card gets none.
    this.glow.destroyChildren()
    const path = qualityGlow(Quality)
    if (path && !IsDynamic) EfeMgr.playRuntimeSpine(this.glow, path, true)
  }

  /**
   * Loads the art by template, which the plain and the animated card share, and drives the
   * dissolve from 0 to 1 within 1.2 seconds. The picture is let go only at the end, when nothing
   * of it is seen any more.
   */
  private showUpgradeEffect({ TemplateId }: BuildCardConfRow): void {
    const { cardImg, cardFadeOut } = this
    cardImg.load(`card_big/${TemplateId}`)
    // An earlier run leaves this at 1; without the reset the art would be dissolved from the
    // start.
    cardFadeOut.amount = 0
    EfeMgr.playRuntimeSpine(this.card.node, 'UI/dtgzhc/dtgzhc', false)
    tween(cardFadeOut)
      .to(dissolveSeconds, { amount: 1 })
      .call(() => cardImg.unLoad())
      .start()
  }

  // Texts

  private writeTexts({ TemplateId, Quality, Story }: BuildCardConfRow): void {
    const template = CardDataMgr.GetCardTmplData(TemplateId)
    if (!template) return
    this.cardTypeName.text = word(`cardtypeName_${template.Type}`) ?? ''
    this.qualityLabel.text = word(`quality_${Quality}`) ?? ''
    // The window is used for one card after another, so the rows of the last one have to go first.
    this.attriContainer.destroyChildren()
    const needs = needsOf(template)
    // Only cards with needs get this row. Effect and story get theirs even if the table has no
    // text.
    if (needs.length) this.addRow(words_ch.conditon, row => row.setCardView(needs))
    this.addText(words_ch.effect, SpellDataMgr.getSpellPromptData(template.SpellId)?.Desc)
    this.addText(words_ch.story, Story)
  }

  private addText(title: string, text = ''): void {
    this.addRow(title, row => {
      row.setTitleStyleBg()
      row.setLineHeight(42, { x: 40, y: 12 })
      // Leaves 430 of the 480 for the text; moved in by 40 it ends at 470, still inside the row.
      row.contentLabel.maxWidth = rowWidth - 50
      row.content = text
    })
  }

  /**
   * Width and title are set before fill runs, and the row joins the container only when it is
   * complete. If no row can be made, it is left out and the others still come.
   */
  private addRow(title: string, fill: (row: AttriLabel) => void): void {
    const row = createAttributeLabel()?.need(AttriLabel)
    if (!row) return
    row.changeSizeFont = true
    row.attriWidth = rowWidth
    row.title = title
    fill(row)
    row.node.x = this.attriContainer.need(Layout).pad
    this.attriContainer.addChild(row.node)
  }

  // What the player has

  protected override redraw(): void {
    // Without a record the card is marked as not owned and its expiry is 0. A lent card has a
    // record, so it is not marked.
    const record = UserDataMgr.buildCardData.getCard(this._cardId)
    this.notownNode.active = !record
    this.countdownLabel.expireTime = Number(record?.expire_time ?? 0)
    this.updateComposeView()
  }

  /**
   * What is missing or only lent can be made; a plain card can be made animated; who has both can do without the plain
   * one.
   */
  private updateComposeView(): void {
    const { buildCardData } = UserDataMgr
    const { _cardId, composeComp, plain } = this
    // The second argument asks for a card that is kept, so one that is only lent counts as
    // missing.
    const isKept = buildCardData.hasCard(_cardId, true)
    const animated = CardDataMgr.getDynamicBuildCardId(_cardId)
    const hasAnimated = buildCardData.hasCard(animated, true)
    // Needs both cards, so that the animated one remains when the plain one is broken up.
    this.deposeNode.active = hasAnimated && !!plain && buildCardData.hasCard(plain.Id, true)
    const canUpgrade = isKept && animated > 0 && !hasAnimated
    composeComp.isUpgrade = isKept
    // Three cases: a card not kept can be made; a kept one whose animated card is missing can be
    // upgraded; a kept one without an animated card, or with both owned, hides the view.
    if (!isKept || canUpgrade) composeComp.showBuildcardCompose(_cardId)
    else composeComp.node.active = false
  }

  /**
   * Found through the common template, so it leads to the plain card also while the animated one
   * is shown.
   */
  private get plain(): BuildCardConfRow | undefined {
    return this.row && CardDataMgr.GetBuildCardByTmplId(this.row.TemplateId)
  }

  private onComposeResp({ error_code, card_id }: cmsg.CRespComposeBuildCard): void {
    // An answer without a card id falls back on the shown card for the name. The view is brought
    // up to date after a failure too.
    tellFailure(CardDataMgr.GetBuildCardData(card_id || this._cardId)?.Name, error_code)
    this.updateComposeView()
  }

  private onUpgradeCard({ error_code, new_card_id }: cmsg.CRespUpgradeBuildCard): void {
    // The player may have gone on to another card before the answer came. Only the animated form
    // of the card now shown is allowed to replace it.
    const isShown = CardDataMgr.getDynamicBuildCardId(this._cardId) === new_card_id
    if (!error_code && isShown) this.show(new_card_id, true)
  }

  /** The animated card is left. */
  private onDecompose({ error_code }: cmsg.CRespDecomposeBuildCard): void {
    // A failure leaves the same card on show and only renews what can be done with it.
    if (error_code) this.updateComposeView()
    else this.show(CardDataMgr.getDynamicBuildCardId(this._cardId))
  }

  /**
   * Always means the plain card, even if the animated one is shown. The request goes out only
   * after the player agrees, and onDecompose takes the answer.
   */
  clickDepose(): void {
    const { plain } = this
    if (!plain) return
    WinMgr.ask(StringUtils.Format(words_ch.depose_confirm, plain.Name), () =>
      WebSocketMgr.instance.ReqDecomposeBuildcard(plain.Id),
    )
  }

  clickAnimate(): void {
    WinMgr.showWin(WinMgr.dynamicCardAnimateWin, WinMgr.None, this._cardId)
  }
}

declare module '#ui/windows/WindowKeys' {
  interface WindowArgs {
    'prefabs/win/illustratedbook/buildcardDetailWin': Parameters<BuildCardDetailWin['show']>
  }
}
