/*
 * Opens a skin collection in a started lobby, taps two of its tiles and checks that
 * SELECT_SKIN_CHANGED carries their skin ids in the order of the taps.
 */
import { expect, test } from 'vitest'
import { GameCore } from '#core/GameCore'
import { scenes } from '#engine'
import { startLobby } from '#test/battles/scenes'
import { createPrefabNode } from '#ui/prefabs/createPrefabNode'
import { WinMgr } from '#ui/windows/WinMgr'
import { CollectionView } from './CollectionView'

test('the collections of a skin: one tile is chosen at a time, and the window around it hears which', async () => {
  const skins = [10052002, 10001002]
  const { world } = await startLobby({
    user: { user_id: 7, level: 30, guide_step: 9999 },
    skins: [{ skin_id: skins[0]! }],
  })
  world.advance(1)
  WinMgr.clear()
  const view = scenes.root
    .addChild(createPrefabNode('prefabs/win/illustratedbook/collectionView')!)
    .need(CollectionView)
  view.skinId = skins[1]!
  // The user was given one skin of this collection, which has three: hence 1/3.
  expect(world.texts('collectionView')).toEqual(expect.arrayContaining(['行者无疆', '收藏皮肤 1/3']))
  const heard: number[] = []
  GameCore.on(GameCore.SELECT_SKIN_CHANGED, id => heard.push(id), view)
  const tiles = scenes.root.find('heroes')!
  // The first collectionHero found leads up to its parent, whose children are the tiles; the touch
  // goes to the skin inside each.
  for (const index of [0, 1]) world.tap(tiles.find('collectionHero')!.parent!.children[index]!.find('heroSkin')!)
  expect(heard).toEqual(skins)
})
