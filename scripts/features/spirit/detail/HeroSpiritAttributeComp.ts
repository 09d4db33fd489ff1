/*
 * Draws one spirit from UserDataMgr and moves the drawing along when the data change. The buttons
 * only send a request; the page changes when NOTIFY_UPDATESPIRIT comes, which leads either to a
 * short fill of the bar or to a climb through new levels. _oldLevel and _oldExp hold what the
 * player has been shown, and the animations run until they match the data. Fills and climbs have a
 * queue each, and a climb takes precedence over fills. The same page offers books below the
 * highest level and reshape items at it.
 */
import { UIEffectName } from '#common/GameEnum'
import { HeroSpiritDataMgr } from '#common/tables/HeroSpiritDataMgr'
import { ItemDataMgr } from '#common/tables/ItemDataMgr'
import { StringUtils } from '#common/texts/StringUtils'
import { words_ch } from '#common/texts/words_ch'
import { AudioMgr } from '#core/AudioMgr'
import { GameCore } from '#core/GameCore'
import { UserDataMgr } from '#core/player/UserDataMgr'
import { Component, type Label, type Layout, type Node, type Skeleton, type Sprite, stopTweens, tween } from '#engine'
import { HeroSpiritSkillsItem } from '#features/spirit/tiles/HeroSpiritSkillsItem'
import { WebSocketMgr } from '#network/WebSocketMgr'
import { gameconf, type gamedef } from '#schema/messages'
import type { CommonBtn } from '#ui/controls/buttons/CommonBtn'
import type { NumLabel } from '#ui/controls/labels/NumLabel'
import type { ListViewCtrl } from '#ui/lists/ListViewCtrl'
import { createHeroSpiritSkillItem } from '#ui/prefabs/widgetFactories'
import { SerialTaskQueue } from '#ui/queues/SerialTaskQueue'
import type { ItemComp } from '#ui/tiles/items/ItemComp'
import { itemLook } from '#ui/tiles/items/itemLook'
import { buyMissing } from '#ui/ways/buyMissing'
import { flyTrail } from './flyTrail'
import type { HeroSpiritSpellView } from './HeroSpiritSpellView'
import { type Stand, shareOfLevel, wayToNextLevel } from './levelWay'
import { OfferedItems } from './OfferedItems'
import { reshape } from './reshape'
import { spellRows } from './spellRows'

const { ITHeroSpiritExp, ITHeroSpiritReshape } = gameconf.ItemType
/** The great button uses everything, or reshapes. */
const greatButtonX = { use: 652, reshape: 487 }
/** What is said about the chosen thing begins beside the last one. */
const wordsX = (things: number) => 238 + 119 * things

/**
 * A fill is one gain within a level; a climb is shared by all levels gained at once.
 */
const seconds = { fill: 0.1, climb: 0.5 }
/** Further right for longer numbers. */
const maxLevelX = [363, 379, 404]

/**
 * The first page of a spirit: his level, what he knows, what makes him grow and, once he knows everything, what makes him
 * somebody else.
 */
export class HeroSpiritAttributeComp extends Component {
  /** 0 for a kind of which the player has none. */
  heroSpiritId = 0
  /**
   * The kind, from which rarity and highest level are derived. Both ids must be set before
   * initView, which reads them through the getters.
   */
  heroConfigId = 0
  /** The level and the way to the next one. */
  levelView!: Node
  curLevel!: NumLabel
  maxLevel!: Label
  /**
   * Holds gained and needed experience, or other words at the highest level.
   */
  expLevel!: Label
  expBar!: Sprite
  /** At each new level. */
  levelSpine!: Skeleton
  /** At the end of the bar. */
  expSpine!: Skeleton
  /** Flies from what was used to the level. */
  trail!: Skeleton
  listCtrl!: ListViewCtrl
  /**
   * Shared by the preview of a tapped spell and the changes of a level-up, so one replaces the
   * other.
   */
  skiIlUpgradeView!: HeroSpiritSpellView
  notOwn!: Node
  /** Books. */
  consumeView!: Node
  lbConsumeTips!: Label
  itemLayout!: Layout
  /** What a reshape costs. */
  consumeReshapeView!: Node
  itemTips!: Label
  itemReshapeLayout!: Layout
  /** Of the chosen item. */
  itemName!: Label
  itemDesc!: Label
  btnUserBtn!: CommonBtn
  btnUserAllBtn!: CommonBtn
  /** The spells in the list. */
  private _curSpellLevelIdArr: number[] = []
  /**
   * Serves both layouts, of which one is shown at a time.
   */
  private readonly offered = new OfferedItems(tile => this.selectConsumeItem(tile))
  /** Up to here the player has seen him rise. */
  private _oldLevel = 0
  private _oldExp = 0
  /**
   * Holds the climb. While it is busy no fill is started.
   */
  private readonly taskAuto = new SerialTaskQueue()
  /**
   * Holds the fills, which run one after another.
   */
  private readonly animationTask = new SerialTaskQueue()

