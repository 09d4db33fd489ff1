// The signs of skills, on a disc in the colour of their kind.

import { around, disc, fill, stroke, wire } from '#assets/art/core/brush'
import { glyph } from '#assets/art/core/glyph'
import { outline } from '#assets/art/core/palette'
import { emblemOf } from '#assets/art/things/emblems'
import { type Thing, thing } from '#assets/art/world'
import { family } from '#engine/assets/pictures'
import { type Look, pictures, type Tone, tones } from './looks'

/**
 * The keys are skill names as `thing('spell', id)` returns them, the values are names for `glyph`.
 * A key has to match the name character for character: the type is a plain string record, so a
 * misspelt one raises no error and the skill just falls back to `emblemOf`. Two skills may share a
 * sign, as 明置 and 明置神灵 do.
 */
const signs: Record<string, string> = {
  大地之怒: 'earth-spit',
  雷霆重击: 'lightning-slashes',
  狂怒: 'enrage',
  天罡战术: 'hammer-drop',
  原始力量: 'muscle-up',
  牺牲: 'sacrificial-dagger',
  抟土造灵: 'painted-pottery',
  不屈意志: 'shield-reflect',
  智慧审判: 'owl',
  命运之谜: 'crystal-ball',
  冥王连枷: 'flail',
  石肤: 'stone-wall',
  战争狂澜: 'crossed-axes',
  无所畏惧: 'screaming',
  万兵之主: 'sword-array',
  晨光: 'sunrise',
  震地荡山: 'quake-stomp',
  绝日归尘: 'burning-meteor',
  律法演化: 'stone-tablet',
  创世之息: 'cosmic-egg',
  末日审判: 'scales',
  日光之矛: 'sun-spear',
  法老审判: 'pschent-double-crown',
  疾风之速: 'wingfoot',
  爱之护佑: 'heart-shield',
  美的祝福: 'rose',
  绝对洞察: 'third-eye',
  神王庇护: 'crown',
  魔王惩戒: 'devil-mask',
  七十二变: 'monkey',
  火眼金睛: 'burning-eye',
  力量觉醒: 'biceps',
  智力觉醒: 'brain',
  速度觉醒: 'sprint',
  三昧真火: 'fire-breath',
  火云护体: 'fire-shield',
  莲藕重生: 'lotus-flower',
  三头六臂: 'double-face-mask',
  乾坤圈: 'ring',
  灵护仙佑: 'angel-wings',
  仙法妙术: 'magic-palm',
  龙威震慑: 'dragon-head',
  怒海狂涛: 'wave-crest',
  翼靴: 'winged-leg',
  英灵接引: 'winged-sword',
  广寒清辉: 'moon',
  月影凝霜: 'snowflake-2',
  智者凛然: 'griffin-shield',
  怒涛: 'big-wave',
  深海之躯: 'trident',
  断线: 'scissors',
  镇邪: 'scroll-quill',
  食鬼: 'fangs',
  王权威仪: 'throne-king',
  天后之怒: 'queen-crown',
  神圣誓约: 'prayer',
  烈焰誓约: 'fire-bowl',
  不灭之火: 'flame',
  明珠: 'oyster-pearl',
  冥途引路: 'anubis',
  双鸦: 'raven',
  天庭敕令: 'tied-scroll',
  紫微帝气: 'imperial-crown',
  治愈琴音: 'harp',
  日冕: 'sunbeams',
  魔法之翼: 'feathered-wing',
  生命复苏: 'heart-beats',
  逐月之箭: 'high-shot',
  林间潜行: 'forest',
  金蝉脱壳: 'butterfly',
  苍穹俯击: 'hawk-emblem',
  荷鲁斯之眼: 'eye-of-horus',
  蛮牛冲撞: 'charging-bull',
  吞日之噬: 'wolf-head',
  挣脱: 'breaking-chain',
  蟠桃盛宴: 'peach',
  长生诀: 'yin-yang',
  灵猫连爪: 'paw',
  九命: 'hollow-cat',
  惊惶笛声: 'pan-flute',
  林野欢歌: 'musical-notes',
  冰冷之触: 'frozen-body',
  亡者国度: 'tombstone',
  炼石补天: 'fire-gem',
  万物之书: 'book-aura',
  博闻强记: 'open-book',
  灵魂契约: 'soul-vessel',
  隐形之盔: 'invisible',
  守望号角: 'hunting-horn',
  千里耳目: 'human-ear',
  丰饶之息: 'wheat',
  神匠锻造: 'anvil-impact',
  淬火护甲: 'breastplate',
  真理之羽: 'feather',
  烈日之怒: 'barbed-sun',
  瘟疫之息: 'poison-cloud',
  万物之誓: 'holy-oak',
  潜伏撕咬: 'croc-jaws',
  鳞甲: 'fish-scales',
  狂沙: 'sandstorm',
  混乱之力: 'vortex',
  天雷审判: 'thunder-struck',
  众神之王: 'zeus-sword',
  古神低语: 'tentacles-skull',
  突袭: 'cloak-dagger',
  腐蚀吐息: 'acid',
  群狼战术: 'wolf-howl',
  沙尘遮目: 'dust-cloud',
  寒冰护体: 'ice-shield',
  蛊惑: 'charm',
  重生之躯: 'burning-embers',
  雷霆践踏: 'boot-stomp',
  深渊凝视: 'evil-eyes',
  汲血: 'vampire-dracula',
  混沌本源: 'galaxy',
  先机: 'card-draw',
  护体神光: 'energy-shield',
  瘴气: 'poison-bottle',
  时限: 'hourglass',
  坚守: 'guarded-tower',
  首领: 'crowned-skull',
  英灵壁垒: 'viking-shield',
  奥林匹斯之光: 'greek-temple',
  尼罗恩泽: 'river',
  霜寒之血: 'cold-heart',
  英雄史诗: 'laurel-crown',
  替父从军: 'barracks',
  踵之誓: 'barefoot',
  屠龙者: 'dragon-shield',
  美人已至: 'handheld-fan',
  龙血沐身: 'chalice-drops',
  贯日: 'bow-arrow',
  蜡翼: 'fluffy-wing',
  线团: 'spiral-thrust',
  衔石: 'stone-pile',
  亡灵之书: 'black-book',
  百战: 'battle-gear',
  冥河之浴: 'drowning',
  断臂之威: 'severed-hand',
  日轮冠冕: 'sun-priest',
  攻击: 'broadsword',
  激战: 'sword-clash',
  弃牌: 'card-discard',
  明置: 'domino-mask',
  明置神灵: 'domino-mask',
  战备: 'swords-emblem',
  羽落: 'two-feathers',
  无畏牺牲: 'bleeding-heart',
  捕风捉影: 'whirlwind',
  手牌上限: 'poker-hand',
  身份继承: 'king',
  属性转化: 'cycle',
  领袖阵亡奖励: 'open-treasure-chest',
}

