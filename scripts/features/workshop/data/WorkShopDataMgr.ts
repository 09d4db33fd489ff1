/*
 * Keeps the player's side of the workshop: his base info, the server's records of his designs, the
 * local designs being edited, the vote list and his own votes. Replies enter through `onUserData`
 * and the setters, which store them and emit `WORKSHOP_CHANGED`. Local designs are created on
 * first access and edited in place; `getPbDesignData` turns one into a record for the draft, for
 * saving and for a change of status. A new activity empties all of this and asks for it again.
 */
import { BannerItemType } from '#common/GameEnum'
import { GameCore } from '#core/GameCore'
import { WebSocketMgr } from '#network/WebSocketMgr'
import { cmsg, gamedef } from '#schema/messages'
import { dropDraft, readDraft, writeDraft } from './drafts'
import {
  type LocalHeroDesign,
  type LocalSpellDesign,
  newDesign,
  newSpell,
  partsOf,
  takeRecord,
  toRecord,
} from './LocalHeroDesign'
import { lackOf } from './lackOf'
import { WorkShopConfMgr } from './WorkShopConfMgr'

const { DataType } = cmsg.CReqWorkshopUserData
const { Status } = gamedef.UserWorkshopHeroDesignInfo
const { PERMISSION_STATUS_DESIGN } = gamedef.WorkshopPermissionStatus

/**
 * 0 when the record has no base data.
 */
export const heroOf = (design: { hero_base_data: gamedef.WorkshopHeroBaseData | null }) =>
  design.hero_base_data?.hero_id ?? 0

/** What the player designs and votes on in the hero workshop. */
export class WorkShopDataMgr {
  private static inst: WorkShopDataMgr | null = null

  static get instance(): WorkShopDataMgr {
    WorkShopDataMgr.inst ??= new WorkShopDataMgr()
    return WorkShopDataMgr.inst
  }

  lastReqDataType = DataType.NONE
  lastReqVoteListTime = 0
  /** Seconds that pass before the vote list is asked for again. */
  readonly req_distance = 3
  private _baseInfo: gamedef.UserWorkshopBaseInfo | null = null
  private _heroDesign: gamedef.UserWorkshopHeroDesignInfo[] = []
  private readonly _localHeroDesign: LocalHeroDesign[] = []
  private _heroVoteList: gamedef.WorkshopHeroInfo[] = []
  private readonly _voteInfo = new Map<number, gamedef.UserWorkshopVoteHeroInfo>()
  /** Gods whose approval the player has not seen on the page of his designs yet. */
  readonly newlyApproved = new Set<number>()
  /** By hero. */
  private readonly _scoreInfo = new Map<number, number>()

  private constructor() {
    // A lost line takes nothing away: what changed meanwhile is asked for, and what was approved is news.
    GameCore.clearsAtLogout({ clear: () => {}, forgetPlayer: () => this.clear() })
  }

  /**
   * Emits nothing. In `updateBaseInfo` the assignment that follows tells the listeners.
   */
  clear(): void {
    this._baseInfo = null
    this._heroDesign = []
    this._localHeroDesign.length = 0
    this._heroVoteList = []
    this._voteInfo.clear()
    this._scoreInfo.clear()
    this.newlyApproved.clear()
    this.lastReqDataType = DataType.NONE
    this.lastReqVoteListTime = 0
  }

  initData(): void {
    WebSocketMgr.instance.ReqWorkShopUserData(DataType.BASE_DATA)
  }

  /** While the line was broken designs were approved, and votes given. */
  catchUp(): void {
    // Before the first full load there is nothing to catch up with.
    if (this.userDataFinish) this.askForAll()
  }

  /** Each activity begins with other points, and without designs or votes. */
  updateBaseInfo(info: gamedef.UserWorkshopBaseInfo | null): void {
    // Must be worked out before `clear`, which resets both values it reads. Going from activity 3
    // to 4 after a full load empties everything and asks anew; during the first load the info is
    // merely stored.
    const isNew = this.userDataFinish && this._baseInfo?.activity_id !== info?.activity_id
    if (isNew) this.clear()
    this.baseInfo = info
    if (isNew) this.askForAll()
  }

  private askForAll(): void {
    // The votes stand last because `userDataFinish` looks for their reply.
    const types = [DataType.BASE_DATA, DataType.HERO_DESIGN, DataType.HERO_VOTE]
    for (const type of types) WebSocketMgr.instance.ReqWorkShopUserData(type)
    WebSocketMgr.instance.ReqWorkShopHeroList()
  }

  onUserData(reply: cmsg.CRespWorkshopUserData): void {
    // A failed reply changes nothing, not even `lastReqDataType`.
    if (reply.error_code) return
    this.lastReqDataType = reply.data_type
    if (reply.data_type === DataType.BASE_DATA) this.baseInfo = reply.base_info
    if (reply.data_type === DataType.HERO_DESIGN) this.heroDesign = reply.hero_design_infos
    if (reply.data_type === DataType.HERO_VOTE) this.voteInfo = reply.vote_hero_infos
  }

