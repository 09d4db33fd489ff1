/*
 * Keeps the player's spirits by their own id, with a count per kind, marks for new ones, and the
 * data of quests and treasury. During a login sync() may be called several times, and ready() then
 * drops what was not named and loads the marks. Later changes come through the spirit setter,
 * which merges them and emits an event with the former levels.
 */
import { LocalDataMgr } from '#common/device/LocalDataMgr'
import { WarningEvent } from '#common/GameEnum'
import { HeroSpiritDataMgr } from '#common/tables/HeroSpiritDataMgr'
import type { HeroSpiritConfRow } from '#common/tables/rows'
import { GameCore } from '#core/GameCore'
import { NewMarks } from '#features/collection/data/NewMarks'
import type { gamedef } from '#schema/messages'
import { hasFreeRecruit } from './freeRecruit'

type Spirit = gamedef.HeroSpirit

/**
 * A status of 0 and a missing one both mean idle.
 */
const isIdle = ({ status }: Spirit) => !status

/** The player's spirits, their expeditions and the treasury that one of them guards. */
export class UserHeroSpiritData {
  /** Null until the login data bring it. */
  questData: gamedef.HeroSpiritQuest | null = null
  private readonly _spriitMap = new Map<number, Spirit>()
  /** How many of each kind. */
  private readonly _spiritConfigId = new Map<number, number>()
  private readonly marks = new NewMarks(
    LocalDataMgr.NEW_SPIRIT,
    () => GameCore.emitWarning(WarningEvent.spiritData),
    false,
  )
  private _treasuryData: gamedef.HeroSpiritTreasury | null = null
  /** Spirits that the data of this login have named so far; null between logins. */
  private told: Set<number> | null = null
  private isLoggedIn = false
  private wasFree = false

  init(): void {}

  clear(): void {
    this._spriitMap.clear()
    this._spiritConfigId.clear()
    this.marks.clear()
    this.told = null
    this.isLoggedIn = false
    this.questData = null
    this._treasuryData = null
  }

  /** Free calls come back at midnight, and with the VIP's level. */
  onTick(): void {
    const isFree = hasFreeRecruit()
    // The warning goes out when the answer changes, not on each tick.
    if (isFree === this.wasFree) return
    this.wasFree = isFree
    GameCore.emitWarning(WarningEvent.heroSpiritRecruit)
  }

  get spirit(): Spirit[] {
    return [...this._spriitMap.values()]
  }
  /** Adds to those held, and tells the former level of each that rose. */
  set spirit(news: readonly Spirit[]) {
    // Former levels by spirit id: one held at level 3 that arrives at level 5 is entered as 3. The
    // comparison has to come before the map is overwritten below.
    const risen: Record<number, number> = {}
    let hasNew = false
    for (const spirit of news) {
      const held = this._spriitMap.get(spirit.id)
      if (held && held.level < spirit.level) risen[spirit.id] = held.level
      // Counted when the id is first seen, so an update of a held spirit does not raise the number
      // of its kind.
      if (!held) this.count(spirit, 1)
      // Spirits arriving in the first login are not new to the player and get no mark; the flag
      // turns true in ready().
      if (!held && this.isLoggedIn) {
        this.marks.add(spirit.id)
        hasNew = true
      }
      this._spriitMap.set(spirit.id, spirit)
    }
    // One save for the whole batch.
    if (hasNew) this.saveNewGet()
    GameCore.emit(GameCore.NOTIFY_UPDATESPIRIT, risen)
  }

  /** What the data of a login tell. After a lost line some of those held may be gone. */
  sync(all: readonly Spirit[]): void {
    // Created by the first batch and kept for the following ones; removal has to wait for ready(),
    // as a later batch may still name a spirit.
    this.told ??= new Set()
    for (const { id } of all) this.told.add(id)
    this.spirit = all
  }

