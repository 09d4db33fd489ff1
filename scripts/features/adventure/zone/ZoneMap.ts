import { StoryTimeType } from '#common/enums'
import { UserDataMgr } from '#core/UserDataMgr'
import { Component, type Ease, type Node, type Point, sprite, stopTweens, type Touch, tween } from '#engine'
import type { RuntimeImg } from '#ui/runtime/RuntimeImg'
import { createPrefabNode } from '#ui/windows/createPrefabNode'
import { WSQZDataMgr } from '../data/WSQZDataMgr'
import { isEntry, openStops } from '../map/openStops'
import { clampPlace } from './clamp'
import type { FogCtrl } from './FogCtrl'
import { ZoneEventItem } from './ZoneEventItem'

/** The party sees so far beyond the furthest stop. */
const sight = 150
const trail = { w: 300, seconds: 0.3 }
const eases: Ease[] = ['sineIn', 'sineOut', 'sineInOut', 'sineOutIn']
/** A finger that went this far moves the map and means no stop. */
const slop = 10
const centring = 0.2
/** The picture goes on mirrored beyond its edges, where the map may be moved over them. */
export const beyondEdges = [
  [-1, 0],
  [1, 0],
  [-1, 1],
  [0, 1],
  [1, 1],
] as const
/** Pairs of eyes in the dark. */
const watchers = 3

/** The picture of a zone under its fog, with its stops and the way that was walked. Tells of a tap with 'stop' (item). */
export class ZoneMap extends Component {
  zoneImg!: RuntimeImg
  /** One for each of `beyondEdges`. */
  mirrored!: RuntimeImg[]
  /** Below the stops. */
  lines!: Node
  stops!: Node
  /** In the fog; they open now and then. */
  eyes!: Node
  fog!: FogCtrl
  /** What is seen through: the window. */
  frame!: Node
  private items: ZoneEventItem[] = []
  /** Stops from which a line begins. */
  private readonly lined = new Set<number>()
  private zoneId = 0
  private mapId = 0
  private heldFrom: Point | null = null
  private isFree = false
  private isDragged = false