  get userDataFinish(): boolean {
    // Goes by the latest accepted reply, not by a count. A later reply of another type makes it
    // false until votes arrive again.
    return this.lastReqDataType === DataType.HERO_VOTE
  }

  private tell(): void {
    GameCore.emit(GameCore.WORKSHOP_CHANGED)
  }

  // The player in the workshop

  get baseInfo(): gamedef.UserWorkshopBaseInfo | null {
    return this._baseInfo
  }
  set baseInfo(info: gamedef.UserWorkshopBaseInfo | null) {
    this._baseInfo = info
    GameCore.emitBannerItem(BannerItemType.workshopScoreDesign)
    GameCore.emitBannerItem(BannerItemType.workshopScoreVip)
    this.tell()
  }

  get applyStatu(): number {
    return this._baseInfo?.permission_status ?? 0
  }

  get isDesigner(): boolean {
    return this.applyStatu === PERMISSION_STATUS_DESIGN
  }

  get activityHeroIds(): readonly number[] {
    // Empty while the base info or the row of its activity is not there.
    return WorkShopConfMgr.getActivityData(this._baseInfo?.activity_id ?? 0)?.DesignHeroList ?? []
  }

  // Own designs

  get heroDesign(): readonly gamedef.UserWorkshopHeroDesignInfo[] {
    return this._heroDesign
  }
  set heroDesign(designs: gamedef.UserWorkshopHeroDesignInfo[]) {
    // Has to come before the records are replaced, since `noteApproval` compares the new status
    // with the old record.
    for (const record of designs) this.noteApproval(heroOf(record), record.status)
    this._heroDesign = designs
    for (const record of designs) {
      const heroId = heroOf(record)
      // The server knows nothing yet of what is still being designed, and everything of the rest.
      const draft = record.status === Status.STATUS_NONE ? readDraft(heroId) : null
      // What the player works on stays: the editor holds its parts.
      if (draft && this._localHeroDesign.some(each => heroOf(each) === heroId)) continue
      // A draft is preferred to the server's record. Without one the record overwrites the local
      // design, even one that is already open.
      takeRecord(this.getDesignHeroData(heroId), draft ?? record)
      if (record.status !== Status.STATUS_NONE) dropDraft(heroId)
    }
    this.tell()
  }

  /**
   * Creates the design when there is none, so even a mere look adds one. Until `clear` callers get
   * the same object and change it in place; call `keepDraft` afterwards.
   */
  getDesignHeroData(heroId: number): LocalHeroDesign {
    let design = this._localHeroDesign.find(each => heroOf(each) === heroId)
    if (!design) {
      design = newDesign(heroId)
      this._localHeroDesign.push(design)
    }
    return design
  }

  getDesignHeroSpell(heroId: number, index: number): LocalSpellDesign {
    const { spells } = this.getDesignHeroData(heroId)
    // Fills an empty place with a new skill. The index should not exceed the number of skills:
    // index 1 in an empty list would leave place 0 without a skill.
    spells[index] ??= newSpell()
    return spells[index]
  }

  removeDesignHeroSpell(heroId: number, index: number): void {
    // Later skills move down: after removing 0 of two, the former 1 is found at 0.
    this.getDesignHeroData(heroId).spells.splice(index, 1)
    this.keepDraft(heroId)
  }

  /** After every change of a design: it survives the end of the game. */
  keepDraft(heroId: number): void {
    writeDraft(heroId, this.getPbDesignData(heroId))
  }

  private recordOf(heroId: number): gamedef.UserWorkshopHeroDesignInfo | undefined {
    return this._heroDesign.find(design => heroOf(design) === heroId)
  }

  heroIsDesigning(heroId: number): boolean {
    // Needs a record from the server. A hero without one is neither designing here nor submitted
    // in `heroIsSubmit`.
    return this.recordOf(heroId)?.status === Status.STATUS_NONE
  }

  heroIsSubmit(heroId: number): boolean {
    // True for every status but `STATUS_NONE`, so approved designs count too, unlike in
    // `getDesignHeroesSubmit`.
    return this.getDesignHeroStatu(heroId) !== Status.STATUS_NONE
  }

  getDesignHeroStatu(heroId: number): number {
    return this.recordOf(heroId)?.status ?? Status.STATUS_NONE
  }

  getDesignHeroesSubmit(): gamedef.UserWorkshopHeroDesignInfo[] {
    return this._heroDesign.filter(design => design.status === Status.STATUS_SUBMITTED)
  }

  /**
   * Only the step from submitted to approved is news. A design that is already approved when the
   * records first arrive has no earlier record, counts as `STATUS_NONE` and is not noted.
   */
  private noteApproval(heroId: number, status: number): void {
    const wasWaiting = this.getDesignHeroStatu(heroId) === Status.STATUS_SUBMITTED
    if (wasWaiting && status === Status.STATUS_AUDIT_SUCCESS) this.newlyApproved.add(heroId)
  }

