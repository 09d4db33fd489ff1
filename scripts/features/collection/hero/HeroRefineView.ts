/*
 * Shows the values of an owned god in one row per attribute, and lets the player lock rows, refine
 * the rest and answer the result. Setting heroId draws values and prices from the tables and the
 * player's record. A click only sends a request; the answer comes back through the WebSocket,
 * where onRefined shows the changes and onSaved ends the effects. The buttons for refining and for
 * answering are switched by updateView alone, so they follow the record when heroId is set, even
 * to the same id. The index of a row is the attribute's number throughout.
 */
import { UIEffectName } from '#common/GameEnum'
import { HeroDataMgr } from '#common/tables/HeroDataMgr'
import { StringUtils } from '#common/texts/StringUtils'
import { words_ch } from '#common/texts/words_ch'
import { AudioMgr } from '#core/AudioMgr'
import { GameCore } from '#core/GameCore'
import { UserDataMgr } from '#core/player/UserDataMgr'
import { Component, type Node, type RichText } from '#engine'
import { ProtoBufId } from '#network/ProtoBufId'
import { WebSocketMgr } from '#network/WebSocketMgr'
import { type cmsg, gameconf, type gamedef } from '#schema/messages'
import type { CheckBox } from '#ui/controls/choices/CheckBox'
import { createPrefabNode } from '#ui/prefabs/createPrefabNode'
import { PriceViewComp } from '#ui/tiles/money/PriceViewComp'
import { maximaOf, valuesOf } from './heroValues'
import type { RefineRow } from './RefineRow'

/**
 * Attribute number to change; a missing attribute is shown as unchanged.
 */
type Changes = Record<number, number>

/** Changes the values of an owned god by chance; the player keeps what came out, or drops it. */
export class HeroRefineView extends Component {
  /** By attribute. */
  rows!: RefineRow[]
  priceContent!: Node
  notEnoughNode!: Node
  /** While no result waits for an answer. */
  refineNode!: Node
  refineOptNode!: Node
  /** Nothing can rise any more. */
  refineFinishNode!: Node
  /** Results are kept without a question. */
  saveBox!: CheckBox
  saveBtn!: Node
  canBtn!: Node
  promptText!: RichText
  private _heroId = 0
  private prices: PriceViewComp[] = []

  override onLoad(): void {
    GameCore.listenOwned(this.updateNotEnough, this)
    WebSocketMgr.instance.on(ProtoBufId.CMSG_CRESPREFINEHEROCARD, this.onRefined, this)
    WebSocketMgr.instance.on(ProtoBufId.CMSG_CRESPREFINEHEROSAVE, this.onSaved, this)
  }

  get heroId(): number {
    return this._heroId
  }
  set heroId(id: number) {
    this._heroId = id
    // Values before prices: updateView may release the lock of a full row, and the price counts
    // the locks.
    this.updateView()
    this.updatePriceView()
  }

  private get record(): gamedef.HeroCard | undefined {
    return UserDataMgr.heroData.getHeroById(this._heroId)
  }

  private isFull(stat: number): boolean {
    const { record } = this
    return !!record && valuesOf(record)[stat] === maximaOf(this._heroId)[stat]
  }

  private updateView(): void {
    const { record, rows } = this
    const hero = HeroDataMgr.getHeroCard(this._heroId)
    if (!hero || !record) return
    const changes: Changes = record.refine?.stats ?? {}
    // Keys are counted, so a stored change of 0 would still wait for an answer.
    const isPending = Object.keys(changes).length > 0
    this.refineNode.active = !isPending
    this.saveBox.node.active = !isPending
    this.saveBtn.active = isPending
    this.canBtn.active = isPending
    const { HeroRefineMaxTimes: most } = GameCore.globalData
    // Runs from most down to 1, then starts again: with most at 10, 23 refinings leave 7, and 20
    // leave 10.
    const left = most - ((record.refine?.total_times ?? 0) % most)
    this.promptText.text = left > 0 ? StringUtils.Format(words_ch.refine_prompt, left) : words_ch.refine_prompt2
    const values = valuesOf(record)
    const maxima = maximaOf(this._heroId)
    rows.forEach((row, stat) => {
      row.attribute.initView(hero, stat)
      row.showValue(values[stat] ?? 0, maxima[stat] ?? 0)
    })
    const canRise = rows.some((_, stat) => (values[stat] ?? 0) < (maxima[stat] ?? 0))
    this.refineOptNode.active = canRise
    this.refineFinishNode.active = !canRise
    this.updateRefineResult(changes)
  }

