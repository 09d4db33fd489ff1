// What tells the player about a battle, and the cards in the middle of the table.

import { DuelCardArea } from '#battle/scenes/duel/DuelCardArea'
import { duelArea } from '#battle/scenes/duel/duelArea.pieces'
import { makeCard } from '#battle/scripted/scriptedBattle'
import { HeroCardComp } from '#battle/seats/hero/HeroCardComp'
import hero from '#battle/seats/hero/hero.layout'
import { BattleMgr } from '#battle/state/BattleMgr'
import { CardMoveData } from '#battle/state/cards/CardMoveData'
import type { RoleData } from '#battle/state/roles/RoleData'
import { GameInfoView } from '#battle/table/GameInfoView'
import type { BattleInfo } from '#battle/table/info/BattleInfo'
import { battleInfo } from '#battle/table/info/battleInfo.pieces'
import { gameInfo } from '#battle/table/info/gameInfo.pieces'
import { StackCardArea } from '#battle/table/StackCardArea'
import { GameCore } from '#core/GameCore'
import { type Kid, type Node, node, sprite } from '#engine'
import { gameconf, logicmsg } from '#schema/messages'
import { fullTable } from '../fullTable'
import { page } from '../page'
import { sampleBattle } from '../sampleBattle'

/**
 * Puts the things on the ground and makes this table the one that BattleMgr moves cards on. That
 * field is shared, so a table built later takes it over.
 */
function table(...kids: Kid[]): Node {
  const root = node('table', { w: 1600, h: 900 }, sprite('ground', { picture: 'popup/battle_bg_0' }), ...kids)
  BattleMgr.cardMoveNode = root
  return root
}

/**
 * Ties a role to a seat and gives it its hero. Some callers drop the seat and want just the role
 * with a hero, whose name the record shows; the duel puts the seat on its table.
 */
function sit(role: RoleData, heroId: number): Node {
  const seat = hero()
  seat.need(HeroCardComp).roleId = role.id
  role.hero_id = heroId
  return seat
}

/**
 * Sets up two roles, the hud and the info view, then hands over to the page after 0.1 seconds. The
 * attributes of the first role are always set before `happen` runs, so pages can rely on them.
 */
function informed(happen: (info: BattleInfo, roles: RoleData[]) => void): Node {
  const roles = sampleBattle(2)
  sit(roles[0]!, 62)
  sit(roles[1]!, 13)
  const hud = gameInfo({ x: -660, y: 390 })
  const info = battleInfo({ explains: true })
  const view = hud.need(GameInfoView)
  // The start lies 3725 seconds back, which is 1 hour, 2 minutes and 5 seconds.
  Object.assign(view, { startTime: GameCore.serverTimeStamp - 3725, pileCount: 36, turn: 3 })
  const root = table(hud, info.node)
  view.after(0.1, () => {
    info.initAttriView(roles[0]!)
    happen(info, roles)
  })
  return root
}

const deeds = [
  '使用<color=#ffe8b1>【进攻】</color>',
  '受到<color=#FF6B6B>3</color>点物理伤害，剩余体力21',
  '摸了2张公共牌',
]

/** Cards come one after the other. */
function stack(): Node {
  const [own, other] = sampleBattle(2)
  sit(own!, 62)
  sit(other!, 13)
  const [pile, discard, middle, gone] = [901, 902, 903, 904] as const
  // Registers the zones under their ids before any card moves, as the moves name them by id alone.
  // The pile is a source here and is not handed to the view.
  for (const [id, type] of [
    [pile, 1],
    [discard, 2],
    [middle, 3],
    [gone, 7],
  ] as const) {
    BattleMgr.cardZoneData.set(id, new logicmsg.CardZone({ id, type }))
  }
  const area = node('stack', { w: 760, h: 210, y: 24 })
  const view = area.add(StackCardArea)
  view.initZoneEvent(discard, middle, gone)
  // Sends one card to a zone, as a message of the server would. Without `from` and `type` it comes
  // from zone 0 with type 4.
  const move = (to: number, template: number, from = 0, type = 4) => {
    // Suit and number follow from the template and stay within 1 to 4 and 2 to 12: template 78
    // gives suit 1 + 2 = 3 and number 2 + 1 = 3.
    const card = makeCard(template, { suit: 1 + (template % 4), num: 2 + (template % 11) })
    const data = new logicmsg.MoveCard({ from_zone_id: from, to_zone_id: to, type, src_role_id: 1, cards: [card] })
    const start = CardMoveData.create()
    start.fromPos = { x: -100, y: -340 }
    // The start position and the last used card are shared state, set before the event goes out so
    // that its listeners find those of this move and not of the one before.
    BattleMgr.cardsMoveFromPos = [start]
    BattleMgr.lastUseCard = new logicmsg.CNotifyUseCard({
      src_role_id: 1,
      spell_id: card.spellId,
      cards: [card],
      targets: [{ target_id: 2 }],
      is_combo: template === 78,
    })
    // The event is named after the target zone, such as 'to903' for the middle.
    BattleMgr.emit(`to${to}`, data, new logicmsg.CNotifyMoveCard({ data }))
  }
  const play = () => {
    view.clearCards()
    const steps = [
      () => move(middle, 6),
      () => move(middle, 78),
      () => move(middle, 14),
      () => move(discard, 79),
      () => move(middle, 10, pile, 8),
      () => move(gone, 7),
    ]
    // The six moves start at 0.3, 0.9, 1.5, 2.1, 2.7 and 3.3 seconds.
    for (const [i, step] of steps.entries()) view.after(0.3 + i * 0.6, step)
  }
  const root = table(area)
  root.on('touch-end', () => {
    // Drops the moves still waiting; otherwise a touch halfway would mix the rest of the old round
    // into the new one.
    view.stopTimers()
    play()
  })
  view.after(0.1, play)
  return root
}