  updateHeroDesignStatu(heroId: number, status: gamedef.UserWorkshopHeroDesignInfo.Status): void {
    // Reads the old status, so it must run before the record is replaced below.
    this.noteApproval(heroId, status)
    // The record is built from the local design, so the list then holds what was designed here
    // together with the new status.
    const record = this.getPbDesignData(heroId)
    record.status = status
    this._heroDesign = [...this._heroDesign.filter(design => heroOf(design) !== heroId), record]
    if (status === Status.STATUS_SUBMITTED) dropDraft(heroId)
    // It stands among the votes from now on.
    if (status === Status.STATUS_AUDIT_SUCCESS) WebSocketMgr.instance.ReqWorkShopHeroList()
    this.tell()
  }

  getHeroDesignCanSubmit(heroId: number): boolean {
    const { hero_base_data, spells } = this.getDesignHeroData(heroId)
    const { atk, hp, strength, intellect, speed } = hero_base_data
    // Attack and health must both be above 0, while one of the three stats is enough: 0, 2, 0
    // passes.
    if (!atk || !hp || !(strength + intellect + speed)) return false
    // `lackOf` gives a text, and an empty one means that the skill is complete. A design without
    // skills cannot be submitted.
    return spells.length > 0 && !spells.some(lackOf)
  }

  getSpellEcaDesc({ ecaData }: LocalSpellDesign): string {
    return partsOf(ecaData)
      .map(part => WorkShopConfMgr.getEcaDesc(part, true))
      .join('')
  }

  getPbDesignData(heroId: number): gamedef.UserWorkshopHeroDesignInfo {
    return toRecord(this.getDesignHeroData(heroId))
  }

  /**
   * Sends the whole design, with one readable line for each skill made of its name, type and plain
   * sentence. Nothing changes locally; the status moves when `updateHeroDesignStatu` or new
   * records come in.
   */
  saveDesignHeroData(heroId: number, isSubmit = false): void {
    const lines = this.getDesignHeroData(heroId).spells.map(
      spell => `${spell.name}|${spell.client_spell_type}：${this.getSpellEcaDesc(spell)}`,
    )
    WebSocketMgr.instance.ReqSaveHeroDesignData(this.getPbDesignData(heroId), lines, isSubmit)
  }

  // Votes

  /** Whether the list may be asked for again. Reading it starts the wait anew, so the caller must send the request. */
  get voteListIsDirty(): boolean {
    const now = GameCore.serverTimeStamp
    // After a request at 100 the next is allowed once the time is past 103; at exactly 103 it is
    // still refused.
    if (now - this.lastReqVoteListTime <= this.req_distance) return false
    this.lastReqVoteListTime = now
    return true
  }

  /** Most votes first. */
  get heroVoteList(): gamedef.WorkshopHeroInfo[] {
    return this._heroVoteList
  }
  set heroVoteList(designs: gamedef.WorkshopHeroInfo[]) {
    // Sorts the given array itself and keeps it, so the caller's list is reordered too.
    this._heroVoteList = designs.sort((a, b) => b.score - a.score)
    // The sums are built anew with each list; otherwise every refresh would add the same votes
    // again. Two designs of one hero with 5 and 7 votes give him 12.
    this._scoreInfo.clear()
    for (const design of designs) {
      this._scoreInfo.set(heroOf(design), (this._scoreInfo.get(heroOf(design)) ?? 0) + design.score)
    }
    this.tell()
  }

  set voteInfo(votes: readonly gamedef.UserWorkshopVoteHeroInfo[]) {
    // Merges by design: a vote that is not in the new list stays until `clear`.
    for (const vote of votes) this._voteInfo.set(vote.design_id, vote)
    this.tell()
  }

  getWorkshopHeroInfo(designId: number): gamedef.WorkshopHeroInfo | undefined {
    return this._heroVoteList.find(design => design.design_id === designId)
  }

  getVoteHeroInfo(designId: number, heroId: number): gamedef.WorkshopHeroInfo | undefined {
    return this._heroVoteList.find(design => design.design_id === designId && heroOf(design) === heroId)
  }

  getMyVoteScore(designId: number): number {
    return this._voteInfo.get(designId)?.vote_score ?? 0
  }

  /**
   * Undefined when no design in the list is of this hero, unlike 0 for a design without votes.
   */
  getVoteHeroTotalScore(heroId: number): number | undefined {
    return this._scoreInfo.get(heroId)
  }

  get myVoteHeroes(): gamedef.WorkshopHeroInfo[] {
    // Follows the order of the vote list and leaves out votes for designs that are not in it.
    return this._heroVoteList.filter(design => this._voteInfo.has(design.design_id))
  }

  get mydesignHeroes(): gamedef.WorkshopHeroInfo[] {
    return this._heroVoteList.filter(design => design.user_id === GameCore.myUserData.userId)
  }
}
