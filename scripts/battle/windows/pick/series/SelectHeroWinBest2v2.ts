/*
 * Runs the draft of a two-against-two battle, where turns pass between four players: bans first,
 * then choices. `show` seats the roles and takes up the ask it is given; each later ask passes
 * through `startTurn`, which marks the player, sets the clock, announces the turn and updates the
 * buttons. The two areas serve both phases and are refilled in between. A touch on an own hero
 * only sends a request, and the focus moves when the server's notice returns to
 * `onCNotifyPreSelectHero`.
 */
import { BattleMgr } from '#battle/state/BattleMgr'
import { OfferedDecks } from '#battle/windows/pick/OfferedDecks'
import { PickWindow } from '#battle/windows/pick/PickWindow'
import { StringUtils } from '#common/texts/StringUtils'
import { words_ch } from '#common/texts/words_ch'
import { AudioMgr } from '#core/AudioMgr'
import { GameCore } from '#core/GameCore'
import type { Node } from '#engine'
import { ProtoBufId } from '#network/ProtoBufId'
import { WebSocketMgr } from '#network/WebSocketMgr'
import type { logicmsg } from '#schema/messages'
import type { CommonBtn } from '#ui/controls/buttons/CommonBtn'
import type { LadderHeroItemComp } from '#ui/tiles/heroes/LadderHeroItemComp'
import type { HeroTips } from '#ui/tips/HeroTips'
import type { DraftArea } from './DraftArea'
import type { SelectHero2v2InfoItem } from './SelectHero2v2InfoItem'
import type { SelectRoleItem } from './SelectRoleItem'
import type { TurnTip } from './TurnTip'

/** What is said at a turn of the player, of his partner and of an enemy. */
const turns = {
  ban: [words_ch.ban_hero2v2_self, words_ch.btn_bero2v2_friend, words_ch.ban_hero2v2],
  select: [words_ch.select_hero2v2_self, words_ch.select_bero2v2_friend, words_ch.select_hero2v2],
} as const

/**
 * Two roles with the same figure are on one side, which `announce` relies on as well.
 */
const partnerOf = () => BattleMgr.getRoleByFigureNoSelf(BattleMgr.selfRole?.figure ?? 0)

/** Two against two take turns: first everybody bans a hero of the enemies, then everybody chooses his own. */
export class SelectHeroWinBest2v2 extends PickWindow {
  confirmBtn!: CommonBtn
  banBtn!: CommonBtn
  /** Lights on the two buttons. */
  pickButtonSpine!: Node
  banButtonSpine!: Node
  /** In the place of whoever is about to be banned. */
  seal!: Node
  tip!: TurnTip
  /** The player, his partner and the two enemies. */
  selectRoleItemArr!: readonly SelectRoleItem[]
  /** While bans are made they hold the heroes of the enemies, then those of the player and his partner. */
  areas!: readonly [DraftArea, DraftArea]
  myBuildCardItem!: SelectHero2v2InfoItem
  friendBuildCardItem!: SelectHero2v2InfoItem
  heroTips!: HeroTips
  private _isBan = true
  /**
   * Whether the running turn is the player's own; renewed by every `startTurn`.
   */
  private isSelf = false
  /** The player has done his part. */
  private isComplete = false
  /**
   * Once the partner is confirmed, touches on his heroes no longer send recommendations.
   */
  private isFriendlyConfirm = false
  /**
   * The tile touched for a ban that is not yet confirmed. It stays null until the first touch.
   */
  private banTarget: LadderHeroItemComp | null = null

  override show(ask: logicmsg.CAskSelectHero | null, askBan: logicmsg.CAskBanHero | null): void {
    super.show()
    this.followClock()
    // Has to run before either ask is handled: turns look players up by role id, and the ban phase
    // reads the enemies from their places.
    this.seatRoles()
    GameCore.on(GameCore.NOTIFY_UPDATE_BATTLE_ASK_INFO, this.updateAskInfoView, this)
    // `_isBan` starts as true, so a window opened on the choice goes through the same switch as
    // one that has seen the bans.
    if (ask) this.updateAskInfoView(ask)
    else if (askBan) this.initBanInfoView(askBan)
  }

