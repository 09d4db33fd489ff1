/*
 * Keeps and draws the hero and the deck of one partner; SelectHeroWin2v2 holds one such view for
 * the player and one for his partner. Values come in through setters that redraw at once, so life
 * must be set before heroId, whose brief reads it. The view sends one request of its own: when a
 * deck is picked in the deck window, the event arrives here and the deck goes to the server
 * together with the hero.
 */
import { BattleMgr } from '#battle/state/BattleMgr'
import { showTouchableDeck } from '#battle/windows/pick/deckCards'
import { showBrief } from '#battle/windows/pick/heroBrief'
import type { TargetSide } from '#common/GameEnum'
import { StringUtils } from '#common/texts/StringUtils'
import { words_ch } from '#common/texts/words_ch'
import { GameCore } from '#core/GameCore'
import { UserDataMgr } from '#core/player/UserDataMgr'
import { TableDataMgr } from '#core/TableDataMgr'
import { Component, type Label, type Node, type Sprite } from '#engine'
import { WebSocketMgr } from '#network/WebSocketMgr'
import type { gamedef } from '#schema/messages'
import { ChatBubbleView } from '#ui/chat/ChatBubbleView'
import type { NumLabel } from '#ui/controls/labels/NumLabel'
import { getSkinResId } from '#ui/describe/paths'
import { createPrefabNode } from '#ui/prefabs/createPrefabNode'
import type { RuntimeImg } from '#ui/runtime/RuntimeImg'
import { WinMgr } from '#ui/windows/WinMgr'

type Deck = gamedef.Deck

/** What one of two partners has chosen so far: his hero and his deck. */
export class SelectHeroRoleComp extends Component {
  heroInfoNode!: Node
  emptyNode!: Node
  heroHeadImg!: RuntimeImg
  heroBorderNode!: Node
  strengthSp!: Sprite
  strengthNumLabel!: NumLabel
  intellectSp!: Sprite
  intellectNumLabel!: NumLabel
  speedSp!: Sprite
  speedNumLabel!: NumLabel
  lb_atk!: Label
  lb_hp!: Label
  lb_heroIdName!: Label
  /** The god himself, who looks to his partner. */
  art!: RuntimeImg
  isLeft = false
  /** What the player says stands here, over his god. */
  speech!: Node
  lb_side!: Label
  lb_seat!: Label
  lb_roleName!: Label
  lb_deckName!: Label
  deckContainer!: Node
  btnDeckNode!: Node
  commonDecks: readonly Deck[] = []
  /** The hit points of each hero on offer. */
  life: ReadonlyMap<number, number> = new Map()
  private _roleId = 0
  private _heroId = 0
  private _decks: readonly Deck[] | null = null
  private _deck: Deck | null = null
  private _chatBubble: ChatBubbleView | null = null

  get roleId(): number {
    return this._roleId
  }
  set roleId(id: number) {
    // Each new offer sets the role again, but the listener is added only the first time, while the
    // id is still 0.
    if (!this._roleId) GameCore.on(GameCore.UPDATE_SELECTHERO_DECK, this.onSelectDeck, this)
    this._roleId = id
    const role = BattleMgr.getRoleById(id)
    const user = role?.player
    if (user) this.lb_roleName.text = user.nickname
    this.lb_side.text = BattleMgr.isSelf(id) ? words_ch.select2v2_figure1 : words_ch.select2v2_figure2
    this.lb_seat.text = StringUtils.Format(words_ch.seleftHero_seat, role?.fixedViewSeat ?? 0)
  }

  /** The hero's own decks, as long as another one can be taken. */
  set decks(decks: readonly Deck[] | null) {
    this._decks = decks
    this.btnDeckNode.active = !!decks?.length && TableDataMgr.is2v2normal
  }

  get deck(): Deck | null {
    return this._deck
  }
  set deck(deck: Deck | null) {
    this._deck = deck
    if (!deck) return
    this.lb_deckName.text = deck.name || words_ch.deck
    showTouchableDeck(this.deckContainer, deck.cards)
  }

  get heroId(): number {
    return this._heroId
  }
  set heroId(id: number) {
    this._heroId = id
    this.emptyNode.active = !id
    this.heroInfoNode.active = !!id
    // A hero without an entry in life gets undefined here and is shown with the hit points of the
    // table.
    showBrief(this, this.lb_heroIdName, id, this.life.get(id))
    const skin = getSkinResId(UserDataMgr.heroData.getHeroSkinId(id, true))
    if (id) this.art.load(`versus/guest_${this.isLeft ? 'left' : 'right'}/${skin}`, true)
  }

  showChat(line: gamedef.ChatMessage, isOwn: boolean, side: TargetSide | 0 = 0): void {
    // One bubble serves for all lines: it is made with the first and filled anew with each later
    // one. If it could not be made, the next line tries again.
    this._chatBubble ??= createPrefabNode('prefabs/game/chatBubbleView')?.need(ChatBubbleView) ?? null
    if (!this._chatBubble) return
    this.speech.addChild(this._chatBubble.node)
    this._chatBubble.setData(line, side, !isOwn)
  }

  /**
   * Both role views hear this event. SelectHeroWin2v2 gives decks to the player's view alone and
   * takes them back once his hero is confirmed, so the partner's view and a late pick stop at the
   * null.
   */
  private onSelectDeck(deckId: number): void {
    if (!this._decks) return
    const deck = [...this._decks, ...this.commonDecks].find(({ id }) => id === Number(deckId))
    if (!deck) return
    // The new deck shows before the server has answered; a notice for the same unconfirmed hero
    // does not overwrite it.
    this.deck = deck
    WebSocketMgr.instance.ReqPreSelectHero(this._heroId, deckId)
  }

  clickChangeDeck(): void {
    if (!this._decks || !this._deck) return
    const { _heroId, _decks, commonDecks, _deck, life } = this
    WinMgr.showWin(WinMgr.SELECTHERODECKWIN, WinMgr.None, _heroId, _decks, commonDecks, _deck.id, life.get(_heroId))
  }

  clickHeoInfo(): void {
    if (this._heroId) WinMgr.showWin(WinMgr.HEROINFO, WinMgr.None, this._heroId)
  }
}
