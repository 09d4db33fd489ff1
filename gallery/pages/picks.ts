// The windows in which heroes are chosen for a battle.
import selectHeroWin from '#assets/prefabs/win/battle/selectHeroWin'
import { BattleMgr } from '#battle/state/BattleMgr'
import { RoleData } from '#battle/state/RoleData'
import { SelectHeroWin } from '#battle/windows/pick/SelectHeroWin'
import { TableDataMgr } from '#core/TableDataMgr'
import { type Node, node } from '#engine'
import { logicmsg } from '#schema/messages'
import { page } from '../page'

const offered = [13, 62, 10, 19, 32, 43, 41, 1, 2, 3, 4, 5, 6, 7, 8, 9]

/** Two seats, the player's own first. */
export function startBattle(modeId: number): void {
  TableDataMgr.instance.gameMode = modeId
  BattleMgr.init()
  for (const seat of [1, 2]) {
    if (!BattleMgr.getRoleById(seat)) BattleMgr.addRole(RoleData.create({ id: seat, seat, user_id: seat, zones: [] }))
  }
  BattleMgr.selfRoleId = 1
}

function pick(modeId: number): Node {
  startBattle(modeId)
  const window = selectHeroWin()
  const cards = [1005, 1133, 1123, 1051, 1033, 1045, 1030, 1023]
  window.need(SelectHeroWin).show(
    new logicmsg.CAskSelectHero({
      role_id: 1,
      wait_time: 30,
      heroes: offered.map(id => ({ id })),
      decks: [
        { id: 1, is_common: true, cards },
        { id: 2, hero_id: 13, name: '狼群猎月', cards },
        { id: 3, hero_id: 62, cards },
      ],
    }),
  )
  return node('page', { w: 1600, h: 900 }, window)
}

export default [page('battle/pick', () => pick(3))]
