/*
 * Runs the pick of two partners, with a list of heroes and a role view for each, filled from the
 * offers that the server sends for both. A hero whom the player taps, or the first one proposed to
 * him, is shown at once and asked for; the notices that come back decide who is held as
 * preselected, confirmed or recommended. After a notice of a choice, the button and the marks in
 * both lists are worked out anew from these ids, where 0 stands for nobody. When both heroes are
 * confirmed, the waiting view takes over.
 */
import { BattleMgr } from '#battle/state/BattleMgr'
import { chosenForce } from '#battle/windows/pick/chosenForce'
import { offeredLife } from '#battle/windows/pick/heroBrief'
import { OfferedDecks } from '#battle/windows/pick/OfferedDecks'
import { PickWindow } from '#battle/windows/pick/PickWindow'
import { awaitedHero, goesToFight, inPickOrder } from '#battle/windows/pick/pickOrder'
import type { SelectHeroWaitingView } from '#battle/windows/pick/SelectHeroWaitingView'
import { TargetSide } from '#common/GameEnum'
import { HeroDataMgr } from '#common/tables/HeroDataMgr'
import { StringUtils } from '#common/texts/StringUtils'
import { words_ch } from '#common/texts/words_ch'
import { AudioMgr } from '#core/AudioMgr'
import { GameCore } from '#core/GameCore'
import { TableDataMgr } from '#core/TableDataMgr'
import type { Node, ToggleGroup } from '#engine'
import { ProtoBufId } from '#network/ProtoBufId'
import { WebSocketMgr } from '#network/WebSocketMgr'
import type { gamedef, logicmsg } from '#schema/messages'
import { isSaidHere } from '#ui/chat/isSaidHere'
import type { CommonBtn } from '#ui/controls/buttons/CommonBtn'
import type { LadderHeroItemComp } from '#ui/tiles/heroes/LadderHeroItemComp'
import { WinMgr } from '#ui/windows/WinMgr'
import type { PartnerHeroes } from './PartnerHeroes'
import type { SelectHeroRoleComp } from './SelectHeroRoleComp'

/** Two partners choose their heroes side by side, and advise each other. */
export class SelectHeroWin2v2 extends PickWindow {
  override openingSound = ''
  /** All that goes once both have chosen. */
  selectNode!: Node
  own!: PartnerHeroes
  teamer!: PartnerHeroes
  selfRoleComp!: SelectHeroRoleComp
  teamerRoleComp!: SelectHeroRoleComp
  toggles!: ToggleGroup
  btnConfirm!: CommonBtn
  selectHeroWaitingView!: SelectHeroWaitingView
  /**
   * Set by the server's notices alone, and 0 again once the hero is confirmed, when
   * mySelectedHeroId takes over.
   */
  myPreSelectHeroId = 0
  teamerPreSelectHeroId = 0
  /** Whom the player would like to see at his side, and whom his partner would. */
  myRecommendHeroId = 0
  teamerRecommendHeroId = 0
  mySelectedHeroId = 0
  teamerSelectedHeroId = 0
  /** The hero whom the server was last asked for, until it answers. */
  private requested = 0
  /** The player has tapped somebody himself: no filter takes that back. */
  private hasTapped = false

  override show(ask?: logicmsg.CAskSelectHero): void {
    super.show()
    const socket = WebSocketMgr.instance
    socket.on(ProtoBufId.LOGICMSG_CNOTIFYPRESELECTHERO, this.onPreSelectHero, this)
    socket.on(ProtoBufId.LOGICMSG_CNOTIFYSELECTHERORECOMMEND, this.onRecommendHero, this)
    GameCore.on(GameCore.CHAT_MSG, this.onChatMsg, this)
    if (!ask) return
    this.titleLabel.text = words_ch.selectHero_title_select
    // The listeners must stand before updateSelectData, since the offer there already emits
    // 'listed', from which the first hero is asked for.
    for (const side of [this.own, this.teamer]) {
      side.node.on('hero', this.onHeroClick, this)
      side.node.on('listed', () => this.onListed(side), this)
      side.init()
    }
    this.countFor(ask, ask.wait_time)
    this.followClock()
    this.btnConfirm.interactable = false
    this.updateSelectData(ask)
    this.toggles.node.active = TableDataMgr.is2v2normal
  }

