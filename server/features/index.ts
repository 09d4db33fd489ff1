import type { Feature } from '../Feature'
import { account } from './account'
import { collection } from './collection'
import { decks } from './decks'
import { profile } from './profile'
import { quests } from './quests'
import { recruit } from './recruit'
import { shop } from './shop'
import { signin } from './signin'
import { vip } from './vip'

/** All services. Their data and greetings go out in this order; the first greeting ends a reconnection. */
export const features: readonly Feature[] = [account, profile, collection, decks, vip, quests, signin, shop, recruit]
