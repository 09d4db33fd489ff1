// Small signs of the windows: marks on tiles, states, choices.
import { alpha, down, fill, plate } from '#assets/art/core/brush'
import { alert, forceOrder, forces, gold } from '#assets/art/core/palette'
import {
  chevron,
  dot,
  flood,
  type Look,
  medal,
  numbered,
  type Pictures,
  pictures,
  plus,
  qualityTone,
  shade,
  sign,
  stamp,
  tag,
  tones,
  word,
} from './looks'

/**
 * Fills the windows with small signs: tags, stamps, locks, arrows, medals and words for states.
 * Almost everything is a table from a path to a size and a look made in looks, and the tables are
 * handed to pictures or numbered when the module loads. A look takes its size when it paints, so
 * one look can serve several paths and sizes. Numbered signs take their number from a table's key
 * or index, so the order of those lists is part of the paths.
 */
const { gold: golden, blue, red, green, purple, grey, teal } = tones
/**
 * A tone of its own for what is new or free, built around the alert colour.
 */
const fresh = { light: '#FFF3E6', main: alert, dark: '#C4163E', deep: '#5A0A1E' }
/**
 * One look shared by several masks; its corners follow the width, so it fits each size.
 */
const veil = shade(0.62)
/** Over what a player lacks, or has already: its face can still be seen. */
const dusk: Look = (g, w, h) => {
  // The second stop is the lightest, so the upper part of the picture, where a face would be,
  // stays clearer than the bottom.
  const night = [0.5, 0.3, 0.4, 0.55, 0.55].map(opacity => alpha('#0A1236', opacity))
  fill(g, plate(2, 2, w - 4, h - 4, w * 0.06), down(g, 0, h, night))
}

/** From one level to the next, in a line of text. */
const rises: Look = (g, w, h) => {
  // Moves to a square of side h in the middle, because a chevron scales by its width. At 60 by 40
  // it would be 36 × 1.5 = 54 high and be cut off; in the square of 40 it stays 36.
  g.translate((w - h) / 2, 0)
  chevron(1)(g, h, h)
}

/**
 * Size comes first, then the look. Stamps mark what is over or barred, tags a plain state, and
 * words stand without a ground.
 */
const signs: Pictures = {
  'base/baseui/bg_mf': [52, 28, tag('免费', fresh)],
  'base/baseui/icon_new': [40, 28, tag('新', fresh)],
  'base/baseui/recommended': [64, 32, tag('推荐', green)],
  'battle/hero/icon_new': [40, 28, tag('新', fresh)],
  'base/item/icon_new': [40, 28, tag('新', fresh)],
  'newbie/icon_superare': [76, 30, tag('超稀有', golden)],
  'base/baseui/bg_gl': [56, 28, tag('概率', blue)],
  'base/baseui/bg_stjl': [56, 28, tag('首通', golden)],
  'adventure/herospirit/bg_wanmeiyuanzheng': [56, 28, tag('完美', purple)],
  'base/item/icon_own': [74, 28, tag('已拥有', green)],
  'popup/shop/own': [84, 32, tag('已拥有', green)],
  'base/item/vip_icon': [50, 26, tag('VIP', golden)],
  'base/item/vip_jiacheng': [50, 26, tag('加成', green)],
  'popup/shop/bg_bought': [104, 46, stamp('已购买', green)],
  'popup/shop/bg_sold': [104, 46, stamp('已售罄', red)],
  'base/baseui/bg_yitongguan': [78, 36, stamp('已通关', green)],
  'adventure/event/finished': [84, 40, stamp('已完成', green)],
  'adventure/herospirit/not_own': [88, 40, stamp('未拥有', grey)],

  'base/baseui/icon_nb_hero': [40, 40, medal('spartan-helmet', red)],
  'base/baseui/icon_yes': [28, 28, sign('check-mark', green)],
  'base/baseui/icon_no': [28, 28, sign('cancel', red, 0.8)],
  'base/item/icon_rewarded': [52, 52, sign('check-mark', green)],
  'base/baseui/lock': [44, 44, sign('padlock', grey, 1)],
  bg_suozi: [40, 40, sign('padlock', golden, 1)],
  bg_jiantou: [60, 40, rises],
  'popup/table/lock': [60, 60, sign('padlock', grey)],
  'base/baseui/invite': [64, 64, plus],
  'base/baseui/bg_tianjia': [64, 64, plus],
  'base/baseui/pagebg': [16, 16, dot('#3A4E8C')],
  'base/baseui/pageindex': [16, 16, dot(gold[1])],
  'base/baseui/black_bg': [8, 8, flood('rgba(4,6,18,.82)')],
  'base/baseui/black_bg_2': [264, 356, veil],
  'battle/select2v2/mask': [191, 266, veil],
  'base/baseui/dusk': [191, 266, dusk],
  'battle/hero/role_mask_8': [191, 266, veil],
  'popup/shop/bg_common_disable': [191, 266, veil],
  'popup/shop/bg_zz_db': [191, 266, veil],
  'popup/illustratedbook/mainwin/bg_zhezhao_da': [191, 266, veil],
  'popup/illustratedbook/mainwin/1': [56, 36, word('+1', green)],
  'popup/illustratedbook/mainwin/-1': [56, 36, word('-1', red)],

  'base/newget/icon_newget': [320, 76, word('恭喜获得', golden)],
  'base/card/bg_tishi': [110, 36, tag('请求使用', golden)],
  'popup/buildwin/common_hero': [110, 110, medal('poker-hand', blue)],
  'popup/match/bg_tishiyu_01': [360, 56, word('请在时限内确认', golden, 0.5)],
  'popup/match/bg_tishiyu_03': [360, 56, word('已准备，等待其他玩家', green, 0.5)],
  'popup/table/bg_duiwu_zhuangshi_03': [20, 20, sign('round-star', golden, 1)],
  'popup/newBie/day_1': [48, 48, sign('sun-priest', golden)],
  'popup/newBie/day_2': [48, 48, sign('poker-hand', golden)],
  'popup/logo_caiquan': [420, 120, word('灵石猜拳', golden)],
  'popup/ladder/bg_ts_ysz': [96, 44, stamp('已上阵', golden)],
  'popup/ladder/bg_ts_wyy': [96, 44, stamp('未拥有', grey)],
  'battle/selectbest2v2/bg_ts_jy': [96, 44, stamp('已禁用', red)],
  'battle/selectbest2v2/bg_ts_yxz': [96, 44, stamp('已选择', golden)],
  'battle/selectbest2v2/teamer_selected': [96, 40, tag('队友已选', blue)],

  'base/userinfo/bg_tishi_01': [40, 60, chevron(-1)],
  'base/userinfo/bg_tishi_02': [40, 60, chevron(1)],
  'base/userinfo/bg_zanwuchenghao': [200, 56, word('暂无称号', grey, 0.5)],
  'base/userinfo/rank_0': [120, 40, word('暂无段位', grey, 0.62)],
  'base/userinfo/icon_friend': [44, 44, medal('友', green, true)],
  'base/userinfo/icon_enemy': [44, 44, medal('敌', red, true)],
  'base/userinfo/gameresult_run': [84, 44, word('逃跑', grey)],
}
// Must come after veil, dusk and rises, which the table uses as values.
pictures(signs)

