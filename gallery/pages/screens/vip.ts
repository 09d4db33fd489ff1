/*
 * Builds the page of one VIP level inside the shared recharge window. The level is a constant that
 * picks the row of VipLevelConf, the names, the emblem and the pictures. On the left stand emblem,
 * name plate, arrows and the player's own level, all placed around sight; on the right a panel
 * lists the privileges and two groups of rewards. The privileges come from comparing the level
 * with the one below it, the weekly rewards from the quest that the level's row points to.
 */
import { section } from '#assets/prefabs/common/_frames'
import { color, commonButton, gold, panel, roundButton } from '#assets/prefabs/common/_look'
import itemTile from '#assets/prefabs/common/item'
import { JsonUtil } from '#common/JsonUtil'
import { StringUtils } from '#common/StringUtils'
import type { ItemPair } from '#common/tables'
import { words_ch } from '#common/words_ch'
import { label, layout, type Node, richText, sprite } from '#engine'
import { ItemComp } from '#ui/tiles/ItemComp'
import { page } from '../../page'
import { rechargeWin, sight } from './recharge'

/**
 * Counts from 1, while the rows of VipLevelConf count from 0, so this level's row is at level - 1.
 * The page needs at least level 2, because privilegeList() also reads the row below.
 */
const level = 6
/**
 * Gives up the typed keys so that texts can be looked up by names put together at run time, such
 * as vip6 or vip_CoinBonus. A key that doesn't exist is then no longer a compile error.
 */
const words = words_ch as unknown as Record<string, string>
const nameOf = (at: number) => words[`vip${at}`]!

/** What a level adds, in this order, with the sign of its line. */
const privileges = {
  CoinBonus: 'kit/glyph_coins',
  FreeSpeakerTimes: 'kit/glyph_megaphone',
  SignInBonus: 'kit/glyph_calendar',
  SkinReturnBonus: 'kit/glyph_ample-dress',
  BuildCardReturnBonus: 'kit/glyph_poker-hand',
  HeroReturnBonus: 'kit/glyph_spartan-helmet',
  FriendLimit: 'kit/glyph_three-friends',
  BlackListLimit: 'kit/glyph_padlock',
  FreeRecruitSpiritTimes: 'kit/glyph_angel-wings',
  FreeChangeHandCardTimes: 'kit/glyph_card-draw',
}

/**
 * The index sets the background, the printed number and the height at once. Index 0 gets the
 * highlighted row and the number 1; each further line sits 67 lower, so index 3 is at 247 - 201 =
 * 46. Nine lines fit into the panel of 700, the last one at -289.
 */
function line(text: string, picture: string, i: number): Node {
  return sprite(
    'vipUpgradeItem',
    { picture: i ? 'kit/row' : 'kit/row_ready', w: 508, h: 58, x: -264, y: 247 - i * 67 },
    sprite('sign', { picture, w: 34, h: 34, x: -220 }),
    richText('rich', { text: `${i + 1}.${text}`, size: 19, anchorX: 0, x: -186 }),
  ).node
}

function privilegeList(): Node[] {
  const table = JsonUtil.get('user')!.VipLevelConf
  // For level 6 these are the rows at index 4 and 5.
  const [before, now] = [table[level - 2]!, table[level - 1]!]
  // The first line is always there and names the level below, so the lines after it need to tell
  // only what is new.
  const lines = [line(StringUtils.Format(words_ch.vip_defalt, nameOf(level - 1)), 'kit/glyph_laurel-crown', 0)]
  for (const [column, picture] of Object.entries(privileges)) {
    const value = now[column as keyof typeof privileges]
    // A privilege that is the same as one level below is left out, as the first line covers it.
    if (value === before[column as keyof typeof privileges]) continue
    // Takes its index from the lines made so far and not from the position in privileges, so the
    // numbers have no holes when columns are skipped. With one line present the next is index 1
    // and reads 2.
    lines.push(line(StringUtils.Format(words[`vip_${column}`]!, '#47e8a2', value), picture, lines.length))
  }
  return lines
}

/**
 * Used for the level's own goods and the weekly ones, which differ in background, height and
 * button. The button comes in through kids, so its position counts from the middle of this box.
 */
