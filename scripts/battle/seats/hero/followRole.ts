import { SpellIds } from '#battle/spells/SpellIds'
import { SpellMaps } from '#battle/spells/SpellMaps'
import { BattleMgr } from '#battle/state/BattleMgr'
import type { RoleData } from '#battle/state/roles/RoleData'
import type { Trait } from '#battle/state/roles/RoleTraits'
import { BuffEffectType } from '#common/GameEnum'
import type { HeroCardComp } from './HeroCardComp'

const { BUFF_SHIELDALL, BUFF_SHIELPHYCS, BUFF_REVENGE, YUANSHILILIANG } = SpellIds
const { buff_effect_fengjin_res, buff_effect_wfjg_res } = SpellIds

type Draw = (card: HeroCardComp, role: RoleData) => void

/** What the seat shows of each trait. The hero comes first: the others are written on him. */
const draws: Record<Trait, Draw> = {
  hero: (card, { heroData, heroSkinId }) => {
    if (!heroData) return
    card.init(heroData, heroSkinId)
    card.node.active = true
  },
  border: (card, role) => card.setHeroBorder(role.game_borderid),
  fixedViewSeat: (card, { fixedViewSeat }) => {
    if (card.seatSp && BattleMgr.isDuijue) card.seatSp.picture = `battle/hero/seat_${fixedViewSeat}`
  },
  playerState: (card, { isOwn, playerState }) => {
    if (!isOwn) card.playerState = playerState
  },
  mainStat: (card, role) => (card.mainStat = role.mainStat),
  hp: (card, role) => (card.hp = role.hp),
  maxHp: card => card.measureHp(),
  atk: (card, role) => (card.atk = role.atk),
  strength: (card, role) => (card.strength = role.strength),
  intellect: (card, role) => (card.intellect = role.intellect),
  speed: (card, role) => (card.speed = role.speed),
  force: (card, role) => (card.force = role.force),
  figure: showFigure,
  figureGuess: showFigure,
  guesses: card => card.updateForceFilter(),
  pubCardCount: (card, role) => (card.pubCount = role.pubCardCount),
  buildCardCount: showBuildCards,
  buildPileCount: showBuildCards,
  combo: (card, { comboCount, isSelf }) => (card.comboCount = isSelf ? 0 : comboCount),
  buffs: showBuffs,
  // In the tip of his cards.
  handLimit: () => {},
  // On the bar of the player, and where skills are listed.
  spells: () => {},
  spellUses: () => {},
  preFaceUp: () => {},
  activate: (card, role) => (card.activate = role.activate),
  selected: (card, role) => (card.selected = role.selected),
  isTarget: (card, role) => (role.isTarget ? card.updateActiveAndSelect() : card.clearActiveSpine()),
  isActioning: (card, role) => (card.isActioning = role.isActioning),
  dying: (card, role) => (card.isDying = role.dying),
  dead: (card, role) => {
    card.isDead = role.isDead
    showRevenge(role)
  },
  faceDown: (card, role) => (card.isFacedown = role.isFaceDown),
  hpLost: (card, role) => (card.hpLost = role.hpLost),
}

function showFigure(card: HeroCardComp, role: RoleData): void {
  card.figure = role.figure || role.figureGuess
  showRevenge(role)
}

/** The mark is that of his figure. The dead take no revenge. */
function showRevenge(role: RoleData): void {
  if (role.isDead) BattleMgr.animateMgr?.removeRevengeFigure(role.id)
  else if (role.hasBuff(BUFF_REVENGE)) SpellMaps.handleAddBuff(role.id, BUFF_REVENGE)
}

/** A boss shows what he can still draw. */
function showBuildCards(card: HeroCardComp, { isBoss, buildPileCount, buildCardCount }: RoleData): void {
  card.buildCount = isBoss ? buildPileCount : buildCardCount
}

/** All of them anew: what he has no more goes. */
function showBuffs(card: HeroCardComp, role: RoleData): void {
  card.updateFengjinEffect(buff_effect_fengjin_res, role.hasBuffEffect(BuffEffectType.Block, YUANSHILILIANG))
  card.updateBuffEffect(buff_effect_wfjg_res, role.hasBuffEffect(BuffEffectType.WeakNess))
  for (const shield of [BUFF_SHIELPHYCS, BUFF_SHIELDALL]) card.updateShieldUI(shield, role.stackOf(shield))
}

/** What the tips of the seat tell, besides who sits there. */
const ofHero: readonly Trait[] = ['strength', 'intellect', 'speed', 'spells', 'spellUses']
const ofCards: readonly Trait[] = ['pubCardCount', 'buildCardCount', 'buildPileCount', 'handLimit']

function retell(card: HeroCardComp, trait: Trait): void {
  if (ofHero.includes(trait)) card.retellTips()
  if (ofCards.includes(trait)) card.cardCountArea?.retellTips()
}

/** While the hero is not told yet, nobody knows whether he hides. */
const isKnown = (role: RoleData, trait: Trait) => trait !== 'faceDown' || role.isFaceDown || role.hero_id > 0

/** The seat shows the role from now on. */
export function followRole(card: HeroCardComp, role: RoleData): void {
  const follow = (trait: Trait) => {
    draws[trait](card, role)
    retell(card, trait)
  }
  role.on('changed', follow, card)
  role.on('left', () => card.node.destroy(), card)
  if (card.seatSp) card.seatSp.node.active = BattleMgr.isDuijue
  if (!role.heroData) draws.fixedViewSeat(card, role)
  else for (const trait of Object.keys(draws) as Trait[]) if (isKnown(role, trait)) draws[trait](card, role)
}
