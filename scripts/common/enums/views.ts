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