// Attributes in the order of their numbers: strength, intellect, speed.
const attributes = [
  ['biceps', { ...red, light: '#FFD8C8', main: '#FF9A7A' }],
  ['brain', { ...blue, main: '#7FC4FF' }],
  ['wingfoot', { ...green, main: '#8FF0B8' }],
] as const
// The index is the attribute's number in two of the paths, while the third is chosen by the same
// index from a list of names. Both lists must keep the same order.
attributes.forEach(([name, tone], i) => {
  pictures({
    [`base/card/attri_${i}`]: [30, 30, medal(name, tone)],
    [`battle/battlingInfo/attri_${i}`]: [56, 56, medal(name, tone)],
    [`battle/hero/${['stength', 'intellect', 'speed'][i]}`]: [28, 28, sign(name, tone, 1)],
  })
})

// The place in forceOrder is the number in the path, as it is for the force backgrounds.
for (const [i, force] of forceOrder.entries()) {
  // Within this loop the name hides the imported sign, so that function cannot be called here.
  const sign = forces[force].badge
  // A force carries the four colours of a tone, so it can be passed as one. The filter's second
  // picture keeps the badge but takes grey.
  const badge = medal(sign, forces[force])
  pictures({
    [`base/baseui/force_${i}`]: [40, 40, badge],
    [`battle/hero/force_${i}`]: [32, 32, badge],
    [`battle/hero/filter_force_${i}`]: [44, 44, badge],
    [`battle/hero/filter_force_dis_${i}`]: [44, 44, medal(sign, grey)],
  })
}

// The spread keeps the other colours of the tone and changes those named after it; the order
// matters, since later keys win.
numbered('base/baseui/gender_', 32, 32, {
  0: sign('person', grey),
  1: sign('male', { ...blue, main: '#49A7FF' }),
  2: sign('female', { ...red, light: '#FFC8E4', main: '#FF53AC' }),
})

/**
 * Victory, defeat and a draw, made once and registered under two paths.
 */
const results = { 1: word('胜利', golden), 2: word('失败', blue), 3: word('平局', grey) }
numbered('base/userinfo/gameresult_', 84, 44, results)
numbered('gameresult/title_', 84, 44, results)
numbered('base/rank/status_', 84, 32, { 1: tag('进行中', blue), 2: tag('已驱逐', green) })

// How rare things are.
const rarities = ['', 'N', 'R', 'SR', 'SSR', 'UR']
/**
 * Numbers start at 1, so place 0 is a filler in this list, as in rarities and quests.
 */
const skinRarities = ['', '原画', '普通', '稀有', '史诗', '传说', '专属', '绝版']
for (let n = 1; n <= 5; n++)
  pictures({ [`base/quality/rare_${n}`]: [n > 2 ? 84 : 56, 40, word(rarities[n]!, qualityTone(n), 0.8)] })
// Skins have seven grades for five qualities. Grade 1 and grade 2 both take quality 1, since
// max(1, n - 1) is 1 for each; grade 6 takes quality 5, and grade 7 leaves the scale for teal.
for (let n = 1; n <= 7; n++) {
  pictures({
    [`base/quality/skin_quality_${n}`]: [
      68,
      30,
      tag(skinRarities[n]!, n === 7 ? teal : qualityTone(Math.max(1, n - 1))),
    ],
  })
}

/**
 * The length of a name sets the picture's width: 8 + 36 = 44 for one character, 80 for the two of
 * the highest. The letters are 44 × 0.74, about 33 high, so 36 for each leaves a little air.
 */
const quests = ['', '低', '中', '高', '完美']
for (let n = 1; n <= 4; n++)
  pictures({
    [`adventure/herospirit/quest_rate_${n}`]: [8 + 36 * quests[n]!.length, 44, word(quests[n]!, qualityTone(n))],
  })
// The keys are the states of a spirit, each with a tone of its own, so that they differ at a
// glance.
numbered('adventure/herospirit/spirit_statu_', 84, 32, {
  1: tag('远征中', blue),
  2: tag('守护中', golden),
  3: tag('出战中', green),
})
