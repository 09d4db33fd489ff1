// What works in its own test only: the test hands the client what the server never sends, or no row of the tables gives.
import { readdirSync, readFileSync } from 'node:fs'
import { expect, test } from 'vitest'
import type { ItemConfRow, ItemPair } from '#common/tables/rows'
import { definition } from '#schema/definition'
import { gameconf } from '#schema/messages'
import { createGame } from '#server/battle/createGame'
import { rows } from '#server/tables'
import { playOut } from '#test/battles/simulate'

const wordsOf = (dir: string) =>
  new Set(
    readdirSync(dir, { recursive: true, encoding: 'utf8' })
      .filter(file => file.endsWith('.ts') && !/\.test\.ts$|testClient|testServer/.test(file))
      .flatMap(file => readFileSync(`${dir}/${file}`, 'utf8').match(/\w+/g) ?? []),
  )
const client = wordsOf('scripts')
const server = wordsOf('server')

interface Type {
  name: string
  nested?: Record<string, Type>
  fields?: Record<string, unknown>
}
const typesOf = (type: Type): Type[] => [type, ...Object.values(type.nested ?? {}).flatMap(typesOf)]
const types = typesOf(definition as unknown as Type).filter(({ fields }) => fields)

/** The client hears and reads them, and this server has no use for them. */
const unused = [
  'CNotifyCreateCardZone',
  'CNotifyCreateRole',
  'CNotifyFigureCount',
  'CNotifyLadderRemoveDeck',
  'CNotifyRemoveCardZone',
  'CNotifyRemoveRole',
  'CNotifySetSpell',
  'CNotifyTableClearSpectators',
  'CNotifyUpdateBattlePass',
  'CNotifyUpdateCompetitionBattleTicket',
  'AnimType',
  'WaitTime',
  'battle_ticket_count',
  'card_owner',
  'client_os_type',
  'discarded_ids',
  'hero_list_is_send',
  'move_type',
  'not_discard_ids',
  'remove_all',
  'role_ids',
]
const isMissing = (name: string) => !server.has(name) && !unused.includes(name)

test('the server sends each notice that the client listens to, with each field that it reads', () => {
  const isHeard = (name: string) => ['CMSG', 'LOGICMSG'].some(kind => client.has(`${kind}_${name.toUpperCase()}`))
  const notices = types.map(({ name }) => name).filter(name => /^C(Notify|Ask)/.test(name))
  expect(notices.filter(name => isHeard(name) && isMissing(name))).toEqual([])
  const read = types.flatMap(({ name, fields }) =>
    name.startsWith('CReq') ? [] : Object.keys(fields!).filter(field => client.has(field)),
  )
  expect(read.filter(isMissing)).toEqual([])
})

/** They show cards, and lose attributes of their own and win them back: Hermes, Anubis, Odin, Tyr. */
const gods = [1, 12, 14, 40]

/** A field may be named in the server and stay empty all the same: battles between computers tell. */
test('cards that a skill shows can be looked at, and attributes that awake are seen', () => {
  const seen = new Set<string>()
  for (let seed = 1; seed <= 40; seed++) {
    const seats = gods.map((god, i) => ({ user_id: i + 1, heroes: [god] }))
    const game = createGame({
      mode: 7,
      seed,
      seats,
      hear({ seat }, { typeName }, message) {
        const { wait_time, spell_id } = message as { wait_time?: unknown; spell_id?: number }
        if (seat !== 1) return
        if (typeName === 'CNotifyShowCard' && wait_time) seen.add('shown')
        if (typeName === 'CNotifyUseSpell') seen.add(String(spell_id))
      },
    })
    playOut(game)
  }
  expect(['shown', '200100', '200101', '200102'].filter(each => !seen.has(each))).toEqual([])
})

const { ITGift, ITGuildActiveScore, ITTitle, ITCoupon, ITSkinTicket } = gameconf.ItemType
/** Titles and the score of a guild come with deeds; nothing takes the last two. */
const ungiven = [ITGuildActiveScore, ITTitle, ITCoupon, ITSkinTicket]
/** Everybody has it, earns it by rank or makes it. */
const ownWays = /默认拥有|自动拥有|每日赠送|特权|合成|升级|绝版/
/** What asks for a thing, or shows it, gives none. */
const givesNone = /ReqItem|ItemReq|IconId|TargetShop|^Id$|EffectId|SortIndex/

function numbersIn(value: unknown, found: Set<number>, isPack = false): void {
  if (typeof value === 'number') found.add(value)
  else if (value && typeof value === 'object') {
    for (const [key, each] of Object.entries(value)) {
      // The id of a pack is a thing, that of a row is not.
      if (isPack || !givesNone.test(key)) numbersIn(each, found, typeof each === 'object')
    }
  }
}

test('what names its source can be got', () => {
  const given = new Set<number>()
  for (const file of readdirSync('assets/config').filter(name => name.endsWith('.json'))) {
    const sheets: Record<string, unknown> = JSON.parse(readFileSync(`assets/config/${file}`, 'utf8'))
    for (const sheet of Object.values(sheets)) if (Array.isArray(sheet)) for (const row of sheet) numbersIn(row, given)
  }
  const isLost = ({ Id, Name, ItemType, SourceDesc = '' }: ItemConfRow) =>
    !given.has(Id) && !Name.endsWith('（7天）') && !ungiven.includes(ItemType) && !ownWays.test(SourceDesc)
  expect(
    rows('item', 'ItemConf')
      .filter(isLost)
      .map(({ Name, SourceDesc }) => `${Name}：${SourceDesc}`),
  ).toEqual([])
  const isGift = ({ Id }: ItemPair) => rows('item', 'ItemConf').find(each => each.Id === Id)?.ItemType === ITGift
  const brought = rows('herospirit', 'HeroSpiritQuestConf').flatMap(({ PerfectRewards = [] }) => PerfectRewards)
  expect(brought.some(isGift), 'an expedition brings a gift to look into').toBe(true)
  expect(
    rows('spell', 'Spell').some(row => row.ShowIconId),
    'a lasting skill has its icon',
  ).toBe(true)
})
