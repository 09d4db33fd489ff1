/*
 * Builds the tile of a drawn god, wraps it as a DrawnCard and describes how the pool of gods is
 * staged. make passes the received item through godTile into the wrapper, or returns null when
 * there is no tile. What can be known beforehand, such as rarity, portrait and closed light, is
 * fixed in the constructor; open adds the effects, the details and, for the rarest, the lasting
 * frame.
 */
import { HeroDataMgr } from '#common/tables/HeroDataMgr'
import { ItemDataMgr } from '#common/tables/ItemDataMgr'
import type { ItemPair } from '#common/tables/rows'
import { GameCore } from '#core/GameCore'
import { UserDataMgr } from '#core/player/UserDataMgr'
import { type Node, node, Skeleton } from '#engine'
import { RecruitHeroComp } from '#features/collection/reward/RecruitHeroComp'
import type { Received } from '#features/collection/reward/received'
import { gameconf, gamedef } from '#schema/messages'
import { createPrefabNode } from '#ui/prefabs/createPrefabNode'
import { WinMgr } from '#ui/windows/WinMgr'
import type { Drawing, DrawnCard } from './Drawing'
import { rareReveal } from './rareReveal'

/**
 * Shared by the drawing and by open, so that the effect on the tile starts just when the face has
 * appeared. Change it here for both.
 */
const appearSeconds = 0.2
/** What comes next lies below. */
const aboveButtons = -320

/** The tile of a drawn god; it tells nothing yet. */
export function godTile({ item, turnedInto }: Received): RecruitHeroComp | null {
  const tile = createPrefabNode('prefabs/win/recruit/recruitHero')?.need(RecruitHeroComp)
  if (!tile) return null
  const hero_id = ItemDataMgr.getItemEffectId(item.Id)
  // The player's own hero is shown if there is one; otherwise a bare HeroCard with only the id
  // stands in, so the tile can be filled either way.
  tile.hero = UserDataMgr.heroData.getHeroById(hero_id) ?? new gamedef.HeroCard({ hero_id })
  tile.isNew = !turnedInto
  if (turnedInto) tile.convertItem(turnedInto)
  tile.enableTipsShow(false)
  return tile
}

class DrawnGod implements DrawnCard {
  readonly item: ItemPair
  readonly isNew: boolean
  readonly node: Node
  readonly isRarest: boolean
  readonly leak: string
  readonly portrait: string

  constructor(
    private readonly tile: RecruitHeroComp,
    { item, turnedInto }: Received,
  ) {
    this.item = item
    this.isNew = !turnedInto
    this.node = tile.node
    this.isRarest = HeroDataMgr.isSuperRare(tile.id)
    const { OriginSkin } = HeroDataMgr.getHeroCard(tile.id) ?? {}
    // A skin of 0 or an empty one falls back to the hero's id, as does a missing table row,
    // because the choice is made with || and not with ??.
    this.portrait = `hero_fullscreen/${OriginSkin || tile.id}`
    this.leak = this.isRarest ? 'UI/shenlingzhaomu/cxykb/cxykb' : 'UI/shenlingzhaomu/ptkb/ptkb'
  }

  open(): void {
    const { tile } = this
    tile.after(appearSeconds, () => tile.updateSupperRareSpine())
    // On native a touch opens the hero window; elsewhere the tile shows its own tips. Both start
    // only here, so a closed card does not tell what it is.
    if (GameCore.isNative) tile.node.on('touch-end', () => WinMgr.showWin(WinMgr.HEROINFO, WinMgr.None, tile.id))
    else tile.enableTipsShow(true, aboveButtons)
    // Only the rarest get a reveal and, at 0.555 of it, the looping frame.
    if (!this.isRarest) return
    rareReveal(tile, 'UI/shenlingzhaomu/cxycx/cxycx', () => {
      const frame = node('frame')
      frame.add(Skeleton, { path: 'UI/shenlingzhaomu/cxypz/cxypz' }).play('biankuang', { loop: true })
      tile.insertShanGuangEff(frame)
    })
  }
}

export const godDrawing: Drawing = {
  category: gameconf.RecruitCategoryType.RCTHero,
  stage: 'UI/shenlingzhaomu/slzm/slzm',
  opened: 0.84,
  back: { picture: 'battle/hero/back', w: 186, h: 260 },
  flip: 'UI/shenlingzhaomu/fanka/fanka',
  appears: appearSeconds,
  make(one) {
    const tile = godTile(one)
    return tile && new DrawnGod(tile, one)
  },
}
