/*
 * Closes a battle by showing the result, the player with his hero, the experience, the rewards and
 * the ways to go on. The outcome is settled first, because the sound, the lives, the last words
 * and the buttons depend on it. Experience and rewards may arrive before or after the window
 * opens, so each is taken from UserDataMgr if it is there and awaited by an event if not. Both
 * stored notices are cleared when the window goes.
 */
import { BattleMgr } from '#battle/state/BattleMgr'
import { messageHold } from '#battle/state/messageHold'
import { DubType } from '#common/GameEnum'
import type { HandlerData } from '#common/HandlerData'
import { GuideConf } from '#common/tables/GuideConf'
import { HeroDataMgr } from '#common/tables/HeroDataMgr'
import { ItemDataMgr } from '#common/tables/ItemDataMgr'
import { ModeDataMgr } from '#common/tables/ModeDataMgr'
import type { BattleGuideRow, ItemPair } from '#common/tables/rows'
import { StringUtils } from '#common/texts/StringUtils'
import { word, words_ch } from '#common/texts/words_ch'
import { AudioMgr } from '#core/AudioMgr'
import { GameCore } from '#core/GameCore'
import { UserDataMgr } from '#core/player/UserDataMgr'
import { TableDataMgr } from '#core/TableDataMgr'
import { type Label, Layout, type Node, type Sprite, sprite, type Tween } from '#engine'
import { type cmsg, gameconf, gamedef } from '#schema/messages'
import type { CommonBtn } from '#ui/controls/buttons/CommonBtn'
import { forInput } from '#ui/describe/forInput'
import { getSkinResId } from '#ui/describe/paths'
import { appear } from '#ui/motion/appear'
import { createItem } from '#ui/prefabs/widgetFactories'
import type { RuntimeImg } from '#ui/runtime/RuntimeImg'
import type { RuntimeSpine } from '#ui/runtime/RuntimeSpine'
import { EfeMgr } from '#ui/scene/EfeMgr'
import type { UserHeadComp } from '#ui/tiles/heroes/UserHeadComp'
import { ItemComp } from '#ui/tiles/items/ItemComp'
import { BaseWindow } from '#ui/windows/BaseWindow'
import { fillBar } from './levelBar'
import type { GameResult, MvpInfoView } from './MvpInfoView'

const { GRTNone, GRTWin, GRTLose, GRTDraw } = gameconf.GameResultType
const { DT_BASE } = gamedef.GameOver.DetailType
/** Losses that end an arena run. */
const arenaLives = 3
const backBeside = -200
/** Rewards side by side. */
const inRow = 6
const maxRewardScale = 1.2
/** Advice for the next battle, among the interface texts; the last ones hold for any battle. */
const hintCount = 6
const forAnyBattle = 5

type Detail<T> = Record<number, T | undefined>
/**
 * Object.entries gives integer keys in ascending order but as strings, so they are turned back
 * into numbers. Types without a detail are dropped.
 */
const inOrder = <T>(details: Detail<T>) =>
  Object.entries(details).flatMap(([type, detail]) => (detail ? [[Number(type), detail] as const] : []))

/** The last window of a battle: who won, and what the player gained. Its close takes him on. */
export class GameResultWin extends BaseWindow {
  override leadsOn = true
  override openingSound = ''
  override isBlur = true
  result!: RuntimeSpine
  /** Behind the hero; who lost stands in the dark. */
  rays!: Node
  heroImg!: RuntimeImg
  heroName!: Label
  /** Holds his name. */
  ribbon!: Node
  /** What he says when he has lost. */
  lastWords!: Label
  userHead!: UserHeadComp
  nickNameLabel!: Label
  genderSP!: Sprite
  /** What fills the bar of his level. */
  progressaUITrans!: Node
  /** Rides on its end. */
  progressLabel!: Node
  levelLabel!: Label
  levelExpLabel!: Label
  baseExpValue!: Label
  addExpValue!: Label
  rewardContainer!: Node
  /** What the battle was worth on the ladder. */
  stars!: Node
  starsLabel!: Label
  hint!: Label
  /**
   * The space that the rewards may fill. The scale is worked out from it, so it must be set before
   * the first reward is added; left at 0 it would shrink them to nothing.
   */
  rewardRoom = { width: 0, height: 0 }
  mvpInfo!: MvpInfoView
  /** What battles brought; a lesson shows what it taught instead. */
  gains!: Node
  lesson!: Node
  lessonImg!: RuntimeImg
  lessonText!: Label
  btnAgain!: Node
  btnBack!: CommonBtn
  private resultAni = GRTNone
  private _progressTween: Tween<Node> | null = null

