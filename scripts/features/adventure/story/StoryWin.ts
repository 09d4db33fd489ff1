import { DirectionType, StoryType } from '#common/GameEnum'
import type { HandlerData } from '#common/HandlerData'
import type { WsqzStoryRow } from '#common/tables/rows'
import { WSQZDataMgr } from '#common/tables/WSQZDataMgr'
import { AudioMgr } from '#core/AudioMgr'
import { GameCore } from '#core/GameCore'
import { UserDataMgr } from '#core/player/UserDataMgr'
import { Clips, type Label, type Node, Sprite } from '#engine'
import type { CheckBox } from '#ui/controls/choices/CheckBox'
import { createPrefabNode } from '#ui/prefabs/createPrefabNode'
import type { RuntimeImg } from '#ui/runtime/RuntimeImg'
import { BaseWindow } from '#ui/windows/BaseWindow'
import { speakerOf } from './speakers'

const { left } = DirectionType
/** A line stays when nobody taps. */
const readingSeconds = 2
const speakerX = 430

/** A story of the adventure: a clip, or lines that are written while their speaker shows beside them. */
export class StoryWin extends BaseWindow {
  override hideBanner = true
  override openingSound = ''
  storyNode!: Node
  /** Where the story goes on. */
  land!: Node
  /** Stands behind the one who speaks. */
  light!: Node
  /** On the left and on the right. */
  frames!: Node[]
  avatarImg!: RuntimeImg
  /** Who spoke before, from the other side. */
  listenerImg!: RuntimeImg
  nameLabel!: Label
  /** Bears the name. */
  plate!: Node
  contentLabel!: Label
  /** Shows when a line is complete. */
  nextMark!: Node
  skipNode!: Node
  autoBox!: CheckBox
  private _data: WsqzStoryRow | null = null
  private _targetDialogIds: readonly number[] = []
  private _dialogIndex = 0
  /** Null while a clip plays or nothing is left to say. */
  private _currentDialog: string | null = null
  private typeIndexed = 0
  private delay = readingSeconds
  private _isEnd = false
  private _needEvent = false

  override show(story: WsqzStoryRow, isEnd = false, closed: HandlerData | null = null, tellsClose = false): void {
    super.show()
    Object.assign(this, { _data: story, _isEnd: isEnd, _needEvent: tellsClose, _cb: closed })
    this.black = story.CanSkip ? 'base/baseui/black_bg' : ''
    this.skipNode.active = this.autoBox.node.active = !!story.CanSkip
    const isDrama = story.StoryType === StoryType.drama
    this.storyNode.active = isDrama
    // Without a background the map stays in sight, where a line may point at a stop.
    this.land.active = !!story.CanSkip
    this.land.need(Sprite).picture = `wsqz/landmap_bg_${WSQZDataMgr.getMapData(story.MapId ?? 0)?.LandId ?? 1}`
    if (!isDrama) {
      this.playClip(story)
      return
    }
    this._targetDialogIds = (isEnd ? story.EndDialogIds : story.StartDialogIds) ?? []
    this.startPlay(false)
  }

  private playClip({ Id }: WsqzStoryRow): void {
    const scene = createPrefabNode(`adventure/story/${Id}`)
    if (scene) this.node.addChild(scene, 1)
    const clips = scene?.get(Clips)
    if (clips) clips.play(undefined, { done: () => this.handleClose() })
    else this.handleClose()
  }

  private startPlay(isTapped: boolean): void {
    this.delay = readingSeconds
    const line = WSQZDataMgr.getDialog(this._targetDialogIds[this._dialogIndex] ?? 0)
    if (!line) {
      this._currentDialog = null
      if (isTapped) this.onClose()
      else this.after(readingSeconds, () => this.onClose())
      return
    }
    if (line.TargetStageId) GameCore.emit(GameCore.NOTIFY_STORY_STAGEID, line.TargetStageId)
    const { name, gender, picture, facesLeft } = speakerOf(line, this._data!)
    const side = line.AvatarPosType === left ? -1 : 1
    this.turnTo(side, picture !== '')
    this.avatarImg.node.x = this.plate.x = side * speakerX
    // Whoever stands on the left looks to the right.
    this.avatarImg.node.scaleX = side < 0 === facesLeft ? 1 : -1
    if (picture) this.avatarImg.load(picture)
    else this.avatarImg.unLoad()
    this.nameLabel.text = name
    this.plate.active = name !== ''
    this._currentDialog = line.content
    this.typeIndexed = 0
    AudioMgr.inst.playDub(`wsqz_dlg_${line.Id}_${gender}`, null, true)
  }

  /** Whoever spoke on the other side stays there and listens. */
  private turnTo(side: number, isSeen: boolean): void {
    const { avatarImg, listenerImg, light, frames } = this
    const { x, scaleX } = avatarImg.node
    if (avatarImg.resName && x * side < 0) {
      listenerImg.load(avatarImg.resName)
      Object.assign(listenerImg.node, { x, scaleX })
    }
    light.x = side * speakerX
    light.active = isSeen
    for (const frame of frames) {
      const speaks = frame.x * side > 0
      frame.active = speaks ? isSeen : listenerImg.resName !== ''
      frame.need(Sprite).color = speaks ? 0xffffff : 0x7c86b4
    }
  }

  override update(dt: number): void {
    if (this._currentDialog === null) return
    if (this.typeIndexed < this._currentDialog.length) this.write(this.typeIndexed + 1)
    else if (this.autoBox.selected) {
      this.delay -= dt
      if (this.delay < 0) this.next(false)
    }
  }

  private write(count: number): void {
    this.typeIndexed = count
    this.contentLabel.text = this._currentDialog!.slice(0, count)
    this.nextMark.active = count === this._currentDialog!.length
  }

  private next(isTapped: boolean): void {
    this._dialogIndex++
    this.startPlay(isTapped)
  }

  /** The first tap writes the line to its end, the next one goes on. */
  clickNext(): void {
    const line = this._currentDialog ?? ''
    if (this.typeIndexed < line.length) this.write(line.length)
    else this.next(true)
  }

  clickAutoBox(): void {
    this.autoBox.selected = !this.autoBox.selected
  }

  /** Whoever is called away from a story goes neither on his way nor into the battle behind it. */
  override handleClose(byUser = true): void {
    if (!byUser) this._cb = null
    super.handleClose(byUser)
    if (byUser && this._needEvent) GameCore.emit(GameCore.NOTIFY_STORY_Close)
  }

  override onDestroy(): void {
    super.onDestroy()
    const story = this._data
    if (!story) return
    GameCore.emit(GameCore.NOTIFY_STORY_STAGEID, 0)
    AudioMgr.inst.stopEffect()
    const hasMore = story.StoryType === StoryType.drama && !this._isEnd && story.EndDialogIds?.length
    if (!hasMore) UserDataMgr.wsqzData.addReadedStory(story.Id)
  }
}

declare module '#ui/windows/WindowKeys' {
  interface WindowArgs {
    'adventure/prefabs/storyWin': Parameters<StoryWin['show']>
  }
}
