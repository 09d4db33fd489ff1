/*
 * Opens the info window on a running battle and checks what it tells of open and hidden heroes,
 * how a request for friendship is answered, and when the skill list gets a bar. look prepares the
 * same scene each time: role 2 wears one card and has two buffs waiting. The tests then read the
 * fields of the window it returns.
 */
import { expect, test } from 'vitest'
import { BattleMgr } from '#battle/state/BattleMgr'
import { words_ch } from '#common/texts/words_ch'
import { GameCore } from '#core/GameCore'
import { Label, scenes } from '#engine'
import { SocialDataMgr } from '#features/social/data/SocialDataMgr'
import { ProtoBufId } from '#network/ProtoBufId'
import { cmsg, gameconf, gamedef } from '#schema/messages'
import { startBattle } from '#test/battles/battle'
import { GameSocket } from '#test/players/gameSocket'
import { startWidgets } from '#test/widgets'
import { BattlingBuffItemComp } from './BattlingBuffItemComp'
import { BattlingInfoWin } from './BattlingInfoWin'
import battlingInfoWin from './battlingInfoWin.layout'

const pandorasBox = 28

async function look(roleId: number, heroId: number, spells: readonly number[] = []) {
  const world = await startWidgets()
  const battle = await startBattle()
  battle.deal(pandorasBox, { role: 2, zone: gameconf.CardZoneType.CZTEquip })
  battle.buff(1, { id: 1, role_id: 2, wait_turn: 1 })
  battle.buff(3, { id: 2, role_id: 2, wait_turn: 3 })
  // Without user info the window takes its path for an unknown player; the role keeps its user id,
  // which the friend button goes by.
  BattleMgr.userBattleInfo.clear()
  // Has to come before the window opens, as start reads the skills just once. An empty list keeps
  // those the battle gave.
  if (spells.length) battle.role(roleId).initHeroSpell(spells)
  const window = scenes.root.addChild(battlingInfoWin()).need(BattlingInfoWin)
  window.show(roleId, heroId)
  // One step is not enough: the window is filled after show, and the skill rows take their height
  // a frame later still.
  world.steps(3)
  return window
}

test('a seat tells what its hero wears and when his buffs begin', async () => {
  const window = await look(2, 1)
  // Weapon and armour are empty and show the sign of their kind; the third slot has the card that
  // was dealt.
  expect(window.equips.map(({ equipIcon }) => equipIcon.picture.includes('equiptype'))).toEqual([true, true, false])
  const buffs = window.bufferList.items.map(item => item.need(BattlingBuffItemComp).desc.text)
  expect(buffs).toEqual([expect.stringContaining('下回合【无法连击】'), expect.stringContaining('3回合后【无法连击】')])
  const [first, second] = window.bufferList.items
  // y is a row's upper edge and falls downwards: a first row at 0 and 80 high ends at -80, so the
  // second belongs at -86.
  expect(first!.y - first!.height - second!.y, 'one lies right below the other').toBeCloseTo(6)
  expect([window.spellContainer.children.length > 0, window.hideSkillNode.active]).toEqual([true, false])
})

test('a hidden hero keeps his name, skills and numbers to himself', async () => {
  const { heroInfo, hideSkillNode, spellContainer } = await look(2, 0)
  expect([heroInfo.heroName.text, heroInfo.attriNode.active]).toEqual([words_ch.facedown_prompt, false])
  expect([hideSkillNode.active, spellContainer.children.length]).toEqual([true, 0])
})

test('what became of a request for friendship is told in the window, once it is known', async () => {
  const { playerNode } = await look(2, 1)
  playerNode.onClickAddFriend()
  // The click alone tells nothing; the prompt waits for the server's answer.
  expect(playerNode.nodePrompt.active).toBe(false)
  GameSocket.last.tell(ProtoBufId.CMSG_CRESPFRIENDREQUEST, { error_code: 1 })
  expect(playerNode.nodePrompt.getDeep(Label)!.text).toBe(GameCore.getErrorMsg(1))
})

test('who becomes a friend meanwhile is not asked for his friendship any more', async () => {
  const { addFriend } = (await look(2, 1)).playerNode
  expect(addFriend.node.active).toBe(true)
  const { FRIEND_GROUP_TYPE_MY_FRIEND: group_type } = gamedef.FriendGroupType
  // 8 has to be the user behind role 2, or the button would stay. The notice reaches it through
  // the social list, not through the window.
  SocialDataMgr.instance.notifyData(new cmsg.CNotifyFriendData({ datas: [{ user_id: 8, group_type }] }))
  expect(addFriend.node.active).toBe(false)
})

test.each([
  ['of a king, which end below the edge', [210151, 210152, 200101, 200097], true],
  ['that are all seen', [210151, 210152], false],
])('a bar tells of more skills: those %s', async (_, spells, more) => {
  const { spellContainer } = await look(2, 15, spells)
  // The bar's track hangs two levels above the rows. Four skills are higher than the view's 330,
  // two are not.
  expect(spellContainer.parent!.parent!.find('track')!.active).toBe(more)
})
