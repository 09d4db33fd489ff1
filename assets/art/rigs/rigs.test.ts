/*
 * Holds the rigs to what the rest of the program asks of them: the paths must exist, carry exactly
 * the expected clips, and keep to limits on length and size. The import of the art index is there
 * for its effect, since rigs register themselves when their modules load. The table of wanted
 * states is filled by plain statements and loops, and has to be complete before test.each reads
 * it, so additions belong above that call. Each test then builds its own skeleton from a path and
 * looks at its clips and nodes.
 */
import { expect, test } from 'vitest'
import { assets, Node, Skeleton } from '#engine'
import '#assets/art/index'
import { sizeOf } from '#engine/render/painting/sizes'

/** What battles and draws ask for, by path. */
const wanted: Record<string, string[]> = {
  'battle/card_prompt/card_prompt': ['card', 'hero', 'skill', 'skill2'],
  'UI/ydts/ydts': ['animation', 'animation2'],
  'UI/xsgq/leishen': ['animation'],
  'UI/wsqz/LandId_1/skeleton': ['animation'],
  'UI/xsgq/sunwukong': ['animation'],
  'UI/xsgq/nezha': ['animation'],
  'UI/xsgq/kstz': ['animation', 'hover', 'enter'],
  'UI/xsgq/biaoqian': ['animation'],
  'UI/chuangjue/chuangjue': ['loop', 'animation'],
  'UI/chuangjue/chuangjue_qr': ['loop', 'animation'],
  'UI/chuangjue/chuangjue_zi': ['animation'],
  'guide/createrole_story': ['animation'],
  'UI/xitongbobao/guangbo/guangbo': ['animation'],
  'UI/xitongbobao/laba/laba': ['animation'],
  'battle/xzmb/xzmb': ['enable', 'selected'],
  'battle/jgmb/jgmb': ['enable', 'selected'],
  'battle/yfmb/yfmb': ['enable', 'selected'],
  'battle/jnzt/jnzt_zd': ['enable', 'selected'],
  'battle/jnzt/jnzt_xd': ['enable', 'selected'],
  'battle/zbzt/zbzt': ['enable', 'selected', 'used'],
  'battle/zbzt/zbzt_sl': ['used'],
  'battle/shield_physical/shield_physical': ['born', 'idle', 'hit', 'die'],
  'battle/shield_total/shield_total': ['born', 'idle', 'hit', 'die'],
  'battle/buff/fengjin': ['enter', 'idle', 'exit'],
  'battle/buff/wfjg': ['enter', 'idle', 'exit'],
  'battle/buff/lhzs': ['enter', 'idle', 'exit'],
  'battle/buff/jinzhi': ['enter', 'idle', 'exit'],
  'battle/card_hit/hit_wl': ['1', '2', '3'],
  'battle/card_hit/hit_mf': ['animation', 'animation2'],
  'battle/skill_common/skill_common': ['animation', 'animation2', 'animation3', 'animation4'],
  'battle/combo/xhgx': ['animation', 'animation2', 'animation3'],
  'battle/card_generate/card_generate': ['success', 'fail'],
  'battle/card/card_44/card_44': ['self', 'target', 'targetCard'],
  'battle/card/card_14/card_14_2': ['effected'],
  'battle/card/card_17/card_17_effected2': ['animation'],
  'battle/card/card_16/card_16_trail': ['animation'],
  'battle/card/card_28/card_28_dynamic': ['effected'],
  'battle/card/card_38/card_38big': ['animation'],
  'battle/card/card_38/card_38small': ['animation', 'suoer_hit'],
  'UI/huiheguangxiao/huihe/huihe': ['12jieduan', '3jieduan'],
  'UI/huiheguangxiao/huihexingxing/huihexingxing': ['huihexingxing'],
  'UI/shenlingzhaomu/slzm/slzm': ['daiji', 'guochang'],
  'UI/gouzhuzhaomu/gzzm/gzzm': ['daiji', 'guochang'],
  'UI/jinbizhaomu/jinbizhaomu': ['animation', 'loop'],
  'UI/shenlingzhaomu/jgdh/jgdh': ['jieguo'],
  'UI/shenlingzhaomu/fanka/fanka': ['fanka'],
  'UI/recruit/feast': ['sun', 'glow', 'confetti'],
  'UI/newGet/dawn': ['animation', 'loop'],
  'UI/levelup/levelup': ['animation', 'loop', 'animation2', 'loop2'],
  'UI/gouzhuzhaomu/gouzhufanka/gouzhufanka': ['fanka'],
  'UI/shenlingzhaomu/cxycx/cxycx': ['chaoxiyou'],
  'UI/gouzhuzhaomu/ssrcx/ssrcx': ['chaoxiyou'],
  'UI/shenlingzhaomu/cxypz/cxypz': ['biankuang'],
  'UI/gouzhuzhaomu/ssrpz/cxypz': ['biankuang'],
}
for (const quality of [1, 2, 3, 4]) {
  wanted[`UI/newGet/shanguang${quality}_1`] = ['animation']
  wanted[`UI/newGet/shanguang${quality}_2`] = ['animation', 'loop']
}
for (const stat of [0, 1, 2]) {
  wanted[`battle/sxtx/mainstat_${stat}`] = ['animation', 'trigger']
  wanted[`battle/sxtx/mainstat_trgger_${stat}`] = ['animation']
}
const equipped: Record<string, string[]> = {
  14: ['equiped', 'effected'],
  15: ['equiped', 'effected'],
  16: ['equiped'],
  17: ['equiped1', 'equiped2'],
  27: ['equiped', 'effected'],
  28: ['equiped1', 'equiped2'],
  29: ['equiped'],
  35: ['equiped'],
  36: ['equiped', 'equiped1', 'equiped2', 'effected'],
  134: ['equiped'],
  167: ['equiped'],
}
for (const [id, states] of Object.entries(equipped)) wanted[`battle/card/card_${id}/card_${id}_equiped`] = states
// For these three the effect is a skeleton of its own; cards such as 14 have effected as a second
// clip beside equiped.
for (const id of [35, 134, 167]) wanted[`battle/card/card_${id}/card_${id}_effected`] = ['effected']
const single = [
  'battle/hero_born/hero_born',
  'battle/broken/broken',
  ...['judge', 'parry', 'wound', 'own', 'combo', 'fallen', 'victory', 'defeat'].map(name => `battle/light/${name}`),
  'battle/animate/dying/dying',
  'battle/kelianji/kelianji',
  'battle/zhushuxing/zhushuxing',
  'battle/skill_ready/skill_ready',
  'battle/herospirit_spell/herospirit_spell',
  'battle/revenge/shenfenzhuanhuan/shenfenzhuanhuan',
  'battle/revenge/revengeeffect_2/revengeeffect_2',
  'battle/blood_add/blood_add',
  'battle/blood_add2/blood_add2',
  'battle/shuxing_add/shuxing_add',
  'battle/shuxing_reduce/shuxing_reduce',
  'battle/hero/4/start',
  'battle/hero/4/spell_200031',
  'battle/boss/boss',
  'battle/boss/100001',
  'battle/htmd/htmd',
  'battle/ljkc/ljkc',
  'skin/10001001_spell_200031',
  ...[1, 2, 3, 4, 5, 6, 7, 8].map(type => `battle/buildcard_common/card_${type}/card_${type}`),
  ...[37, 40, 45, 46, 48, 49, 51].map(id => `battle/card/card_${id}/card_${id}`),
  ...[14, 15, 27, 36, 37, 40, 44, 46, 51, 167].map(id => `battle/card/card_${id}/card_${id}_dynamic`),
]
// This is a plain assignment, so a path that also stands in a list above would lose the states
// given there.
for (const path of single) wanted[path] = ['animation']

