/** Spell types that the client tells apart. */
export enum ClientSpellType {
  SpellTypeCard = 1,
  SpellTypeEquip = 2,
  SpellTypeHero = 3,
  SpellTypeRule = 4,
}

/** What a target filter chooses. */
export enum FilterType {
  Card = 1,
  Role = 2,
}

/** A side relative to the player. */
export enum TargetSide {
  team = 1,
  enemy = 2,
  self = 3,
}

/** Phase of a turn. */
export enum PhaseType {
  PhaseTypeInvalid = 0,
  PhaseTypeBegin = 1,
  PhaseTypeJudge = 2,
  PhaseTypePlay = 3,
  PhaseTypeDealCard = 4,
  PhaseTypeDiscard = 5,
  PhaseTypeEnd = 6,
  PhaseTypePreCombat = 7,
}

/** Kind of operation that the battle waits for. */
export enum BattleOperateType {
  none = 0,
  duel = 1,
  afterDuel = 2,
  combo = 3,
}

/** Effect types of a buff that the client reacts to. */
export enum BuffEffectType {
  None = 0,
  CanNotCombo = 1,
  ModAttack = 2,
  ModAllStat = 3,
  ModStatStrength = 4,
  ModStatIntellect = 5,
  ModStatSpeed = 6,
  ComboNoLimit = 7,
  ImmunityDead = 8,
  CanNotUseCard = 9,
  CanNotEquip = 10,
  Block = 22,
  WeakNess = 23,
}

/** Tags of a buff row. */
export enum BuffTagType {
  Hidden = 1,
}

/** Which number the icon of a buff shows. */
export enum BuffNumType {
  Node = 0,
  Turn = 1,
  Stack = 2,
}

/** Special view that a buff change also updates. */
export enum BuffUIHandleType {
  EQUIP = 1,
  SHIELD = 2,
  MY_HANDCARD = 3,
}

/** Projectile that flies from caster to target. */
export enum BallisticAnimateType {
  Magic = 1,
  Common = 2,
  FireBall = 3,
  Hand = 4,
  Arcane = 5,
  BlackFire = 6,
}

/** Outcome of an attack as the player sees it. */
export enum AttackResultType {
  Atk_win = 1,
  Atk_lose = 2,
  Defense_win = 3,
  Defense_lose = 4,
}

/** Why cards moved. */
export enum MoveCardType {
  MoveCardTypeDeal = 1,
  MoveCardTypeDiscard = 2,
  MoveCardTypeGetCard = 3,
  MoveCardTypeUseCard = 4,
  MoveCardTypeUseCardDiscard = 5,
  MoveCardTypeShow = 6,
  MoveCardTypeDuelCard = 7,
  MoveCardTypeJudgeShow = 8,
  MoveCardTypeSwap = 9,
  MoveCardTypeShouQiKa = 10,
  MoveCardTypeDiscardPhaseRollback = 11,
  MoveCardTypeBuffEffectCanNotMoveToHandZone = 12,
  MoveCardTypeConsumeCard = 13,
  MoveCardTypeDealPhase = 14,
}

/** Figure slot of a player in battle records. */
export enum FigureType {
  None = 0,
  figure1 = 1,
  figure2 = 2,
  figure3 = 3,
  figure4 = 4,
  AllEnemy = 100,
}

/** Identity of a role in the identity mode. */
export enum ZszbFigureType {
  ShenWang = 1,
  ShenWei = 2,
  MoWang = 3,
  MoWei = 4,
  Abandon = 100,
}

/** State of a hero in a best-of series. */
export enum HeroAliveState {
  Lost = 0,
  Win = 1,
  Ban = 2,
  None = 3,
}
