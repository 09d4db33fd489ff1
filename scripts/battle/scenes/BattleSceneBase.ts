/*
 * Sets up a battle when its scene loads, takes it down when the scene is destroyed, and serves the
 * buttons round the table in between. onLoad prepares BattleMgr, builds the animations, adds the
 * listeners for the server's messages and then lets tale time those messages; onDestroy gives up
 * the same shared state, which outlives the scene. The play methods that the handlers call are
 * carried out here by the animations. Views for stickers and spectators are made at the first
 * click and kept, and chat goes to the speaker's seat or, for those without one, to the
 * spectators' bubble.
 */
import { dropCancel } from '#battle/hand/autoCancel'
import type { SelfEquipArea } from '#battle/hand/equip/SelfEquipArea'
import type { SpellArea } from '#battle/hand/spells/SpellArea'
import { serverAnswers } from '#battle/notices/serverAnswers'
import { GameAnimateMgr } from '#battle/playback/GameAnimateMgr'
import { placeOfSeat, SpellAnimation } from '#battle/playback/spellAnimation'
import { tale } from '#battle/playback/tale'
import { ForceFilterBarComp } from '#battle/seats/guess/ForceFilterBarComp'
import type { HeroCardComp } from '#battle/seats/hero/HeroCardComp'
import type { BuffArea } from '#battle/seats/icons/BuffArea'
import { seatNode } from '#battle/seats/seatOf'
import type { Spell } from '#battle/spells/Spell'
import { BattleMgr } from '#battle/state/BattleMgr'
import { messageHold } from '#battle/state/messageHold'
import type { RoleData } from '#battle/state/roles/RoleData'
import type { Done } from '#common/HandlerData'
import { isDynamicEmoji } from '#common/tables/chatStickers'
import { ModeDataMgr } from '#common/tables/ModeDataMgr'
import { words_ch } from '#common/texts/words_ch'
import { AudioMgr } from '#core/AudioMgr'
import { GameCore } from '#core/GameCore'
import { ownBattle } from '#core/player/OwnBattle'
import { UserDataMgr } from '#core/player/UserDataMgr'
import { TableDataMgr } from '#core/TableDataMgr'
import { Align, app, type Node, type Touch } from '#engine'
import type { SpectatorListView } from '#features/room/spectators/SpectatorListView'
import { SocialDataMgr } from '#features/social/data/SocialDataMgr'
import { WebSocketMgr } from '#network/WebSocketMgr'
import { gameconf, gamedef, type logicmsg } from '#schema/messages'
import { ChatDynamicEmojiView } from '#ui/chat/ChatDynamicEmojiView'
import { isSaidHere } from '#ui/chat/isSaidHere'
import { PlaceBubble } from '#ui/chat/PlaceBubble'
import { LabelSizeChangeComponent } from '#ui/controls/labels/LabelSizeChangeComponent'
import { createPrefabNode } from '#ui/prefabs/createPrefabNode'
import { TipsMgr } from '#ui/tips/TipsMgr'
import { WinMgr } from '#ui/windows/WinMgr'
import { BattleTableScene } from './BattleTableScene'
import { GuidePromptView } from './guide/GuidePromptView'
import { musicOfMap } from './musicOfMap'

/**
 * Id 3 gives popup/battle_bg_3, while 0 stands for no choice and gives the common picture.
 */
const backgroundOf = (id: number) => (id ? `popup/battle_bg_${id}` : 'popup/bg_battle')

/** A battle from its loading to its end, and the buttons round the table. */
export abstract class BattleSceneBase extends BattleTableScene {
  /** Where the others sit. */
  roleArea!: Node
  /**
   * Views of the player's own seat. They belong to nobody until bindOwnSeat gives them his role.
   */
  heroSelf!: HeroCardComp
  buffSelf!: BuffArea
  equipArea!: SelfEquipArea
  spellArea!: SpellArea
  gameDebugTool!: Node
  /** Painted once the table is: a card that is played lands before its picture could be. */
  cardsInReserve!: Node

  /**
   * Made in onLoad and not here, because it needs the animate object that is created there.
   */
  private spellAnimation!: SpellAnimation
  private stickers: ChatDynamicEmojiView | null = null
  private spectators: SpectatorListView | null = null
  /** What those say who have no seat */
  private spectatorBubble: PlaceBubble | null = null

