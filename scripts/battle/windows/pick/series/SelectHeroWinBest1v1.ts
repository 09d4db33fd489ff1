/*
 * Runs the draft of a one-on-one series: bans, then the choice of a hero, then a wait for the
 * opponent. `show` starts either with the bans or directly with the choice, and `_isBan` tells the
 * two phases apart for lists, touches and the clock. Clicks only send requests; the server's
 * replies and notices change the phase and the confirmations. Opened on the choice, the window
 * closes as soon as both players are confirmed, in whichever order that happens.
 */
import { BattleMgr } from '#battle/state/BattleMgr'
import { OfferedDecks } from '#battle/windows/pick/OfferedDecks'
import { PickWindow } from '#battle/windows/pick/PickWindow'
import type { SelectHeroInfoComp } from '#battle/windows/pick/SelectHeroInfoComp'
import type { SelectHeroWaitingView } from '#battle/windows/pick/SelectHeroWaitingView'
import { words_ch } from '#common/texts/words_ch'
import { AudioMgr } from '#core/AudioMgr'
import { GameCore } from '#core/GameCore'
import { type Node, type Opacity, tween } from '#engine'
import { ProtoBufId } from '#network/ProtoBufId'
import { WebSocketMgr } from '#network/WebSocketMgr'
import { logicmsg } from '#schema/messages'
import type { CommonBtn } from '#ui/controls/buttons/CommonBtn'
import type { HeroItemComp } from '#ui/tiles/heroes/HeroItemComp'
import type { SeriesSide } from './SeriesSide'
import { type SeriesRecord, seriesRecords } from './seriesRecords'

/** A tap within them is the second half of the one before. */
const doubleTapSeconds = 0.5
const { BATTLE_ING } = logicmsg.CNotifyBestOfN1v1BattleState.State
/**
 * Reduces an ask to its hero ids, in the order they were offered.
 */
const idsOf = ({ heroes }: logicmsg.CAskSelectHero) => heroes.map(({ id }) => id)

/** A series of battles between two players: first they ban heroes of each other, then they choose one for every battle. */
export class SelectHeroWinBest1v1 extends PickWindow {
  /** All that goes once the player has chosen. */
  selectNode!: Node
  own!: SeriesSide
  enemy!: SeriesSide
  /** The place of whoever will be banned, until he is chosen. */
  seal!: Node
  middleHeroInfo!: SelectHeroInfoComp
  battleBanTips!: Opacity
  btnConfrim!: CommonBtn
  btnBan!: CommonBtn
  selectHeroWaitingView!: SelectHeroWaitingView
  private _isBan = false
  private _selectHeroData: logicmsg.CAskSelectHero | null = null
  /**
   * Stays 0 until the ban lists or an ask to the enemy tell who he is. Bans, records and the
   * player shown are looked up by it.
   */
  private _enemyUserId = 0
  private userWin = new Map<number, SeriesRecord>()
  /**
   * Set by the server's reply and not by the click, so a refused choice can be made again.
   */
  private isConfirm = false
  private isEnemyConfirm = false

  override onLoad(): void {
    super.onLoad()
    AudioMgr.inst.stopEffect()
  }

  override show(ask: logicmsg.CAskSelectHero | null, askBan: logicmsg.CAskBanHero | null): void {
    super.show()
    GameCore.clearActionInfo()
    GameCore.emit(GameCore.CLOSE_CHATEMOJI)
    this.followClock()
    // Later ban asks take the same path as the first one, which `initBanHeroView` hands on itself.
    GameCore.on(GameCore.NOTIFY_UPDATE_BATTLE_ASK_BAN, this.onAskBanView, this)
    WebSocketMgr.instance.on(ProtoBufId.LOGICMSG_CRESPSELECTHERO, this.selectHeroResp, this)
    this.own.showPlayer(GameCore.myUserData.baseInfo)
    // If both asks are given, the choice wins over the ban.
    if (ask) this.initAskHeroView(ask)
    else if (askBan) this.initBanHeroView(askBan)
  }

