/**
 * Keeps the paths of shared light effects as static strings, so that a screen names an effect
 * instead of spelling out where it lies. EfeMgr extends the class, so the names can be read from
 * there too. The paths built on ui start with resruntime, while those for VIP levels are written
 * without it, the form in which RuntimeNode hands paths to RuntimeSpine.
 */
const ui = 'resruntime/animate/UI'
const entries = `${ui}/main_tiantiduijue`

/** Where the light effects lie that several screens play. */
export class EffectPaths {
  static readonly card_quality_highest = `${ui}/superrace/superrace`
  static readonly jjc_card_selected = `${ui}/cardselected/cardselected`
  /**
   * Lies outside the ui folder and is therefore written out.
   */
  static readonly jjc_card_legend = 'base/animate/arena/card_shine/cardselected_legend'
  static readonly jjc_offers = `${ui}/arenabuild_select/arenabuild_select_bg`
  static readonly jjc_hero = `${ui}/hero_shine/hero_shine`
  static readonly mvp_ani = `${ui}/mvp/mvpNode`
  static readonly sign_ani = `${ui}/daily_reward/daily_reward`
  static readonly exclusive = `${ui}/exclusive/exclusive`
  static readonly levelup_loop = `${ui}/levelup_loop/levelup_loop`
  static readonly matchLadder = `${entries}/ladder_duels`
  static readonly match = `${entries}/main_matchup`
  static readonly jjc = `${entries}/main_arena`
  static readonly pve = `${entries}/main_adventure`

  // What VIP levels bring
  static readonly gameBorder_vip = 'battle/kapaikuang/100138'
  static readonly gameBorder_vip2 = 'battle/kapaikuang/100139'
  static readonly mingpian = 'UI/vip_namecard/vip_namecard_1'
  static readonly mingpian2 = 'UI/vip_namecard/vip_namecard_2'
  static readonly vip_personal9bg = 'UI/vip_personalbg/effect_vip_bg'
  static readonly loginVip9 = 'UI/VIPbg/effect_vipbg1'
  static readonly loginVip12 = 'UI/VIPbg/effect_vipbg2'
  /**
   * The name has one zero less than the path, 9007 for 90007, and so does the next one.
   */
  static readonly vip_title9007 = 'UI/vip_title/90007'
  static readonly vip_title9008 = 'UI/vip_title/90008'
}