  private seatRoles(): void {
    const partner = partnerOf()
    const enemies = BattleMgr.roles.filter(role => !role.isSelf && role !== partner)
    // Places are fixed: 0 is the player, 1 his partner, 2 and 3 the enemies. A missing partner
    // leaves place 1 alone and does not move the enemies up.
    for (const [i, role] of [BattleMgr.selfRole, partner, ...enemies].entries()) {
      if (role) this.selectRoleItemArr[i]?.init(role)
    }
    // Repeats the bans made before the window opened. The places must be filled by now, since
    // `showBan` searches them by user id.
    for (const ban of BattleMgr.instance?.heroBans ?? []) this.showBan(ban)
  }

  // Turns

  private startTurn(ask: logicmsg.CAskBanHero | logicmsg.CAskSelectHero, seconds = 0): void {
    const { role_id: roleId } = ask
    // Set first, because `announce` and `updateButtonState` below both read it.
    this.isSelf = BattleMgr.isSelf(roleId)
    this.countFor(ask, seconds)
    for (const player of this.selectRoleItemArr) player.selected = player.roleId === roleId
    this.announce(roleId)
    this.updateButtonState()
  }

  private announce(roleId: number): void {
    const role = BattleMgr.getRoleById(roleId)
    if (!role) return
    const act = this._isBan ? 'ban' : 'select'
    const seat = role.fixedViewSeat
    const isFriend = role.figure === BattleMgr.selfRole?.figure
    const [own, friend, enemy] = turns[act]
    // An enemy in seat 3 who bans gives `prompt/ban_3_e` here and the voice `wait_ban_3`. A
    // partner in seat 2 who chooses gives `prompt/select_2_m` and `wait_select_friendly`.
    this.tip.pass(`prompt/${act}_${seat}_${isFriend ? 'm' : 'e'}`)
    this.titleLabel.text = this.isSelf ? own : isFriend ? friend : StringUtils.Format(enemy, seat)
    const voice = this.isSelf ? `please_${act}` : `wait_${act}_${isFriend ? 'friendly' : seat}`
    AudioMgr.inst.playDub(voice, null, true)
  }

  private updateButtonState(): void {
    this.seal.active = this._isBan
    this.banBtn.node.active = this._isBan
    this.confirmBtn.node.active = !this._isBan
    this.banBtn.interactable = this.isSelf
    // The own turn is not enough: if the partner has taken the hero in focus, the button stays
    // disabled until another one is chosen.
    this.confirmBtn.interactable = this.isSelf && this.areas[0].isReady
    this.banButtonSpine.active = this._isBan && this.isSelf
    this.pickButtonSpine.active = !this._isBan && this.isSelf
  }

  protected override timeIsUp(): void {
    // The choice is still to come after a ban, so the window stays open when the time for one runs
    // out.
    if (this._isBan) return
    this.goesOn = true
    this.onClose()
  }

  // Bans

  private initBanInfoView(ask: logicmsg.CAskBanHero): void {
    GameCore.on(GameCore.NOTIFY_UPDATE_BATTLE_ASK_BAN, this.updateAskBanView, this)
    GameCore.on(GameCore.NOTIFY_UPDATE_BATTLE1V1BANRESULTINFO, this.notifyBanResultView, this)
    WebSocketMgr.instance.on(ProtoBufId.LOGICMSG_CRESPBANHERO, this.respBanView, this)
    for (const [i, area] of this.areas.entries()) {
      // Areas 0 and 1 belong to the enemies in places 2 and 3, hence the offset.
      const { roleId, userId } = this.selectRoleItemArr[i + 2]!
      const ids = BattleMgr.banHeroMap.get(userId)?.hero_id ?? []
      area.fill({ roleId, ids, onTouch: hero => this.onClickBanItem(hero) })
      // Earlier bans are marked after `fill`, which has just replaced the tiles.
      for (const id of BattleMgr.banHeroId.get(userId) ?? []) area.ban(id)
    }
    this.updateAskBanView(ask)
  }

  private updateAskBanView(ask: logicmsg.CAskBanHero): void {
    this.startTurn(ask, ask.wait_time?.wait_time)
    if (!this.isSelf) this.heroTips.node.active = false
  }

