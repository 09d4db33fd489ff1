import { expect, test, vi } from 'vitest'
import { serverAnswers } from '#battle/notices/serverAnswers'
import { BattleMgr } from '#battle/state/BattleMgr'
import type { RoleData } from '#battle/state/roles/RoleData'
import { BattleInfo } from '#battle/table/info/BattleInfo'
import { BuffEffectType } from '#common/GameEnum'
import { TableDataMgr } from '#core/TableDataMgr'
import { ProtoBufId } from '#network/ProtoBufId'
import { WebSocketMgr } from '#network/WebSocketMgr'
import { gameconf, logicmsg } from '#schema/messages'
import { createGame } from '#server/battle/createGame'
import type { Game } from '#server/battle/Game'
import { armorBuff, shieldBuff } from '#server/battle/rules/buffIds'
import { attackRuleId } from '#server/battle/rules/spellIds'
import { book } from '#server/battle/spells/book'
import { conf } from '#server/battle/state/conf'
import type { AttackEvent, HarmEvent } from '#server/battle/state/Moments'
import type { Power, Reaction } from '#server/battle/state/Power'
import { Random } from '#server/Random'
import { standUp } from '#test/battles/clientSeat'
import { QuietTable } from '#test/battles/quietTable'
import { type GameSocket, idOf } from '#test/players/gameSocket'
import { logIn, newDevice } from '#test/players/player'
import { shipTables } from '#test/tables'
import { WinMgr } from '#ui/windows/WinMgr'

const { CZTHand } = gameconf.CardZoneType

/** Of each mode; more of them find what is rare. A seed plays one of them again. */
const battles = Number(process.env.BATTLES ?? 30)
/**
 * Seeds count from 1, so 0 can mean that no single battle was asked for.
 */
const only = Number(process.env.SEED ?? 0)
const heroes = [...conf.heroes.values()].filter(row => !row.HideInBook).map(row => row.Id)

const spellName = (id: number) => conf.spells.get(id)?.Name ?? ''
const buffName = (id: number) => conf.buffs.get(id)?.Name ?? ''

/** What nobody expects, and the words that explain it. */
interface Surprise {
  kind: string
  words: RegExp
}

/**
 * Filled by the watchers during a step of the battle, and replaced by an empty list at each look
 * back.
 */
let surprises: Surprise[] = []
/** `before`: what could be read when it began, if players were asked in between. */
const surprise = (kind: string, words: RegExp, before: readonly string[] = []) =>
  before.some(text => words.test(text)) || surprises.push({ kind, words })
/** One of these names. */
const anyOf = (...names: string[]) => new RegExp([...new Set(names)].filter(Boolean).join('|'))

/** All that could be read since the last question, without colours and pictures. */
const told: string[] = []

/**
 * Takes whatever a view is called with. Strings count as they are, objects by their `desc` or else
 * their `spellName`, and numbers, null and functions add nothing. Tags and white space go, so that
 * a pattern also fits words which were coloured or broken apart: '<b>护 盾</b>' is kept as '护盾'.
 */
function tell(...args: unknown[]): void {
  for (const arg of args) {
    const { desc, cause = '', spellName } = (arg ?? {}) as { desc?: string; cause?: string; spellName?: string }
    // A cause is put behind in full-width brackets, which the watcher of attributes looks for:
    // '攻击+1' with the cause '酒' becomes '攻击+1（酒）'. An empty cause leaves no brackets.
    const text = typeof arg === 'string' ? arg : desc ? desc + (cause && `（${cause}）`) : spellName
    if (text) told.push(text.replace(/<[^>]+>|\s/g, ''))
  }
}

/** What was put on or taken off since then, by the role and the number that it changes. */
const changing = new Map<string, logicmsg.CNotifyRoleBuffEffect>()

/** A view of which only the words matter, and for which nobody waits. */
const heard = (view: object = {}): never =>
  new Proxy(view as Record<string | symbol, unknown>, {
    // What the view has itself comes first. Any other name gives a function that tells its
    // arguments, so a method the table calls need not be listed here.
    get: (own, name) =>
      own[name] ??
      ((...args: unknown[]) => {
        tell(...args)
        // Callbacks run at once. A table that waits for the end of an animation would otherwise
        // stand still.
        for (const done of args) if (typeof done === 'function') done()
      }),
  }) as never