/**
 * A new host for each call, so poses set by one test can't reach another.
 */
const skeletonOf = (path: string) => new Node('host').add(Skeleton, { path })

test.each(Object.entries(wanted))('%s plays what is asked for', (path, states) => {
  const { clips } = skeletonOf(path)
  // Equal in both directions: a clip that nobody listed fails as well as a missing one, so a new
  // state in a rig needs an entry here. Both sides are sorted because order doesn't matter, and
  // the copy keeps sort from changing the table.
  expect(Object.keys(clips).sort()).toEqual([...states].sort())
  for (const { seconds } of Object.values(clips)) expect(seconds).toBeGreaterThan(0)
})

test('the opening film ends with its music', () => {
  const path = 'guide/createrole_story'
  // toBeCloseTo compares to two decimals by default, so film and sound may differ by less than
  // 0.005 s.
  expect(skeletonOf(path).seconds('animation')).toBeCloseTo(assets.sound(path)!.seconds)
})

test('nothing that the battle waits for is long', () => {
  // The last number is the longest time allowed, in seconds. The trails of attackline run for a
  // full second, so its limit leaves no room for a longer flight.
  for (const [path, state, most] of [
    ['battle/animate/hit_num/hit_number', 'animation', 0.6],
    ['battle/animate/hit_num/hit_number', 'big', 0.7],
    ['battle/card_hit/hit_wl', '3', 0.6],
    ['battle/blood_add/blood_add', 'animation', 0.7],
    ['battle/attackline/attackline', 'animation', 1],
    ['battle/broken/broken', 'animation', 1],
  ] as const) {
    // The small margin forgives rounding in lengths that are sums of fractions. The path is passed
    // along so that a failure tells which entry was too long.
    expect(skeletonOf(path).seconds(state), path).toBeLessThanOrEqual(most + 1e-6)
  }
})

test.each([
  'magicball/magic_ball',
  'arcaneball/arcaneball',
  'fireball/fireball',
  'hand_streak/hand_streak',
  'blackfireball/blackfireball',
])('%s has a head that can be turned', path => {
  // These paths have a longer front than the patterns in shots.ts, which begin at battle/, so
  // finding a rig by such a path is tested along the way.
  const { node, clips } = skeletonOf(`resruntime/animate/battle/${path}`)
  expect(node.find('head')).not.toBeNull()
  // Not sorted here, so the order counts too: animation for the flight comes first, then impact.
  expect(Object.keys(clips)).toEqual(['animation', 'impact'])
})

test.each(['skin/10057001', 'card/134'])('%s keeps the size for which it is painted while it breathes', path => {
  const { node, clips } = skeletonOf(path)
  const picture = node.find('picture')!
  // Each moment poses all tracks of the clip on the same nodes before the size is read. The set
  // keeps one entry for each different size, so a single entry means that breathing never changed
  // it. A track may have no pose and is then passed over.
  const sizes = [0, 0.5, 1, 2, 3].map(time => {
    for (const track of clips.animation!.tracks) track.pose?.(time)
    return sizeOf(picture)
  })
  expect(new Set(sizes).size).toBe(1)
})
