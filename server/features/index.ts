import type { Feature } from '../Feature'
import { account } from './account'
import { chat } from './chat'
import { collection } from './collection'
import { decks } from './decks'
import { faults } from './faults'
import { friends } from './friends'
import { guild } from './guild'
import { journeys } from './journeys'
import { ladder } from './ladder'
import { mail } from './mail'
import { match } from './match'
import { profile } from './profile'
import { quests } from './quests'
import { recruit } from './recruit'
import { rooms } from './rooms'
import { shop } from './shop'
import { signin } from './signin'
import { vip } from './vip'

/** All services. Their data and greetings go out in this order; the first greeting ends a reconnection. */
export const features: readonly Feature[] = [
  account,
  profile,
  collection,
  decks,
  vip,
  quests,
  signin,
  shop,
  recruit,
  mail,
  friends,
  chat,
  guild,
  ladder,
  match,
  rooms,
  journeys,
  faults,
]
