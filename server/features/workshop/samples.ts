import { HeroSpellType } from '#common/GameEnum'
import { client, gameconf, gamedef } from '#schema/messages'
import { type Sentence, written } from '#server/battle/spells/designed/written'
import type { GameServer } from '#server/GameServer'
import { fate } from '#server/people/residents/Career'
import { robots } from '#server/people/robots'
import { publish } from './designs'

const { Active, Lock, Trigger, ActiveLimit } = HeroSpellType
const { HSTStrength, HSTIntellect, HSTSpeed } = gameconf.HeroStatType

interface Sample {
  hero: number
  atk: number
  hp: number
  stats: readonly [strength: number, intellect: number, speed: number]
  main: gameconf.HeroStatType
  skills: readonly (Sentence & { name: string; intro: string })[]
}

const samples: readonly Sample[] = [
  {
    hero: 42,
    atk: 5,
    hp: 10,
    stats: [9, 2, 4],
    main: HSTStrength,
    skills: [
      {
        name: '狮吼',
        intro: '沙漠听见她，就不再有风。',
        type: Trigger,
        event: 10303,
        action: [3010101, { 1: 2, 5: 1, 6: 2 }],
      },
      {
        name: '血月',
        intro: '月亮为她而红。',
        type: Active,
        condition: [20301, { 7: 2 }],
        action: [3010302, { 7: 1 }],
      },
    ],
  },
  {
    hero: 22,
    atk: 5,
    hp: 10,
    stats: [3, 8, 4],
    main: HSTIntellect,
    skills: [
      {
        name: '影火',
        intro: '谎言之神从不空手而归。',
        type: Trigger,
        event: 10306,
        condition: [20101, { 6: 1 }],
        action: [3060219, { 18: 1, 23: 3010201 }],
        next: [3010201, { 1: 2, 5: 1, 6: 3 }],
      },
      { name: '戏法', intro: '您的牌，现在是我的。', type: Active, action: [3030110, { 14: 1 }] },
    ],
  },
  {
    hero: 37,
    atk: 4,
    hp: 15,
    stats: [4, 7, 4],
    main: HSTIntellect,
    skills: [
      { name: '天眼', intro: '看得见的，都躲不过。', type: Lock, event: 10102, action: [3030112, { 14: 1 }] },
      {
        name: '哮天',
        intro: '犬随人心。',
        type: Active,
        condition: [20101, { 6: 1 }],
        action: [3010101, { 1: 3, 5: 1, 6: 2 }],
      },
    ],
  },
  {
    hero: 35,
    atk: 6,
    hp: 8,
    stats: [5, 5, 2],
    main: HSTStrength,
    skills: [
      { name: '冥渡', intro: '船费由您付。', type: Trigger, event: 10308, action: [3020109, { 11: 1 }] },
      { name: '幽禁', intro: '门只往里开。', type: ActiveLimit, action: [3060302, { 26: 2, 25: 1 }] },
    ],
  },
  {
    hero: 16,
    atk: 3,
    hp: 20,
    stats: [8, 0, 7],
    main: HSTStrength,
    skills: [{ name: '开天', intro: '一斧，天地各归其位。', type: ActiveLimit, action: [3010102, { 6: 4 }] }],
  },
  {
    hero: 4,
    atk: 5,
    hp: 12,
    stats: [6, 3, 4],
    main: HSTStrength,
    skills: [
      { name: '圣盾', intro: '智慧先于锋刃。', type: Lock, event: 10307, action: [3010404, { 9: 1 }] },
      { name: '谋定', intro: '她早已算过这一步。', type: Active, action: [3040109, { 22: 1, 21: 2 }] },
    ],
  },
  {
    hero: 42,
    atk: 4,
    hp: 14,
    stats: [2, 4, 9],
    main: HSTSpeed,
    skills: [{ name: '猎影', intro: '影子先到。', type: Trigger, event: 10302, action: [3030112, { 14: 1 }] }],
  },
  {
    hero: 37,
    atk: 5,
    hp: 12,
    stats: [6, 3, 4],
    main: HSTStrength,
    skills: [
      {
        name: '三尖',
        intro: '枪尖有三，只需一个。',
        type: Active,
        condition: [20401, { 22: 1 }],
        action: [3010101, { 1: 2, 5: 1, 6: 3 }],
      },
    ],
  },
  {
    hero: 35,
    atk: 4,
    hp: 16,
    stats: [2, 9, 3],
    main: HSTIntellect,
    skills: [
      { name: '冥火', intro: '不暖，也不熄。', type: Trigger, event: 10305, action: [3010506, { 27: 1 }] },
      { name: '归魂', intro: '谁都要回来的。', type: ActiveLimit, action: [3020109, { 11: 6 }] },
    ],
  },
]
const maxVotes = 4000

/** The first designs of an activity come from people whom the server plays. */
export function publishSamples(server: GameServer): void {
  samples.forEach(({ hero, atk, hp, stats: [strength, intellect, speed], main, skills }, i) => {
    const spells = skills.map(({ name, intro, ...sentence }) => {
      const { type, rule } = written(sentence)
      return { name, intro, client_spell_type: type, eca_data: client.WorkShopECAData.encode(rule) }
    })
    const hero_base_data = { hero_id: hero, atk, hp, strength, intellect, speed, main_stats: main }
    const design = new gamedef.UserWorkshopHeroDesignInfo({ hero_base_data, spells })
    const { user_id } = robots()[i]!
    publish(server, user_id, design, Math.round(maxVotes * fate(user_id, hero)))
  })
}
