// Platform, account and payment

/** Distribution channel of the running build, as the host reports it. */
export enum ChannelType {
  official = 1,
  steam = 2,
  taptap = 3,
  m4399 = 4,
  haoyou = 5,
  xiaomi = 6,
  yingyongbao = 7,
  oppo = 8,
  huawei = 9,
  huaweihongmeng = 10,
  vivo = 11,
  rongyao = 12,
  jiuyou = 13,
  bilibili = 14,
  ios = 15,
  wegame = 16,
  mumu = 17,
  leidian = 18,
  huya = 19,
}

/** Bit numbers inside the official-login mark of the host. */
export enum OfficialLoginMark {
  acc = 1,
  tap = 2,
}

/** Payment channels that the client handles itself. */
export enum ClientPayChannel {
  None = 0,
  Alipay = 1,
  Wechatpay = 2,
  M4399 = 3,
}

// Battle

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

// Tutorial and guides

/** How a guide step goes on. */
export enum GuideType {
  force = 0,
  time = 1,
}

/** Tutorial steps that code refers to: guide id times 1000 plus step id. */
export enum GuideStepId {
  battle1_1 = 1001,
  battle1_2 = 1002,
  battle1_3 = 1003,
  battle1_4 = 1004,
  battle1_5 = 1005,
  battle1_6 = 1006,
  battle1_7 = 1007,
  battle1_8 = 1008,
  battle1_9 = 1009,
  battle1_10 = 1010,
  battle1_11 = 1011,
  battle2_1 = 2001,
  battle2_2 = 2002,
  battle2_3 = 2003,
  battle2_4 = 2004,
  battle2_7 = 2007,
  battle2_8 = 2008,
  battle2_11 = 2011,
  battle2_12 = 2012,
  battle2_13 = 2013,
  battle2_15 = 2015,
  battle2_18 = 2018,
  battle2_20 = 2020,
  battle2_22 = 2022,
  battle2_25 = 2025,
  battle2_26 = 2026,
  battle3_1 = 3001,
  battle3_2 = 3002,
  battle3_3 = 3003,
  battle3_4 = 3004,
  battle3_5 = 3005,
  battle3_6 = 3006,
  battle3_11 = 3011,
  battle3_12 = 3012,
  battle3_13 = 3013,
  battle3_14 = 3014,
  battle3_15 = 3015,
  battle3_16 = 3016,
  battle3_19 = 3019,
  battle3_23 = 3023,
  battle3_25 = 3025,
  battle3_28 = 3028,
  battle3_30 = 3030,
  battle3_31 = 3031,
  battle3_32 = 3032,
  battle3_33 = 3033,
  battle3_34 = 3034,
  battle3_35 = 3035,
  battle3_36 = 3036,
  battle3_37 = 3037,
  commonDeck_1 = 33002,
  commonDeck_2 = 33003,
  eb_1 = 101001,
  eb_2 = 101002,
  eb_3 = 101003,
  eb_4 = 101004,
  eb_5 = 101005,
  eb_6 = 101006,
  match5_1 = 5001,
  match5_2 = 5002,
  match5_3 = 5003,
  match5_4 = 5004,
  xslc = 113001,
  zsl = 114001,
}

/** Shape cut out of the guide mask. */
export enum ClickAreaType {
  rect = 0,
  circle = 1,
  node = 2,
}

/** Focus animation of a guide step. */
export enum ClickAnimateType {
  CIRCLE = 1,
  CARD = 2,
}

/** Side on which the speaker of a guide step stands. */
export enum DialogType {
  none = 0,
  self = 1,
  enemy = 2,
}

/** Direction of a guide hint or arrow. */
export enum DirectionType {
  left = 1,
  right = 2,
  top = 3,
  bottom = 4,
}

/** Battle moment that starts a timing guide. */
export enum GuideTimingType {
  GameStart = 1,
  Attaked = 2,
  ActionActive = 3,
  AttakSuc = 4,
  Comboing = 5,
  GuideFinish = 6,
  AdventureUnlock = 7,
  RoundStart = 8,
  SpellSelectCard = 9,
  TriggerSpell = 10,
}