  override onLoad(): void {
    if (!this.isTargetScene) return
    // Comes before the listeners are added, since their handlers read and write the state in
    // BattleMgr.
    BattleMgr.init(serverAnswers)
    // Picture and music are chosen ahead of super.onLoad, so that the base class finds them set.
    this._bgUrl = chooseBackground()
    this._bgMusicName = chooseMusic()
    super.onLoad()
    GameCore.isInGame = true
    if (!TableDataMgr.isSpectator && UserDataMgr.guideData.isFinishAll) ownBattle.begin()
    this.gameDebugTool.active = GameCore.isDebug
    this.animate = new GameAnimateMgr(this.cardMove)
    // Looks the card up at the moment of the animation, as the stack changes all the time. A card
    // that is not in the stack has no place and gives null.
    const placeOfCard = (id: number) => this.stackCardArea.getCardById(id)?.toWorld(0, 0) ?? null
    this.spellAnimation = new SpellAnimation(this.animate, placeOfCard)
    this.animate.listen()
    // Lets code that knows BattleMgr but not this scene use the same animations and the same layer
    // for moving cards.
    Object.assign(BattleMgr, { animateMgr: this.animate, cardMoveNode: this.cardMove })
    BattleMgr.guidePromptView = this.node.child('guidePrompt')?.get(GuidePromptView) ?? null
    this.initEvents()
    // Puts the gate on the message queue. It comes after initEvents, so that the messages it lets
    // through find their handlers.
    tale.begin()
    app.on('painted', () => (this.cardsInReserve.active = true), this)
    app.on('hide', messageHold.lookAway, this)
    app.on('show', messageHold.lookAgain, this)
    GameCore.on(GameCore.CHAT_MSG, this.onChat, this)
    GameCore.on(GameCore.CLOSE_CHATEMOJI, this.hideDynamicView, this)
    GameCore.on(GameCore.CHANGE_BG, this.onChangeBG, this)
    // Walks the tree as it is now. Views that are added later, such as the stickers and the list
    // of spectators, are not reached by this call.
    enlargeTexts(this.node)
    // Who turns to another player to watch has lost no line.
    if (TableDataMgr.gameIsReconnect) GameCore.showLoading(!TableDataMgr.isSpectator)
  }

  override start(): void {
    if (!this.isTargetScene) return
    WebSocketMgr.instance.cacheTimeoutEnable = true
    super.start()
    this.initSpectateView()
  }

  override onDestroy(): void {
    super.onDestroy()
    this.spectatorBubble?.destroy()
    GameCore.isInGame = false
    // Who left is still logged in.
    if (GameCore.isLogin) ownBattle.leave()
    dropCancel()
    messageHold.forget()
    SocialDataMgr.instance.clearShildId()
    BattleMgr.clear()
    // Takes the gate off the queue and forgets the waiting verdicts. Left in place, it would go on
    // timing messages when there is no table to show them.
    tale.end()
    ForceFilterBarComp.clear()
    UserDataMgr.guideData.updatePromptId(0)
  }

  get seatNodes(): Node[] {
    return [this.roleArea, this.equipArea.node, this.spellArea.node]
  }

  /** The player's seat is laid out with the scene. */
  protected bindOwnSeat(role: RoleData): void {
    // The 1V1 table calls this when the notice of the roles has come. The hero card and the
    // equipment take the id of the role, the other parts the role itself.
    const { operateArea } = this
    this.heroSelf.roleId = role.id
    operateArea.buttonbarArea.timebar.follow(role)
    this.spellArea.follow(role)
    operateArea.initEvent(role)
    this.equipArea.roleId = role.id
    this.buffSelf.initEvent(role)
  }

  getCardZoneById(zoneId: number): logicmsg.CardZone | undefined {
    return BattleMgr.getZoneData(zoneId)
  }

  /**
   * A zone that is not known has no type, so both this and isEquipZone answer false for it.
   */
  isHandZone(zoneId: number): boolean {
    return this.getCardZoneById(zoneId)?.type === gameconf.CardZoneType.CZTHand
  }

  isEquipZone(zoneId: number): boolean {
    return this.getCardZoneById(zoneId)?.type === gameconf.CardZoneType.CZTEquip
  }

  // What is seen on the table

  override playSpellAnimate(
    type: gameconf.ClientAnimationType,
    caster: number,
    targets: readonly number[],
    spell: Spell | null = null,
    cardId = 0,
    done: Done = null,
  ): void {
    this.spellAnimation.play({ type, caster, targets, spell, cardId, done })
  }

  playDirectLine(caster: number, targets: readonly logicmsg.TargetData[]): void {
    for (const { target_id } of targets) {
      // A caster among his own targets gets no line to himself: caster 2 with targets 2 and 5
      // gives a single line, from 2 to 5.
      if (target_id !== caster) this.animate.playDirectLine(placeOfSeat(caster), placeOfSeat(target_id))
    }
  }

  playHurt(role: RoleData, change: number, type: gameconf.DamageType, cause = ''): void {
    const seat = seatNode(role.id)
    // Without a seat on the table nothing is shown, and the role's own playHurt is left out as
    // well.
    if (!seat) return
    this.animate.playHurt(seat, change, type, null, cause)
    role.playHurt()
  }

  // Buttons

  showSetting(): void {
    TipsMgr.hideTip()
    this.hideDynamicView()
    WinMgr.showWin(WinMgr.SETTING)
  }

  updateChatView(): void {
    TipsMgr.hideTip()
    this.hideDynamicView()
    WinMgr.showChatWin()
  }

  clickShowRecord(): void {
    this.hideDynamicView()
    TipsMgr.hideTip()
    this.battleInfo.showRecord()
  }