/**
 * The record is keyed by the type of `use` itself, so a new value there does not compile until it
 * has a tone here.
 */
const kinds: Record<NonNullable<Thing['use']>, Tone> = {
  active: tones.teal,
  limited: tones.gold,
  passive: tones.purple,
}

/**
 * Takes the tone first and returns the painter, so the same disc serves the fixed button pictures
 * below and the skills, whose tone is known only while painting. Height is not read: the disc is
 * laid out from the width alone and needs a square picture.
 */
const ground =
  ({ light, main, dark, deep }: Tone): Look =>
  (g, w) => {
    const c = w / 2
    const shape = disc(c, c, c - 4)
    // The light starts near the top, not in the middle: at a width of 80 its centre is at y 16 and
    // it spreads over 68. The foot of the disc, at y 76, is 60 away, so it ends up close to the
    // deepest shade.
    fill(g, shape, around(g, c, w * 0.2, 0, w * 0.85, [light, main, dark, deep]))
    // The order of the strokes matters. The wire runs along the same edge as the outline and is
    // narrower, so 1.2 of the dark line stays visible on either side of it; the other way round
    // the outline would cover the wire.
    stroke(g, shape, outline.tile, 5)
    stroke(g, shape, wire(g, 0, w), 2.6)
    stroke(g, disc(c, c, c - 8), 'rgba(255,255,255,.3)', 1)
  }

// Both disabled pictures are the same grey disc. A limited skill differs from an active one only
// while it is enabled.
pictures({
  'battle/operate/spell_passive': [80, 80, ground(kinds.passive)],
  'battle/operate/spell_active_enable': [80, 80, ground(kinds.active)],
  'battle/operate/spell_active_disable': [80, 80, ground(tones.grey)],
  'battle/operate/spell_limit_enable': [80, 80, ground(kinds.limited)],
  'battle/operate/spell_limit_disable': [80, 80, ground(tones.grey)],
})

/** By the skill's id; alone it lies on the ground that tells whether it can be used. */
family(/^skill\/(\d+)(_alone)?$/, match => ({
  w: 80,
  h: 80,
  // The skill is looked up when the picture is painted, not when the family is registered, so
  // registering costs no lookup for each id.
  paint: (g, w, h) => {
    const id = Number(match[1])
    const skill = thing('spell', id)
    // A skill without `use` counts as passive and gets the purple tone.
    const tone = kinds[skill.use ?? 'passive']
    // With `_alone` the second group is filled and the disc is left out, so the sign stays on a
    // clear background. The tone is still needed then, for the sign's own colours.
    if (!match[2]) ground(tone)(g, w, h)
    const sign = signs[skill.name] ?? emblemOf(skill, id)
    // The sign comes after the disc so that it lies on top. At 80 wide it measures about 49, well
    // within the disc, and the deep shade under it keeps the white shape readable on the light
    // upper part.
    glyph(g, sign, w / 2, h / 2, w * 0.61, {
      fill: ['#FFFFFF', '#FFFDF0', tone.light],
      under: tone.deep,
      underWidth: 34,
    })
  },
}))
