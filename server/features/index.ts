import type { Feature } from '../Feature'
import { account } from './account'
import { profile } from './profile'

/** All services. Their data and greetings go out in this order; the first greeting ends a reconnection. */
export const features: readonly Feature[] = [account, profile]
