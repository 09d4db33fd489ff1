import { cmsg, gameconf } from '#schema/messages'
import { praisesOf } from '#server/battle/rules/praises'
import type { Battle } from '#server/battle/state/Battle'
import type { Role } from '#server/battle/state/Role'

const { GSDTKillEnemy, GSDTDamage, GSDTAddHp, GSDTPKWin, GSDTHandCardControl, GSDTMaxDamage } =
  gameconf.GameStatisticsDataType
const { GRTWin, GRTLose, GRTDraw } = gameconf.GameResultType

const score = ({ tally }: Role) =>
  tally.damage + tally.healed + tally.kills * 5 + tally.attacksWon * 2 + tally.controlled

/** How the battle ended for every player of it. Nobody is praised as the best for what the computer did after he ran away. */
export function resultsOf(
  battle: Battle,
  winners: readonly Role[],
  escaped: ReadonlyMap<number, number> = new Map(),
): cmsg.CNotifyGameOver.Result[] {
  const players = battle.roles.filter(role => role.user_id)
  // Who gives up early may leave a winner without a hero.
  const best = winners
    .filter(({ user_id, hero }) => user_id && hero && !escaped.has(user_id))
    .sort((a, b) => score(b) - score(a))[0]
  return players.map(role => {
    const { tally } = role
    return new cmsg.CNotifyGameOver.Result({
      user_id: role.user_id,
      seat_id: role.seat,
      result: winners.length ? (winners.includes(role) ? GRTWin : GRTLose) : GRTDraw,
      is_mvp: role === best,
      hero_id: role.hero,
      game_title: praisesOf(role, players, role === best),
      statistics_datas: {
        [GSDTKillEnemy]: tally.kills,
        [GSDTDamage]: tally.damage,
        [GSDTAddHp]: tally.healed,
        [GSDTPKWin]: tally.attacksWon,
        [GSDTHandCardControl]: tally.controlled,
        [GSDTMaxDamage]: tally.best,
      },
    })
  })
}