  /** The stickers open below the button, whose parent says where. */
  onClickEmojiDynamic(button: Node): void {
    const isOpen = this.stickers?.node.active ?? false
    if (isOpen) {
      this.hideDynamicView()
      return
    }
    // Made at the first click and used again afterwards. If it cannot be made, add has told the
    // player so, the field stays null and the next click tries again.
    this.stickers ??= this.add(this.node, 'prefabs/win/social/chatDynamicEmojiView')?.need(ChatDynamicEmojiView) ?? null
    if (!this.stickers) return
    this.stickers.node.active = true
    // The place is reckoned from the button's parent: with its x at 100 the stickers open at 526.
    // The height is the same for any button.
    this.stickers.initEmoji({ x: (button.parent?.x ?? 0) + 426, y: -176 })
  }

  hideDynamicView(): void {
    if (this.stickers) this.stickers.node.active = false
  }

  protected override onClickFeedback(touch: Touch): void {
    super.onClickFeedback(touch)
    this.operateArea.clearRollCard()
  }

  override showGuidePrompt(prompt: unknown): void {
    super.showGuidePrompt(prompt)
    this.battleInfo.hideRecord()
  }

  override backScene(): void {
    BattleMgr.guidePromptView?.showNext()
  }

  override takeBack(): boolean {
    return this.operateArea.takeBack()
  }

  // Who watches

  private initSpectateView(): void {
    // The entry, its bubble and thus the words of spectators exist only at tables that allow
    // watching.
    if (TableDataMgr.instance.tableInfo?.setting?.is_spectate_allowed) {
      const entry = createPrefabNode('prefabs/win/table/spectatorEnterView')
      if (entry) {
        this.battleInfo.node.addChild(entry)
        // Below the buttons of the scene.
        entry.add(Align, { right: 30, top: 92 })
        entry.on('touch-end', this.onTouchSpectatorEnter, this)
        this.spectatorBubble = new PlaceBubble(entry, { x: -30, y: -85 })
        this.spectatorBubble.layer = this.battleInfo.node
      }
    }
    if (TableDataMgr.isSpectator && !this.births.isComplete) WinMgr.showWin(WinMgr.MatchStartInfoWin)
  }

  private onTouchSpectatorEnter(): void {
    AudioMgr.inst.playClick()
    // Read before the list is made. A new list therefore counts as closed, and the first click
    // opens it, whatever state its prefab comes in.
    const isOpen = this.spectators?.node.active ?? false
    if (!this.spectators) {
      const { node } = this.battleInfo
      const list = this.add(node, 'prefabs/win/table/spectatorListView')
      // Found by its name, because the class is imported as a type and does not exist here at run
      // time.
      this.spectators = (list?.getNamed('SpectatorListView') ?? null) as SpectatorListView | null
      this.spectators?.node.add(Align, { right: 30 }).apply()
    }
    this.spectators?.setActive(!isOpen)
  }

  /** A view that the client does not have yet says so. */
  private add(layer: Node, prefab: string): Node | null {
    const node = createPrefabNode(prefab)
    if (!node) GameCore.addActionInfo(words_ch.lockUnOpen)
    return node && layer.addChild(node)
  }

  // What others do beside the game

  private onChat(channel: number, _other: number, message: gamedef.ChatMessage): void {
    if (!isSaidHere(channel)) return
    const { sender, msg } = message
    if (!sender) return
    // Somebody with a seat speaks there, under his hero, so his words need no name. The others
    // share one bubble.
    const role = BattleMgr.getRoleByUid(sender.user_id)
    if (role) role.showChat(message, this.battleInfo.node)
    else {
      // Text gets the name of the sender in front, as the shared bubble does not show whose it is.
      // A sticker keeps its msg unchanged.
      const named = isDynamicEmoji(message) ? msg : `${sender.nickname}：${msg}`
      // The name goes into a copy, so that others who hear the same message still get the original
      // text.
      this.spectatorBubble?.hear(sender.user_id, channel, new gamedef.ChatMessage({ ...message, msg: named }))
    }
  }

  private onChangeBG(): void {
    this._bgImg?.load(chooseBackground())
  }
}

/** The player's own choice, once he has finished the tutorial; else that of the mode, which he then keeps. */
function chooseBackground(): string {
  const { settingData, instance } = UserDataMgr
  if (instance.guideData.isFinishAll && settingData.modeBgId) return backgroundOf(settingData.modeBgId)
  const id = ModeDataMgr.getModeByid(TableDataMgr.instance.gameMode)?.GameBgId ?? 0
  // A mode without a picture stores 0, which does not count as a choice above, so the next battle
  // asks its mode again.
  settingData.modeBgId = id
  return backgroundOf(id)
}

function chooseMusic(): string[] {
  // The map's own song plays alone. Other modes, and maps without a song, fall through to the
  // lists below.
  const song = TableDataMgr.isWSQZ ? musicOfMap(UserDataMgr.wsqzData.lastBattleMapId) : undefined
  if (song) return [song]
  return TableDataMgr.isBattleBoss ? ['boss', 'fight_force'] : ['battle', '1v1fight', 'fight_force']
}

/**
 * Calls itself for the children, so labels at any depth are reached; a node without the component
 * is passed over, but its children are not.
 */
function enlargeTexts(node: Node): void {
  node.get(LabelSizeChangeComponent)?.setFont()
  for (const child of node.children) enlargeTexts(child)
}