  // Bans

  private initBanHeroView(ask: logicmsg.CAskBanHero): void {
    this._isBan = true
    // This event is the way out of the ban phase: its first ask turns the window over to the
    // choice.
    GameCore.on(GameCore.NOTIFY_UPDATE_BATTLE_ASK_INFO, this.updateAskInfoView, this)
    GameCore.on(GameCore.NOTIFY_UPDATE_BATTLE1V1BANRESULTINFO, this.notifyBanView, this)
    WebSocketMgr.instance.on(ProtoBufId.LOGICMSG_CRESPBANHERO, this.respBanView, this)
    this.onAskBanView(ask)
    const ownId = GameCore.myUserData.userId
    for (const { user_id, hero_id } of BattleMgr.banHeroMap.values()) {
      if (user_id === ownId) this.showHerosView(hero_id, false)
      else {
        // Must be set before the list is drawn, because `showEnemyHeroView` reads it for every
        // lookup.
        this._enemyUserId = user_id
        this.showEnemyHeroView(hero_id)
      }
    }
    // Marks the bans made before the window opened. It comes after the loop, when both lists have
    // been drawn.
    this.notifyBanView()
  }

  private onAskBanView(ask: logicmsg.CAskBanHero): void {
    const { role_id, wait_time } = ask
    const isOwn = BattleMgr.isSelf(role_id)
    this.titleLabel.text = isOwn ? words_ch.ban_hero : words_ch.ban_herowait
    this.battleBanTips.node.active = isOwn
    if (isOwn) {
      // On each own turn the hint starts fully transparent and fades in from 0 to 255 within 0.3
      // seconds.
      this.battleBanTips.value = 0
      tween(this.battleBanTips).to(0.3, { value: 255 }).start()
    }
    this.btnBan.interactable = isOwn
    AudioMgr.inst.playDub(isOwn ? 'please_ban' : 'wait_ban', null, true)
    this.isMiddleShown = false
    this.btnConfrim.node.active = false
    this.btnBan.node.active = true
    this.countFor(ask, wait_time?.wait_time)
  }

  private onHeroEmenyClick(hero: HeroItemComp): void {
    AudioMgr.inst.playUIEffect('ui_pick')
    // A banned hero, the one already in focus and any touch after the confirmation change nothing,
    // though the sound has been played.
    if (hero.selectedBan || this.isConfirm || hero === this.enemy.focus) return
    this.enemy.choose(hero)
    this.showMiddle(hero)
  }

  onClickBanHero(): void {
    // Without a touched hero, `first` stands in, so the button works at once.
    const target = this.enemy.focus ?? this.enemy.first
    if (target) WebSocketMgr.instance.ReqBanHero(this._enemyUserId, target.heroId, BattleMgr.selfRoleId)
  }

  private respBanView({ error_code }: logicmsg.CRespBanHero): void {
    // After an error the button stays enabled, and the player can try again.
    if (!error_code) this.endBan()
  }

  private endBan(): void {
    this.btnBan.interactable = false
    this.battleBanTips.node.active = false
  }

  /**
   * Called without data when the window opens; then it only marks. Both sides are marked from the
   * full lists in `BattleMgr`, whichever player the notice is about.
   */
  private notifyBanView(banned?: logicmsg.CNotifyBanHeroResult.Data): void {
    // The server bans for who lets his time pass.
    if (banned?.op_user_id === GameCore.myUserData.userId) this.endBan()
    this.enemy.ban(BattleMgr.banHeroId.get(this._enemyUserId) ?? [])
    this.own.ban(BattleMgr.banHeroId.get(GameCore.myUserData.userId) ?? [])
  }

  // The choice