/** What a timing guide points at. */
export enum GuideTargetType {
  confirm = 1,
  handCard = 2,
  heroSpell = 3,
  multiBtn = 4,
  hero = 5,
  zsl = 6,
  adventure = 7,
  deckBuild = 8,
  xslc = 9,
}

// Shop, quests and features

/** Tags of shop goods; some are also tabs of the shop window. */
export enum ClientShopTagType {
  first = 1,
  minor = 2,
  recommend = 3,
  common = 4,
  special = 5,
  secKill = 6,
  new = 7,
  hot = 8,
  exclusiveIcon = 9,
  hidden = 10,
  buildCard = 11,
  buyAndUse = 12,
  gold = 13,
  diamond = 14,
  itemRes = 15,
  levels = 16,
  recharge = 17,
  battlePass = 18,
  zsl = 19,
  ClientShopTagTypeCardsGifts = 20,
  monthCard = 998,
  dailyspecial = 999,
}

/** Marks a purchase, so that the screen that made it knows the answer. */
export enum BuyParamType {
  buqian = 1,
  createGuild = 2,
  wsqzTicket = 3,
  wsqzShopItemUse = 4,
  unlockDeck = 5,
}

/** First element of a jump target [kind, parameter]. */
export enum LinkToType {
  ladder = 1,
  recharge = 2,
  recruit = 3,
  userinfo = 4,
  pve = 5,
  herospirit = 6,
  recruitCard = 7,
  guild = 8,
  shop = 9,
}

/** Tags of a quest condition. */
export enum QuestConditionTagType {
  tick = 1,
}

/** Activity that lists a quest. */
export enum ClientQuestTagType {
  KaiFu = 1,
  Limit = 2,
  XSDB = 3,
  ZXYL = 4,
  QuestCards = 5,
  QuestWegame = 6,
  QuestHeroRecruit = 7,
  QuestBuildCardRecruit = 8,
}

/** Features that open with the player level. */
export enum FunctionId {
  SIGN_IN = 1,
  QUEST = 2,
  ANNOUNCE = 3,
  ADVENTURE_PASS = 4,
  EVENTS = 5,
  GUIDE = 6,
  RECRUITMENT = 7,
  READINESS = 8,
  PERFECT_CODEX = 9,
  GUILD_HALL = 10,
  LEADERBOARD = 11,
  BAG = 12,
  MATCH = 13,
  ARENA = 14,
  ADVENTURE = 15,
  LADDER = 16,
  SHOP = 17,
  FIRST_CHARGE_BONUS = 18,
  WORKSHOP = 19,
  SEVEN_DAY_CHALLENGE = 20,
  FLASH_SALE = 21,
  DAILY_DEALS = 22,
  COMPENDIUM = 23,
  PUSH_NOTIFICATION_BUNDLE = 24,
  ZSL = 25,
  CAIQUAN = 26,
  RookieJourney = 27,
  KAIFU = 28,
  SAISHI = 20027,
}

/** Kind of a VIP reward panel. */
export enum VipRewardType {
  Week = 0,
  Exclusive = 1,
  goto = 2,
  active = 3,
}

/** Tabs of the gold recruit pool. */
export enum GoldRecruitTab {
  Hero = 0,
  BuildCard = 1,
  Item = 2,
}

/** Room errors that are answered by a window instead of a prompt line. */
export enum TableJoinErrCode {
  joinErrCode = 40057,
  joinErrCode2 = 40056,
  passwordErrCode = 30020,
  passwordErrCode2 = 40055,
}

// Red dots, lists and views

/** Red-dot kinds. */
export enum WarningEvent {
  None = 0,
  quest_win_lobby = 1,
  item = 2,
  signin = 3,
  recruit = 4,
  heroSpiritRecruit = 5,
  illustrated = 6,
  spiritData = 7,
  mail = 8,
  friend = 9,
  message = 10,
  privatemessage = 11,
  privateOthermessage = 12,
  vipReward = 13,
  ladderTotal = 14,
  ladderReward = 15,
  ladderTask = 16,
  actWeekCard = 17,
  actMonthCard = 18,
  sevenDay = 19,
  sevenDayReward = 20,
  pbpass = 21,
  pbPassWeek = 22,
  pbPassSeason = 23,
  avatar = 24,
  announce = 25,
  shopDailySign = 26,
  firstCharge = 27,
  newBielevel = 28,
  kaifu = 29,
  wsqz_new_get_card = 1000,
}

