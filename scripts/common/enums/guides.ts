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