  override show(
    result: GameResult | null = null,
    closed: HandlerData | null = null,
    kind = GRTNone,
    items: readonly ItemPair[] = [],
  ): void {
    super.show()
    this._cb = closed
    // The result of a battle goes before the given kind, which counts when the window is opened
    // without one. The steps below and start read this field, so it has to be set first.
    this.resultAni = result?.result ?? kind
    this.rays.active = this.resultAni !== GRTLose
    this.mvpInfo.node.active = false
    // A lesson is looked up when there is neither a result nor a battle; otherwise the window
    // shows the gains.
    const lesson =
      result || BattleMgr.instance ? undefined : GuideConf.getBattleGuideData(UserDataMgr.guideData.finishedGuideId)
    this.showPlayer(result, lesson?.selfHeroId)
    this.showLesson(lesson)
    this.awaitExperience(result)
    // Has to come before the rewards: if they are already known, they are shown at once and may
    // switch the stars on again.
    this.stars.active = false
    this.awaitRewards(items)
    this.showLives()
    // In a battle of stones nobody attacks or defends with cards.
    const first = TableDataMgr.isCaiquan ? forAnyBattle : 1
    // Both ends are included: from 1 this gives 1 to 6, from 5 it gives 5 or 6.
    const hint = first + Math.floor(Math.random() * (hintCount + 1 - first))
    this.hint.text = forInput(word(`battle_hint_${hint}`) ?? '')
    // The view of the player's own performance stays hidden when the result belongs to somebody
    // else.
    if (result && result.user_id === GameCore.myUserData.userId) {
      this.mvpInfo.setData(result)
      this.mvpInfo.node.active = true
    }
    this.arrangeButtons()
    if (this.resultAni === GRTWin) AudioMgr.inst.playUIEffect('ui_win')
    else if (this.resultAni === GRTLose) AudioMgr.inst.playUIEffect('ui_lose')
  }

  override start(): void {
    const kind = this.resultAni
    this.result.loadAndPlay(`UI/gameresult/${kind}/gameresult${kind}`, 'animation', false, null, false)
  }

  private showLesson(lesson: BattleGuideRow | undefined): void {
    this.lesson.active = !!lesson
    this.gains.active = !lesson
    if (!lesson) return
    this.lessonImg.load(`guide/guideinfo_${lesson.guideId}`)
    this.lessonText.text = lesson.guideIntro.at(-1) ?? ''
  }

  private showPlayer(result: GameResult | null, taught = 0): void {
    // An id of 0 means no hero, so it falls through from the result to the role in battle and then
    // to the hero of the lesson.
    const heroId = result?.hero_id || BattleMgr.selfRole?.hero_id || taught
    this.heroName.text = HeroDataMgr.getHeroCard(heroId)?.Name ?? ''
    this.ribbon.active = !!heroId
    // Last words need both a loss and a known hero. Otherwise 0 is looked up, and a missing line
    // becomes an empty text.
    const speaker = this.resultAni === GRTLose && heroId ? UserDataMgr.heroData.getDubHeroId(heroId) : 0
    this.lastWords.text = HeroDataMgr.getDubBySkinIdAndType(speaker, DubType.dead)?.line ?? ''
    const user = result
      ? TableDataMgr.instance.getTableUserInfo(result.user_id)?.user_info
      : taught && GameCore.myUserData.baseInfo
    // With neither a result nor a lesson hero there is no user, and name, head and gender stay as
    // they are.
    if (user) {
      this.nickNameLabel.text = user.nickname
      // Has to be set before the hero's picture is chosen, since without a hero that picture is
      // taken from the head id.
      this.userHead.avatar = user.avatar_data
      this.genderSP.picture = `base/baseui/gender_${user.gender}`
    }
    // Who won before he had chosen a god stands there as the one whose head he wears.
    const god = heroId
      ? getSkinResId(UserDataMgr.heroData.getHeroSkinId(heroId))
      : ItemDataMgr.getItemEffectId(this.userHead.headId)
    if (god) this.heroImg.load(`hero_transparent/${god}`, true)
  }