/** State of a badge. */
export enum WarningType {
  None = 0,
  Warning = 1,
  New = 2,
}

/** Ownership filter of collection lists. */
export enum OwnFilterType {
  None = 0,
  New = 1,
  Own = 2,
  notOwn = 3,
}

/** Tab that lists a mode. */
export enum ModeFilterType {
  LADDER = 1,
  COMMMON = 2,
  ACTIVITY = 3,
}

/** Tabs of the public card window. */
export enum PubcardFilterType {
  BASE = 1,
  ATTRI = 2,
  EFFECT = 3,
}

/** Guild lists and tabs of the guild member view. */
export enum GuildListType {
  MEMBER = 1,
  APPLYLIST = 2,
  RECOMMON = 3,
  All = 4,
}

/** Direction of the guild member sort. */
export enum SortDirection {
  UP = 0,
  Down = 1,
}

/** Key of the guild member sort. */
export enum GuildSortType {
  RoleType = 0,
  State = 1,
}

/** Whom a chat view talks to. */
export enum ChatViewType {
  Channel = 0,
  Friend = 1,
  Stranger = 2,
}

/** Where a prompt line comes from. */
export enum ActionInfoSource {
  SEVER = 0,
  CLIENT = 1,
  ERROR = 2,
}

/** How a run-time picture fits its box. */
export enum ImgFitType {
  fitHeigth = 0,
  fitWidth = 1,
  fitAll = 2,
  fitAuto = 3,
}

// Heroes, adventure and workshop

/** Kind of a hero voice line. */
export enum DubType {
  none = 0,
  start = 1,
  atk = 2,
  dead = 3,
  spell = 4,
  card = 5,
}

/** Tabs of the hero animation window. */
export enum HeroAnimateType {
  Start = 1,
  Atk = 2,
  Hurt = 3,
  Spell = 4,
}

/** Success band of a spirit expedition; suffix of its picture. */
export enum SpiritQuestRateType {
  Low = 1,
  Medium = 2,
  High = 3,
  Perfect = 4,
}

/** Rank of an adventure stage. */
export enum StageIconType {
  NORMAL = 100,
  JINGYING = 101,
  BOSS = 102,
}

/** Tabs of the adventure map information. */
export enum MapInfoTab {
  ZONE_INFO = 0,
  ITEM_PVE = 1,
  ITEM = 2,
}

/** Whose portrait speaks in an adventure story. */
export enum AvatarType {
  hero = 1,
  spirit = 2,
  monster = 3,
}

/** How an adventure story is shown. */
export enum StoryType {
  narration = 1,
  drama = 2,
}

/** When an adventure story is shown. */
export enum StoryTimeType {
  none = 0,
  map = 1,
  zone = 2,
  firstBattle = 3,
  battle = 4,
  mapFinish = 5,
}

/** Part of a workshop rule. */
export enum EcaType {
  None = 0,
  Event = 1,
  Condition = 2,
  Action = 3,
}

/** Kind of a spell of a designed hero. */
export enum HeroSpellType {
  Active = 1,
  Lock = 2,
  Trigger = 3,
  ActiveLimit = 4,
  LockLimit = 5,
  TriggerLimit = 6,
}

/** Workshop scores shown in the banner bar. */
export enum BannerItemType {
  workshopScoreDesign = 1,
  workshopScoreVip = 2,
}

/** Sounds of the interface. */
export enum UIEffectName {
  buildcard_new = 'buildcard_merge',
  level_up = 'level_up',
  open_function = 'open_function',
  refine_save = 'refine_save',
  skincard_merge = 'skincard_merge',
  spirit_level_up = 'spirit_level_up',
  spirit_reshape_up = 'spirit_reshape_up',
  vip_active = 'vip_active',
  vip_up = 'vip_up',
}
