/*
 * Makes the sprites of a player's look, still without pictures, and joins them in the Look
 * component that fills them.
 */
import { label, type Node, sprite } from '#engine'
import { color } from '#ui/look/look'
import { Look } from './Look'

/**
 * The ring's side as a multiple of the head's: a head of 132 gets a ring of about 183.
 */
const ringShare = 1.39

/** A player's head in its ring. */
export function ringedHead(size: number, place: { x?: number; y?: number } = {}) {
  const ring = size * ringShare
  return {
    head: sprite('head', { w: size, h: size, ...place }),
    ring: sprite('ring', { w: ring, h: ring, ...place }),
  }
}

/** A god's card in the border that it has in battles. */
export function borderedHero(w: number, h: number, place: { x?: number; y?: number } = {}) {
  // The border stands out a little on all sides: a card of 132 by 184 gets one of about 139 by
  // 192.
  return {
    hero: sprite('hero', { w, h, ...place }),
    border: sprite('gameborder', { w: w + w / 18, h: h + h / 24, ...place }),
  }
}

export const spoken = (w: number, h: number, text: string, place: { x?: number; y?: number } = {}) =>
  sprite('bubble', { w, h, ...place }, label('text', { text, size: 21, bold: true, color: color.text }))

export const look = (root: Node, parts: Pick<Look, 'head' | 'ring' | 'hero' | 'border' | 'bubble'>) =>
  root.add(Look, parts)
