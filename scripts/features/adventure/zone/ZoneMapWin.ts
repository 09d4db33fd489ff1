import { StoryTimeType } from '#common/GameEnum'
import { WSQZDataMgr } from '#common/tables/WSQZDataMgr'
import { UserDataMgr } from '#core/player/UserDataMgr'
import { type Ease, type Node, type Point, sprite, stopTweens, type Touch, tween } from '#engine'
import { isEntry, openStops } from '#features/adventure/data/openStops'
import { createPrefabNode } from '#ui/prefabs/createPrefabNode'
import type { RuntimeImg } from '#ui/runtime/RuntimeImg'
import { BaseWindow } from '#ui/windows/BaseWindow'
import type { FogCtrl } from './FogCtrl'
import { keepCovered } from './keepCovered'
import { ZoneEventItem } from './ZoneEventItem'

/** The party sees so far beyond the furthest stop. */
const sightDistance = 150
const trail = { w: 300, seconds: 0.3 }
const eases: Ease[] = ['sineIn', 'sineOut', 'sineInOut', 'sineOutIn']
/** A finger that went this far moves the map and means no stop. */
const minDragDistance = 10
const centringSeconds = 0.2
/** The picture goes on mirrored beyond its edges, where the map may be moved over them. */
export const beyondEdges = [
  [-1, 0],
  [1, 0],
  [-1, 1],
  [0, 1],
  [1, 1],
] as const
/** So far they reach under it: no line shows between the two. */
const seamOverlap = 2
/** Pairs of eyes in the dark. */
const maxWatchers = 3

/** A window onto a zone: its picture under the fog, its stops and the way that was walked. */
export abstract class ZoneMapWin extends BaseWindow {
  override openingSound = ''
  /** All that moves under the finger. */
  zoneEventNode!: Node
  zoneImg!: RuntimeImg
  /** One for each of `beyondEdges`. */
  mirrored!: RuntimeImg[]
  /** Below all of them: what is seen until they are painted. */
  haze!: RuntimeImg[]
  stops!: Node
  /** In the fog; they open now and then. */
  eyes!: Node
  fogCtrl!: FogCtrl
  /** What is seen through. */
  frame!: Node
  zoneEventComps: ZoneEventItem[] = []
  /** The way that was walked, piece by piece. */
  lineNode: Node[] = []
  protected mapId = 0
  private zoneId = 0
  /** Where the party has come in. */
  private _enterComp: ZoneEventItem | null = null
  /** Where the party is. */
  private _lastOpenEventItem: ZoneEventItem | null = null
  private startDragPos: Point | null = null
  private isFree = false
  private isDragged = false

  override onLoad(): void {
    const { zoneEventNode: node } = this
    node.on('capture:touch-start', this.hold, this)
    node.on('capture:touch-move', this.drag, this)
    node.on('capture:touch-end', this.letGo, this)
    node.on('capture:touch-cancel', this.letGo, this)
    this.eyes.children.forEach((pair, i) => {
      const { scaleY } = pair
      const blink = tween(pair)
        .wait(2.3 + i)
        .to(0.08, { scaleY: 0 })
        .to(0.14, { scaleY })
      blink.repeat().start()
    })
  }

  protected showZone(zoneId: number): void {
    const { mapId } = this
    this.zoneId = zoneId
    this.isFree = false
    stopTweens(this.zoneEventNode)
    this.fogCtrl.reset()
    this.initZoneEvents()
    for (const picture of [this.zoneImg, ...this.mirrored]) picture.load(`wsqz/mapZone/zone_${mapId}_${zoneId}`, true)
    for (const picture of this.haze) picture.load(`wsqz/mapZone/haze_${mapId}_${zoneId}`)
    const { width, height } = this.zoneImg.node
    Object.assign(this.zoneEventNode, { width, height })
    beyondEdges.forEach(([x, y], i) => {
      for (const { node } of [this.mirrored[i]!, this.haze[i + 1]!])
        Object.assign(node, { x: x * (width - seamOverlap), y: y * (height - seamOverlap) })
    })
    this.locateToLastOpenEvent()
  }

  // Stops

  protected abstract onTouchEventItem(item: ZoneEventItem): void

  private initZoneEvents(): void {
    for (const node of [...this.stops.children, ...this.lineNode]) node.destroy()
    this.zoneEventComps = []
    this.lineNode = []
    this._enterComp = this._lastOpenEventItem = null
    for (const stage of UserDataMgr.wsqzData.getZoneStages(this.mapId, this.zoneId)) {
      const item = createPrefabNode('adventure/prefabs/zoneEventItem')?.need(ZoneEventItem)
      if (!item) return
      item.stageData = stage
      const { conf, stageId, node } = item
      const [x, y] = conf.Position
      Object.assign(node, { name: `stop_${stageId}`, x, y })
      this.stops.addChild(node)
      this.zoneEventComps.push(item)
      if (isEntry(conf)) this._enterComp = item
      else node.on('click', () => this.onTouchEventItem(item), this)
    }
    this.updateZoneEvents()
  }

  item(stageId: number): ZoneEventItem | undefined {
    return this.zoneEventComps.find(item => item.stageId === stageId)
  }

