/*
 * Builds one place on the shelf. The parts for all kinds lie in the same node, and the item
 * component later shows those of its own kind. The class passed as `Item` settles what counts as
 * owned.
 */
import { Button, label, type Node, node, sprite, type Type } from '#engine'
import type { AvatarItemComp } from './AvatarItemComp'
import { borderedHero, look, ringedHead, spoken } from './look.pieces'

export const shelfItem = { w: 308, h: 230 }

/** A place on the shelf, with what lies there as it would look on the player. */
export function shelfPlace(name: string, Item: Type<AvatarItemComp>): Node {
  const { head, ring } = ringedHead(132)
  const { hero, border } = borderedHero(132, 184)
  const bubble = spoken(232, 80, '诸神在上')
  const worn = node('look', {}, head, ring, hero, border, bubble)
  const usingMark = sprite('isUsing', { picture: 'battle/hero/bg_shioyngzhong', w: 96, h: 35, x: -90, y: 86 }).node
  const locked = label('locked', { text: '未获得', size: 20, bold: true, color: 0xcccccc, outline: 2 }).node
  const ground = sprite(name, { picture: 'profile/shelf', ...shelfItem }, worn, usingMark, locked)
  ground.node.add(Button, { zoom: 1 })
  // The item component must sit on the returned node, where `ShelfView` looks for it. Look is
  // added first, while the arguments are built, so the item has it from the start.
  ground.node.add(Item, { ground, look: look(worn, { head, ring, hero, border, bubble }), usingMark, locked })
  return ground.node
}