/** Writes the lines that players find in the record. */
const record: BattleInfo = Object.create(BattleInfo.prototype, { recordView: { value: { addRecord: tell } } })
/**
 * The real methods that compose the sentences, bound to the record above, whose view hands each
 * finished line to `tell`. Reading descriptors avoids running getters on a prototype that was
 * never constructed.
 */
const writers = Object.entries(Object.getOwnPropertyDescriptors(BattleInfo.prototype))
  .filter(([name]) => name.startsWith('addRecord'))
  .map(([name, { value }]) => [name, value.bind(record)])

const { ModAttack, ModStatStrength, ModStatIntellect, ModStatSpeed } = BuffEffectType
/**
 * The keys 0 to 2 are the stat numbers that arrive with a changed attribute; an attack has no
 * number of its own there, only a flag.
 */
const effects = { attack: ModAttack, 0: ModStatStrength, 1: ModStatIntellect, 2: ModStatSpeed }

/** The table of somebody who reads everything, and who wonders. */
class ToldTable extends QuietTable {
  override battleInfo = heard(Object.fromEntries(writers))
  override animate = heard()
  override prompt = tell
  /**
   * Set when the own seat gets a question, cleared when a new attack is used, and read when that
   * attack is decided.
   */
  private wasAsked = false

  constructor(private readonly game: () => Game) {
    super()
    // No window opens. What it would have been given is read instead, and the caller gets null.
    vi.spyOn(WinMgr, 'showWin').mockImplementation((...shown) => {
      tell(...shown)
      return null
    })
  }

  /** Before the table hears it: what changes is still as it was. */
  protected override initEvents(): void {
    const socket = WebSocketMgr.instance
    socket.on(ProtoBufId.LOGICMSG_CNOTIFYROLEBUFFEFFECT, this.watchBuff, this)
    socket.on(ProtoBufId.LOGICMSG_CNOTIFYJUDGERESULT, this.watchJudgement, this)
    socket.on(ProtoBufId.LOGICMSG_CNOTIFYDEAD, this.watchFall, this)
    socket.on(ProtoBufId.LOGICMSG_CNOTIFYMOVECARD, this.watchMove, this)
    socket.on(ProtoBufId.LOGICMSG_CNOTIFYUSESPELL, this.watchSpell, this)
    socket.on(ProtoBufId.LOGICMSG_CASKOPERATE, this.watchQuestion, this)
    socket.on(ProtoBufId.LOGICMSG_CNOTIFYUPDATEPKRESULTDATA, this.watchAttack, this)
    BattleMgr.on('ROLE_ATTRICHANGED', this.watchStats, this)
    super.initEvents()
  }

  override playHurt(...hurt: unknown[]): void {
    tell(...hurt)
  }

  /**
   * Runs before the buff is updated, so the stack found here is the old one. A buff that the role
   * does not have yet counts as 0 and can't appear to shrink.
   */
  private watchBuff(notice: logicmsg.CNotifyRoleBuffEffect): void {
    const { id, buff_id, role_id, stack } = notice
    const before =
      BattleMgr.getRoleById(role_id)
        ?.getAllBuffer()
        .find(buff => buff.id === id)?.stack ?? 0
    // Only a loss counts, as from 3 to 1. The pattern refuses texts with 获得, because a line about
    // gaining a shield does not explain why one shrank.
    if ([shieldBuff, armorBuff].includes(buff_id) && stack < before)
      surprise('a shield takes damage', /^(?!.*获得).*护盾/)
    // Kept by role and effect, so that the change of the number which follows can be traced to its
    // buff. A later notice for the same pair replaces the earlier one.
    for (const { effect_type } of notice.effects) changing.set(`${role_id} ${effect_type}`, notice)
  }

