/*
 * Runs the window of a stop: a narrator's line is written out letter by letter, then the event
 * cards fade in. show creates the cards and subscribes to stage, event and item notices, each of
 * which leads back to redraw. redraw refreshes the cards and picks the line, update writes it, and
 * endLine reveals the cards, whether the line ran out or the player cut it short. A touched card
 * either continues an event that has begun or asks the server to start it.
 */
import { WSQZDataMgr } from '#common/tables/WSQZDataMgr'
import { AudioMgr } from '#core/AudioMgr'
import { GameCore } from '#core/GameCore'
import { UserDataMgr } from '#core/player/UserDataMgr'
import { type Label, type Node, type Opacity, stopTweens, tween } from '#engine'
import { ProtoBufId } from '#network/ProtoBufId'
import { WebSocketMgr } from '#network/WebSocketMgr'
import { createPrefabNode } from '#ui/prefabs/createPrefabNode'
import type { RuntimeImg } from '#ui/runtime/RuntimeImg'
import { BaseWindow } from '#ui/windows/BaseWindow'
import { EventExploerItem } from './EventExploerItem'
import { requestEvent } from './questions'

/**
 * Updates between two letters: a line of five letters appears on updates 1, 3, 5, 7 and 9.
 */
const framesPerCharacter = 2

/** A stop where several things may happen: somebody tells what there is, and the player chooses. */
export class EventExploerWin extends BaseWindow {
  override updateCurrency = false
  land!: RuntimeImg
  dialogImg!: RuntimeImg
  stageName!: Label
  contentLabel!: Label
  itemContainer!: Opacity
  cards!: Node
  private stageId = 0
  private mapId = 0
  private itemComps: EventExploerItem[] = []
  private _lastStory = ''
  private _storyIndex = 0
  private _frames = 0

  override show(stageId: number, mapId: number): void {
    super.show()
    // Must come before the cards are added, since addCard and redraw read the stage from here.
    Object.assign(this, { stageId, mapId })
    this.redrawOn(GameCore.NOTIFY_WSQZ_STAGEEVENT, GameCore.NOTIFY_WSQZ_STAGEINFO, GameCore.UPDATE_ITEM)
    const stage = WSQZDataMgr.getStageData(stageId)
    this.land.load(`wsqz/landmap_bg_${WSQZDataMgr.getMapData(mapId)?.LandId ?? 1}`)
    this.stageName.text = stage?.Name ?? ''
    for (const id of stage?.Events ?? []) this.addCard(id)
    this.redraw()
  }

  private addCard(eventId: number): void {
    const item = createPrefabNode('adventure/prefabs/eventExploerItem')?.need(EventExploerItem)
    if (!item) return
    item.node.name = `event_${eventId}`
    this.cards.addChild(item.node)
    item.setData(eventId, this.stageId)
    item.node.on('click', () => this.onTouchItem(item))
    this.itemComps.push(item)
  }

  protected override redraw(): void {
    for (const item of this.itemComps) item.updateView()
    const { DialogContent = '', DialogId } = WSQZDataMgr.getStageData(this.stageId) ?? {}
    const events = Object.values(UserDataMgr.wsqzData.getMapStage(this.stageId)?.events ?? {})
    // Newest finished event first; filter has already made a new array, so sorting leaves the
    // player's data alone. With nothing finished, last is undefined and the stage speaks for
    // itself.
    const last = events.filter(WSQZDataMgr.stageEventIsFinish).sort((a, b) => b.finish_time - a.finish_time)[0]
    const told = last && WSQZDataMgr.getEventData(last.cur_event_id)
    // An event's own speaker and words win over those of the stage, and each falls back
    // separately: an event with words but no speaker keeps the stage's face.
    this.dialogImg.load(`hero_big/${told?.DialogId || DialogId}`)
    this.setStoryContent(told?.DialogContent || DialogContent)
  }

  /** The cards wait until everything is said. */
  private setStoryContent(line: string): void {
    // Notices redraw often, and the same line must not start over. A stop that is silent from the
    // beginning also leaves here, because the field starts out empty, and its cards stay visible
    // as they were built.
    if (line === this._lastStory) return
    Object.assign(this, { _lastStory: line, _storyIndex: 0, _frames: 0 })
    this.itemContainer.node.active = false
    // A line that gives way to silence never counts as being written, so update would not bring
    // the cards back.
    if (!line) this.endLine()
  }

  private get isWriting(): boolean {
    return this._storyIndex < this._lastStory.length
  }

  override update(): void {
    // The counter only advances while writing; the remainder is 0 on the first update, so the
    // first letter comes without delay.
    if (!this.isWriting || this._frames++ % framesPerCharacter) return
    this.contentLabel.text = this._lastStory.slice(0, ++this._storyIndex)
    if (!this.isWriting) this.endLine()
  }

  private endLine(): void {
    const { itemContainer: cards } = this
    // A fade still running would go on changing the same value as the new one.
    stopTweens(cards)
    cards.node.active = true
    cards.value = 0
    tween(cards).to(0.3, { value: 255 }).start()
  }

  clickQuitStory(): void {
    if (!this.isWriting) return
    // Moving the index to the end also stops update, so endLine is not called a second time for
    // this line.
    this._storyIndex = this._lastStory.length
    this.contentLabel.text = this._lastStory
    this.endLine()
  }

  private onTouchItem({ canTouch, eventId }: EventExploerItem): void {
    // On a slow line the choice is made already.
    if (!canTouch || WebSocketMgr.instance.isAsking(ProtoBufId.CMSG_CREQOGEXPELSTARTEVENT)) return
    AudioMgr.inst.playClick()
    const begun = UserDataMgr.wsqzData.getStageEvent(eventId, this.stageId)
    // What has begun needs no new request, only to be taken up again where it stands.
    if (begun) UserDataMgr.wsqzData.handleEvent(begun, this.mapId)
    else requestEvent(this.mapId, this.stageId, eventId)
  }
}

declare module '#ui/windows/WindowKeys' {
  interface WindowArgs {
    'adventure/prefabs/eventExploerWin': Parameters<EventExploerWin['show']>
  }
}
