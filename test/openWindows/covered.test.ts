/*
 * Guards the other tests of this folder: it reads the sources as text, collects the windows that
 * the scripts declare and those that the tests here mention, and fails with the keys of windows
 * that are neither mentioned, nor listed as unchanging, nor left to the tests of battles.
 */
import { readdirSync, readFileSync } from 'node:fs'
import { join } from 'node:path'
import { fileURLToPath } from 'node:url'
import { expect, test } from 'vitest'
import { type WindowKey, WindowKeys } from '#ui/windows/WindowKeys'

/** They show what they were opened with, what tables say, or what the player is just filling in. */
const unchanging: WindowKey[] = [
  'adventure/prefabs/herospirit/expeditionSpeedupWin',
  'adventure/prefabs/herospirit/heroSpiritDrawcardWin',
  'adventure/prefabs/herospirit/treasuryIntroWin',
  'adventure/prefabs/storyWin',
  'adventure/prefabs/useItemForHeroWin',
  'adventure/prefabs/wsqzCardPromptWin',
  'prefabs/win/HelpWin',
  'prefabs/win/ItemInfoWin',
  'prefabs/win/activity/deckIntroWin',
  'prefabs/win/announceWin',
  'prefabs/win/arena/arenaBuildWin',
  'prefabs/win/arena/arenaRewardWin',
  'prefabs/win/arena/arenaUpgradeWin',
  'prefabs/win/bag/renameWin',
  'prefabs/win/build/deckModifyNameWin',
  'prefabs/win/chestPreviewWin',
  'prefabs/win/collectionbook/bookWin',
  'prefabs/win/commonDeckWin',
  'prefabs/win/getItem',
  'prefabs/win/guild/guildCreateWin',
  'prefabs/win/guild/guildJoinWin',
  'prefabs/win/guild/guildModifyNameWin',
  'prefabs/win/guild/guildShopPreviewWin',
  'prefabs/win/illustratedbook/dynamicCardAnimateWin',
  'prefabs/win/illustratedbook/heroAnimateWin',
  'prefabs/win/illustratedbook/storySkinWin',
  'prefabs/win/itemPackWin',
  'prefabs/win/ladder/competitionPromptWin',
  'prefabs/win/ladder/competitionRuleWin',
  'prefabs/win/ladder/ladderUpgradeWin',
  'prefabs/win/ladder/matchReadyWin',
  'prefabs/win/ladder/matchStartInfoWin',
  'prefabs/win/newGet',
  'prefabs/win/pubcardWin',
  'prefabs/win/rank/rankPveDetailWin',
  'prefabs/win/recharge/platformRechargingWin',
  'prefabs/win/recharge/rechargeChannelWin',
  'prefabs/win/recharge/vipGuildView',
  'prefabs/win/recharge/vipUpgradeWin',
  'prefabs/win/recruit/drawcardItemWin',
  'prefabs/win/recruit/drawcardWin',
  'prefabs/win/recruit/recruitCardWin',
  'prefabs/win/recruit/recruitRateWin',
  'prefabs/win/setting/gameReportWin',
  'prefabs/win/social/mobie/searchWin',
  'prefabs/win/table/tableInviteWin',
  'prefabs/win/table/tableSearchWin',
  'prefabs/win/table/tableSettingWin',
  'prefabs/win/user/battleDetailinfoWin',
  'prefabs/win/user/levelOpenFuncWin',
  'prefabs/win/user/levelUpgradeWin',
  'prefabs/win/wegameWin',
  'workshop/prefabs/addEcaWin',
  'workshop/prefabs/selectModeWin',
  'workshop/prefabs/selectParamWin',
  'workshop/prefabs/workhelpWin',
]

/** Battles have tests of their own, which play them on the real table. */
const ofBattles = /\/(battle\/|gameResult|guide|createrole|login)/

/**
 * The folder is relative to this file and read with all that lies below it, so '.' includes this
 * test and its helpers.
 */
function sourcesIn(folder: string): string {
  const place = fileURLToPath(new URL(folder, import.meta.url))
  const files = readdirSync(place, { recursive: true, encoding: 'utf8' }).filter(file => file.endsWith('.ts'))
  return files.map(file => readFileSync(join(place, file), 'utf8')).join()
}

test('every window is compared with a new one, unless nothing in it can change', () => {
  // Takes the first key after the brace, so a window is found by a WindowArgs block of its own
  // that begins with its key.
  const declared = [...sourcesIn('../../scripts').matchAll(/interface WindowArgs \{\s+'([^'.]+)'/g)]
  // A mention anywhere in the folder counts, also one in a preparing step. Names that are no
  // window, such as showWin, are collected too and matter only if WindowKeys has them.
  const compared = new Set([...sourcesIn('.').matchAll(/WinMgr\.(\w+)/g)].map(([, name]) => name!))
  // Tests use names and declarations use paths, so names are turned into paths here. If two names
  // share a path, either will do.
  const known = Object.entries(WindowKeys).flatMap(([name, key]) => (compared.has(name) ? [key] : []))
  // The battle pattern needs a whole folder 'battle/': 'prefabs/win/user/battleDetailinfoWin' does
  // not match it and is excused only by its place in the list above.
  const missing = declared
    .map(([, key]) => key as WindowKey)
    .filter(key => !known.includes(key) && !unchanging.includes(key) && !ofBattles.test(key))
  // A new window fails here by its path until a test opens it or it joins the unchanging ones.
  expect(missing).toEqual([])
})
