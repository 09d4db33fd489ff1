import type { cmsg, gameconf, gamedef, Init } from '#schema/messages'
import type { PlayerState, World } from './accounts/Account'
import type { Limit } from './connections/limits'
import type { Handlers, RequestName } from './connections/router'
import type { Session } from './connections/Session'
import type { Played } from './contests/Contest'
import type { GameServer } from './GameServer'
import type { Player } from './Player'

export interface Command {
  /** What follows the name, for the help. */
  usage?: string
  help: string
  /** Answers with a line for whoever typed it. */
  run(player: Player, args: string[]): string | undefined
}

/** One that concerns everybody, and works while nobody is there. */
export interface ServerCommand extends Omit<Command, 'run'> {
  run(server: GameServer, args: string[]): string
}

/** A family of the game's services. */
export interface Feature {
  /** Its part of a new player's state. `PlayerState` has a line for each field. */
  state?(): Partial<PlayerState>
  /** Its part of what players share. `World` has a line for each field. */
  world?(): Partial<World>
  /** Runs once, before anybody comes. */
  start?(server: GameServer): void
  /** Requests that need no login. */
  entry?: Handlers<Session>
  requests?: Handlers<Player>
  /** For requests that cost the server or other players something: how often they may come, and how large. */
  limits?: Partial<Record<RequestName, Limit>>
  /** Requests whose notices go out before the reply, because the client draws with the reply what they brought. */
  noticesFirst?: readonly RequestName[]
  /** Gives what a player should have from the start. Runs at every login: an account may be older than the feature. */
  prepare?(player: Player): void
  /** Lets a test account look as if it had been played for a while. Runs once, when its first day has begun. */
  fillTestAccount?(player: Player): void
  /** Its part of the data that every login sends. */
  data?(player: Player): Init<cmsg.CNotifyUserData>
  /** Tells what the data does not carry, after every login. */
  greet?(player: Player): void
  /** The player's connection ended, perhaps for a moment only. */
  away?(player: Player): void
  /** The player logged out, or did not come back in time. */
  leave?(player: Player): void
  /** The player gives the account up for good. */
  cancel?(player: Player): void
  /** The player did not accept a battle that was found for him. */
  refused?(player: Player): void
  /** A battle of the player begins. */
  began?(player: Player): void
  /** A battle of the player ended, maybe not yet for the others. Runs in the order of the features. */
  played?(player: Player, battle: Played): void
  /** The same battle is over for everybody: others may read now who was who. */
  revealed?(player: Player, battle: Played): void
  /** Does what a thing brings that never lies in the bag, by its type. */
  gains?: { [type: number]: ((player: Player, count: number, why: gamedef.ItemChangeReason) => void) | undefined }
  /** The player got something that counts for more than the bag, as the guild's experience does. */
  credited?(player: Player, type: gameconf.ItemType, count: number): void
  /** The player reached a higher level than `before`. */
  leveledUp?(player: Player, before: number): void
  /** The player paid with gold, diamonds or things. */
  spent?(player: Player, item: number, count: number): void
  /** The player does not have something any more: nothing may go on using it. */
  lost?(player: Player): void
  /** Starts the player's new day, before anything else of that day. `before` is the last day's midnight, 0 at first. */
  dailyReset?(player: Player, before: number): void
  /** Runs each second. */
  tick?(server: GameServer): void
  /** Runs each second for everybody who is online. */
  tickFor?(player: Player): void
  commands?: Record<string, Command>
  serverCommands?: Record<string, ServerCommand>
}