  private updateAskInfoView(ask: logicmsg.CAskSelectHero): void {
    if (this._isBan) {
      // Cleared before any list is drawn, since the lists read it to decide who is greyed and who
      // can be touched.
      this._isBan = false
      this.startPick(ask)
      // The button that confirmed the ban now confirms the choice: a double tap must not do both.
      this.btnConfrim.interactable = false
      this.after(doubleTapSeconds, () => {
        this.btnConfrim.interactable = true
      })
    }
    AudioMgr.inst.playDub('please_select', null, true)
    // Asks to both players arrive here. The player's own one draws his list and brings the confirm
    // button, the other one draws the enemy's.
    if (BattleMgr.isSelf(ask.role_id)) {
      // Kept because `selectClick` takes the decks from it and `notifyView` the heroes.
      this._selectHeroData = ask
      this.btnConfrim.node.active = true
      this.showHerosView(idsOf(ask))
    } else this.meetEnemy(ask)
  }

  private initAskHeroView(ask: logicmsg.CAskSelectHero): void {
    const socket = WebSocketMgr.instance
    socket.on(ProtoBufId.LOGICMSG_CNOTIFYBESTOFN1V1BATTLESTATE, this.battleStateUpdate, this)
    this._selectHeroData = ask
    this.startPick(ask)
    this.btnConfrim.node.active = true
    // The enemy's ask may already be stored when the window opens. Then it is used at once;
    // otherwise the window waits for the message.
    const enemysAsk = BattleMgr.instance?.askSelectHero
    if (enemysAsk) this.notifyView(enemysAsk)
    else socket.on(ProtoBufId.LOGICMSG_CASKSELECTHERO, this.notifyView, this)
    AudioMgr.inst.playDub('please_select', null, true)
    // An own role that already has a hero skips the choice and lands in the waiting view.
    if (BattleMgr.selfRole?.hero_id) this.gotoWaiting()
  }

  private startPick(ask: logicmsg.CAskSelectHero): void {
    this.isMiddleShown = true
    this.battleBanTips.node.active = false
    this.countFor(ask, ask.wait_time)
    this.titleLabel.text = words_ch.selectHero_title_select
    this.btnBan.node.active = false
  }

  /** The enemy is asked after the player: only then is it known who he is. */
  private notifyView(enemysAsk: logicmsg.CAskSelectHero): void {
    const ask = this._selectHeroData
    // The message can also carry the player's own ask, which is passed over here.
    if (!ask || BattleMgr.isSelf(enemysAsk.role_id)) return
    const enemyId = BattleMgr.getRoleById(enemysAsk.role_id)?.userId ?? 0
    const ids = [GameCore.myUserData.userId, enemyId]
    // The records have to be ready before the two lists below are drawn, as each list is handed
    // the record of its player.
    this.userWin = seriesRecords(ids, BattleMgr.bestOfN1v1BattleState.values())
    this.showHerosView(idsOf(ask))
    this.meetEnemy(enemysAsk)
  }

  /**
   * The id comes first, as the list is drawn by it. No enemy hero gets the focus, because in this
   * phase they are only there to be seen.
   */
  private meetEnemy(ask: logicmsg.CAskSelectHero): void {
    this._enemyUserId = BattleMgr.getRoleById(ask.role_id)?.userId ?? 0
    this.showEnemyHeroView(idsOf(ask), false)
  }

  /**
   * During bans the player's own heroes are grey, take no touch and get no focus. In the choice
   * the first one is put in focus and shown in the middle right away, so that confirming without a
   * touch has a hero to send.
   */
  private showHerosView(pool: readonly number[], withFocus = true): void {
    const id = GameCore.myUserData.userId
    this.own.showHeroList(id, {
      pool,
      banned: this.bannedFor(id, pool),
      record: this.userWin.get(id),
      isGrey: this._isBan,
      onTouch: this._isBan ? null : hero => this.onHeroClick(hero),
    })
    if (!withFocus) return
    this.own.choose(this.own.first)
    if (this.own.focus) this.showMiddle(this.own.focus)
  }

