/*
 * Shows one card large, with its rules, its story and the action that suits the way it was opened.
 * Given a place and a parent, show lets the card fly out of the tile, and on landing the texts
 * fade in and an action is offered; otherwise the texts come at once. Closing sends the card back
 * to where it came from. One button serves deck and arena, and what it does depends on the fields
 * that show and offerAction have set. Meanwhile, events keep the ban and the crafting view up to
 * date.
 */
import { GuideStepId } from '#common/GameEnum'
import { GameStyles } from '#common/GameStyles'
import { CardDataMgr } from '#common/tables/CardDataMgr'
import { HeroDataMgr } from '#common/tables/HeroDataMgr'
import type { BuildCardConfRow, StatReq } from '#common/tables/rows'
import { getStatReqDesc } from '#common/texts/requirementText'
import { StringUtils } from '#common/texts/StringUtils'
import { word, words_ch } from '#common/texts/words_ch'
import { GameCore } from '#core/GameCore'
import { UserDataMgr } from '#core/player/UserDataMgr'
import { runningBattle } from '#core/runningBattle'
import { type Label, type Node, type Opacity, type Point, type RichText, type Sprite, type Tween, tween } from '#engine'
import type { ComposeViewComp } from '#features/collection/craft/ComposeViewComp'
import { needsOf } from '#features/collection/needsOf'
import type { StoryViewComp } from '#features/collection/StoryViewComp'
import { WebSocketMgr } from '#network/WebSocketMgr'
import { cmsg } from '#schema/messages'
import { setButtonSkin } from '#ui/controls/buttons/buttonSkin'
import type { CommonBtn } from '#ui/controls/buttons/CommonBtn'
import { ignoreTouches } from '#ui/controls/ignoreTouches'
import type { BuildBigCardComp } from '#ui/tiles/cards/BuildBigCardComp'
import { cardOfTemplate } from '#ui/tiles/cards/cardModel'
import { TipsMgr } from '#ui/tips/TipsMgr'
import type { CardInfoParam } from '#ui/ways/openCardInfo'
import { BaseWindow } from '#ui/windows/BaseWindow'

const { BUILD_CARD } = cmsg.CNotifyArenaSelectData.SelectType

/** Where the card lies once it has come. */
const rest = { x: 0, y: 86, scale: 1 }
/**
 * Used for both directions, and for the light, which fades while the card flies back.
 */
const flightSeconds = 0.3
/** Long rules are written smaller. */
const longText = 44

/** The tapped tile: its parent, its width, and the arena in which a card is picked, if one is. */
type Source = [parent?: Node | null, width?: number, arenaType?: number]

/** A card seen large. It comes out of the tile that was tapped, and can be put into a deck, picked or made. */
export class CardInfoWin extends BaseWindow {
  override hideBanner = true
  override isAside = true
  /** Everything behind the card. */
  light!: Opacity
  halo!: Sprite
  card!: BuildBigCardComp
  /** Everything that is written beside the card. */
  other!: Opacity
  leaves!: Node
  typeIcon!: Sprite
  typeLabel!: Label
  tagNode!: Node
  tagLabel!: Label
  qualityLabel!: Label
  conditionNode!: Node
  conditionIcon!: Sprite
  conditionLabel!: Label
  /** Moves up where there is no condition. */
  effectNode!: Node
  descLabel!: RichText
  legend!: Node
  story!: StoryViewComp
  wayNode!: Node
  howToGet!: Label
  /** At the corner of whatever reaches furthest. */
  close!: Node
  btn!: CommonBtn
  /** Why the button is grey. */
  refusal!: Label
  cancelBtn!: Node
  notOwnNode!: Node
  composeView!: ComposeViewComp
  buffNode!: Node
  lb_buffInfo!: Label
  private _cardInfoParam: CardInfoParam = { tmplId: 0 }
  /**
   * Ids of build cards, which have to be translated before they are compared with a template.
   */
  private deck: readonly number[] = []
  private isDeckMode = false
  /**
   * Above 0 while a card is picked for an arena.
   */
  private arenaType = 0
  /**
   * Kept so that closing in mid-flight can stop it, before its callback shows the texts and the
   * button.
   */
  private flight: Tween<Node> | null = null
  /** Where the card came from. */
  private origin: typeof rest | null = null
  /** The deck's card of the same template, which the button takes out. */
  private held = 0

