/*
 * Gives an account without a nickname a fixed name, gender, level, tutorial step and currency,
 * sends the user's state as base info and answers requests for game records with an empty list.
 */
import { gameconf, gamedef } from '#schema/messages'
import type { Feature } from '../Feature'

export const profile: Feature = {
  prepare({ id, state: { user } }) {
    if (user.nickname) return
    user.nickname = `神使${String(id).slice(-5)}`
    user.gender = gameconf.GenderType.GTMale
    user.level = 12
    user.guide_step = 999_999
    user.currency = { [gameconf.CurrencyType.CURTDiamond]: 6000, [gameconf.CurrencyType.CURTGold]: 80_000 }
  },
  data: ({ state }) => ({ data_types: [gamedef.UserDataType.UDTBaseInfo], user: state.user }),
  requests: {
    CReqUserGameRecord: () => ({ game_records: [] }),
  },
}
