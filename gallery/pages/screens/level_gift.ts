// A market street: each stall opens at a level, with a gift above and an offer below.

import { StringUtils } from '#common/StringUtils'
import { words_ch } from '#common/words_ch'
import { Button, label, type Node, node, sprite } from '#engine'
import { QuestDataMgr } from '#features/quest/data/QuestDataMgr'
import { ShopDataMgr } from '#features/shop/data/ShopDataMgr'
import { gameconf } from '#schema/messages'
import currencyBar from '#ui/look/currencyBar'
import { fullScreen, hold, listView } from '#ui/look/frames'
import { commonButton } from '#ui/look/look'
import { ItemComp } from '#ui/tiles/ItemComp'
import { PriceViewComp } from '#ui/tiles/PriceViewComp'
import priceview from '#ui/tiles/priceview.layout'
import { page } from '../../page'
import { onGround, signTab } from '../../parts'
import { type ClaimState, rewardTiles } from '../../questParts'

interface Stall {
  state: ClaimState | 'locked'
  isBought?: boolean
}
const stalls: Stall[] = [
  { state: 'claimed', isBought: true },
  { state: 'claimed' },
  { state: 'claimable' },
  { state: 'locked' },
  { state: 'locked' },
  { state: 'locked' },
  { state: 'locked' },
]
const size = { w: 276, h: 676, gap: 14 }

const offerOf = (level: number) =>
  ShopDataMgr.shopItems.find(row => row.ClientTags?.includes(16) && row.MinLevelReq === level)!

function stall(questId: number, { state, isBought = false }: Stall): Node {
  const level = QuestDataMgr.getQuestFirstCondition(questId)!.Count
  const { Price = 0, ItemPack = [], CurrencyType = 1 } = offerOf(level)
  const isLocked = state === 'locked'
  const ready = state === 'claimable'
  const isDone = state === 'claimed' && isBought
  const gift = rewardTiles(QuestDataMgr.getQuestData(questId)!.Reward!, 1.1, state === 'claimed')[0]!
  const offer = rewardTiles(ItemPack, 0.86)[0]!
  gift.children[0]!.need(ItemComp).isLock = offer.children[0]!.need(ItemComp).isLock = isLocked
  if (isBought) offer.children[0]!.need(ItemComp).isBuyed = true
  const price = priceview()
  Object.assign(price.need(PriceViewComp), { currencyType: CurrencyType, price: Math.round(Price / 2) })
  const buy = commonButton('buy', { kind: 'second', w: 196, h: 64, y: -252, active: !isBought }, price).node
  buy.need(Button).interactable = !isLocked
  const old = { size: 30, bold: true, outline: 2, x: 62, y: -158, active: !isBought }
  const oldColor = isLocked ? 0x397f57 : 0x73ffae
  return node(
    `level${level}`,
    size,
    ready && sprite('glow', { picture: 'gifts/glow', w: size.w + 40, h: 620, y: -26 }),
    sprite('itemBg', {
      picture: `popup/activity/levelGift/bg_db_0${ready ? 2 : 1}`,
      color: isLocked ? 0xa4a0c4 : 0xffffff,
    }),
    sprite(
      'sign',
      { picture: 'kit/title', w: 196, h: 50, y: 206 },
      label('lbTitle', {
        text: StringUtils.Format(words_ch.act_level_reward, level),
        font: 'serif',
        size: 25,
        bold: true,
        outline: 2,
        color: isLocked || isDone ? 0xfece70 : 0xffffff,
        y: 1,
      }),
    ),
    Object.assign(gift, { y: 104 }),
    ready && commonButton('get', { text: words_ch.btn_get, w: 196, h: 64, size: 27, y: -8 }),
    isLocked && label('incomplete', { text: words_ch.incomplete1, size: 23, bold: true, color: 0xb6b6b6, y: 10 }),
    Object.assign(offer, { x: isBought ? 0 : -46, y: -146 }),
    label('lbOragin', { text: '原价', ...old, size: 20, color: isLocked ? 0x7f7f7f : 0xffffff, y: -122 }),
    label('labOrgain', { text: String(Price), ...old, color: oldColor }),
    !isBought && sprite('gline', { picture: 'levelGift/strike', color: oldColor, w: 66, h: 3, x: 62, y: -158 }),
    buy,
    isLocked && sprite('lock', { picture: 'challenge/lock', scale: 0.86, y: -60 }),
    isDone && sprite('mask', { picture: 'levelGift/sold' }),
  )
}

function street(): Node {
  const list = listView('stalls', { w: 1584, h: size.h, x: 8, y: -62 }, { raw: 1 })
  list.initListCtrl(size.w, size.h, size.gap, 0)
  QuestDataMgr.getQuestIdsByType(gameconf.QuestType.QTExpLevel)!.forEach((id, i) => {
    list.addItem(stall(id, stalls[i]!))
  })
  list.resizeContent()
  return fullScreen(
    'quests',
    '任务',
    hold('both', list),
    signTab(words_ch.quest_name_1, 'sun', { w: 172, h: 58, x: -500, y: 406 }),
    signTab(words_ch.act_seven_tab3, 'present', { w: 172, h: 58, x: -320, y: 406 }, { chosen: true, dot: true }),
    signTab(words_ch.act_seven_tab4, 'poker-hand', { w: 172, h: 58, x: -140, y: 406 }),
    Object.assign(currencyBar(), { x: 784, y: 406 }),
  ).root
}

export default [page('level_gift', () => onGround('levelGift/street', street()))]