  // Experience

  /** It may have come before the window, or come later. */
  private awaitExperience(result: GameResult | null): void {
    const known = UserDataMgr.instance.lastUpdateExpByGameResult
    if (known) {
      this.showExperience(known)
      return
    }
    const user = result && TableDataMgr.instance.getTableUserInfo(result.user_id)?.user_info
    // Stands in until the notice comes and the bar sets the level itself; an unknown user shows 0.
    this.levelLabel.text = String(user?.level ?? 0)
    GameCore.on(GameCore.NOTIFY_EXP_BATTLEREWARD, this.showExperience, this)
  }

  private showExperience(notice: cmsg.CNotifyUpdateExp): void {
    this.baseExpValue.text = String(notice.change_exp)
    // A second notice would otherwise leave two tweens working on the same bar.
    this._progressTween?.stop()
    this._progressTween = fillBar(this, notice)
  }

  // Rewards

  /** A lesson gives its own; the last one has just ended the tutorial. */
  private awaitRewards(items: readonly ItemPair[]): void {
    // Given items, or an unfinished tutorial, mean that the server's reward is not awaited. An
    // empty list then simply adds nothing.
    if (items.length > 0 || !UserDataMgr.guideData.isFinishAll) {
      this.addItems(items, DT_BASE)
      return
    }
    const known = UserDataMgr.instance.lastGameResultReward
    if (known) this.updateReward(known)
    else {
      // The event serves as a signal here: the reward itself is read from UserDataMgr, and nothing
      // happens if it is not there.
      GameCore.on(
        GameCore.NOTIFY_GAMERESULT_DATA,
        () => {
          const reward = UserDataMgr.instance.lastGameResultReward
          if (reward) this.updateReward(reward)
        },
        this,
      )
    }
  }

  private updateReward(reward: cmsg.CNotifyUserPersonalGameReward): void {
    const { exp_detail, gold_detail, item_detail, ladder_stars } = reward
    this.showStars(ladder_stars)
    const base = exp_detail[DT_BASE]
    // Replaces the full amount from the experience notice by the base part, so that base and bonus
    // can be shown apart.
    if (base) this.baseExpValue.text = String(base.exp)
    const bonuses = inOrder(exp_detail).filter(([type]) => type !== DT_BASE)
    // Sums up what is not base: with a base of 100 and bonuses of 20 and 30 the label shows 50.
    this.addExpValue.text = String(bonuses.reduce((sum, [, { exp }]) => sum + Number(exp), 0))
    for (const [type, { gold }] of inOrder(gold_detail)) {
      // Gold comes as a bare number and is turned into an item, so it gets a tile like the other
      // rewards.
      this.addItems([{ Id: GameCore.goldID, Count: Number(gold) }], type)
    }
    for (const [type, { items }] of inOrder(item_detail)) this.addItems(items, type)
  }

  private addItems(items: readonly ItemPair[], type: number): void {
    // The place in its own group is passed on for the entrance, so the count begins again at 0
    // with each type.
    for (const [i, item] of items.entries()) this.showRewardItem(item, type, i)
  }

  private showRewardItem({ Id, Count }: ItemPair, type: number, place: number): void {
    const node = createItem()
    const item = node?.need(ItemComp)
    if (!node || !item) return
    item.enableName = true
    item.enableTips = true
    item.addDetailType = type
    item.item = new gamedef.Item({ item_id: Id, count: Count })
    item.enableNativeClickTips = true
    this.addReward(node)
    appear(node, place)
  }

  /** What does not fit into one row makes two of them. */
  private addReward(node: Node): void {
    const { rewardContainer: rewards, rewardRoom: room } = this
    rewards.addChild(node)
    const { length } = rewards.children
    // Up to six stand in one row; seven get ceil(7 / 2) = 4 columns, so four stand above three.
    rewards.need(Layout).columns = length > inRow ? Math.ceil(length / 2) : length
    // Measured anew after each reward, as the size changes with the columns. The tightest limit
    // wins: in a room 600 wide, rewards 800 wide are scaled to 0.75 if the height allows it, and
    // small ones grow to 1.2 at most.
    rewards.scale = Math.min(maxRewardScale, room.width / rewards.width, room.height / rewards.height)
  }

