import { keepUp } from './keepUp'
import { ofLine, ofTime, own } from './news'
import { lobby } from './opened'

/** A new VIP level takes its time to fly to its place. */
const { VIP: _, ...atOnce } = own

keepUp('the lobby', [[lobby]], { ...atOnce, ...ofLine, ...ofTime })