  /**
   * The mirror of `showHerosView`: enemy heroes take touches only while bans are made.
   */
  private showEnemyHeroView(pool: readonly number[], withFocus = true): void {
    const id = this._enemyUserId
    this.enemy.showHeroList(id, {
      pool,
      banned: this.bannedFor(id, pool),
      record: this.userWin.get(id),
      onTouch: this._isBan ? hero => this.onHeroEmenyClick(hero) : null,
    })
    if (withFocus) this.enemy.choose(this.enemy.first)
    this.enemy.showPlayer(BattleMgr.playerOf(id))
  }

  /** While heroes are banned they keep their places. */
  private bannedFor(userId: number, pool: readonly number[]): number[] {
    // With bans 3 and 7 and a pool of 1, 3 and 5, the ban phase yields only 7, because 3 still
    // stands in the pool. In the choice both 3 and 7 are returned.
    return (BattleMgr.banHeroId.get(userId) ?? []).filter(id => !this._isBan || !pool.includes(id))
  }

  /**
   * Panel and seal share one place, so they are switched together and exactly one of them is
   * active.
   */
  private set isMiddleShown(shown: boolean) {
    this.middleHeroInfo.node.active = shown
    this.seal.active = !shown
  }

  private showMiddle(hero: HeroItemComp): void {
    this.isMiddleShown = true
    this.middleHeroInfo.setData(hero.heroId)
  }

  private onHeroClick(hero: HeroItemComp): void {
    AudioMgr.inst.playUIEffect('ui_pick')
    if (this.isConfirm || hero === this.own.focus) return
    this.own.choose(hero)
    this.showMiddle(hero)
  }

  selectClick(): void {
    const heroId = this.own.focus?.heroId
    // Nothing is sent twice after a confirmation, nor without a hero in focus.
    if (this.isConfirm || !heroId) return
    const deck = new OfferedDecks(this._selectHeroData?.decks).firstFor(heroId)
    // Deck id 0 is sent when no offered deck fits the hero. The window changes only when
    // `selectHeroResp` hears back.
    WebSocketMgr.instance.ReqSelectHero(heroId, deck?.id ?? 0, BattleMgr.selfRoleId)
  }

  private selectHeroResp({ error_code }: logicmsg.CRespSelectHero): void {
    if (error_code) {
      GameCore.addActionInfo(words_ch.SelectHeroWin + error_code)
      return
    }
    this.own.hasPicked = true
    this.isConfirm = true
    // Whichever confirmation comes second closes the window: here if the enemy was first, in
    // `battleStateUpdate` if the player was.
    if (this.isEnemyConfirm) this.onClose()
    else this.gotoWaiting()
  }

  /** The battle goes on when the enemy has chosen too. */
  private battleStateUpdate({ state }: logicmsg.CNotifyBestOfN1v1BattleState): void {
    // Other states of the series say nothing about the enemy's choice and are ignored.
    if (state !== BATTLE_ING) return
    this.enemy.hasPicked = true
    this.isEnemyConfirm = true
    if (this.isConfirm) this.onClose()
  }

  private gotoWaiting(): void {
    this.selectNode.active = false
    this.titleLabel.text = words_ch.selectHero_title_waiting
    this.selectHeroWaitingView.node.active = true
    // With two players, the first role that is not the player's own is the enemy.
    const enemy = BattleMgr.roles.find(({ isSelf }) => !isSelf)
    // He still has the hero of the last battle.
    if (enemy) enemy.hero_id = 0
    this.selectHeroWaitingView.initData()
    if (enemy) this.selectHeroWaitingView.onWaitingSetHero(enemy.id, 0, enemy.userId)
  }

  protected override timeIsUp(): void {
    // Time running out on a ban must not close the window, because the choice still follows in it.
    if (!this._isBan) this.onClose()
  }
}

/**
 * The arguments are derived from `show`, so a change to its parameters reaches everything typed by
 * this key.
 */
declare module '#ui/windows/WindowKeys' {
  interface WindowArgs {
    'prefabs/win/battle/selectHeroWinBest1v1': Parameters<SelectHeroWinBest1v1['show']>
  }
}
