/*
 * Checks that a window survives a refusal by the server. Each case prepares the data, opens its
 * window and taps the control that sends a request; the test answers with an error code and
 * compares the looks of all popups with those before the tap. It does so twice, because a button
 * that stays locked after the first refusal shows only when it is tapped again. The key of a case
 * is the name of its request, and the name of the reply is derived from it.
 */
import { expect, test } from 'vitest'
import { scenes } from '#engine'
import { type MessageId, ProtoBufId } from '#network/ProtoBufId'
import { cmsg, gamedef, type Init } from '#schema/messages'
import { startLobby } from '#test/battles/scenes'
import { looksOf } from '#test/openWindows/looks'
import { TabGroup } from '#ui/controls/choices/TabGroup'
import { WinMgr } from '#ui/windows/WinMgr'

const [gold, trumpet] = [100_099, 10_011]
const { HERO } = cmsg.CNotifyArenaSelectData.SelectType
const serverFault = 1000

interface Case {
  /** What the server has told before. */
  knows?: Init<cmsg.CNotifyUserData>
  /**
   * Sent once the lobby stands and before the window opens, as message and content; knows, in
   * contrast, is there from the start.
   */
  tells?: [MessageId, object]
  opens: () => unknown
  /** Taps before the one that asks. */
  before?: string[]
  /**
   * The path of the control that must send exactly one request at each tap.
   */
  tap: string
}

const cases: Record<string, Case> = {
  CReqBuyShopItem: {
    opens: () => WinMgr.showWin(WinMgr.QUICKBUY, WinMgr.None, 1, trumpet, 1),
    tap: 'quickBuy/buy',
  },
  CReqHeroSpiritTreasuryReward: {
    knows: {
      hero_spirits: [{ id: 71, hero_spirit_id: 1, level: 60, status: 2 }],
      hero_spirit_treasury: { spirit_id: 71, rewards: [{ Id: gold, Count: 5 }] },
    },
    opens: () => WinMgr.showWin(WinMgr.TreasuryWin),
    tap: 'treasuryWin/collect',
  },
  CReqArenaSelect: {
    knows: { arena_data: [{ base_data: { arena_type: 1, status: gamedef.ArenaStatus.ARENA_STATUS_SEL_HERO } }] },
    tells: [ProtoBufId.CMSG_CNOTIFYARENASELECTDATA, { arena_type: 1, select_type: HERO, datas: [61, 62, 13] }],
    // The window opens with nothing chosen, so a hero is tapped first; only then does the confirm
    // button have something to send.
    opens: () => WinMgr.showWin(WinMgr.ARENA_BUILD, WinMgr.None, 4),
    before: ['arenaBuildWin/heroOffer'],
    tap: 'arenaBuildWin/confirm',
  },
  CReqFriendRequest: {
    tells: [
      ProtoBufId.CMSG_CRESPFRIENDRECOMMENDLIST,
      { datas: [{ user_id: 9, user_base_info: { nickname: 'Freya' } }] },
    ],
    // Recommended friends lie on another tab than the one shown first, so the tab is chosen as
    // part of opening.
    opens: () => WinMgr.showWin(WinMgr.SOCIAL)?.node.getDeep(TabGroup)?.selectTabByIndex(2),
    tap: 'socialItem/add',
  },
  CReqChangeSetting: { opens: () => WinMgr.showWin(WinMgr.SETTING, WinMgr.None, 2), tap: 'options/allowSpectate' },
}

test.for(Object.entries(cases))('after a refused %s all is as before, and can be tried again', async ([name, each]) => {
  const { world, server } = await startLobby({
    user: { level: 30, guide_step: 9999, currency: { 1: 5000 } },
    ...each.knows,
  })
  // Windows that the lobby opened by itself would be part of the looks compared below.
  WinMgr.clear()
  if (each.tells) server.tell(...(each.tells as [MessageId, never]))
  each.opens()
  world.advance(1)
  for (const path of each.before ?? []) {
    world.tap(path)
    world.advance(0.5)
  }
  // Taken after the preparing taps, so a choice already made belongs to what a refusal must leave
  // untouched.
  const before = looksOf(scenes.root.find('popup')!)
  for (const tries of [1, 2]) {
    world.tap(each.tap)
    // The list of sent messages is not emptied between the tries: one request after the first tap,
    // two after the second. A tap that sends twice fails here as well as one that sends nothing.
    expect(server.sent.filter(sent => sent.name === name)).toHaveLength(tries)
    // CReqArenaSelect becomes CMSG_CRESPARENASELECT. The cast to one fixed name only satisfies the
    // types; at run time the name of the case counts.
    const answer = `CMSG_${name.toUpperCase().replace('CREQ', 'CRESP')}` as 'CMSG_CRESPBUYSHOPITEM'
    server.tell(ProtoBufId[answer], { error_code: serverFault })
    world.advance(0.5)
    expect(looksOf(scenes.root.find('popup')!)).toEqual(before)
  }
})
