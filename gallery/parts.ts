// What several screens of the gallery have in common.

import { Align, type Kid, type Node, type NodeProps, node, sprite, type Type } from '#engine'
import lobbyscene from '#features/lobby/lobbyscene.layout'
import { comboBox } from '#ui/look/controls'
import { counter } from '#ui/look/counter'
import { RuntimeImg } from '#ui/runtime/RuntimeImg'
import { UserHeadComp } from '#ui/tiles/heroes/UserHeadComp'
import userHead from '#ui/tiles/heroes/userHead.layout'
import type { BaseWindow } from '#ui/windows/BaseWindow'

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

/** The items of a player's head and of the ring round it. */
export function head(headId: number, borderId: number, props: NodeProps = {}): Node {
  const made = userHead()
  Object.assign(made.need(UserHeadComp), { headId, borderId })
  return Object.assign(made, props)
}

/** A full screen with what lies behind it. */
function onGround(picture: string, ...kids: Kid[]): Node {
  const screen = node('screen', {}, sprite('ground', { picture, w: 2000, h: 900 }), ...kids)
  screen.add(Align, { left: 0, right: 0, top: 0, bottom: 0 })
  return screen
}

/** A window with what lies behind it. It begins once it can be seen. */
export function opened<W extends BaseWindow>(
  build: () => Node,
  type: Type<W>,
  show: (window: W) => void = window => window.show(),
): Node {
  const root = build()
  const window = root.need(type)
  window.after(0, () => show(window))
  return onGround(window.black || 'bg/window', root)
}

/** The scene that lies below most windows. */
export function lobby(): Node {
  const scene = lobbyscene()
  scene.add(Align, { left: 0, right: 0, top: 0, bottom: 0 })
  scene.child('bg')?.need(RuntimeImg).load('popup/bg_lobby')
  return scene
}
