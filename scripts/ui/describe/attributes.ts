/*
 * Shows a hero's strength, speed and intellect as icons with numbers. showStats lets
 * updateAttriView choose icons and digit colours, then fills in the numbers. Callers that have
 * only icons can use updateAttriView directly and pass null for the digits.
 */
import { HeroDataMgr } from '#common/tables/HeroDataMgr'
import type { HeroCardConfRow } from '#common/tables/rows'
import type { Sprite } from '#engine'
import { gameconf } from '#schema/messages'
import { NumLabel } from '#ui/controls/labels/NumLabel'

const { HSTStrength, HSTSpeed, HSTIntellect } = gameconf.HeroStatType

/** Icons and digits of the three attributes, the main one with its own icon and in green. */
export function updateAttriView(
  hero: Pick<HeroCardConfRow, 'MainStat'>,
  strengthSprite: Sprite,
  strengthNum: NumLabel | null,
  speedSprite: Sprite,
  speedNum: NumLabel | null,
  intellectSprite: Sprite,
  intellectNum: NumLabel | null,
  mainStat = -1,
): void {
  const stats = [
    { stat: HSTStrength, sprite: strengthSprite, digits: strengthNum, icon: 'stength', main: 'strenth_main' },
    { stat: HSTSpeed, sprite: speedSprite, digits: speedNum, icon: 'speed', main: 'speed_main' },
    { stat: HSTIntellect, sprite: intellectSprite, digits: intellectNum, icon: 'intellect', main: 'intellect_main' },
  ]
  // Any mainStat from 0 up replaces the table's answer; the default of -1 leaves the choice to the
  // hero's row.
  const isMain = (stat: number) => (mainStat > -1 ? stat === mainStat : HeroDataMgr.isMainAttri(stat, hero))
  // Only the first match is highlighted, even if the table accepts several; without a match all
  // three stay plain and white.
  const chosen = stats.find(({ stat }) => isMain(stat))
  for (const attribute of stats) {
    const { sprite, digits, icon, main } = attribute
    sprite.picture = `battle/hero/${attribute === chosen ? main : icon}`
    if (digits) digits.numColor = attribute === chosen ? NumLabel.GREEN : NumLabel.WHITE
  }
}

type Place = readonly [icon: Sprite, digits: NumLabel]
type Stats = { strength?: number; speed?: number; intellect?: number }

/** The three attributes with their numbers: those of the table, unless the hero has others by now. */
export function showStats(
  hero: Pick<HeroCardConfRow, 'Id' | 'MainStat'>,
  strength: Place,
  speed: Place,
  intellect: Place,
  now?: Stats | null,
): void {
  // Each place spreads into an icon and its digits, in the order of the parameters. mainStat stays
  // at -1, so the table decides.
  updateAttriView(hero, ...strength, ...speed, ...intellect)
  // A current value of 0 is kept; only null or undefined falls back to the table.
  strength[1].num = now?.strength ?? HeroDataMgr.getHeroStengthDefault(hero.Id)
  speed[1].num = now?.speed ?? HeroDataMgr.getHeroSpellDefault(hero.Id)
  intellect[1].num = now?.intellect ?? HeroDataMgr.getHeroIntelelctDefault(hero.Id)
}
