/*
 * Builds a hero's tile from layered sprites and labels, makes the whole tile a button and adds the
 * component of the given type with its parts. Picture, rarity, force and status have no image yet
 * when they are made here.
 */
import { Button, label, type Node, node, sprite, type Type } from '#engine'
import { RuntimeImg } from '#ui/runtime/RuntimeImg'
import type { LadderHeroItemComp } from '#ui/tiles/heroes/LadderHeroItemComp'
import { color } from './look'

/**
 * Shared by the root, the background and the selection, so that all three cover the same area.
 */
const size = { w: 112, h: 148 }

/** The head of a hero in lists from which he is picked; `marks` lie over it. */
export function heroHead<C extends LadderHeroItemComp>(name: string, type: Type<C>, ...marks: Node[]): C {
  const bgSp = sprite('bg', { picture: 'popup/ladder/herohead_bgnormal', ...size })
  const head = sprite('picture', { w: 92, h: 92, y: 16 }).node
  const rareSp = sprite('rarity', { w: 104, h: 104, y: 16 })
  const selectedNode = sprite('selected', { picture: 'kit/row_selected', ...size, active: false }).node
  const forceSp = sprite('force', { w: 34, h: 34, x: -36, y: 54 })
  const deckCountLabel = label('count', { size: 20, bold: true, color: color.gold })
  // The count is a child of its chip, so hiding `deckCountNode` hides the number too.
  const deckCountNode = sprite('decks', { picture: 'kit/chip', w: 32, h: 30, x: 36, y: 54 }, deckCountLabel).node
  const heroNameLabel = label('name', {
    size: 21,
    bold: true,
    outline: 2,
    w: 104,
    fit: 'shrink',
    align: 'center',
    // A second line lies over the picture, not below the tile.
    anchorY: 0,
    y: -70,
  })
  const freeNode = sprite('free', { picture: 'base/baseui/bg_mf', x: 28, y: -18, active: false }).node
  const statuSp = sprite('status', { w: 108, h: 46, active: false })
  // The order is the order of drawing: the selection lies over the background but under the
  // picture, and the marks come last, above everything.
  const kids = [bgSp, selectedNode, head, rareSp, forceSp, deckCountNode, heroNameLabel, freeNode, statuSp, ...marks]
  const root = node(name, size, ...kids)
  root.add(Button, { zoom: 0.97 })
  const parts = { bgSp, selectedNode, forceSp, rareSp, heroImg: head.add(RuntimeImg), freeNode, statuSp }
  return root.add(type, { ...parts, heroNameLabel, deckCountLabel, deckCountNode } as object)
}