  override show(
    param: CardInfoParam,
    deck: readonly number[] | null = null,
    isDeckMode = true,
    at: Point | null = null,
    [parent, width = 0, arenaType = 0]: Source = [],
  ): void {
    super.show()
    TipsMgr.hideTip()
    GameCore.on(GameCore.NOTIFY_UPDATEBUILDCARD, this.updateCompseView, this)
    // Stored before anything is drawn, because the row, the ban and the texts are all found
    // through these fields.
    Object.assign(this, { _cardInfoParam: param, deck: deck ?? [], isDeckMode, arenaType })
    const { guideData } = UserDataMgr
    if (guideData.isTargetGuide(GuideStepId.eb_1)) {
      for (const step of [GuideStepId.eb_3, GuideStepId.eb_5])
        guideData.checkAndAddGuide(this.btn.node, step, false, true)
    }
    // The battle goes on while the player reads.
    GameCore.on(GameCore.SECOND_TICK, this.showForbidden, this)
    // Asked right away as well, or a ban would show only with the next tick.
    this.showForbidden()
    const { row } = this
    // A card without a build row is drawn from its template and gets the halo of quality 1.
    if (row) this.card.cardId = row.Id
    else this.card.templateId = param.tmplId
    this.halo.picture = `card/halo_${row?.Quality ?? 1}`
    // The place means nothing without the parent in whose coordinates it is given. Without the two
    // there is no origin, so closing needs no flight, and offerAction is not called from here.
    if (at && parent) this.flyFrom(parent, at, width)
    else this.udpateCardInfoView()
  }

  private get row(): BuildCardConfRow | undefined {
    // Looked up anew at each use, by the template and the dynamic flag; undefined for a card that
    // cannot be built.
    return CardDataMgr.GetBuildCardByTmplId(this._cardInfoParam.tmplId, this._cardInfoParam.isDynamic)
  }

  private showForbidden(): void {
    const { instanceCardId } = this._cardInfoParam
    // No instance, no battle and no ban all come to 0, which hides the note.
    const turns = (instanceCardId && runningBattle.current?.getCardJinZhiBuffRemain(instanceCardId)) || 0
    this.buffNode.active = turns > 0
    this.lb_buffInfo.text = StringUtils.Format(words_ch.cardTips_jinzhi_info, turns)
  }

  // The way there and back

  private flyFrom(parent: Node, at: Point, width: number): void {
    const { node } = this.card
    const { x, y } = this.node.pointFrom(parent, at.x, at.y)
    // The tile's parent may be scaled.
    const edge = this.node.pointFrom(parent, at.x + width, at.y)
    // A tile of 154 in a parent of half scale spans 77 here; for a card 385 wide that gives a
    // scale of 77 / 385 = 0.2.
    this.origin = { x, y, scale: (edge.x - x) / node.width }
    // Placed on the tile at once, since the tween waits a moment before it moves the card.
    Object.assign(node, this.origin)
    this.flight = tween(node)
      .wait(0.016)
      .to(flightSeconds, rest, 'smooth')
      .call(() => {
        this.udpateCardInfoView()
        this.offerAction()
      })
      .start()
  }

  private udpateCardInfoView(): void {
    this.other.node.active = true
    this.showTexts(this._cardInfoParam.tmplId)
    // The texts start unseen and the leaves narrow; both reach their full state in the same 0.2
    // seconds.
    this.other.value = 0
    this.leaves.scaleX = 0.6
    tween(this.other).to(0.2, { value: 255 }).start()
    tween(this.leaves).to(0.2, { scaleX: 1 }, 'sineOut').start()
  }

