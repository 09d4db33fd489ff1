// What several screens of the gallery have in common.
import { namedButton as button, color, well } from '#assets/prefabs/common/_look'
import banneritemview from '#assets/prefabs/common/banneritemview'
import userHead from '#assets/prefabs/common/userHead'
import lobbyscene from '#assets/scenes/lobbyscene'
import { BannerItemType } from '#common/enums'
import { Align, type Kid, label, layout, type Node, type NodeProps, sprite } from '#engine'
import { RuntimeImg } from '#ui/runtime/RuntimeImg'
import { BannerItemComp } from '#ui/tiles/BannerItemComp'
import { UserHeadComp } from '#ui/tiles/UserHeadComp'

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

/** The chat of the scene, which stays visible below some windows. */
export function chatLine(text: string): Kid {
  return well(
    'chat',
    { w: 396, h: 58, x: -582, y: -402 },
    sprite('icon', { picture: 'kit/glyph_chat-bubble', w: 32, h: 32, x: -168, y: 8 }),
    label('name', { text: '聊天', size: 13, bold: true, color: color.gold, x: -168, y: -16 }),
    label('line', { text, size: 16, anchorX: 0, x: -126 }),
  )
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

/** The scene that lies below most windows. */
export function lobby(): Node {
  const scene = lobbyscene()
  scene.add(Align, { left: 0, right: 0, top: 0, bottom: 0 })
  scene.child('bg')?.need(RuntimeImg).load('popup/bg_lobby')
  return scene
}
