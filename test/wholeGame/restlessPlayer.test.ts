// A whole client, a whole server and the line of a train between them. The player taps what he is offered, and then looks
// away, hides the page or loses the line, whatever he is asked. What only goes wrong between the three is found here.
import { expect, test } from 'vitest'
import { BattleMgr } from '#battle/state/BattleMgr'
import { GameCore } from '#core/GameCore'
import { app, scenes } from '#engine'
import { WebSocketMgr } from '#network/WebSocketMgr'
import type { Game } from '#server/battle/Game'
import type { Ask } from '#server/battle/state/asks'
import { conf } from '#server/battle/state/conf'
import type { Role } from '#server/battle/state/Role'
import { choices } from '#server/battle/table/choices'
import type { Table } from '#server/battle/table/Table'
import { battleOf } from '#server/contests/runningBattles'
import { errors } from '#server/errors'
import { meet } from '#server/features/match/meet'
import type { GameServer } from '#server/GameServer'
import type { Player } from '#server/Player'
import { personOf } from '#server/people/people'
import { computers, townspeople } from '#server/people/robots'
import { Random } from '#server/Random'
import { Finger } from '#test/battles/Finger'
import { falsehoods } from '#test/battles/tableTruth'
import type { World } from '#test/harness'
import { ride, startInTrain, TrainLine } from '#test/players/trainLine'
import { pressClose } from '#ui/windows/pressClose'
import { WinMgr } from '#ui/windows/WinMgr'

/** Of each mode; without a number a single duel has to do. */
const battles = Number(process.env.BATTLES ?? 0)
/** Nearly the same again: what has to be loaded takes its real time. */
const only = Number(process.env.SEED ?? 0)
const maxLagMs = 600
const lookSeconds = 0.3
/** Until something must have been offered. */
const maxLooks = 60
/** What is on its way may come so late. */
const marginMs = 2000
const maxHours = 3
/** One more, or one amid a return, and the client asks for a new login. */
const maxBreaks = 3
const maxReturnSeconds = 20
const maxPlaybackSeconds = 40
/** The results are read, and the lobby takes its real time to load. */
const maxHomeSeconds = 600

type Inside = Pick<Table, 'hasWaited'> & { game: Game; numbers: { present: number } }

class Restless {
  readonly faults = new Set<string>()
  private readonly finger: Finger
  private readonly game: Game
  private readonly table: Inside
  private readonly self: Role
  private readonly waited = new WeakSet<Ask>()
  private asked: Ask | null = null
  private looks = 0
  /** When it was asked. */
  private since = 0
  private tappedAt = 0
  private breaks = 0

  constructor(
    private readonly world: World,
    private readonly server: GameServer,
    private readonly player: Player,
    private readonly random: Random,
    private readonly isAlone: boolean,
  ) {
    this.finger = new Finger(world)
    const { table } = battleOf(player)!
    this.table = table as unknown as Inside
    this.game = this.table.game
    this.self = table.roleOf(player)!
    this.watchServer()
  }

  private report(what: string): void {
    this.faults.add(`${what}, in round ${this.game.battle.round}`)
  }

  private get isAsked(): boolean {
    const { game, self } = this
    return game.waiting.includes(self) && !game.ask!.lacks?.(self)
  }

  /** Nobody else answers before the time is over; among computers the battle has to wait for the player first. */
  private expectOwnChoice(who: string): void {
    const { game, isAlone, isAsked, self, tappedAt, since, waited } = this
    if (!isAsked || self.isDead || !game.battle.isOpen) return
    const now = performance.now()
    const isOver = isAlone ? waited.has(game.ask!) : now - since > game.ask!.seconds * 1000 - marginMs
    if (!isOver && now - tappedAt > marginMs) this.report(`${who} answers for the player`)
  }

  private watchServer(): void {
    const { game, isAlone, self } = this
    const { requests } = this.server.handlers
    for (const [name, handle] of Object.entries(requests)) {
      requests[name] = (player, request) => {
        const isLate = (request as { question?: number }).question !== this.table.numbers.present
        // Whoever has nothing to play passes by himself.
        if (name in choices && name !== 'CReqCancel' && !isLate) this.expectOwnChoice(name)
        const answer = handle(player, request)
        const code = typeof answer === 'number' ? answer : (answer as { error_code?: number } | undefined)?.error_code
        // The battle may end while he answers, or is on his way back to it.
        if (code && code !== errors.battleOver) this.report(`${name} is refused (${code}): ${JSON.stringify(request)}`)
        return answer
      }
    }
    const decide = game.decide.bind(game)
    game.decide = (role, ...idea) => {
      if (isAlone && role === self) this.expectOwnChoice('the server')
      decide(role, ...idea)
    }
  }

  /** Time passes. */
  private async pass(seconds: number, isHidden = false): Promise<void> {
    for (let left = seconds; left > 0; left -= 0.1) {
      await ride(this.world, 0.1, isHidden)
      const { ask } = this.game
      if (ask !== this.asked) Object.assign(this, { asked: ask, since: performance.now(), looks: 0 })
      if (ask && this.table.hasWaited()) this.waited.add(ask)
    }
  }