  onCloseClick(): void {
    const { origin, flight } = this
    // A card still on its way turns round where it is, because the flight back starts from its
    // current place.
    flight?.stop()
    // A card that did not fly in has nowhere to return to, and in the arena the window closes at
    // once even if it did.
    if (!origin || this.arenaType > 0) {
      this.handleClose()
      return
    }
    // handleClose follows only after the flight, so the window is marked as closing and stops
    // taking touches now; a second tap must not start another flight.
    this.isClosing = true
    ignoreTouches(this.node, true)
    // What does not fly along disappears at once, and only the light fades.
    this.notOwnNode.active = false
    this.composeView.node.active = false
    this.btn.node.active = false
    this.refusal.node.active = false
    this.other.node.active = false
    tween(this.light).to(flightSeconds, { value: 0 }).start()
    tween(this.card.node)
      .to(flightSeconds, origin, 'smooth')
      .call(() => this.handleClose())
      .start()
  }

  // What is told of it

  private showTexts(templateId: number): void {
    const card = cardOfTemplate(templateId)
    if (!card) return
    this.typeIcon.picture = `tips/cardtips/cardtype_${card.type}`
    this.typeLabel.text = word(`cardtypeName_${card.type}`) ?? ''
    // The requirements come from the template's own row, so a card needs no build row to show
    // them; without a template row the condition is hidden.
    const row = CardDataMgr.GetCardTmplData(templateId)
    this.showCondition(row ? needsOf(row) : [])
    // A text of 44 characters still gets the large letters, one of 45 the small ones with closer
    // lines.
    const isLong = card.descTmpl.length > longText
    Object.assign(this.descLabel, isLong ? { size: 22, lineHeight: 36 } : { size: 26, lineHeight: 44 })
    this.descLabel.text = card.descTmpl
    this.showBuildCard(templateId)
  }

  private showCondition(needs: readonly StatReq[]): void {
    this.conditionNode.active = needs.length > 0
    this.effectNode.y = needs.length > 0 ? 46 : 104
    this.conditionLabel.text = getStatReqDesc(needs)
    // The icon follows the first requirement alone, while the text is made from the whole list.
    if (needs[0]) this.conditionIcon.picture = `base/card/attri_${needs[0].StatType}`
  }

  /** Cards of the shared pile have no quality and no story. */
  private showBuildCard(templateId: number): void {
    // The plain row is preferred and the dynamic one is the fallback, whatever the parameters say
    // about isDynamic.
    const row = CardDataMgr.GetBuildCardByTmplId(templateId) ?? CardDataMgr.GetBuildCardByTmplId(templateId, true)
    // Only the first tag counts. Without one the key ends in 'undefined', and where no word is
    // found for the key the tag is hidden.
    const tag = word(`build_tagtype_${row?.Tags?.[0]}`)
    this.tagNode.active = !!tag
    this.tagLabel.text = tag ?? ''
    this.qualityLabel.node.active = !!row
    this.legend.active = !!row?.Story
    this.close.x = row?.Story ? 530 : 160
    if (!row) return
    this.qualityLabel.text = word(`quality_${row.Quality}`) ?? ''
    // A quality without a colour of its own takes that of quality 4.
    this.qualityLabel.color = GameStyles.colour('color_itemquality_', row.Quality) ?? GameStyles.color_itemquality_4
    this.story.show(row.StoryTitle, row.Story)
    this.wayNode.active = !!row.HowToGet
    this.howToGet.text = row.HowToGet ?? ''
  }

  // What can be done with the card

