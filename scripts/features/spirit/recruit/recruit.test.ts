/*
 * Plays the spirit recruit screen from the player's side against a test server. Each test opens
 * the window with a given number of tickets, feeds it server messages or taps its buttons, and
 * lets time pass by advance before it reads the texts, the cells or the requests sent.
 */
import { expect, test } from 'vitest'
import { words_ch } from '#common/texts/words_ch'
import shop from '#features/shop/feature'
import { ProtoBufId } from '#network/ProtoBufId'
import { cmsg, gameconf, gamedef } from '#schema/messages'
import { startLobby } from '#test/battles/scenes'
import { clock } from '#test/players/player'
import { WinMgr } from '#ui/windows/WinMgr'

const { RTOne, RTTen } = gameconf.RecruitType
const { UCT_TODAY_FREE_RECRUIT_SPIRIT_USED_TIMES } = gamedef.UserCounterType
const ticket = 10_039
const spirit = (kind: number) => ({ Id: 330_000 + kind, Count: 1 })

/**
 * The fixed noon matters: it leaves twelve hours to midnight, which the free draw test reads as
 * 12:00:00. The returned requests is a function, so it filters what has been sent up to the moment
 * of the call, not up to the opening.
 */
async function open(count: number, vip = false) {
  clock('2026-01-05 12:00:00')
  const vip_info = vip ? { level: 3, active_time: 1 } : {}
  const { world, server } = await startLobby({ items: [{ item_id: ticket, count }], vip_info })
  WinMgr.showWin(WinMgr.HeroSpiritRECRUIT, WinMgr.Hide)
  world.advance(0.4)
  const requests = () => server.sent.map(({ message }) => message).filter(each => each instanceof cmsg.CReqRecruit)
  return { world, server, requests }
}

test('whom the player has already lies on the table once for each time, as what he turned into', async () => {
  const { world, server, requests } = await open(20, true)
  // Seven new spirits come one by one, while the double comes as a single entry with Count 2,
  // turned into 20 each of two items.
  server.tell(ProtoBufId.CMSG_CNOTIFYGETITEMS, {
    change_reason: gamedef.ItemChangeReason.ICR_HERO_SPIRIT_RECRUIT,
    get_items: [1, 2, 3, 4, 5, 6, 7].map(spirit),
    replace_items: [
      { source_item: { Id: 330_008, Count: 2 }, new_items: [10_044, 10_047].map(Id => ({ Id, Count: 20 })) },
    ],
  })
  world.advance(0.4)
  // The level-up arrives while the draw is on show. Its popup is closed before the table is read
  // and the button tapped.
  server.tell(ProtoBufId.CMSG_CNOTIFYUPDATEVIPLEVELINFO, { level: 4, exp: 100 })
  world.advance(4)
  expect(WinMgr.lastPopupName).toBe(WinMgr.vipUpgradeWin)
  WinMgr.lastPopupWindow!.handleClose()
  world.advance(0.2)
  const rows = ['first', 'second'].map(name => world.need(`heroSpiritDrawcardWin/${name}`))
  // Seven new ones and two doubles make nine cells, split into 4 and 5.
  expect(rows.map(({ children }) => children.length)).toEqual([4, 5])
  expect(rows.flatMap(({ children }) => children).filter(cell => cell.find('converitem'))).toHaveLength(2)
  // The 20 of each item are shared between the two doubles: 20 / 2 = 10, and two items on two
  // cells give four labels.
  expect(world.texts('heroSpiritDrawcardWin').filter(text => text === '10')).toHaveLength(4)
  expect(world.texts('heroSpiritDrawcardWin/again')).toEqual(['再抽十次'])
  world.tap('heroSpiritDrawcardWin/again')
  world.advance(0.4)
  // The first draw was only told by the server and never asked for, so the tap on the button
  // accounts for the single request.
  expect(requests()).toMatchObject([{ category: 4, recruit_type: RTTen, req_item: { Id: ticket, Count: 10 } }])
})

test('a VIP calls one for nothing, then sees how long the next one takes', async () => {
  const { world, server, requests } = await open(0, true)
  expect(world.texts('heroSpiritRecruitWin/drawOne')).toEqual(['免费'])
  world.tap('heroSpiritRecruitWin/drawOne')
  // A free call names no price at all: req_item is null, not a ticket with Count 0.
  expect(requests()).toMatchObject([{ recruit_type: RTOne, req_item: null }])
  server.tell(ProtoBufId.CMSG_CNOTIFYUPDATEUSERCOUNTER, { value: { [UCT_TODAY_FREE_RECRUIT_SPIRIT_USED_TIMES]: 1 } })
  world.advance(0.1)
  expect(world.texts('heroSpiritRecruitWin/nextFree').at(-1)).toBe('12:00:00')
  expect(world.texts('heroSpiritRecruitWin/drawOne')).toEqual(['x1'])
})

test('whoever loses the line amid a call reads that it happened', async () => {
  const { world, server } = await open(3)
  world.tap('heroSpiritRecruitWin/drawOne')
  // The ticket is gone, 3 down to 2, but no message about a spirit follows before the line drops,
  // so the player has paid without seeing the outcome.
  server.tell(ProtoBufId.CMSG_CNOTIFYUPDATEITEM, { items: [{ item_id: ticket, count: 2 }] })
  server.drop()
  shop.ready()
  world.advance(0.1)
  expect(world.texts('actionInfo')).toEqual([words_ch.spirit_unseen])
})