  /**
   * With isNew the answer has just come and the rows play it as an effect; without it a stored
   * result is shown at once. Locks are looked at only when nothing is pending.
   */
  private updateRefineResult(changes: Changes, isNew = false): void {
    const isPending = Object.keys(changes).length > 0
    this.rows.forEach((row, stat) => {
      row.showResult(changes[stat], isNew)
      if (isPending) return
      // What cannot rise needs no lock.
      const isFull = this.isFull(stat)
      if (isFull) row.isLocked = false
      row.lockBtn.node.active = !isFull
    })
  }

  private get lockedStats(): gameconf.HeroStatType[] {
    return this.rows.flatMap((row, stat) => (row.isLocked ? stat : []))
  }

  onClickLock(_event: unknown, chosen: number | string): void {
    const stat = Number(chosen)
    const row = this.rows[stat]!
    const most = GameCore.globalData.HeroRefineLockStatMaxCount
    // Only locking is limited: with most at 2 and two rows locked, a third is refused, while
    // releasing one passes both checks.
    if (!row.isLocked && this.lockedStats.length >= most) {
      GameCore.addActionInfo(StringUtils.Format(words_ch.refine_lock_max_prompt, most))
    } else if (!row.isLocked && this.isFull(stat)) GameCore.addActionInfo(words_ch.refine_lock_maxfull_prompt)
    else {
      row.isLocked = !row.isLocked
      this.updatePriceView()
    }
  }

  private updatePriceView(): void {
    this.priceContent.destroyChildren()
    const hero = HeroDataMgr.getHeroCard(this._heroId)
    const locks = this.lockedStats.length
    const forLocks = locks ? GameCore.globalData.HeroRefineLockStatReqItem : []
    // Lock items grow with the number of locks, so 3 of an item with 2 locks make 6; without locks
    // they are left out. What the god itself asks for stays the same whatever is locked.
    this.prices = [
      ...forLocks.map(({ Id, Count }) => this.addPrice(Count * locks, Id)),
      ...(hero?.RefineReqItem ?? []).map(({ Id, Count }) => this.addPrice(Count, Id)),
      ...(hero?.RefineReqCoin ? [this.addPrice(hero.RefineReqCoin)] : []),
    ].filter(price => price !== null)
    this.updateNotEnough()
  }

  /**
   * No prices means no shortage, as some is false on an empty list.
   */
  private updateNotEnough(): void {
    this.notEnoughNode.active = this.prices.some(price => !price.isEnough)
  }

  /** In gold, unless an item is named. */
  private addPrice(count: number, itemId = 0): PriceViewComp | null {
    const node = createPrefabNode('prefabs/common/priceview')
    if (!node) return null
    const view = node.need(PriceViewComp)
    if (itemId) view.itemId = itemId
    else view.currencyType = gameconf.CurrencyType.CURTGold
    view.price = count
    this.priceContent.addChild(node)
    return view
  }

  onBoxClick(): void {
    this.saveBox.selected = !this.saveBox.selected
  }

  clickRefine(): void {
    WebSocketMgr.instance.ReqRefineHerocard(this._heroId, this.lockedStats, this.saveBox.selected)
  }

  private onRefined({ hero_id, stats }: cmsg.CRespRefineHeroCard): void {
    // The view may have been turned to another god while the request was under way; the earlier
    // answer must not land on these rows.
    if (hero_id === this._heroId) this.updateRefineResult(stats, true)
  }

  /** 0 drops what the refining brought. */
  clickSave(_event: unknown, kept: number | string): void {
    WebSocketMgr.instance.ReqRefineHeroSave(this._heroId, Number(kept) > 0)
  }

  private onSaved({ error_code }: cmsg.CRespRefineHeroSave): void {
    // An answer with an error leaves the result and its effects as they are.
    if (error_code) return
    // It would still bring the change that was answered.
    for (const { effect } of this.rows) effect.stop()
    AudioMgr.inst.playUIEffect(UIEffectName.refine_save, true)
  }
}