  /**
   * Looked up afresh at each use, so that steps of an animation see the newest data. Undefined for
   * a kind that the player lacks and for a spirit that is gone.
   */
  private get spirit(): gamedef.HeroSpirit | undefined {
    return UserDataMgr.spiritData.getSpiritById(this.heroSpiritId)
  }

  private get rarity(): number {
    return HeroSpiritDataMgr.getHeroSpiritData(this.heroConfigId)?.Rare ?? 0
  }

  private get highestLevel(): number {
    return HeroSpiritDataMgr.getMaxLevel(this.rarity)
  }

  /**
   * The counts follow the bag by themselves, because items are also gained and spent elsewhere.
   */
  override onLoad(): void {
    GameCore.on(GameCore.NOTIFY_UPDATESPIRIT, this.onSpiritsChanged, this)
    GameCore.on(GameCore.UPDATE_ITEM, this.updateCounts, this)
    GameCore.on(GameCore.DELETE_ITEM, this.updateCounts, this)
    // A touch anywhere on the page puts the spell view away.
    this.node.on('touch-end', this.hideSpellView, this)
  }

  /** Another spirit, or the page is opened again. */
  initView(): void {
    this.hideSpellView()
    this.updateView()
  }

  updateView(): void {
    this.updateSpellConfig()
    this.updateSpiritInfo()
  }

  /** The level as it is, and what the spirit can be given. */
  private updateSpiritInfo(): void {
    this.updateLevel()
    this.notOwn.active = !this.spirit
    this.updateConsumables()
  }

  /** `risen` tells the former level of each that has a new one. */
  private onSpiritsChanged(risen: Readonly<Record<number, number>>): void {
    // The event comes for changes of other spirits too. Then there is no entry for this one, and
    // the fill finds nothing to do, as the shown state equals the data.
    const { heroSpiritId, spirit } = this
    if (!spirit) return
    this.hideSpellView()
    const former = risen[heroSpiritId]
    // With risen as { 71: 3 }, spirit 71 climbs from 3; a spirit without an entry has at most
    // gained experience.
    if (former === undefined) {
      this.playExpProgressAni()
      return
    }
    AudioMgr.inst.playUIEffect(UIEffectName.spirit_level_up)
    // Must come before updateSpellConfig, which overwrites the list of former rows that is
    // compared here.
    this.skiIlUpgradeView.upgradeSpellView(heroSpiritId, this._curSpellLevelIdArr, former)
    this.updateSpellConfig()
    // At once and not after the climb, so that a spirit who reaches the highest level is no longer
    // offered books meanwhile.
    this.updateConsumables()
    this.playAnimProgress()
  }

  // The level. It rises before the player's eyes.

  /** As it is, without a show. */
  private updateLevel(): void {
    // A tween still running would go on to overwrite the values set below.
    this.endAnimations()
    const { spirit, highestLevel } = this
    // A kind that the player lacks is shown at its highest level.
    const { level, exp } = spirit ?? { level: highestLevel, exp: 0 }
    this.writeLevel(level)
    // Writes the numbers of the way into expLevel, so the words for the highest level have to be
    // set after it.
    this.arrive({ level, exp })
    if (level < highestLevel) this.expBar.share = shareOfLevel(this.rarity, { level, exp })
    else {
      this.expBar.share = 1
      this.expLevel.text = spirit ? words_ch.HeroSpiritAttributeComp : ''
    }
  }

