/*
 * Builds the window with two plates, gods on the left and skins on the right, and binds their
 * clicks to its component. Both plates come from one helper, which sets a looping spine, a frame
 * and a title together.
 */
import { words_ch } from '#common/texts/words_ch'
import { type Node, node, sprite } from '#engine'
import { collectionPlate } from '#features/collection/plate.pieces'
import { framed, fullScreen, middle } from '#ui/look/frames'
import { tileName } from '#ui/look/look'
import { RuntimeSpine } from '#ui/runtime/RuntimeSpine'
import { BookWin } from './BookWin'

function book(name: string, text: string, skinId: number, x: number): Node {
  const title = tileName('title', { w: 400, size: 42, y: -256 })
  title.text = text
  const cover = { prefabPath: `skin/${skinId}`, prefabAnimateName: 'loop', prefabIsLoop: true }
  const art = node('art', { y: 44, scale: 0.9 }).add(RuntimeSpine, cover)
  const frame = sprite('frame', { picture: 'kit/quality_4', w: 378, h: 504, y: 44 })
  return collectionPlate(name, x, art, frame, title)
}

export default () => {
  const heroes = book('heroes', words_ch.hero_collection, 61, -280)
  const skins = book('skins', words_ch.skin_collection, 13, 280)
  const root = framed(fullScreen('bookWin', '收藏册', middle(node('books', {}, heroes, skins))), BookWin, {})
  // The component is there only once framed has made the root, so the clicks are bound afterwards,
  // with the window as the receiver of its methods.
  const window = root.need(BookWin)
  heroes.on('click', window.openHeroBooks, window)
  skins.on('click', window.openSkinBooks, window)
  return root
}