  /** The data of a login are complete. */
  ready(): void {
    const { told } = this
    this.told = null
    // Without a sync() beforehand nothing is removed. After one that named ids 1 and 2, a held
    // spirit 3 is deleted.
    if (told) for (const id of [...this._spriitMap.keys()]) if (!told.has(id)) this.deleteSpirit(id)
    this.initNewGet()
    this.isLoggedIn = true
  }

  private count({ hero_spirit_id: kind }: Spirit, change: number): void {
    // Stops at zero, so a kind cannot have a negative count.
    this._spiritConfigId.set(kind, Math.max(0, this.getSpiritNumById(kind) + change))
  }

  deleteSpirit(id: number): void {
    const spirit = this._spriitMap.get(id)
    // The kind comes from the held entry; an unknown id changes no count.
    if (spirit) this.count(spirit, -1)
    this._spriitMap.delete(id)
    if (this.marks.delete(id)) this.saveNewGet()
  }

  get spiritCount(): number {
    return this._spriitMap.size
  }

  get hasIdleSpirit(): boolean {
    return this.spirit.some(isIdle)
  }

  spiritIsIdle(id: number): boolean {
    const spirit = this.getSpiritById(id)
    return !!spirit && isIdle(spirit)
  }

  getSpiritById(id: number): Spirit | undefined {
    return this._spriitMap.get(id)
  }

  hasSpirit(id: number): boolean {
    return this._spriitMap.has(id)
  }

  getSpiritTmplIdById(id: number): number {
    return this.getSpiritById(id)?.hero_spirit_id ?? 0
  }

  /** How many of one kind. */
  getSpiritNumById(kind: number): number {
    return this._spiritConfigId.get(kind) ?? 0
  }

  getSpiritSpells(id: number, type = 0): number[] {
    const spirit = this.getSpiritById(id)
    return spirit ? HeroSpiritDataMgr.getSpiritSpells(spirit.hero_spirit_id, spirit.level, type) : []
  }

  getSpiritPreviewData(id: number): NonNullable<HeroSpiritConfRow['TreasurePeview']>[number] | null {
    const spirit = this.getSpiritById(id)
    const previews = HeroSpiritDataMgr.getHeroSpiritData(spirit?.hero_spirit_id ?? 0)?.TreasurePeview
    // Takes the last row whose level is reached, which requires the rows to be in rising order:
    // with 1, 10 and 20, a spirit of level 15 gets the row for 10. Null when none is reached.
    return previews?.findLast(({ ClientPreviewLevel }) => ClientPreviewLevel <= spirit!.level) ?? null
  }

  // Expeditions

  getQuestById(questId: number): gamedef.HeroSpiritQuest.Quest | null {
    // Null also while the quest data have not arrived.
    return this.questData?.quests.find(({ quest_id }) => quest_id === questId) ?? null
  }

  get questFreeRefreshCount(): number {
    return this.questData?.free_refresh_count ?? 0
  }

  get questLastRefreshTime(): number {
    return this.questData?.last_refresh_time ?? 0
  }

  // Treasury

  get treasuryData(): gamedef.HeroSpiritTreasury | null {
    return this._treasuryData
  }
  set treasuryData(treasury: gamedef.HeroSpiritTreasury | null) {
    this._treasuryData = treasury
    // Emitted for null as well; clear() writes the field directly and so stays silent.
    GameCore.emit(GameCore.NOTIFY_UPDATETREASURY)
  }

  // Marks of new ones

  initNewGet(): void {
    // Walks over a copy of the ids, since newGet builds a new set, while the marks themselves are
    // being emptied. What is in memory goes first, and the stored marks are loaded after it.
    for (const id of this.newGet) this.marks.delete(id)
    this.marks.load()
  }

  saveNewGet(): void {
    this.marks.save()
  }

  get newGet(): Set<number> {
    return new Set(this.marks.ids)
  }

  isNewget(id: number): boolean {
    return this.marks.has(id)
  }

  get hasNewget(): boolean {
    return this.marks.size > 0
  }

  consumeNewGet(id: number): void {
    this.marks.see(id)
  }

  updateNewGet(): void {
    this.marks.dropSeen()
  }
}
