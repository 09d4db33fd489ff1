// What several screens of the gallery have in common.

import { BannerItemType } from '#common/enums'
import { Align, type Kid, label, layout, type Node, type NodeProps, node, sprite } from '#engine'
import lobbyscene from '#features/lobby/lobbyscene.layout'
import { comboBox } from '#ui/look/controls'
import { counter } from '#ui/look/counter'
import { namedButton as button } from '#ui/look/look'
import { RuntimeImg } from '#ui/runtime/RuntimeImg'
import { BannerItemComp } from '#ui/tiles/BannerItemComp'
import { BuildCardComp } from '#ui/tiles/BuildCardComp'
import banneritemview from '#ui/tiles/banneritemview.layout'
import { ItemComp } from '#ui/tiles/ItemComp'
import { UserHeadComp } from '#ui/tiles/UserHeadComp'
import userHead from '#ui/tiles/userHead.layout'
import { createBuildcard, createItem } from '#ui/view/widgetFactories'

interface TabState {
  chosen?: boolean
  dot?: boolean
}

/** A tab with its sign: gold with dark letters while it is chosen. */
export function signTab(
  text: string,
  glyph: string,
  props: NodeProps,
  { chosen = false, dot = false }: TabState = {},
): Node {
  const { w = 180, h = 64 } = props
  return sprite(
    text,
    { picture: chosen ? 'kit/tab_on' : 'kit/tab_off', w, h, ...props },
    sprite('sign', { picture: `kit/hint_${glyph}`, color: chosen ? 0x904010 : 0xffffff, w: 32, h: 32, x: 32 - w / 2 }),
    label('text', { text, size: 22, bold: chosen, color: chosen ? 0x4a2206 : 0xb9c6e6, x: 18 }),
    dot && sprite('dot', { picture: 'kit/dot', x: w / 2 - 5, y: h / 2 - 5 }),
  ).node
}

interface WordTabs extends NodeProps {
  size?: number
  gapX?: number
  /** Of the chosen one: golden in the bar, blue within a page. */
  picture?: 'kit/tab_on' | 'kit/tab_selected'
}

/** Tabs of words side by side. */
export function wordTabs(
  texts: string[],
  chosen: number,
  { w = 148, h = 54, size = 23, picture = 'kit/tab_on', ...props }: WordTabs,
): Kid {
  const ink = picture === 'kit/tab_on' ? 0x4a2206 : 0xffffff
  const tab = (text: string, isChosen: boolean) =>
    sprite(
      text,
      { picture: isChosen ? picture : 'kit/tab_off', w, h },
      label('text', { text, size, bold: true, color: isChosen ? ink : 0xb9c6e6 }),
    )
  return layout('tabGroup', { gapX: 8, ...props }, ...texts.map((text, i) => tab(text, i === chosen)))
}

/** An item in a place of its own. */
export function itemSlot(item: { item_id: number; count: number }, size: number): Node {
  const picture = createItem()!
  picture.need(ItemComp).item = item
  return node('slot', { w: size, h: size }, Object.assign(picture, { scale: size / 118 }))
}

/** The head of a hero in the ring of his rarity. */
export function heroHead(heroId: number, { w = 84, ...props }: NodeProps, rarity = 4): Node {
  const ring = Math.round(w * 1.12)
  return sprite(
    'head',
    { picture: `hero_head/${heroId}`, w, h: w, ...props },
    sprite('border', { picture: `base/quality/bg_pinzhi_0${rarity}`, w: ring, h: ring }),
  ).node
}

/** What a player has of one thing. */
export function amount(picture: string, count: number, props: NodeProps = {}): Node {
  const made = counter('amount', picture, props)
  made.count.text = String(count)
  return made.root
}

/** A drop-down that narrows a list; so far it shows all. */
export function filter(text: string, props: NodeProps): Kid {
  const box = comboBox('filter', props)
  box.selectedLabel.text = text
  return box
}

/** A card that can be chosen for a deck. */
export function buildCard(cardId: number, props: NodeProps = {}): Node {
  const made = createBuildcard()!
  Object.assign(made.need(BuildCardComp), { showOwnstatu: false, cardId })
  return Object.assign(made, props)
}

/** The items of a player's head and of the ring round it. */
export function head(headId: number, borderId: number, props: NodeProps = {}): Node {
  const made = userHead()
  Object.assign(made.need(UserHeadComp), { headId, borderId })
  return Object.assign(made, props)
}

/** A round button over its name. */
export function namedButton(text: string, glyph: string, props: NodeProps & { w: number }): Node {
  return button(text, text, glyph, props)
}

function points(type: BannerItemType, count: number): Node {
  const made = banneritemview()
  const view = made.need(BannerItemComp)
  view.bannerItemType = type
  view.itemCountLabel.text = String(count)
  return made
}

/** What a player has to spend in the workshop. */
export const scores = (): Node =>
  layout(
    'scores',
    { gapX: 12, anchorX: 1, x: 784, y: 407 },
    points(BannerItemType.workshopScoreDesign, 900),
    points(BannerItemType.workshopScoreVip, 100),
  ).node

/** A full screen with what lies behind it. */
export function onGround(picture: string, ...kids: Kid[]): Node {
  const screen = node('screen', {}, sprite('ground', { picture, w: 2000, h: 900 }), ...kids)
  screen.add(Align, { left: 0, right: 0, top: 0, bottom: 0 })
  return screen
}

/** The scene that lies below most windows. */
export function lobby(): Node {
  const scene = lobbyscene()
  scene.add(Align, { left: 0, right: 0, top: 0, bottom: 0 })
  scene.child('bg')?.need(RuntimeImg).load('popup/bg_lobby')
  return scene
}