  /** Everybody's offer comes by itself; what the enemies choose from is not shown. */
  updateSelectData({ role_id, heroes, decks }: logicmsg.CAskSelectHero): void {
    const isOwn = BattleMgr.isSelf(role_id)
    const side = isOwn ? this.own : this.teamer
    if (!isOwn && !isPartner(role_id)) return
    const view = isOwn ? this.selfRoleComp : this.teamerRoleComp
    // Role, decks and life must be in place before a known choice is replayed: onPreSelectHero
    // compares the role's id and looks the deck up among the decks, and the view reads the hit
    // points.
    side.roleId = role_id
    side.decks = new OfferedDecks(decks)
    view.roleId = role_id
    view.life = offeredLife(heroes)
    view.commonDecks = side.decks.common ? [side.decks.common] : []
    const known = BattleMgr.instance?.heroChoices.get(role_id)
    // Replayed before the offer, so that onListed finds a hero already held and does not ask for
    // another.
    if (known) this.onPreSelectHero(known)
    const ids = heroes.map(({ id }) => id)
    const deckCount = (id: number) => side.decks.of(id).length
    // In the partner's list, heroes with more decks come first and equal ones keep the order of
    // the offer: counts of 0, 2 and 0 for heroes 1, 2 and 3 give 2, 1, 3.
    side.offer(isOwn ? inPickOrder(ids, deckCount) : ids.toSorted((a, b) => deckCount(b) - deckCount(a)))
  }

  onToggle(): void {
    for (const side of [this.own, this.teamer]) {
      side.force = chosenForce(this.toggles)
      side.filter()
    }
  }

  /**
   * Runs after each filter of either list, whose tiles are new and need their marks again. The
   * rest proposes a hero to the player, as long as he has not tapped one and the server holds none
   * for him.
   */
  private onListed(side: PartnerHeroes): void {
    this.updateHeroItemState()
    if (side !== this.own || this.hasTapped || this.myPreSelectHeroId || this.mySelectedHeroId) return
    const first = awaitedHero(side.offered) || side.first
    // A hero already asked for is not asked for twice. This also ends the circle when reveal
    // changes the tab and the list is filtered again, because preSelect has stored him by then.
    if (!first || first === this.requested) return
    this.preSelect(first)
    side.reveal(first)
  }

  private updateHeroItemState(): void {
    this.own.updateHeroItemState({
      preSelected: this.myPreSelectHeroId,
      recommended: this.teamerRecommendHeroId,
      selected: this.mySelectedHeroId,
      taken: this.teamerSelectedHeroId,
    })
    this.teamer.updateHeroItemState({
      preSelected: this.teamerPreSelectHeroId,
      recommended: this.myRecommendHeroId,
      selected: this.teamerSelectedHeroId,
      taken: this.mySelectedHeroId,
    })
  }

  // What the player does

  private preSelect(heroId: number): void {
    const { own, selfRoleComp } = this
    if (this.mySelectedHeroId) return
    const deck = own.decks.firstFor(heroId)
    // Remembered until the server answers, so that ownChoice can tell this answer from one to an
    // earlier tap.
    this.requested = heroId
    selfRoleComp.heroId = heroId
    selfRoleComp.decks = own.decks.of(heroId)
    selfRoleComp.deck = deck
    WebSocketMgr.instance.ReqPreSelectHero(heroId, deck?.id ?? 0)
  }

  private onHeroClick({ roleId, heroId }: LadderHeroItemComp): void {
    const { mySelectedHeroId, teamerSelectedHeroId } = this
    // Taps in both lists arrive here, and the tile's role tells them apart: in his own list the
    // player chooses, in his partner's he recommends.
    if (BattleMgr.isSelf(roleId)) {
      if (mySelectedHeroId || heroId === this.myPreSelectHeroId || heroId === teamerSelectedHeroId) return
      AudioMgr.inst.playUIEffect('ui_pick')
      this.hasTapped = true
      this.preSelect(heroId)
    } else if (heroId !== this.myRecommendHeroId && heroId !== mySelectedHeroId) this.recommend(heroId)
  }

  private recommend(heroId: number): void {
    if (!this.teamerSelectedHeroId) {
      WebSocketMgr.instance.ReqSelectHeroRecommend(this.teamer.roleId, heroId, 0)
      return
    }
    // The partner's hero is final, so nothing is sent and the player reads whom he has taken.
    const name = HeroDataMgr.getHeroCard(this.teamerSelectedHeroId)?.Name ?? ''
    GameCore.addActionInfo(StringUtils.Format(words_ch.selectHero_recommend_fail, name))
  }

  clickSelect(): void {
    const { heroId, deck } = this.selfRoleComp
    if (heroId && deck) WebSocketMgr.instance.ReqSelectHero(heroId, deck.id, BattleMgr.selfRoleId)
  }

  clickChat(): void {
    WinMgr.showWin(WinMgr.CHAT)
  }

  // What the server tells

  private onPreSelectHero(choice: logicmsg.CNotifyPreSelectHero): void {
    if (BattleMgr.isSelf(choice.src_role_id)) this.ownChoice(choice)
    else if (choice.src_role_id === this.teamer.roleId) this.partnersChoice(choice)
    else return
    this.updateBtnConfirmState()
    this.updateHeroItemState()
    if (this.mySelectedHeroId && this.teamerSelectedHeroId) this.gotoWaiting()
  }