  private onClickBanItem(hero: LadderHeroItemComp): void {
    AudioMgr.inst.playClick()
    // Touches count only in the player's own turn, before his ban is accepted, and on heroes not
    // yet banned.
    if (this.isComplete || !this.isSelf || hero.isBan) return
    if (this.banTarget) this.banTarget.selectedBorder = false
    this.banTarget = hero
    hero.selectedBorder = true
    this.heroTips.node.active = true
    this.heroTips.show({ heroId: hero.heroId })
  }

  onClickBanConfirm(): void {
    // Without a touched hero, the first unbanned one of the first enemy stands in. The tile
    // carries the user id, so the request names the right enemy.
    const target = this.banTarget ?? this.areas[0].first
    if (target) WebSocketMgr.instance.ReqBanHero(target.userId, target.heroId, BattleMgr.selfRoleId)
  }

  private respBanView({ error_code }: logicmsg.CRespBanHero): void {
    if (error_code) return
    this.isComplete = true
    // The next ban turn shows the button again through `updateButtonState`, but enabled only if
    // that turn is the player's.
    this.banBtn.node.active = false
    this.heroTips.node.active = false
  }

  private notifyBanResultView(banned?: logicmsg.CNotifyBanHeroResult.Data): void {
    if (!banned) return
    // Two ids matter here: `user_id` is the owner of the banned hero and finds the area, while
    // `op_user_id` in `showBan` is the one who banned and finds his place.
    this.areas.find(({ userId }) => userId === banned.user_id)?.ban(banned.hero_id)
    this.showBan(banned)
  }

  private showBan({ op_user_id, hero_id }: logicmsg.CNotifyBanHeroResult.Data): void {
    const by = this.selectRoleItemArr.find(({ userId }) => userId === op_user_id)
    if (by) by.banId = hero_id
  }

  // The choice

  private updateAskInfoView(ask: logicmsg.CAskSelectHero): void {
    // An accepted ban has left this set. It is cleared before `initSelectInfoView`, whose replay
    // of known choices may rightly set it again.
    if (BattleMgr.isSelf(ask.role_id)) this.isComplete = false
    this.heroTips.node.active = false
    if (this._isBan) {
      // Cleared first, since the button update within the replay reads it. It also lets the switch
      // happen only once, so the listeners below are added a single time.
      this._isBan = false
      this.initSelectInfoView()
    }
    this.selectRoleItemArr.find(({ roleId }) => roleId === ask.role_id)?.offer(ask.heroes)
    this.startTurn(ask, ask.wait_time)
  }

  private initSelectInfoView(): void {
    const socket = WebSocketMgr.instance
    socket.on(ProtoBufId.LOGICMSG_CNOTIFYPRESELECTHERO, this.onCNotifyPreSelectHero, this)
    socket.on(ProtoBufId.LOGICMSG_CNOTIFYSELECTHERORECOMMEND, this.onCNotifySelectHeroRecommend, this)
    socket.on(ProtoBufId.LOGICMSG_CRESPSELECTHERO, this.selectHeroResp, this)
    const [own, friend] = this.areas
    // Filling also gives each area its user id. The replay below needs it to tell the partner from
    // the enemies.
    this.offer(own, BattleMgr.selfRoleId, hero => this.onClickItem(hero))
    this.offer(friend, partnerOf()?.id ?? 0, hero => this.onFriendClickItem(hero))
    const known = BattleMgr.instance?.heroChoices
    // Choices made before the switch are replayed as if their notices had just come in.
    for (const choice of known?.values() ?? []) this.onCNotifyPreSelectHero(choice)
    // If the server knows no choice of the player yet, his first hero gets the focus locally and
    // is reported, so there is something to confirm.
    if (known?.has(BattleMgr.selfRoleId) || !own.first) return
    const { heroId, deckId } = own.first
    own.choose(heroId, false)
    WebSocketMgr.instance.ReqPreSelectHero(heroId, deckId)
  }