  /**
   * Looks up the last buff notice for this role and number: for role 7 and stat 1 the key is 7
   * with `ModStatIntellect`. Without such a notice any name in 【】 or any filled bracket （…） will
   * do.
   */
  private watchStats(role: RoleData, stat: number, change: number, isAttack = false): void {
    const buff = changing.get(`${role.id} ${effects[isAttack ? 'attack' : (stat as 0)]}`)
    // What somebody uses or wears explains itself; what begins or ends by itself does not.
    const uses = buff?.type === logicmsg.CNotifyRoleBuffEffect.UpdateType.REMOVE ? '' : '使用【|装备了【'
    // An empty name is dropped by `anyOf`, so for a buff that was removed only the name of the
    // buff or of its spell explains the change.
    const words = buff ? anyOf(buffName(buff.buff_id), spellName(buff.from_spell_id), uses) : /【|（[^）]/
    // A change of 0 is nothing to see, and the numbers of a dead role need no words.
    if (change && !role.isDead) surprise('an attribute changes', words)
  }

  private watchJudgement(notice: logicmsg.CNotifyJudgeResult): void {
    if (notice.result === logicmsg.JudgeResultType.JudgeResultTypeFailed)
      surprise('a judgement fails', new RegExp(`${spellName(notice.spell_id)}.*[败不没未无]`))
  }

  /**
   * The first case wants 仇 in a text. The second concerns only the own role in a battle that goes
   * on without it, and wants words that name who did it.
   */
  private watchFall(notice: logicmsg.CNotifyDead): void {
    const role = BattleMgr.getRoleById(notice.role_id)!
    if (role.hp > 0) surprise('a god falls with hit points left', /仇/)
    else if (role.isSelf && BattleMgr.goesOnWithout(role)) surprise('nobody is named for the own fall', /败于|被/)
  }

  private watchMove(notice: logicmsg.CNotifyMoveCard): void {
    // Reads the server's battle, which runs in the same process, rather than the client's copy.
    // Equipment with 0 turns left must be named in a text that speaks neither of discarding nor of
    // putting it on.
    for (const [{ template }, turns] of this.game().battle.roles.flatMap(({ wear }) => [...wear]))
      if (!turns) surprise('equipment is worn out', new RegExp(`^(?!.*(弃置|装备了)).*${template.Name}`))
    const { from_zone_id = 0, to_zone_id = 0 } = notice.data ?? {}
    // Both ends have to be hands. A notice without data gives zone 0 for both.
    const isPassed = [from_zone_id, to_zone_id].every(id => BattleMgr.getZoneTypeById(id) === CZTHand)
    if (isPassed) surprise('a card changes hands', /[取得拿夺交换给].*(牌|【)/)
  }

  private watchSpell(notice: logicmsg.CNotifyUseSpell): void {
    if (notice.spell_id === attackRuleId) this.wasAsked = false
  }

  private watchQuestion(notice: logicmsg.CAskOperate): void {
    if (notice.wait_role.some(id => BattleMgr.isSelf(id))) this.wasAsked = true
  }

  private watchAttack(notice: logicmsg.CNotifyUpdatePKResultData): void {
    // Only an attack won against the own seat without a question since it was used. The text must
    // hold 防守 and, anywhere in it, one of 不没未无只.
    if (notice.is_win && BattleMgr.isSelf(notice.dest_role_id) && !this.wasAsked)
      surprise('an attack cannot be answered', /(?=.*防守).*[不没未无只]/)
  }
}

type Blow = HarmEvent | AttackEvent

/**
 * A blow may carry harm, an attack or both. Harm below 0 counts as 0, so going from 0 to -1 is no
 * change.
 */
const numbersOf = (event: Blow): Record<string, number> => ({
  ...('harm' in event && { damage: Math.max(0, event.harm.amount) }),
  ...('attack' in event && { 'damage of an attack': event.attack.damage, 'defence asked for': event.attack.need }),
})

