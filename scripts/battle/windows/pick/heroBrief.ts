import { HeroDataMgr } from '#common/tables/HeroDataMgr'
import type { HeroCardConfRow } from '#common/tables/rows'
import { StringUtils } from '#common/texts/StringUtils'
import { words_ch } from '#common/texts/words_ch'
import { GameCore } from '#core/GameCore'
import { type Label, type Node, Sprite } from '#engine'
import type { logicmsg } from '#schema/messages'
import type { NumLabel } from '#ui/controls/labels/NumLabel'
import { showStats } from '#ui/describe/attributes'
import type { RuntimeImg } from '#ui/runtime/RuntimeImg'

/** Where the three attributes of a hero stand. */
export interface Attributes {
  strengthSp: Sprite
  strengthNumLabel: NumLabel
  intellectSp: Sprite
  intellectNumLabel: NumLabel
  speedSp: Sprite
  speedNumLabel: NumLabel
}

/** As in the table, unless he has changed. */
export function showAttributes(
  hero: HeroCardConfRow,
  { strengthSp, strengthNumLabel, intellectSp, intellectNumLabel, speedSp, speedNumLabel }: Attributes,
  now?: { strength: number; intellect: number; speed: number } | null,
): void {
  showStats(hero, [strengthSp, strengthNumLabel], [speedSp, speedNumLabel], [intellectSp, intellectNumLabel], now)
}

/** Where head and numbers of a hero stand who may go into battle. */
export interface BriefView extends Attributes {
  heroHeadImg: RuntimeImg
  /** The ring of his rarity. */
  heroBorderNode: Node
  lb_atk: Label
  lb_hp: Label
}

/** Hit points with which heroes on offer go into this battle. */
export const offeredLife = (heroes: readonly logicmsg.CAskSelectHero.HeroData[]) =>
  new Map(heroes.flatMap(({ id, hp }) => (hp ? [[id, hp]] : [])))

/** `hp`: unless he goes with those of the table. */
export function showBrief(view: BriefView, name: Label, heroId: number, hp?: number): void {
  const hero = HeroDataMgr.getHeroCard(heroId)
  if (!hero) return
  name.text = hero.Name
  view.heroHeadImg.loadHeroHead(heroId)
  view.heroBorderNode.need(Sprite).picture = hero.Rarity ? `base/baseui/head_rare_${hero.Rarity}` : ''
  showAttributes(hero, view)
  // Phones have no room for more than the word and the number.
  const brief = (text: string) => (GameCore.isNative ? text.replace('：', '') : text)
  view.lb_atk.text = brief(StringUtils.Format(words_ch.herodetail_atk, hero.Atk))
  view.lb_hp.text = brief(StringUtils.Format(words_ch.herodetail_hp, hp ?? hero.Hp))
}
