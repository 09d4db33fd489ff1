// What several views show of a VIP level.
import { Label, type NodeProps, node, sprite } from '#engine'
import { listView, section } from '#ui/look/frames'
import { type ButtonKind, commonButton } from '#ui/look/look'
import { VipPrivilegesComp } from './VipPrivilegesComp'
import { VipRewardComp } from './VipRewardComp'

const glyphs = {
  all: 'laurel-crown',
  sticker: 'chat-bubble',
  CoinBonus: 'coins',
  FreeSpeakerTimes: 'megaphone',
  SignInBonus: 'calendar',
  SkinReturnBonus: 'ample-dress',
  BuildCardReturnBonus: 'poker-hand',
  HeroReturnBonus: 'spartan-helmet',
  FriendLimit: 'three-friends',
  BlackListLimit: 'padlock',
  FreeRecruitSpiritTimes: 'angel-wings',
  FreeChangeHandCardTimes: 'card-draw',
}

/** In small lines things have a sign like all else, in large ones their own picture. */
function signs(areLarge: boolean): Record<string, string> {
  const path = areLarge ? 'vip/perk_' : 'kit/glyph_'
  const all = Object.entries(glyphs).map(([name, glyph]) => [name, path + glyph])
  return Object.fromEntries(areLarge ? all : [...all, ['item', `${path}present`]])
}

/** A headline over lines that scroll; in more than one column they share the whole room. */
export function privilegeList(name: string, { w = 0, h = 0, ...props }: NodeProps, columns = 1): VipPrivilegesComp {
  const headline = section('titles', '', { x: -w / 2, y: h / 2 - 14, w })
  const gap = 8
  const tileWidth = columns > 1 ? (w - gap) / columns - gap : 0
  const grid = tileWidth ? { itemWidth: tileWidth, spacingx: gap } : {}
  const ctrl = listView('ctrl', { w, h: h - 50, y: -25 }, { spacingy: gap, ...grid })
  const titles = headline.node.getDeep(Label)!
  return node(name, { w, h, ...props }, headline, ctrl).add(VipPrivilegesComp, {
    ctrl,
    titles,
    signs: signs(columns > 1),
    tileWidth,
  })
}

interface RewardLook extends NodeProps {
  picture: string
  kind: ButtonKind
  /** The middles of the ground, of the tiles and of the button. */
  ground?: { x: number; y: number }
  grid: { x: number; y: number; w?: number }
  button: { x: number; y: number; w?: number }
}

/** Tiles over the button that claims them. */
export function rewardPanel(name: string, look: RewardLook) {
  const { picture, kind, ground = { x: 0, y: 0 }, grid, button, w = 0, h = 0, ...props } = look
  const headline = section('titles', '', { x: ground.x + 24 - w / 2, y: ground.y + h / 2 - 30, w: w - 60 })
  const ctrl = listView(
    'ctrl',
    { w: w - 16, h: 124, ...grid },
    { itemWidth: 107, itemHeight: 107, spacingx: 16, spacingy: 8, alginHorizonCenter: grid.x === button.x },
  )
  // Hardly a level has more than one row.
  ctrl.node.child('track')!.active = false
  const btnGet = commonButton('btnGet', { kind, w: 240, h: 60, ...button })
  const root = node(name, { w, h, ...props }, sprite('ground', { picture, w, h, ...ground }), headline, ctrl, btnGet)
  const made = root.add(VipRewardComp, { ctrl, titles: headline.node.getDeep(Label)!, btnGet })
  btnGet.node.on('click', made.onClickGetReward, made)
  return made
}