  /** Partners do not fight as the same hero. */
  private updateBtnConfirmState(): void {
    const { myPreSelectHeroId } = this
    this.btnConfirm.interactable = myPreSelectHeroId > 0 && myPreSelectHeroId !== this.teamerSelectedHeroId
  }

  private ownChoice({ hero_id, deck_id, is_confirmed }: logicmsg.CNotifyPreSelectHero): void {
    const { own, selfRoleComp } = this
    this.myPreSelectHeroId = is_confirmed ? 0 : hero_id
    if (is_confirmed) {
      this.mySelectedHeroId = hero_id
      this.teamerRecommendHeroId = 0
      this.titleLabel.text = words_ch.selectHero_title_waiting
      goesToFight(hero_id)
    }
    this.btnConfirm.node.active = !is_confirmed
    // An answer to an earlier request leaves the view alone. If the player taps 2 and then 1, the
    // notice for 2 finds requested at 1 and returns; the one for 1 then sets it back to 0.
    if (!is_confirmed && this.requested && this.requested !== hero_id) return
    this.requested = 0
    selfRoleComp.decks = is_confirmed ? null : own.decks.of(hero_id)
    // Another deck may be on its way.
    if (!is_confirmed && selfRoleComp.heroId === hero_id) return
    selfRoleComp.heroId = hero_id
    selfRoleComp.deck = own.decks.find(deck_id)
  }

  private partnersChoice({ hero_id, deck_id, is_confirmed }: logicmsg.CNotifyPreSelectHero): void {
    const { teamer, teamerRoleComp } = this
    this.teamerPreSelectHeroId = is_confirmed ? 0 : hero_id
    if (is_confirmed) {
      this.teamerSelectedHeroId = hero_id
      // The player's open request for this hero can no longer succeed, so its preview is taken
      // back.
      if (this.requested === hero_id) this.giveUp()
    }
    teamerRoleComp.heroId = hero_id
    teamerRoleComp.deck = teamer.decks.find(deck_id)
  }

  /** The player tapped him too late: what the server knows still holds. */
  private giveUp(): void {
    const known = BattleMgr.instance?.heroChoices.get(this.own.roleId)
    this.requested = 0
    // With requested and heroId both 0, neither early return in ownChoice holds a known hero back.
    // If nothing is known, the view stays empty until the next notice.
    this.selfRoleComp.heroId = 0
    if (known) this.ownChoice(known)
  }

  private onRecommendHero({ src_role_id, hero_id }: logicmsg.CNotifySelectHeroRecommend): void {
    const isOwn = BattleMgr.isSelf(src_role_id)
    if (!isOwn && src_role_id !== this.teamer.roleId) return
    // The player's own advice comes back from the server too, and marks a tile in his partner's
    // list. Advice to somebody who has confirmed counts as 0.
    if (isOwn) this.myRecommendHeroId = this.teamerSelectedHeroId ? 0 : hero_id
    else this.teamerRecommendHeroId = this.mySelectedHeroId ? 0 : hero_id
    this.updateHeroItemState()
  }

  private onChatMsg(channel: number, partner: number, line: gamedef.ChatMessage): void {
    if (!isSaidHere(channel)) return
    // The sender named in the line goes before the id that came with the event; whoever has no
    // role in this battle is passed over.
    const speaker = BattleMgr.getRoleByUid(line.sender?.user_id ?? partner)?.id
    if (!speaker) return
    if (BattleMgr.isSelf(speaker)) this.selfRoleComp.showChat(line, true)
    else if (speaker === this.teamer.roleId) this.teamerRoleComp.showChat(line, false, TargetSide.team)
  }

  private gotoWaiting(): void {
    this.selectNode.active = false
    this.selectHeroWaitingView.node.active = true
    this.selectHeroWaitingView.initData()
    const choices = [
      [this.teamer.roleId, this.teamerSelectedHeroId],
      [this.own.roleId, this.mySelectedHeroId],
    ] as const
    for (const [roleId, heroId] of choices) {
      const userId = BattleMgr.getRoleById(roleId)?.userId ?? 0
      this.selectHeroWaitingView.onWaitingSetHero(roleId, heroId, userId)
    }
  }

  protected override timeIsUp(): void {
    this.onClose()
  }
}

const isPartner = (roleId: number) => BattleMgr.getRoleByFigureNoSelf(BattleMgr.selfRole?.figure ?? 0)?.id === roleId

declare module '#ui/windows/WindowKeys' {
  interface WindowArgs {
    'prefabs/win/battle/selectHeroWin2v2': Parameters<SelectHeroWin2v2['show']>
  }
}