  private offerAction(): void {
    const isPick = this.arenaType > 0
    // A card that is only looked at, with neither deck nor arena, gets no button.
    this.btn.node.active = this.isDeckMode || isPick
    this.cancelBtn.active = isPick
    if (this.isDeckMode) {
      // The deck lists build ids, so each is translated into its template first. The id found here
      // is the one that is later taken out; 0 means that the deck has no such card.
      this.held = this.deck.find(id => CardDataMgr.getCardTmplIdBy(id) === this._cardInfoParam.tmplId) ?? 0
      if (this.held) setButtonSkin(this.btn, 4, words_ch.CardInfoWin)
      else setButtonSkin(this.btn, 1, words_ch.CardInfoWin1)
      // The reasons against a card matter only for a new one: what the deck holds can be taken out
      // even when the deck is full.
      this.refusal.text = this.held ? '' : this.whyNot
      // The written reason itself decides about the button, so a grey button and its explanation
      // go together.
      this.btn.interactable = !this.refusal.text
      this.refusal.node.active = !this.btn.interactable
    } else if (isPick) setButtonSkin(this.btn, 2, words_ch.CardInfoWin1)
    this.updateCompseView()
  }

  /** Why the deck takes no such card. */
  private get whyNot(): string {
    const { row, deck } = this
    const { deckHero = 0 } = this._cardInfoParam
    // Asked before the count, so a card that belongs to another god names him even when the deck
    // is full.
    if (row && !CardDataMgr.isFor(row.Id, deckHero)) {
      return StringUtils.Format(words_ch.deck_stranger, HeroDataMgr.getHeroCard(row.ExclusiveHeroId ?? 0)?.Name ?? '')
    }
    // There must be room for one more: if the limit were 30, a deck of 29 would take the card and
    // one of 30 would refuse it.
    return deck.length < GameCore.globalData.MaxCardCountInDeck ? '' : words_ch.deck_full
  }

  /** A card that the player lacks can be made here, unless he came to choose it. */
  private updateCompseView(): void {
    const { enableOwnStatu, isDynamic, tmplId } = this._cardInfoParam
    // Looked up without the dynamic flag, since both the ownership and the crafting go by the id
    // of the plain row.
    const plain = CardDataMgr.GetBuildCardByTmplId(tmplId)
    const isOffered = !!enableOwnStatu && !isDynamic && !this.isDeckMode && !this.arenaType
    // A template without a plain row does not count as missing, so the crafting view stays hidden
    // and is never asked for an id that does not exist.
    const isMissing = isOffered && !!plain && !UserDataMgr.buildCardData.hasCard(plain.Id)
    this.notOwnNode.active = isMissing
    this.composeView.node.active = isMissing
    if (isMissing) this.composeView.showBuildcardCompose(plain.Id)
  }

  onBtnClick(): void {
    const { row, held, arenaType } = this
    // A window that is gone has no place on the screen.
    const from = GameCore.popupLayer?.pointFrom(this.node, rest.x, rest.y)
    // Closes without the flight back. Row, held card and place on the screen were read before and
    // still serve below.
    this.handleClose()
    if (!row) return
    // An arena pick goes to the server. Otherwise a held card is taken out by its own id, or a new
    // one is put in, together with its place and the inverse of the tile's scale: an origin of 0.2
    // gives 1 / 0.2 = 5, and no origin gives 1.
    if (arenaType > 0) WebSocketMgr.instance.ReqArenaSelect(row.Id, BUILD_CARD, arenaType)
    else if (held) GameCore.emit(GameCore.BUILD_UPDATE_CARD, held, false)
    else if (from) GameCore.emit(GameCore.BUILD_UPDATE_CARD, row.Id, true, [1 / (this.origin?.scale ?? 1), from])
  }
}

declare module '#ui/windows/WindowKeys' {
  interface WindowArgs {
    'prefabs/win/build/cardInfo': [
      card: CardInfoParam,
      deck?: readonly number[] | null,
      isDeckMode?: boolean,
      at?: Point | null,
      ...Source,
    ]
  }
}