  /** The arena run with this battle, or nothing. */
  private get run(): { lost: number; isOver: boolean } | null {
    const arena = ModeDataMgr.getArenaDataByModeId(TableDataMgr.instance.gameMode)
    const before = arena && UserDataMgr.arenaData.getArenaDataByType(arena.ArenaType)?.base_data
    if (!before) return null
    // The stored counts are taken as those before this battle, so its own loss or win is added
    // here. With two losses before, a third gives 3 and ends the run; a draw adds to neither
    // count.
    const lost = Math.min(arenaLives, before.lose_count + Number(this.resultAni === GRTLose))
    const won = before.win_count + Number(this.resultAni === GRTWin)
    return { lost, isOver: lost === arenaLives || won >= arena.MaxWin }
  }

  /** How many losses an arena run can still bear. */
  private showLives(): void {
    const { run } = this
    if (!run) return
    for (let life = 0; life < arenaLives; life++) {
      // With one loss, the first two slots are shown as left and the third as spent.
      const isLeft = life < arenaLives - run.lost
      const slot = sprite('life', { picture: `popup/arena/bg_tiaozhanchishu_0${isLeft ? 1 : 2}` }).node
      this.addReward(slot)
      if (isLeft) EfeMgr.playJJCITEM(slot)
    }
  }

  private showStars(change: number): void {
    // No change hides the stars. A gain gets its plus sign below, while a loss brings its own
    // minus.
    this.stars.active = change !== 0
    this.starsLabel.text = StringUtils.Format(words_ch.ladder_stars, change > 0 ? `+${change}` : change)
  }

  // On

  /** What follows an arena run is its reward, and the tournament lets everybody fight a few times a day. */
  private get isLast(): boolean {
    const isTournament = TableDataMgr.gameModeData?.ModeGameType === gameconf.ModeGameType.MGTCompetition
    // A draw costs no ticket. With one ticket left, a win or a loss makes this the last battle,
    // but after a draw the player can go on.
    const spent = this.resultAni === GRTDraw ? 0 : 1
    return !!this.run?.isOver || (isTournament && UserDataMgr.competitionData.ticketCount <= spent)
  }

  private arrangeButtons(): void {
    // Another battle is offered when there was a real one, the run or the tickets are not used up,
    // the tutorial is done and the player is tied to neither a table nor a team.
    const canRepeat =
      !!BattleMgr.instance &&
      !TableDataMgr.isWSQZ &&
      !this.isLast &&
      UserDataMgr.guideData.isFinishAll &&
      !TableDataMgr.instance.isInTable &&
      !UserDataMgr.teamData.isInAnyTeam
    this.btnAgain.active = canRepeat
    // Without its neighbour the back button moves to the middle and reads as a way to continue.
    this.btnBack.node.x = canRepeat ? backBeside : 0
    this.btnBack.labelstring = canRepeat ? words_ch.back : words_ch.continue
  }

  onemoreClick(): void {
    const { teamData } = UserDataMgr
    // In a team the leader alone may start the next match, while a player without a team decides
    // for himself. The flag is set before closing, because the close is what takes the player on.
    if (!teamData.isInAnyTeam || teamData.isLeader(GameCore.myUserData.userId)) GameCore.autoMatch = true
    this.onClose()
  }

  /** What the server told meanwhile takes the player back to where he came from. */
  override onClose(): void {
    // Held messages are released before the window closes, but not while the tutorial is still
    // running.
    if (UserDataMgr.guideData.isFinishAll) messageHold.letGo()
    super.onClose()
  }

  override onDestroy(): void {
    super.onDestroy()
    this._progressTween?.stop()
    // Both notices belong to this battle. If they stayed, the next result window would take them
    // for its own and show old gains at once.
    UserDataMgr.instance.lastUpdateExpByGameResult = null
    UserDataMgr.instance.lastGameResultReward = null
  }
}

declare module '#ui/windows/WindowKeys' {
  interface WindowArgs {
    'prefabs/win/gameResult': Parameters<GameResultWin['show']>
  }
}