/** Both choose, the cards turn over, the pair moves aside. A touch begins the next duel. */
function duel(): Node {
  const [own, other] = sampleBattle(2)
  const area = duelArea({ y: 24 })
  const root = table(area)
  for (const [role, heroId, y] of [
    [own!, 62, -300],
    [other!, 13, 300],
  ] as const) {
    root.addChild(Object.assign(sit(role, heroId), { y }))
  }
  const { DUEL_CARD } = logicmsg.CNotifyOperateResult.OptType
  const { DRTWin, DRTLose } = gameconf.DuelResultType
  const view = area.need(DuelCardArea)
  // The question comes first, then the choices at 0.4 and 1 second, and the result at 1.8, when
  // both have chosen.
  const play = () => {
    view.onAskDuel(new logicmsg.CAskOperate({ ask_type: logicmsg.CAskOperate.CommonAskType.DUEL }))
    const choose = (role: RoleData) =>
      view.onNotifyOperateResult(new logicmsg.CNotifyOperateResult({ opt_type: DUEL_CARD, datas: [1, role.id, 0, 0] }))
    view.after(0.4, () => choose(own!))
    view.after(1, () => choose(other!))
    view.after(1.8, () => {
      const [king, seven] = [makeCard(78, { suit: 2, num: 13 }), makeCard(79, { suit: 3, num: 7 })]
      // The roles are named by fixed ids here: 1 wins with the 13 and 2 loses with the 7.
      const data = [
        { roleId: 2, card: seven, result: DRTLose },
        { roleId: 1, card: king, result: DRTWin },
      ]
      view.onShowResult(new logicmsg.CNotifyDuelResult({ data }))
    })
  }
  root.on('touch-end', play)
  view.after(0.1, play)
  return root
}

export default [
  page('battle/record', () =>
    informed((info, [own, other]) => {
      for (let i = 0; i < 24; i++) {
        // Even entries go to the other role and odd ones to the own. A phase begins at 0, 6, 12
        // and 18, so it is the other's each time, while the deeds repeat after three.
        const role = i % 2 ? own! : other!
        if (i % 6 === 0) info.addRecordPhaseBegin(role)
        info.addRecordUpdateHp(role.id, 0, `<color=#FFC046>${role.heroNameDesc}</color>${deeds[i % 3]}`)
      }
      info.showRecord()
    }),
  ),
  page('battle/explanations', () =>
    informed((info, [own]) => {
      // The numbers are put on the role before the views are told to update.
      own!.damagePerRound = 7
      own!.comboData = new logicmsg.RoleComboData({ is_open: true, cards: [1, 2, 3, 4] })
      info.updateDamageView()
      info.updateComboView()
      info.showComboInfo(3, gameconf.DuelResultType.DRTWin)
      info.updateHeroSpellViewVisible(true)
      info.playPhaseInfo('<color=#FFCE6E>宙斯(我)</color>开始行动', 60)
    }),
  ),
  page('battle/banners', () =>
    informed(info => {
      // Each banner starts the next from its callback and the last one starts the first, so they
      // go round without a timer.
      const again = () => info.playGameStart(() => info.playPKResult(1, () => info.playMyDuelResult(2, again)))
      again()
    }),
  ),
  page('battle/stack', stack),
  page('battle/eight seats', fullTable),
  page('battle/duel', duel),
]
