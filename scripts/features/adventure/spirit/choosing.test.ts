/*
 * Checks which spirit the choosing window takes by itself, which spells it lists and where it
 * leads after the server's answer. Each test starts a lobby with its own spirits, clears the
 * windows and opens the one for map 1.
 */
import { expect, test } from 'vitest'
import { HeroSpiritDataMgr } from '#common/tables/HeroSpiritDataMgr'
import { HeroSpiritSkillsItem } from '#features/spirit/tiles/HeroSpiritSkillsItem'
import { ProtoBufId } from '#network/ProtoBufId'
import { gameconf } from '#schema/messages'
import { startLobby } from '#test/battles/scenes'
import { WinMgr } from '#ui/windows/WinMgr'
import type { SelectSpiritWin } from './SelectSpiritWin'

const { HeroSpiritRareTypeR, HeroSpiritRareTypeN } = gameconf.HeroSpiritRareType

test('the first free spirit of a rarity leads the party; without one there the last choice stays', async () => {
  const { world, server } = await startLobby({
    user: { level: 30, guide_step: 9999 },
    hero_spirits: [1, 2, 5].map(kind => ({ id: 70 + kind, level: 1, hero_spirit_id: kind })),
  })
  WinMgr.clear()
  const window = WinMgr.showWin(WinMgr.SelectSpiritWin, WinMgr.Hide, 1) as SelectSpiritWin
  world.advance(0.5)
  window.rareBox.selectedValue = HeroSpiritRareTypeR
  // The spirits have the ids 71, 72 and 75 for the kinds 1, 2 and 5, so an id taken for a kind
  // would show.
  expect(window.nameLabel.text).toBe(HeroSpiritDataMgr.getHeroSpiritData(5)?.Name)
  // None of the three has this rarity; the list becomes empty, and 75 is still what gets
  // confirmed.
  window.rareBox.selectedValue = HeroSpiritRareTypeN
  window.clickConfirm()
  expect(server.sent.at(-1)?.message).toMatchObject({ map_id: 1, hero_spirit_id: 75 })
})

test('of a spirit only the spells are told that he has by now', async () => {
  const { world } = await startLobby({ hero_spirits: [{ id: 71, level: 1, hero_spirit_id: 3 }] })
  WinMgr.clear()
  const { spellContainerNode } = WinMgr.showWin(WinMgr.SelectSpiritWin, WinMgr.Hide, 1) as SelectSpiritWin
  world.advance(0.5)
  expect(spellContainerNode.items.map(row => row.need(HeroSpiritSkillsItem).spellConfigId)).toEqual([111001, 112001])
})

test('whoever is asked something meanwhile does not choose a second spirit afterwards', async () => {
  const { world, server } = await startLobby({ hero_spirits: [{ id: 71, level: 1, hero_spirit_id: 3 }] })
  WinMgr.clear()
  // The map must be opened first, to lie beneath and come to light again.
  WinMgr.showWin(WinMgr.LandMapWin, WinMgr.Hide, 1)
  WinMgr.showWin(WinMgr.SelectSpiritWin, WinMgr.Hide, 1)
  WinMgr.showConfirm('', { btnName: '' })
  // An answer without an error code counts as success, and it arrives while the question covers
  // the window.
  server.tell(ProtoBufId.CMSG_CRESPOGEXPELSETHEROSPIRIT)
  WinMgr.lastPopupWindow!.handleClose()
  world.advance(0.5)
  expect(WinMgr.isPopWin(WinMgr.LandMapWin)).toBe(true)
})
