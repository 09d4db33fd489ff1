// What players of one platform are welcomed with.

import { ChannelType } from '#common/GameEnum'
import { GameCore } from '#core/GameCore'
import { type Node, node } from '#engine'
import { WeGameRewardWin } from '#features/activity/platform/WeGameRewardWin'
import wegameWin from '#features/activity/platform/wegameWin.layout'
import { page } from '../../page'
import { lobby } from '../../parts'
import { sampleQuest } from '../../questParts'

function platformGift(): Node {
  // The platform and the quest are shared state, so both are set before the window is built and
  // shown. The platform stays changed afterwards for whatever is built later in the same session.
  GameCore.platform = ChannelType.wegame
  sampleQuest(330, 'claimable')
  const window = wegameWin()
  window.need(WeGameRewardWin).show()
  return node('screen', { w: 1600, h: 900 }, lobby(), window)
}

export default [page('platform_gift', platformGift)]
