import { AudioMgr } from '#core/AudioMgr'
import { type Node, node, Opacity, tween } from '#engine'
import { type Received, received } from '#features/collection/reward/received'
import { cmsg } from '#schema/messages'
import { buildInSlices } from '#ui/lists/buildInSlices'
import { DrawResultWin } from './DrawResultWin'

const cell = { w: 216, h: 338 }
const inOneRow = 5
const seconds = {
  covering: 0.2,
  /** From one thing to the next. */
  dealing: 1 / 15,
  /** Between the light in a cell and the thing in it. */
  lighting: 2 / 15,
  appearing: 49 / 300,
}

/** What was owned before comes as one record; on the table each lies by itself. */
function singly({ source_item, new_items }: cmsg.CNotifyGetItems.ReplaceItem): cmsg.CNotifyGetItems.ReplaceItem[] {
  const times = source_item?.Count ?? 1
  if (!source_item || times <= 1) return [new cmsg.CNotifyGetItems.ReplaceItem({ source_item, new_items })]
  const share = new_items.map(({ Id, Count }) => ({ Id, Count: Count / times }))
  const one = { source_item: { Id: source_item.Id, Count: 1 }, new_items: share }
  return Array.from({ length: times }, () => new cmsg.CNotifyGetItems.ReplaceItem(one))
}

/** What was drawn is dealt face up, in one row or two. */
export abstract class DealtResultWin extends DrawResultWin {
  contentFrist!: Node
  contentSecond!: Node
  protected abstract readonly scene: string
  /** Until the land of the scene gives way to the table. */
  protected abstract readonly enteringSeconds: number
  private things: Received[] = []

  override show(notice: cmsg.CNotifyGetItems): void {
    super.show(notice)
    this.setLand(this.category)
    this.things = received(notice.get_items, notice.replace_items.flatMap(singly))
  }

  override start(): void {
    this.enterSpine.loadAndPlay(this.scene, 'animation', false, () => this.enterSpine.playAnimtion(true, 'loop'), false)
    AudioMgr.inst.playUIEffect(`draw_start${this.category}`)
    this.after(this.enteringSeconds, () => {
      tween(this.mask).to(seconds.covering, { value: 255 }).start()
      buildInSlices(this, this.build())
    })
  }

  private *build(): Generator {
    const { things, contentFrist, contentSecond } = this
    const first = things.length > inOneRow ? Math.floor(things.length / 2) : things.length
    contentSecond.active = things.length > inOneRow
    if (!contentSecond.active) contentFrist.y = 0
    const places: [Node, Received][] = []
    for (const [i, thing] of things.entries()) {
      const place = (i < first ? contentFrist : contentSecond).addChild(node('cell', cell))
      const content = this.contentOf(thing)
      if (content) place.addChild(content).add(Opacity, { value: 0 })
      places.push([place, thing])
      yield
    }
    this.deal(places)
  }

  protected abstract contentOf(thing: Received): Node | null
  /** Something falls into its cell, or breaks there, before the thing is seen. */
  protected abstract light(place: Node, thing: Received): void

  /** In this order they are shown, each so many seconds after the one before. */
  protected order(places: [Node, Received][]): { place: Node; thing: Received; wait: number }[] {
    return places.map(([place, thing], i) => ({ place, thing, wait: i && seconds.dealing }))
  }

  private deal(places: [Node, Received][]): void {
    AudioMgr.inst.playUIEffect(`draw_end${this.category}`)
    let at = 0
    for (const { place, thing, wait } of this.order(places)) {
      at += wait
      this.after(at, () => {
        const [content] = place.children
        this.light(place, thing)
        const fade = content?.get(Opacity)
        if (fade) tween(fade).wait(seconds.lighting).to(seconds.appearing, { value: 255 }).start()
      })
    }
    this.after(at + seconds.lighting + seconds.appearing, () => {
      this.finish()
      AudioMgr.inst.playUIEffect('ui_win')
    })
  }
}