/** Some powers are never used: they change the numbers of a blow. */
function watchPowers(): void {
  const powers: Power[] = [...Object.values(book.spells), ...Object.values(book.buffs)]
  // Powers may share a reaction. The set wraps each one once, or a single change would be reported
  // twice.
  for (const reaction of new Set(powers.flatMap(({ when }) => Object.values(when ?? {}) as Reaction<Blow>[]))) {
    const { act } = reaction
    if (typeof act !== 'function') continue
    // Replaces the function inside the shared book, so all later battles in this module run
    // through it.
    reaction.act = function* (use, event) {
      const before = numbersOf(event)
      // A copy, because the power may stop to ask a player, and looking back at that question
      // empties the list before the numbers are compared.
      const toldBefore = [...told]
      // An `act` that returns nothing has no steps to pass on, hence the empty list.
      yield* act(use, event) ?? []
      // Computers try things out where nobody hears it.
      if (!use.battle.isHeard) return
      for (const [what, number] of Object.entries(numbersOf(event))) {
        // From 2 to 3 is 'more', from 2 to 1 'less' and from 1 to 0 'no'.
        const how = number > before[what]! ? 'more' : number ? 'less' : 'no'
        if (number !== before[what])
          surprise(`${how} ${what}`, anyOf(spellName(use.spell), buffName(use.buff?.conf ?? 0)), toldBefore)
      }
    }
  }
}
// Once, when the module loads. A second call would wrap the wrappers and count everything double.
watchPowers()

interface Found {
  count: number
  example: string
}

function play(mode: number, seats: number, seed: number, socket: GameSocket, found: Map<string, Found>): void {
  TableDataMgr.instance.gameMode = mode
  BattleMgr.init(serverAnswers)
  // The same seed chooses heroes and cards and drives the game, which is what lets one number
  // bring a battle back.
  const random = new Random(seed)
  const fighter = () => ({ hero: random.anyOf(heroes), cards: random.some([...conf.buildCards.keys()], 12) })
  // The table is made before the game exists, so it gets a function and may call it only once
  // `game` is assigned.
  const table = new ToldTable(() => game)
  const game = createGame({
    mode,
    seats: Array.from({ length: seats }, (_, i) => ({ user_id: 7 + i, fighter: fighter() })),
    seed,
    // The client hears what seat 1 hears and nothing meant for the others.
    hear: (role, type, message) => role.seat === 1 && socket.tell(idOf(type), message as never),
  })
  // Adds the prompts of the current question, which the client holds as spells, then counts the
  // surprises that no text explains. The shortest example of each kind is kept, as it is the
  // easiest to read.
  const lookBack = () => {
    const { lastOperateSpell: asked, lastTriggerSpell: offered } = BattleMgr
    tell(asked?.isAskOperate ? asked.promptAsking : asked?.promptOperating, offered?.promptTrigger)
    for (const { kind, words } of surprises.filter(one => !told.some(text => one.words.test(text)))) {
      const example = `SEED=${seed}, round ${game.battle.round}: nothing like ${words} in ${told.join(' ¦ ')}`
      const { count = 0, example: other = example } = found.get(kind) ?? {}
      found.set(kind, { count: count + 1, example: example.length < other.length ? example : other })
    }
    // All three are emptied together, so that old words can't explain a new surprise.
    surprises = []
    told.length = 0
    changing.clear()
  }
  game.start()
  // Looks back before each decision, since by then a player has had the chance to read. The look
  // after the loop covers what happened between the last decision and the end.
  while (!game.winners) {
    lookBack()
    game.decide(game.waiting[0]!)
  }
  lookBack()
  standUp(table)
  socket.sent.length = 0
}

test.each([
  [3, 2],
  [7, 4],
  [1, 2],
  [5, 5],
  [8, 4],
])('mode %i: whatever nobody expects is explained', { timeout: 600_000 }, async (mode, seats) => {
  shipTables()
  const socket = await newDevice()
  logIn()
  const found = new Map<string, Found>()
  const seeds = only ? [only] : Array.from({ length: battles }, (_, i) => i + 1)
  for (const each of seeds) play(mode, seats, each, socket, found)
  const report = [...found]
    .sort(([, a], [, b]) => b.count - a.count)
    .map(
      ([kind, { count, example }]) =>
        `${kind}: ${Math.round((count / seeds.length) * 100)} in 100 battles, as in ${example}`,
    )
  expect(report).toEqual([])
})
