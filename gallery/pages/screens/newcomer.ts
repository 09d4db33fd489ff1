// The gods who join a new player on his first levels, each in a window of the temple.

import { HeroDataMgr } from '#common/HeroDataMgr'
import { SpellDataMgr } from '#common/SpellDataMgr'
import { words_ch } from '#common/words_ch'
import { Button, label, layout, type Node, node, sprite } from '#engine'
import { GuideOperateDialogView } from '#features/guide/GuideOperateDialogView'
import guideOperateDialogView from '#features/guide/guideOperateDialogView.layout'
import { QuestDataMgr } from '#features/quest/data/QuestDataMgr'
import { gameconf } from '#schema/messages'
import { fullScreen } from '#ui/look/frames'
import { color, commonButton, letters } from '#ui/look/look'
import { page } from '../../page'
import { onGround, signTab } from '../../parts'
import { type ClaimState, rewardTiles } from '../../questParts'

const heroIdBytaskId = [10, 19, 32, 43, 41]
const lights = [0xf2824a, 0x4cc494, 0x8e86f0, 0xf6bc4c, 0xe88a3a]
const size = { wide: 696, narrow: 200, h: 600, gap: 14, y: 28 }
const conditionOf = (questId: number) => QuestDataMgr.getQuestFirstCondition(questId)!

function keystone(questId: number, isLit: boolean): Node {
  const text = String(conditionOf(questId).Count)
  return sprite(
    'keystone',
    { picture: isLit ? 'newbie/keystone' : 'newbie/keystone_off', y: size.h / 2 - 16 },
    label('level', { text, font: 'serif', size: 32, bold: true, color: isLit ? 0xffe9a8 : 0xc4ccf4, y: 1 }),
  ).node
}

/** A god who waits, or who came already. */
function closedWindow(questId: number, heroId: number, x: number, state: ClaimState | 'locked'): Node {
  const { Name, Rarity } = HeroDataMgr.getHeroCard(heroId)!
  const isLocked = state === 'locked'
  const made = node(
    `level${conditionOf(questId).Count}`,
    { w: size.narrow, h: size.h, x, y: size.y },
    sprite('runtime', { picture: `newbie/${questId}`, color: isLocked ? 0x9690ac : 0xffffff }),
    isLocked && sprite('lock', { picture: 'challenge/lock', y: -70 }),
    Rarity === gameconf.HeroRarityType.HRTSuperRare && sprite('rareImg', { picture: 'newbie/icon_superare', y: -140 }),
    label('name', { text: Name, ...letters, size: 36, y: -188 }),
    label('condition', { text: conditionOf(questId).Desc!, size: 17.5, color: 0xc6d0f4, outline: 2, y: -242 }),
    keystone(questId, !isLocked),
  )
  made.add(Button)
  return made
}

function openWindow(questId: number, heroId: number, x: number): Node {
  const { Name, SpellIds = [] } = HeroDataMgr.getHeroCard(heroId)!
  const spells = SpellIds.map(id => SpellDataMgr.getSpellPromptData(id)!.Name)
  const left = 44 - size.wide / 2
  return node(
    'info',
    { w: size.wide, h: size.h, x, y: size.y },
    sprite('heroImg', { picture: `newbie/${questId}_selected` }),
    layout(
      'name',
      { gapX: 16, anchorX: 0, x: left, y: -74 },
      label('heroNameZhImg', { text: Name, ...letters, size: 56 }),
      sprite('rareNode', { picture: 'newbie/icon_superare' }),
    ),
    layout(
      'spells',
      { gapX: 10, anchorX: 0, x: left, y: -130 },
      ...spells.map(text =>
        sprite(text, { picture: 'kit/chip', w: 138, h: 40 }, label('text', { text, size: 20, color: color.text })),
      ),
    ),
    layout(
      'rewards',
      { gapX: 12, anchorX: 0, x: left, y: -206 },
      ...rewardTiles(QuestDataMgr.getQuestData(questId)!.Reward!, 0.86),
    ),
    label('condition', {
      text: conditionOf(questId).Desc!,
      size: 22,
      bold: true,
      outline: 2,
      color: color.good,
      x: 186,
      y: -154,
    }),
    commonButton('get', { text: words_ch.btl_get, w: 270, h: 80, size: 32, x: 186, y: -218 }),
    keystone(questId, true),
  )
}

function levels(chosen: number): Node[] {
  let x = -776
  return QuestDataMgr.getQuestIdsByType(gameconf.QuestType.QTJourneyLevelUp)!.flatMap((id, i) => {
    const w = i === chosen ? size.wide : size.narrow
    const middle = x + w / 2
    x += w + size.gap
    const light = sprite('light', {
      picture: 'newbie/light',
      w: w * 1.16,
      h: 178,
      color: lights[i]!,
      x: middle,
      y: -361,
    })
    if (i !== chosen)
      return [light.node, closedWindow(id, heroIdBytaskId[i]!, middle, i === chosen + 1 ? 'waiting' : 'locked')]
    const glow = sprite('glow', {
      picture: 'newbie/glow',
      w: w + 190,
      h: size.h + 118,
      color: 0xffa85a,
      x: middle,
      y: size.y,
    })
    return [glow.node, light.node, openWindow(id, heroIdBytaskId[i]!, middle)]
  })
}

function hint(): Node {
  const bubble = Object.assign(guideOperateDialogView(), { x: -675, y: -375 })
  bubble.need(GuideOperateDialogView).setData('guide_gotoFirstGame')
  return bubble
}

/** How far it is to the next god. */
const experience = (): Node =>
  node(
    'experience',
    { x: 596, y: -375 },
    label('caption', {
      text: '当前等级',
      size: 22,
      bold: true,
      outline: 2,
      color: color.gold,
      anchorX: 0,
      x: -180,
      y: 18,
    }),
    label('toNext', {
      text: '再升3级迎来太上老君',
      size: 19,
      outline: 2,
      color: color.text,
      anchorX: 1,
      x: 180,
      y: 18,
    }),
    sprite('bar', { picture: 'kit/bar', w: 360, h: 18, y: -14 }),
    sprite('fill', { picture: 'kit/bar_gold', w: 96, h: 12, anchorX: 0, x: -177, y: -14 }),
    label('level', { text: '3', ...letters, size: 62, x: -214, y: 0 }),
  )

const newcomer = (): Node =>
  fullScreen(
    'newcomer',
    words_ch.newbie_tab_1,
    ...levels(0),
    signTab(words_ch.newbie_tab_1, 'upgrade', { w: 184, h: 58, x: -440, y: 406 }, { chosen: true, dot: true }),
    signTab(words_ch.newbie_tab_2, 'star-swirl', { w: 184, h: 58, x: -248, y: 406 }),
    hint(),
    commonButton('match', { text: '前往匹配', kind: 'second', w: 240, h: 76, size: 28, x: 128, y: -375 }),
    experience(),
  ).root

export default [page('newcomer', () => onGround('popup/bg_newbie', newcomer()))]