  /** Follows what the party has done since. */
  updateZoneEvents(): void {
    const { wsqzData } = UserDataMgr
    const hasStory = wsqzData.getStory(StoryTimeType.zone, this.mapId, this.zoneId) !== null
    for (const item of this.zoneEventComps) {
      const stage = wsqzData.getMapStage(item.stageId)
      // The way begins at the entry, before all that is really done.
      if (stage && item === this._enterComp) stage.finish_time ||= 1
      // Once the party is home, everything stays as it was.
      if (stage) item.stageData = stage
      if (!hasStory) item.startLoopAnimation()
    }
    const finished = this.zoneEventComps.filter(({ stageIsFinish }) => stageIsFinish)
    finished.sort((a, b) => a.stageData.finish_time - b.stageData.finish_time)
    this._lastOpenEventItem = finished.at(-1) ?? null
    this.showLine(finished)
    this.updateEventDenseView()
  }

  private showLine(walked: readonly ZoneEventItem[]): void {
    walked.slice(1).forEach((to, i) => {
      const from = walked[i]!
      if (from.hasLined) return
      from.hasLined = true
      this.createLine(from.node, to.node, i * trail.seconds)
    })
  }

  private createLine(from: Node, to: Node, delay: number): void {
    const [dx, dy] = [to.x - from.x, to.y - from.y]
    const line = sprite('line', {
      picture: 'adventure/wsqz/trail',
      anchorX: 0,
      x: from.x,
      y: from.y,
      angle: (Math.atan2(dy, dx) * 180) / Math.PI,
      scale: 0,
    }).node
    this.zoneEventNode.addChild(line, this.zoneEventNode.children.indexOf(this.stops))
    this.lineNode.push(line)
    const ease = eases[Math.floor(Math.random() * eases.length)]
    const scale = Math.hypot(dx, dy) / trail.w
    tween(line).wait(delay).to(trail.seconds, { scaleX: scale, scaleY: scale }, ease).start()
  }

  // The fog

  private updateEventDenseView(): void {
    const { zoneEventComps: items, _enterComp: enterComp } = this
    const atOnce = WSQZDataMgr.getZoneData(this.zoneId)?.UnlockEventCount
    const open = openStops(items, atOnce)
    for (const item of items) item.isInDense = !item.stageIsFinish && !open.includes(item)
    if (!enterComp) return
    const away = ({ node }: ZoneEventItem) => Math.hypot(node.x - enterComp.node.x, node.y - enterComp.node.y)
    const seen = items.filter(({ isInDense }) => !isInDense)
    this.fogCtrl.range = Math.trunc(Math.max(...seen.map(away)) + sightDistance)
    this.placeEyes(items.filter(item => item.isInDense && away(item) > this.fogCtrl.range + sightDistance))
  }

  /** Where nobody has been, somebody waits. */
  private placeEyes(hidden: readonly ZoneEventItem[]): void {
    this.eyes.children.forEach((pair, i) => {
      const place = i < maxWatchers ? hidden[i]?.node : undefined
      pair.active = place !== undefined
      if (place) Object.assign(pair, { x: place.x, y: place.y + 40 })
    })
  }

  private updateFogPos(): void {
    if (this._enterComp) this.fogCtrl.fogPos = this._enterComp.node.toWorld(0, 0)
    Object.assign(this.eyes, { x: this.zoneEventNode.x, y: this.zoneEventNode.y })
  }

  // Moving the map

  /** The nearest place to which the map may be moved sideways. */
  checkXPosIsInRect(x: number): number {
    const { zoneLeftPadding, zoneRightPadding } = WSQZDataMgr
    return keepCovered(x, this.frame.width, this.zoneEventNode.width, zoneLeftPadding, zoneRightPadding)
  }

  /** The nearest place to which it may be moved up and down. */
  checkYPosIsInRect(y: number): number {
    const { zoneTopPadding, zoneBottomPadding } = WSQZDataMgr
    return keepCovered(y, this.frame.height, this.zoneEventNode.height, zoneTopPadding, zoneBottomPadding)
  }

  private clamped(x: number, y: number): Point {
    return { x: this.checkXPosIsInRect(x), y: this.checkYPosIsInRect(y) }
  }

  locateToLastOpenEvent(): void {
    const { x = 0, y = 0 } = this._lastOpenEventItem?.node ?? {}
    stopTweens(this.zoneEventNode)
    tween(this.zoneEventNode)
      .to(centringSeconds, this.clamped(-x, -y), 'linear', () => this.updateFogPos())
      .call(() => {
        this.isFree = true
        this.updateFogPos()
      })
      .start()
  }

  private hold(): void {
    if (this.isFree) this.startDragPos = { x: this.zoneEventNode.x, y: this.zoneEventNode.y }
  }

  private drag(touch: Touch): void {
    if (!this.startDragPos) return
    const parent = this.zoneEventNode.parent!
    const [now, start] = [parent.toLocal(touch.x, touch.y), parent.toLocal(touch.startX, touch.startY)]
    const [dx, dy] = [now.x - start.x, now.y - start.y]
    if (!this.isDragged) {
      if (Math.hypot(dx, dy) < minDragDistance) return
      this.isDragged = true
      // From here on no stop gets the tap.
      touch.take(this.zoneEventNode)
    }
    Object.assign(this.zoneEventNode, this.clamped(this.startDragPos.x + dx, this.startDragPos.y + dy))
    this.updateFogPos()
  }

  private letGo(): void {
    this.startDragPos = null
    this.isDragged = false
  }
}