  /**
   * Clears both queues, because a stopped tween no longer reaches the done of its task and the
   * queue would stay busy.
   */
  private endAnimations(): void {
    this.taskAuto.clearTask()
    this.dropFills()
  }

  /**
   * The trail is hidden as well, since a flight stopped on its way would leave the light standing
   * there.
   */
  private dropFills(): void {
    this.animationTask.clearTask()
    stopTweens(this.expBar)
    stopTweens(this.trail.node)
    this.trail.node.active = false
  }

  /**
   * Compares both values, since a gain within a level changes the experience alone.
   */
  private get isBehind(): boolean {
    const { spirit } = this
    return !!spirit && (spirit.level !== this._oldLevel || spirit.exp !== this._oldExp)
  }

  /** Experience that is not enough for a level. One light flies, however much follows at once. */
  private playExpProgressAni(): void {
    const { spirit, animationTask } = this
    // During a climb nothing is queued: rise looks at the data again when it ends and takes the
    // gain along.
    if (!spirit || !this.isBehind || !this.taskAuto.getCurTaskFinsh()) return
    // Copied now, so that each queued fill goes to the stand of its own message.
    const { level, exp } = spirit
    // Read before pushTask, which makes the queue busy. The later ones fill the bar without a
    // light.
    const isFirst = animationTask.getCurTaskFinsh()
    animationTask.pushTask(done => {
      const fill = () => this.fill({ level, exp }, done)
      if (isFirst) flyTrail(this.trail, this.offered.chosenTile, this.curLevel.node, fill)
      else fill()
    })
  }

  private fill(stand: Stand, done: () => void): void {
    const { expBar } = this
    tween(expBar)
      .to(seconds.fill, { share: shareOfLevel(this.rarity, stand) })
      .call(() => {
        // The shown stand is recorded before the next task begins.
        this.arrive(stand)
        // The right end of the filled part: at a share of 0.5 it is half the width to the right of
        // the bar's x.
        this.expSpine.node.x = expBar.node.x + expBar.share * expBar.node.width
        this.expSpine.play('animation')
        done()
      })
      .start()
  }

  /** New levels. What is gained meanwhile follows at once. */
  private playAnimProgress(): void {
    // A running climb needs no second one, as rise repeats itself until the shown stand matches
    // the data.
    if (!this.taskAuto.getCurTaskFinsh()) return
    // Fills and climb move the same bar and must not run together.
    this.dropFills()
    this.taskAuto.pushTask(done => this.rise(done))
  }

  /**
   * Each round climbs to the stand of that moment and then calls rise again. It ends when nothing
   * new has come meanwhile, or when the spirit is gone.
   */
  private rise(done: () => void): void {
    const { spirit } = this
    if (spirit && this.isBehind) {
      this.preparTween({ level: spirit.level, exp: spirit.exp }, () => this.rise(done))
      return
    }
    done()
    // After done, as it clears the queue in which this task runs. It also sets the full bar and
    // the words of the highest level, which arrive does not.
    this.updateSpiritInfo()
  }

