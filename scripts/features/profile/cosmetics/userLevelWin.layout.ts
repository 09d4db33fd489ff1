// The player stands in the mirror as others see him, and tries on what lies beside it.
import { type Fields, label, node, sprite, type Type } from '#engine'
import { framed, listView, tabStrip, titledDialog } from '#ui/look/frames'
import { color, commonButton, tileName } from '#ui/look/look'
import { AvatarView } from './AvatarView'
import { GameBorderView } from './GameBorderView'
import { borderedHero, look, ringedHead, spoken } from './look.pieces'
import type { ShelfView } from './ShelfView'
import { shelfItem } from './shelfItem.pieces'
import { UserLevelWin } from './UserLevelWin'

/** The middle of the shelf. */
const shelfX = 252

/**
 * Builds the reflection and hands back its node apart from the rest. The default export puts the
 * node in the window and spreads the other keys into the fields of UserLevelWin, so a key added to
 * this result becomes a field there as well.
 */
function mirror() {
  const { head, ring } = ringedHead(136, { x: -142, y: 236 })
  const { hero, border } = borderedHero(280, 390, { y: -84 })
  const bubble = spoken(282, 86, '今晚谁来一局？', { x: 84, y: 268 })
  const playerName = tileName('name', { w: 280, size: 34, y: -316 })
  const light = sprite('light', { picture: 'fx/glow', color: 0xffd070, light: true, w: 360, h: 360, x: -142, y: 236 })
  const parts = [hero, border, light, head, ring, bubble, playerName]
  const root = sprite('mirror', { picture: 'profile/mirror', x: -480, y: -8 }, ...parts).node
  return { root, mirror: look(root, { head, ring, hero, border, bubble }), playerName }
}

/** Everything of a kind, and below it what is known of the chosen thing. */
function shelf<View extends ShelfView>(name: string, View: Type<View>) {
  // Exactly three columns, since the width is three times that of one item.
  const ctrl = listView(
    'list',
    { w: shelfItem.w * 3, h: 464, x: shelfX, y: 44 },
    { itemWidth: shelfItem.w, itemHeight: shelfItem.h },
  )
  // With anchorX 0 the text starts at x. The well is 908 wide, so -424 lies 30 inside its left
  // edge at -454.
  const line = (name: string, tint: number, y: number) => label(name, { size: 18, color: tint, anchorX: 0, x: -424, y })
  const itemName = tileName('name', { w: 560, size: 30, align: 'left', anchorX: 0, x: -424, y: 46 })
  const desc = line('desc', color.text, 8)
  const source = line('source', 0xa2afc8, -22)
  const until = line('until', color.gold, -52)
  const use = commonButton('use', { text: '使用', w: 230, h: 76, x: 306 })
  const details = node('details', {}, itemName, desc, source, until, use)
  const well = sprite('well', { picture: 'kit/well', w: 908, h: 168, x: shelfX, y: -290 }, details)
  // Typed with the fields that both kinds of shelf share, so the compiler notices when one is left
  // out here. The cast in the return takes over for the subclass: a field that only one View
  // declares would have to be added by hand, without a warning.
  const parts: Fields<ShelfView> = { ctrl, details, itemName, desc, source, until, use }
  return { view: node(name, {}, ctrl, well).add(View, parts as Fields<View>), use: use.node }
}

export default () => {
  const { root: glass, ...reflected } = mirror()
  const tabGroup = tabStrip('tabs', { w: 220, h: 58, across: true, x: -98, y: 351 })
  const avatars = shelf('avatarView', AvatarView)
  const borders = shelf('gameBorderView', GameBorderView)
  const parts = [glass, tabGroup, avatars.view, borders.view]
  const frame = titledDialog('userLevelWin', { title: '头像框', w: 1520, h: 800 }, ...parts)
  // The buttons are wired here and not in shelf, because only here is the concrete view known, and
  // with it the method to call. The last argument keeps the view as this.
  avatars.use.on('click', avatars.view.useAvatar, avatars.view)
  borders.use.on('click', borders.view.useGameBorder, borders.view)
  return framed(frame, UserLevelWin, {
    ...reflected,
    titleLabel: frame.title,
    tabGroup,
    avatarView: avatars.view,
    gameBorderView: borders.view,
  })
}
