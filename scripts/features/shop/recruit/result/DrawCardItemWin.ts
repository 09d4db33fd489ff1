import { ItemDataMgr } from '#common/ItemDataMgr'
import { AudioMgr } from '#core/AudioMgr'
import { type Node, node, Opacity, Skeleton, tween } from '#engine'
import { type Received, received } from '#features/collection/reward/received'
import { cmsg, gameconf } from '#schema/messages'
import { buildInSlices } from '#ui/lists/buildInSlices'
import { ItemComp } from '#ui/tiles/ItemComp'
import { ViewUtil } from '#ui/view/ViewUtil'
import { cardTile } from './cardDrawing'
import { DrawResultWin } from './DrawResultWin'
import { godTile } from './godDrawing'

const { ITCardHero, ITCardBuild } = gameconf.ItemType
const { RCTGold } = gameconf.RecruitCategoryType
const scene = 'UI/jinbizhaomu/jinbizhaomu'
const cell = { w: 216, h: 338 }
/** Of a god's tile; cards are made to fit. */
const tileWidth = 191
const inOneRow = 5
const seconds = {
  /** Until the land of the scene gives way to the table. */
  entering: 0.6,
  covering: 0.2,
  /** From one thing to the next. */
  dealing: 1 / 15,
  /** Between the light in a cell and the thing in it. */
  lighting: 2 / 15,
  appearing: 49 / 300,
}

/** Cards that were owned before come as one record; on the table each lies by itself. */
function singly({ source_item, new_items }: cmsg.CNotifyGetItems.ReplaceItem): cmsg.CNotifyGetItems.ReplaceItem[] {
  const times = source_item?.Count ?? 1
  if (!source_item || times <= 1) return [new cmsg.CNotifyGetItems.ReplaceItem({ source_item, new_items })]
  const share = new_items.map(({ Id, Count }) => ({ Id, Count: Count / times }))
  const one = { source_item: { Id: source_item.Id, Count: 1 }, new_items: share }
  return Array.from({ length: times }, () => new cmsg.CNotifyGetItems.ReplaceItem(one))
}

/** What gold has bought is dealt face up. */
export class DrawCardItemWin extends DrawResultWin {
  contentFrist!: Node
  contentSecond!: Node
  private things: Received[] = []

  override show(notice: cmsg.CNotifyGetItems): void {
    super.show(notice)
    this.setLand(RCTGold)
    this.things = received(notice.get_items, notice.replace_items.flatMap(singly))
  }

  override start(): void {
    this.enterSpine.loadAndPlay(scene, 'animation', false, () => this.enterSpine.playAnimtion(true, 'loop'), false)
    AudioMgr.inst.playUIEffect(`draw_start${RCTGold}`)
    this.after(seconds.entering, () => {
      tween(this.mask).to(seconds.covering, { value: 255 }).start()
      buildInSlices(this, this.build())
    })
  }

  private *build(): Generator {
    const { things, contentFrist, contentSecond } = this
    const first = things.length > inOneRow ? Math.floor(things.length / 2) : things.length
    contentSecond.active = things.length > inOneRow
    if (!contentSecond.active) contentFrist.y = 0
    for (const [i, thing] of things.entries()) {
      const place = (i < first ? contentFrist : contentSecond).addChild(node('cell', cell))
      const content = this.contentOf(thing)
      if (content) place.addChild(content).add(Opacity, { value: 0 })
      yield
    }
    this.deal()
  }

  private contentOf(thing: Received): Node | null {
    const type = ItemDataMgr.getItemDataById(thing.item.Id)?.ItemType
    if (type === ITCardHero) return godTile(thing)?.node ?? null
    if (type === ITCardBuild) {
      const card = cardTile(thing)
      card?.setScale(tileWidth / card.node.width)
      return card?.node ?? null
    }
    const tile = ViewUtil.createItem()?.need(ItemComp)
    if (!tile) return null
    tile.enableName = true
    tile.enableTips = true
    tile.item = ItemDataMgr.createItemData(thing.item)
    tile.node.scale = 1.2
    return tile.node
  }

  private deal(): void {
    AudioMgr.inst.playUIEffect(`draw_end${RCTGold}`)
    const cells = [...this.contentFrist.children, ...this.contentSecond.children]
    cells.forEach((place, i) => {
      this.after(seconds.dealing * i, () => this.showCell(place))
    })
    const { dealing, lighting, appearing } = seconds
    this.after(dealing * (cells.length - 1) + lighting + appearing, () => {
      this.mayLeave = true
      AudioMgr.inst.playUIEffect('ui_win')
    })
  }

  private showCell(place: Node): void {
    const content = place.children[0]
    const light = place.addChild(node('light', { y: 5, scaleX: 0.85, scaleY: 0.8 }), 0)
    const isCard = !content?.get(ItemComp)
    light.add(Skeleton, { path: `UI/zhyl/${isCard ? 'xyyl' : 'ptyl'}` }).play('animation')
    if (content) tween(content.need(Opacity)).wait(seconds.lighting).to(seconds.appearing, { value: 255 }).start()
  }
}

declare module '#ui/windows/WindowKeys' {
  interface WindowArgs {
    'prefabs/win/recruit/drawcardItemWin': Parameters<DrawCardItemWin['show']>
  }
}
