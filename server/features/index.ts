import type { Feature } from '../Feature'
import { account } from './account'
import { adventure } from './adventure/adventure'
import { arrivals } from './arrivals'
import { battles } from './battles'
import { challenge } from './challenge'
import { chat } from './chat'
import { collection } from './collection/collection'
import { crafting } from './collection/crafting'
import { items } from './collection/items'
import { refining } from './collection/refining'
import { decks } from './decks'
import { faults } from './faults'
import { friends } from './friends'
import { guide } from './guide'
import { guild } from './guild/guild'
import { journeys } from './journeys'
import { arena } from './ladder/arena'
import { competition } from './ladder/competition'
import { ladder } from './ladder/ladder'
import { mail } from './mail'
import { match } from './match/match'
import { profile } from './profile'
import { quests } from './quests'
import { rankings } from './rankings'
import { recruit } from './recruit/recruit'
import { residents } from './residents'
import { results } from './results'
import { rooms } from './rooms/rooms'
import { payment } from './shop/payment'
import { shop } from './shop/shop'
import { signin } from './signin'
import { teams } from './teams/teams'
import { titles } from './titles'
import { vip } from './vip'

/** All services. Their data and greetings go out in this order; the first greeting ends a reconnection. */
export const features: readonly Feature[] = [
  account,
  profile,
  collection,
  items,
  crafting,
  refining,
  decks,
  vip,
  quests,
  signin,
  shop,
  payment,
  recruit,
  mail,
  friends,
  chat,
  guild,
  ladder,
  arena,
  competition,
  rankings,
  teams,
  match,
  rooms,
  results,
  titles,
  battles,
  journeys,
  guide,
  challenge,
  adventure,
  residents,
  arrivals,
  faults,
]