function rewards(name: string, title: string, goods: ItemPair[], picture: string, y: number, ...kids: Node[]): Node {
  const tiles = goods.map(({ Id, Count }) => {
    const tile = itemTile()
    // Assigning item on the component gives the tile its goods, with the table's Id and Count
    // turned into the field names the component uses.
    Object.assign(tile.need(ItemComp), { item: { item_id: Id, count: Count } })
    return tile
  })
  return sprite(
    name,
    { picture, w: 500, h: 312, x: 268, y },
    section('titles', title, { x: -226, y: 124, w: 440 }),
    layout('ctrl', { gapX: 18, scale: 0.9, y: 28 }, ...tiles),
    ...kids,
  ).node
}

/** The player's own level, whatever page is open. */
function ownLevel(): Node {
  // The bar is drawn by hand: its width of 150 in a frame of 392 roughly matches 1240/3200, about
  // 39%. Neither follows from the other, so text and width have to be changed together.
  return sprite(
    'ownLevel',
    { picture: 'kit/tip', w: 432, h: 108, x: sight.x, y: -372 },
    label('lbVip', { text: words_ch.vip_levelinfo, size: 17, color: color.label, anchorX: 0, x: -196, y: 24 }),
    sprite('viplv', { picture: `vip/viplv/V${level}`, x: -82, y: 24 }),
    label('isActive', {
      text: StringUtils.Format(words_ch.vip_expiretime_prompt, '23天'),
      size: 16,
      color: color.good,
      anchorX: 0,
      x: -36,
      y: 24,
    }),
    sprite('vipProgress', { picture: 'kit/bar', w: 392, h: 22, y: -20 }),
    sprite('bar', { picture: 'kit/bar_gold', w: 150, h: 16, anchorX: 0, x: -193, y: -20 }),
    label('lbVipExp', { text: '1240/3200', size: 15, bold: true, outline: 2, y: -20 }),
    roundButton('guide', 'help', { w: 44, x: 180, y: 26 }),
  ).node
}

/** To the next level's page; the dot tells that something waits there. */
function arrow(name: string, way: -1 | 1, waits: boolean): Node {
  // way does both jobs: it moves the arrow 186 to the left or right of the emblem's middle and
  // turns the one picture by 90 degrees either way. The dot is shifted by the same sign, so it
  // sits on the outer side.
  const { node: made } = roundButton(name, 'plain-arrow', { w: 60, x: sight.x + way * 186, y: -190, angle: way * 90 })
  if (waits) made.addChild(sprite('warning', { picture: 'kit/dot', x: way * 22, y: 22 }).node)
  return made
}

function vip(): Node {
  const table = JsonUtil.get('user')!.VipLevelConf[level - 1]!
  // The weekly goods are not in the level's row; it holds only the id of a quest, and the Reward
  // of that quest is shown. The id has to be found in QuestConf, because the result is used
  // without a check.
  const week = JsonUtil.get('quest')!.QuestConf.find(quest => quest.QuestId === table.GiftQuestId)!
  const title = (text: string) => StringUtils.Format(text, nameOf(level))
  const emblem = sprite('vipIcon', { picture: `vip/emblem/${level}`, x: sight.x, y: sight.y - 8 })
  const plate = sprite(
    'plate',
    { picture: 'kit/title', w: 250, h: 56, x: sight.x, y: -190 },
    label('name', {
      text: nameOf(level),
      font: 'serif',
      bold: true,
      size: 32,
      gradient: gold,
      outline: 2.5,
      outlineColor: 0x140a1c,
    }),
  )
  const claim = commonButton('btnGet', { text: words_ch.btl_get, w: 240, h: 60, y: -98 }).node
  // The dot is a child of the button, so it keeps its place at the corner if the button is moved.
  claim.addChild(sprite('warning', { picture: 'kit/dot', x: 114, y: 24 }).node)
  const claimAll = commonButton('btnGet', { text: words_ch.btl_getAll, kind: 'second', w: 240, h: 60, y: -98 }).node
  const content = panel(
    'content',
    { w: 1088, h: 700, x: 232, y: -76 },
    section('titles', title(words_ch.vip_teqian), { x: -510, y: 306, w: 480 }),
    ...privilegeList(),
    rewards('compReward', title(words_ch.vip_zuanshureward), table.Reward!, 'vip/lit', 166, claim),
    rewards('compWeekReward', title(words_ch.vip_weekreward), week.Reward!, 'kit/well', -164, claimAll),
  )
  return rechargeWin(
    2,
    [sprite('clouds', { picture: 'bg/clouds_3', y: -500 })],
    emblem,
    plate,
    arrow('prevNode', -1, true),
    arrow('nextNode', 1, false),
    ownLevel(),
    content,
  )
}

export default [page('vip', vip)]