  /** The bar runs full once for every level; all of it takes as long as one would. */
  private preparTween(stand: Stand, done: () => void): void {
    const { expBar, _oldLevel: former } = this
    const levels = stand.level - former
    // A later round may bring experience without a level; then a plain fill is enough.
    if (levels <= 0) {
      this.fill(stand, done)
      return
    }
    // From level 3 to 7 there are 4 levels of 0.125 s each. With the bar at 0.4 the first run
    // takes 0.6 of that, 0.075 s; three full runs take 0.375 s and the last one 0.05 s, together
    // 0.5 s.
    const each = seconds.climb / levels
    const first = (1 - expBar.share) * each
    const run = tween(expBar)
      .to(first, { share: 1 })
      .call(() => this.countUp(former + 1))
    // The first run has already counted up to former + 1. Each pass has its own level, so the
    // callbacks that run later count the right number.
    for (let level = former + 2; level <= stand.level; level++) {
      run
        .call(() => (expBar.share = 0))
        .to(each, { share: 1 })
        .call(() => this.countUp(level))
    }
    // What the first run left of its time goes to the part that is filled in the new level.
    run
      .call(() => (expBar.share = 0))
      .to(each - first, { share: shareOfLevel(this.rarity, stand) })
      .call(() => {
        this.arrive(stand)
        done()
      })
      .start()
  }

  private countUp(level: number): void {
    this.writeLevel(level)
    const { node, originScale } = this.curLevel
    // Levels may follow faster than the 0.2 s of this swell. The former one is stopped, and the
    // size starts from originScale, so that it does not grow with each level.
    stopTweens(node)
    node.scale = originScale * 1.3
    tween(node).to(0.2, { scale: originScale }, 'backOut').start()
    this.levelSpine.play('animation')
  }

  private writeLevel(level: number): void {
    this.curLevel.num = level
    this.maxLevel.text = `/${this.highestLevel}`
    // Chosen by the number of digits: level 7 gives 363, 42 gives 379, 100 gives 404, and longer
    // numbers keep the last place.
    this.maxLevel.node.x = maxLevelX[String(level).length - 1] ?? maxLevelX.at(-1)!
  }

  /**
   * Fills, climbs and the plain drawing all end here, so that the recorded stand and the written
   * numbers agree.
   */
  private arrive({ level, exp }: Stand): void {
    this._oldLevel = level
    this._oldExp = exp
    const { gained, width } = wayToNextLevel(this.rarity, { level, exp })
    this.expLevel.text = `${gained} / ${width}`
  }

  // Spells

  private updateSpellConfig(): void {
    const level = this.spirit?.level ?? this.highestLevel
    const rows = spellRows(this.heroConfigId, level)
    // Kept for the next level-up, which compares these rows with what is known then.
    this._curSpellLevelIdArr = rows.map(({ spellId }) => spellId)
    this.listCtrl.removeAllItems()
    for (const { spellId, isLocked } of rows) {
      const row = createHeroSpiritSkillItem()?.need(HeroSpiritSkillsItem)
      if (!row) continue
      Object.assign(row, { level, isLock: isLocked, spellConfigId: spellId })
      row.preview.on('click', () => this.previewSpellView(spellId))
      // The page's own touch would hide the steps at once.
      row.preview.on('touch-end', touch => touch.stop())
      this.listCtrl.addItem(row.node, null, true)
    }
    this.listCtrl.resizeContent()
  }

  hideSpellView(): void {
    this.skiIlUpgradeView.hide()
  }

  /** A second tap puts the steps away. */
  previewSpellView(spellId: number): void {
    const view = this.skiIlUpgradeView
    // previewed is 0 once the view is hidden or shows a level-up, so a tap then opens the steps
    // anew.
    if (view.previewed === spellId) view.hide()
    else view.previewData(spellId, this.spirit?.level ?? this.highestLevel, this.heroConfigId)
  }

  // What he can be given

  private updateConsumables(): void {
    // There are three states: no spirit and nothing to give, below the highest level with books,
    // and at the highest level with reshape items.
    const { spirit } = this
    const isFinished = !!spirit && spirit.level >= this.highestLevel
    // Before the two views below, because the reshape view hides btnUserBtn again.
    for (const { node } of [this.itemName, this.itemDesc, this.btnUserBtn, this.btnUserAllBtn]) node.active = !!spirit
    this.consumeView.active = !!spirit && !isFinished
    this.consumeReshapeView.active = isFinished
    if (isFinished) this.showReshapeSpiritView()
    else if (spirit) this.showUpgradeSpiritView()
  }

