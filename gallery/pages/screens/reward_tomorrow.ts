// Whoever comes back tomorrow gets a deck; after it the window shows the gods of the first days.

import { HeroDataMgr } from '#common/HeroDataMgr'
import { ItemDataMgr } from '#common/ItemDataMgr'
import { words_ch } from '#common/words_ch'
import { Button, label, layout, type Node, node, sprite } from '#engine'
import { QuestDataMgr } from '#features/quest/data/QuestDataMgr'
import { commonButton, letters, scrim, tileName, windowRoot } from '#ui/look/look'
import { page } from '../../page'
import { buildCard, lobby, ribbon } from '../../parts'

const quest = 372
/** The middle of the fan lies below the page. */
const fan = { y: -346, r: 440, step: 9, scale: 0.86 }

export function deckCards(): number[] {
  return QuestDataMgr.getQuestData(quest)!.Reward!.map(({ Id }) => ItemDataMgr.getItemDataById(Id)!.EffectId!)
}

function deckPage(): Node {
  const cards = deckCards().map((id, i, { length }) => {
    const turn = (i - (length - 1) / 2) * fan.step
    const angle = (turn * Math.PI) / 180
    const place = { x: Math.sin(angle) * fan.r, y: fan.y + Math.cos(angle) * fan.r }
    return buildCard(id, { ...place, angle: turn, scale: fan.scale })
  })
  const made = node(
    'deckPage',
    { w: 760, h: 480, y: 10 },
    sprite('glow', { picture: 'gifts/glow', w: 818, h: 538 }),
    sprite('ground', { picture: 'rewardTomorrow/deck' }),
    ...cards,
    sprite('clouds', { picture: 'rewardTomorrow/clouds', y: -132 }),
    ribbon(QuestDataMgr.getQuestData(quest)!.Name, { y: 236 }),
    label('deck', { text: words_ch.mrfl_deck_name, ...letters, outline: 4, size: 60, y: -118 }),
    label('when', { text: '明日登录，整套卡组归你', size: 22, bold: true, outline: 2, y: -172 }),
    sprite('look', { picture: 'kit/round_expand', w: 50, h: 50, x: 328, y: -186 }),
  )
  made.add(Button, { zoom: 1 })
  return made
}

/** The gods of whom one joins the player after seven days. */
function godsPage(): Node {
  const tiles = HeroDataMgr.heroJourney.map(({ HeroId }) => {
    const { Name, OriginSkin, Quality } = HeroDataMgr.getHeroCard(HeroId)!
    const size = { w: 186, h: 259 }
    return node(
      Name,
      size,
      sprite('god', { picture: `hero/${OriginSkin}`, ...size }),
      sprite('frame', { picture: `kit/quality_${Quality}`, ...size }),
      Object.assign(tileName('name', { size: 26, y: -100 }), { text: Name }).node,
    )
  })
  const made = node(
    'godsPage',
    { w: 1240, h: 560, y: 50 },
    sprite('glow', { picture: 'gifts/glow', w: 1298, h: 618 }),
    sprite('ground', { picture: 'rewardTomorrow/gods' }),
    ribbon(words_ch.newbie_tab_2, { y: 276 }),
    layout('gods', { gapX: 12, y: 50 }, ...tiles),
    label('promise', { text: '选一位神灵，完成七日征程，永久相伴', ...letters, outline: 4, size: 38, y: -150 }),
  )
  made.add(Button, { zoom: 1 })
  return made
}

export function rewardTomorrow(shown: Node = deckPage()): Node {
  return windowRoot(
    'rewardTomorrow',
    { w: 1240, h: 720 },
    scrim(),
    shown,
    commonButton('btnGet', { text: words_ch.guidePrompt_finished, w: 300, h: 76, size: 30, y: -232 }),
  )
}

const shown = (window: Node) => node('screen', { w: 1600, h: 900 }, lobby(), window)

export default [
  page('reward_tomorrow', () => shown(rewardTomorrow())),
  page('reward_tomorrow_gods', () => shown(rewardTomorrow(godsPage()))),
]
