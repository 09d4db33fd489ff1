import { LocalDataMgr } from '#common/device/LocalDataMgr'
import { keepUp } from './keepUp'
import { ofLine, ofTime, own } from './news'
import { lobby } from './opened'

/** A new VIP level takes its time to fly to its place. */
const { VIP: _, ...atOnce } = own

/** The window of tomorrow's reward opens by itself, once: closed, it would take the reward, and with it a button. */
const knowsTomorrow = () => LocalDataMgr.setStrogeValueByKey(LocalDataMgr.mrfl_shown, 1, true)

keepUp('the lobby', [[lobby]], { ...atOnce, ...ofLine, ...ofTime }, knowsTomorrow)