  private async leave(): Promise<void> {
    const { random } = this
    const isHidden = random.happens(50)
    if (isHidden) app.emit('hide')
    await this.pass(random.between(0, 3), isHidden)
    const mayBreak = this.breaks < maxBreaks && !WebSocketMgr.instance.IsReconnect
    if (mayBreak && random.happens(50)) {
      this.breaks++
      TrainLine.last.break()
    }
    await this.pass(random.happens(50) ? random.between(1, 5) : random.between(20, 70), isHidden)
    if (isHidden) app.emit('show')
    for (let seconds = 0; !this.player.session?.synced; seconds++) {
      if (seconds > maxReturnSeconds) throw new Error('the client does not come back')
      await this.pass(1)
    }
    this.looks = 0
  }

  /** Whatever is to be seen agrees with the rules once everything was shown. */
  private async compare(): Promise<void> {
    const { game, self } = this
    const { ask } = game
    for (let calm = 0, seconds = 0; calm < 3; calm++, seconds++) {
      await this.pass(1)
      if (game.ask !== ask || game.waiting.length !== 1) return
      if (WebSocketMgr.instance.isCaching) calm = 0
      if (seconds > maxPlaybackSeconds) throw new Error('the table goes on showing for ever')
    }
    for (const lie of falsehoods(game, self)) this.report(lie)
    const { question, roles } = BattleMgr
    if (question !== this.table.numbers.present) this.report('another question than the last')
    const acting = roles.filter(({ isActioning }) => isActioning).map(({ id }) => id)
    if (game.battle.turn && String(acting) !== String(game.battle.turn.id)) this.report(`the turn of ${acting}`)
  }

  private tap(): void {
    const { finger, world } = this
    this.tappedAt = performance.now()
    // A seat that he no longer chose when he let go has told about itself.
    if (WinMgr.lastPopupWindow?.isAside ? pressClose() : finger.tap()) return
    const window = scenes.root.child('popup')?.children.find(one => one.shown && /^selectHeroWin/.test(one.name))
    const buttons = ['confirm', 'ban'].flatMap(name => window?.find(name) ?? [])
    const button = buttons.find(one => one.shown) ?? world.find('trusteeship')
    if (button) finger.press(button)
  }

  async play(): Promise<void> {
    const { game, player, random } = this
    const end = performance.now() + maxHours * 3_600_000
    while (battleOf(player)) {
      await this.pass(lookSeconds)
      if (performance.now() > end) throw new Error('the battle does not end')
      if (random.happens(this.isAsked ? 6 : 1)) await this.leave()
      if (!this.isAsked) continue
      const isRestful = !this.looks && game.battle.isOpen && game.waiting.length === 1
      if (isRestful && random.happens(25)) await this.compare()
      this.tap()
      if (this.looks++ === maxLooks) this.report(`nothing to tap for ${JSON.stringify(game.ask?.idea(this.self))}`)
    }
    await this.goHome()
  }

  /** Through the results. */
  private async goHome(): Promise<void> {
    for (let seconds = 0; !GameCore.currentSceneIsLobby; seconds++) {
      if (seconds > maxHomeSeconds) throw new Error(`nothing leads him out of ${scenes.name}`)
      await this.pass(1)
      pressClose()
    }
  }
}

const tables = [
  { mode: 3, seats: 2 },
  { mode: 7, seats: 4 },
  { mode: 5, seats: 8 },
  { mode: 1, seats: 2 },
  { mode: 8, seats: 4 },
  { mode: 11, seats: 2 },
]
const modes = [true, false].flatMap(isAlone => tables.map(one => ({ ...one, isAlone })))
const seeds = only ? [only] : Array.from({ length: battles || 1 }, (_, i) => i + 1)
const all = seeds.flatMap(seed => (battles || only ? modes : modes.slice(0, 1)).map(one => ({ ...one, seed })))

test.each(all)(
  'mode $mode, among computers: $isAlone, SEED=$seed: the battle goes on with its player, to its end',
  { timeout: 600_000 },
  async ({ mode, seats, isAlone, seed }) => {
    const { world, server, player } = await startInTrain(seed)
    // What a picture leaves to chance changes nothing about what the player does.
    const [random, line, chance] = [new Random(seed), new Random(seed), new Random(seed)]
    Math.random = () => chance.next()
    TrainLine.lag = () => line.between(0, maxLagMs)
    const others = (isAlone ? computers() : townspeople()).slice(0, seats - 1).map(user => ({ user }))
    meet(server, conf.modes.get(mode)!, [{ user: personOf(player), player }, ...others], { versusTime: 0, seed })
    const restless = new Restless(world, server, player, random, isAlone)
    await restless.play()
    expect([...restless.faults]).toEqual([])
  },
)