  override onLoad(): void {
    const { node } = this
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

  show(mapId: number, zoneId: number): void {
    Object.assign(this, { mapId, zoneId })
    this.items = []
    this.lined.clear()
    this.isFree = false
    stopTweens(this.node)
    for (const part of [this.stops, this.lines]) part.destroyChildren()
    this.fog.reset()
    for (const { stage_id } of UserDataMgr.wsqzData.getZoneStages(mapId, zoneId)) this.addStop(stage_id)
    for (const picture of [this.zoneImg, ...this.mirrored]) picture.load(`wsqz/mapZone/zone_${mapId}_${zoneId}`, true)
    const { width, height } = this.zoneImg.node
    Object.assign(this.node, { width, height })
    beyondEdges.forEach(([x, y], i) => {
      Object.assign(this.mirrored[i]!.node, { x: x * width, y: y * height })
    })
    this.refresh()
    this.locateToLastOpenEvent()
  }

  private addStop(id: number): void {
    const item = createPrefabNode('adventure/prefabs/zoneEventItem')?.need(ZoneEventItem)
    if (!item) return
    item.stageId = id
    const [x = 0, y = 0] = item.conf.Position ?? []
    Object.assign(item.node, { name: `stop_${id}`, x, y })
    this.stops.addChild(item.node)
    this.items.push(item)
    if (!isEntry(item.conf)) item.node.on('click', () => this.node.emit('stop', item), this)
  }

  item(stageId: number): ZoneEventItem | undefined {
    return this.items.find(item => item.stageId === stageId)
  }

  /** Follows what the party has done since. */
  refresh(): void {
    const hasStory = UserDataMgr.wsqzData.getStory(StoryTimeType.zone, this.mapId, this.zoneId) !== null
    for (const item of this.items) {
      item.updateView()
      if (!hasStory) item.startLoopAnimation()
    }
    this.drawLines()
    this.partFog()
  }

  private get walked(): ZoneEventItem[] {
    return this.items.filter(({ stageIsFinish }) => stageIsFinish).sort((a, b) => a.finishTime - b.finishTime)
  }

  private drawLines(): void {
    this.walked.forEach((from, i, all) => {
      const to = all[i + 1]
      if (!to || this.lined.has(from.stageId)) return
      this.lined.add(from.stageId)
      const [dx, dy] = [to.node.x - from.node.x, to.node.y - from.node.y]
      const line = sprite('line', {
        picture: 'adventure/wsqz/trail',
        anchorX: 0,
        x: from.node.x,
        y: from.node.y,
        angle: (Math.atan2(dy, dx) * 180) / Math.PI,
        scale: 0,
      }).node
      this.lines.addChild(line)
      const ease = eases[Math.floor(Math.random() * eases.length)]
      const scale = Math.hypot(dx, dy) / trail.w
      tween(line)
        .wait(i * trail.seconds)
        .to(trail.seconds, { scaleX: scale, scaleY: Math.min(1, scale) }, ease)
        .start()
    })
  }

  // The fog

  private partFog(): void {
    const atOnce = WSQZDataMgr.getZoneData(this.zoneId)?.UnlockEventCount
    const open = new Set(
      openStops(
        this.items.map(item => ({ ...item.stop, item })),
        atOnce,
      ).map(({ item }) => item),
    )
    for (const item of this.items) item.isInDense = !item.stageIsFinish && !open.has(item)
    const { entry } = this
    if (!entry) return
    const away = (item: ZoneEventItem) => Math.hypot(item.node.x - entry.node.x, item.node.y - entry.node.y)
    const seen = this.items.filter(({ isInDense }) => !isInDense)
    this.fog.range = Math.trunc(Math.max(...seen.map(away)) + sight)
    this.placeEyes(this.items.filter(item => item.isInDense && away(item) > this.fog.range + sight))
  }

  /** Where nobody has been, somebody waits. */
  private placeEyes(hidden: readonly ZoneEventItem[]): void {
    this.eyes.children.forEach((pair, i) => {
      const place = i < watchers ? hidden[i]?.node : undefined
      pair.active = place !== undefined
      if (place) Object.assign(pair, { x: place.x, y: place.y + 40 })
    })
  }

  private get entry(): ZoneEventItem | undefined {
    return this.items.find(({ conf }) => isEntry(conf))
  }

  private updateFogPos(): void {
    const { entry } = this
    if (entry) this.fog.fogPos = entry.node.toWorld(0, 0)
    Object.assign(this.eyes, { x: this.node.x, y: this.node.y })
  }

  // Moving the map

  private moveTo(to: Point): void {
    const { x, y } = clampPlace(to, this.frame, this.node)
    Object.assign(this.node, { x, y })
    this.updateFogPos()
  }

  /** To where the party is. */
  locateToLastOpenEvent(): void {
    const last = this.walked.at(-1)?.node
    const to = clampPlace({ x: -(last?.x ?? 0), y: -(last?.y ?? 0) }, this.frame, this.node)
    stopTweens(this.node)
    tween(this.node)
      .to(centring, to, 'linear', () => this.updateFogPos())
      .call(() => {
        this.isFree = true
        this.updateFogPos()
      })
      .start()
  }

  private hold(): void {
    if (this.isFree) this.heldFrom = { x: this.node.x, y: this.node.y }
  }

  private drag(touch: Touch): void {
    if (!this.heldFrom) return
    const parent = this.node.parent!
    const [now, start] = [parent.toLocal(touch.x, touch.y), parent.toLocal(touch.startX, touch.startY)]
    const [dx, dy] = [now.x - start.x, now.y - start.y]
    if (!this.isDragged) {
      if (Math.hypot(dx, dy) < slop) return
      this.isDragged = true
      // From here on no stop gets the tap.
      touch.take(this.node)
    }
    this.moveTo({ x: this.heldFrom.x + dx, y: this.heldFrom.y + dy })
  }

  private letGo(): void {
    this.heldFrom = null
    this.isDragged = false
  }

  /** A line of a story names a stop: it stirs while all others rest. With 0 all go on as before. */
  point(stageId: number): void {
    for (const item of this.items) {
      if (item.stageId === stageId) item.playAnimate()
      else item.stopAnimate()
      if (!stageId) item.startLoopAnimation()
    }
  }
}
