// Spirits as cards and as heads.

import { words_ch } from '#common/words_ch'
import { type Kid, label, type Node, type NodeProps, node, sprite } from '#engine'
import { HeroSpiritDataMgr } from '#features/spirit/data/HeroSpiritDataMgr'
import { color, tileName } from '#ui/look/look'

/**
 * Draws spirits in two forms, a full card and a round head, with name and rarity looked up by id
 * in the spirit table. For a card the caller describes the spirit's state in this shape, and the
 * state decides which layers are added; a head takes only its id and a few options. An id that the
 * table lacks makes either function throw.
 */
export interface Spirit {
  id: number
  /** 0 for a kind of which none is owned. */
  level: number
  /**
   * When left out, a level above 0 counts as owned.
   */
  isOwn?: boolean
  /**
   * Adds the shade to a spirit that is owned and at home; the others get it anyway.
   */
  isMasked?: boolean
  /** 1 on an expedition, 2 in the treasury, 3 in an adventure. */
  status?: number
  isNew?: boolean
}

export const card = { w: 216, h: 338 }

export function spiritCard(spirit: Spirit, ...marks: Kid[]): Node {
  const { id, level, status, isNew, isOwn = level > 0 } = spirit
  const { Name, Rare } = HeroSpiritDataMgr.getHeroSpiritData(id)!
  // Any number counts as busy here, even 0, so status is left out for a spirit at home. spiritHead
  // differs and takes 0 for that.
  const isBusy = status !== undefined
  // Parts that do not apply are false and add nothing. The name sits at -108 to make room for the
  // level at -142, or at -126 without one. The caller's marks come last, over all the rest.
  return node(
    Name,
    card,
    sprite('heroSpirit', { picture: `herospirit/${id}`, grey: !isOwn }),
    (isBusy || !isOwn || spirit.isMasked === true) && sprite('mask', { picture: 'adventure/herospirit/mask' }),
    sprite('border', { picture: `adventure/spiritborder_${Rare}`, grey: !isOwn }),
    sprite('skinQuilty', { picture: `base/quality/rare_${Rare}`, x: Rare > 2 ? -60 : -74, y: 138, grey: !isOwn }),
    Object.assign(tileName('nickName', { w: 190, size: 26, y: level > 0 ? -108 : -126 }), { text: Name }),
    level > 0 &&
      label('level', {
        text: words_ch.herospirit + level,
        size: 18,
        bold: true,
        color: color.gold,
        outline: 2,
        y: -142,
      }),
    isBusy && sprite('statuIcon', { picture: `adventure/herospirit/spirit_statu_${status}`, w: 118, h: 44, y: -58 }),
    !isOwn && sprite('statuIcon', { picture: 'adventure/herospirit/not_own', w: 118, h: 52, y: -62 }),
    isNew === true && sprite('newIcon', { picture: 'battle/hero/icon_new', x: 84, y: 146 }),
    ...marks,
  )
}

/** His head in the ring of his rarity; while he is away one sees where. */
export function spiritHead(id: number, { status = 0, chosen = false }, props: NodeProps = {}): Node {
  const { Name, Rare } = HeroSpiritDataMgr.getHeroSpiritData(id)!
  // Being away or chosen darkens both head and ring, while the sign or tick added after them keeps
  // its full colour.
  const tint = status > 0 || chosen ? 0x646464 : 0xffffff
  // props can replace the outer size, but the head and ring inside stay at 104 and 116.
  return node(
    Name,
    { w: 116, h: 116, ...props },
    sprite('head', { picture: `herospirit_head/${id}`, color: tint, w: 104, h: 104 }),
    sprite('qualityIcon', { picture: `base/quality/bg_pinzhi_0${Rare}`, color: tint, w: 116, h: 116 }),
    status > 0 && sprite('statu', { picture: `adventure/herospirit/spirit_statu_${status}`, scale: 0.8, y: -34 }),
    chosen && sprite('tick', { picture: 'adventure/herospirit/bg_duigou', w: 52, h: 52 }),
  )
}
