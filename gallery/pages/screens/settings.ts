import { type Node, node } from '#engine'
import { GameSettingWin } from '#features/profile/settings/GameSettingWin'
import gameSettingWin from '#features/profile/settings/gameSettingWin.layout'
import { page } from '../../page'
import { lobby } from '../../parts'

function settings(tab: number): Node {
  const window = gameSettingWin()
  const screen = node('screen', { w: 1600, h: 900 }, lobby(), window)
  window.need(GameSettingWin).show(tab)
  return screen
}

export default [
  page('settings', () => settings(1)),
  page('settings_game', () => settings(2)),
  page('settings_gift', () => settings(3)),
]