  private showUpgradeSpiritView(): void {
    this.lbConsumeTips.text = words_ch.HeroSpiritAttributeComp3
    this.btnUserAllBtn.labelstring = words_ch.HeroSpiritAttributeComp2
    this.btnUserAllBtn.node.x = greatButtonX.use
    const books = ItemDataMgr.getItemIdsByType(ITHeroSpiritExp) ?? []
    // Books without a TargetShopItemId are left out.
    this.offer(
      this.itemLayout,
      books.filter(id => ItemDataMgr.getItemDataById(id)?.TargetShopItemId),
    )
  }

  private showReshapeSpiritView(): void {
    // A rarity can cost several things; each becomes a count with a name, and the parts are joined
    // into one sentence.
    const packs = HeroSpiritDataMgr.getRareData(this.rarity)?.ReshapeConsumeItems ?? []
    const nameOf = (id: number) => ItemDataMgr.getItemDataById(id)?.Name ?? ''
    const parts = packs.map(({ Id, Count }) => StringUtils.Format(words_ch.herospirit_need_rechange, Count, nameOf(Id)))
    this.itemTips.text = words_ch.herospirit_need + parts.join(words_ch.herospirit_need1)
    this.btnUserBtn.node.active = false
    this.btnUserAllBtn.labelstring = words_ch.HeroSpiritAttributeComp1
    this.btnUserAllBtn.node.x = greatButtonX.reshape
    this.offer(this.itemReshapeLayout, ItemDataMgr.getItemIdsByType(ITHeroSpiritReshape) ?? [])
  }

  private offer({ node }: Layout, ids: readonly number[]): void {
    // While the same things are offered the player's choice stays. Otherwise the first becomes the
    // chosen one, or 0 if there is none.
    if (this.offered.fill(node, ids)) {
      // Beside two tiles the words begin at 238 + 2 * 119 = 476.
      for (const words of [this.itemName, this.itemDesc]) words.node.x = wordsX(this.offered.count)
      this.choose(ids[0] ?? 0)
    }
    this.updateCounts()
  }

  private choose(itemId: number): void {
    this.offered.choose(itemId)
    const item = ItemDataMgr.getItemDataById(itemId)
    this.itemName.text = item?.Name ?? ''
    if (item) this.itemName.color = itemLook(item).color
    this.itemDesc.text = item?.Desc ?? ''
  }

  private updateCounts(): void {
    this.offered.updateCounts()
    const has = UserDataMgr.getItemCount(this.offered.chosen) > 0
    // With none of the chosen item left both buttons are off, until an item event brings a new
    // count.
    for (const button of [this.btnUserBtn, this.btnUserAllBtn]) button.interactable = has
  }

  selectConsumeItem(tile: ItemComp): void {
    AudioMgr.inst.playClick()
    // Must be read before choose makes the tapped tile the chosen one.
    const isAgain = tile.itemId === this.offered.chosen
    this.choose(tile.itemId)
    this.updateCounts()
    // A missing item leads to buying. On a native device an owned one shows its details at the
    // second tap, or at the first when the reshape is offered.
    if (UserDataMgr.getItemCount(tile.itemId) < 1) buyMissing(tile.itemId, 1, true)
    else if (GameCore.isNative && (isAgain || this.consumeReshapeView.active)) tile.clickItemInfo()
  }

  onClickUserItem(): void {
    this.use(1)
  }

  /**
   * One button with two tasks: the visible reshape view decides whether the spirit is reshaped or
   * the whole stock of the chosen item is used.
   */
  onClickUserAllItem(): void {
    const { spirit, offered } = this
    if (!this.consumeReshapeView.active) this.use(UserDataMgr.getItemCount(offered.chosen))
    else if (spirit && offered.chosen) reshape(spirit, this.rarity, offered.chosen)
  }

  /**
   * Nothing is counted down here; level and counts change with the events that follow. Without a
   * chosen item nothing is sent.
   */
  private use(count: number): void {
    const { chosen } = this.offered
    if (chosen) WebSocketMgr.instance.ReqHeroSpiritAddExp(this.heroSpiritId, chosen, count)
  }
}