  private offer(area: DraftArea, roleId: number, onTouch: (hero: LadderHeroItemComp) => void): void {
    // Created once here and shared by the deck lookups of all tiles in the area.
    const decks = decksOf(roleId)
    area.fill({
      roleId,
      ids: BattleMgr.instance?.getHeroListByRoleId(roleId)?.heroes ?? [],
      isOwn: BattleMgr.isSelf(roleId),
      deckOf: heroId => decks.firstFor(heroId)?.id ?? 0,
      onTouch,
    })
  }

  private onClickItem(hero: LadderHeroItemComp): void {
    AudioMgr.inst.playClick()
    if (this.isComplete || hero === this.areas[0].focus) return
    // The focus is not moved here; it follows when the notice comes back.
    WebSocketMgr.instance.ReqPreSelectHero(hero.heroId, hero.deckId)
  }

  /**
   * A touch on the partner's hero is only advice to him: it sends his role id from the tile and
   * changes nothing on the screen by itself.
   */
  private onFriendClickItem({ roleId, heroId, deckId }: LadderHeroItemComp): void {
    AudioMgr.inst.playClick()
    if (this.isComplete || this.isFriendlyConfirm) return
    WebSocketMgr.instance.ReqSelectHeroRecommend(roleId, heroId, deckId)
  }

  selectClick(): void {
    const { focus } = this.areas[0]
    if (focus) WebSocketMgr.instance.ReqSelectHero(focus.heroId, focus.deckId, BattleMgr.selfRoleId)
  }

  private selectHeroResp({ error_code }: logicmsg.CRespSelectHero): void {
    // After a refusal `isComplete` stays as it was, so the player can still pick another hero.
    if (error_code) GameCore.addActionInfo(words_ch.SelectHeroWin + error_code)
    else this.isComplete = true
  }

  private onCNotifyPreSelectHero(choice: logicmsg.CNotifyPreSelectHero): void {
    const { src_role_id, hero_id, is_confirmed } = choice
    const player = this.selectRoleItemArr.find(({ roleId }) => roleId === src_role_id)
    if (!player) return
    player.preHeroId = hero_id
    const isOwn = BattleMgr.isSelf(src_role_id)
    // An enemy's choice ends at his place, because no area shows enemies in this phase.
    if (!isOwn && player.userId !== this.areas[1].userId) return
    if (is_confirmed && isOwn) this.isComplete = true
    if (is_confirmed && !isOwn) this.isFriendlyConfirm = true
    this.updatePreView(choice, isOwn)
  }

  /** Whom the player or his partner thinks of, with what he can do. */
  private updatePreView(choice: logicmsg.CNotifyPreSelectHero, isOwn: boolean): void {
    const { src_role_id, hero_id, deck_id, is_confirmed } = choice
    const [own, friend] = this.areas
    const [area, other] = isOwn ? [own, friend] : [friend, own]
    area.choose(hero_id, is_confirmed)
    // If the partner confirms hero 12 while the player has 12 in focus, the player's area is no
    // longer ready and the update below disables his confirm button.
    if (is_confirmed) other.take(hero_id)
    const decks = decksOf(src_role_id)
    const card = isOwn ? this.myBuildCardItem : this.friendBuildCardItem
    // A deck id that is not among the offered decks falls back to the first deck for that hero.
    card.setData(hero_id, decks.find(deck_id) ?? decks.firstFor(hero_id))
    // Comes after `choose` and `take`, since `isReady` depends on both.
    this.updateButtonState()
  }

  /**
   * The hero is marked in the area of whoever receives the advice, be it the player or his
   * partner.
   */
  private onCNotifySelectHeroRecommend({ dest_role_id, hero_id }: logicmsg.CNotifySelectHeroRecommend): void {
    const userId = BattleMgr.getRoleById(dest_role_id)?.userId
    this.areas.find(area => area.userId === userId)?.recommend(hero_id)
  }
}

/**
 * Stands below the class, which works because it is first called from methods, after the module
 * has been evaluated.
 */
const decksOf = (roleId: number) => new OfferedDecks(BattleMgr.instance?.getHeroListByRoleId(roleId)?.decks)

/**
 * Ties the arguments for opening this window to the parameters of `show`.
 */
declare module '#ui/windows/WindowKeys' {
  interface WindowArgs {
    'prefabs/win/battle/selectHeroWinBest2v2': Parameters<SelectHeroWinBest2v2['show']>
  }
}
