import { counter } from '#assets/prefabs/common/_counter'
import currencyBar from '#assets/prefabs/common/_currencyBar'
import { fullScreen } from '#assets/prefabs/common/_frames'
import { color, commonButton, gold, well } from '#assets/prefabs/common/_look'
import { CardDataMgr } from '#common/CardDataMgr'
import { HeroDataMgr } from '#common/HeroDataMgr'
import { SpellDataMgr } from '#common/SpellDataMgr'
import { words_ch } from '#common/words_ch'
import { type Kid, label, layout, type Node, node, richText, sprite } from '#engine'
import { BuildCardComp } from '#ui/tiles/BuildCardComp'
import { createBuildcard } from '#ui/view/widgetFactories'
import { page } from '../../page'

const offers = [1050, 1024, 1016]
const selected = 1
const hero = 62
const deck = [1001, 1012, 1046, 1049, 1003]
const deckSize = 8
/** Of the offers' layout, whose gap is 172. */
const offerScale = 1.4

export function buildCard(cardId: number, selected = false): Node {
  const card = createBuildcard()!
  Object.assign(card.need(BuildCardComp), { showOwnstatu: false, selectedable: true, cardId, selected })
  return card
}

function offer(cardId: number, i: number): Kid {
  const row = CardDataMgr.GetBuildCardData(cardId)!
  const effect = SpellDataMgr.getSpellPromptData(CardDataMgr.getTmplDataBy(cardId)?.SpellId ?? 0)?.Desc ?? ''
  const chosen = i === selected
  return node(
    'offer',
    { x: (i - 1) * (154 + 172) * offerScale },
    sprite('beam', { picture: `arena/beam_${row.Quality}`, y: 128 }),
    sprite('stone', { picture: `arena/stone${chosen ? '_on' : ''}`, y: -134 }),
    richText('effect', { text: effect, size: 18, lineHeight: 27, maxWidth: 348, align: 'center', y: -145 }),
    node('card', { y: chosen ? 98 : 86, scale: offerScale * (chosen ? 1.06 : 1) }, buildCard(cardId, chosen)),
  )
}

function deckRow(): Kid[] {
  const god = HeroDataMgr.heroDataMap.get(hero)!
  const size = { w: 131, h: 182 }
  const slots = Array.from({ length: deckSize }, (_, i) => {
    const id = deck[i]
    if (id) return node('slot', { w: 131, h: 179 }, Object.assign(buildCard(id), { scale: 0.85 }))
    return sprite(
      'slot',
      { picture: 'arena/place', w: 131, h: 179 },
      i === deck.length && sprite('next', { picture: 'arena/next', w: 162, h: 210 }),
      label('number', {
        text: String(i + 1),
        font: 'serif',
        bold: true,
        size: 44,
        color: i === deck.length ? color.gold : 0x56648c,
      }),
    )
  })
  return [
    sprite('shelf', { picture: 'kit/floor', w: 2100, h: 240, y: -340 }),
    sprite(
      'hero',
      { picture: `hero/${hero}`, ...size, x: -710, y: -338 },
      sprite('frame', { picture: `kit/hero_${god.Quality}`, ...size }),
      label('name', { text: god.Name, font: 'serif', bold: true, size: 22, gradient: gold, outline: 3, y: -68 }),
    ),
    layout('deck', { gapX: 8, x: -72, y: -338 }, ...slots),
  ]
}

/** How the run stands for which the deck is built. */
function run(): Kid {
  return well(
    'run',
    { w: 270, h: 82, x: 640, y: -288 },
    sprite('cup', { picture: 'arena_cup/0', w: 76, h: 76, x: -88 }),
    richText('wins', { text: words_ch.arena_wincount_label.replace('{0}', '0'), size: 19, anchorX: 0, x: -36, y: 19 }),
    layout('lives', { gapX: 6, anchorX: 0, x: -40, y: -15 }, ...[1, 2, 3].map(() => life(true, 42))),
  )
}

export function life(left: boolean, size: number): Kid {
  return sprite('life', { picture: `popup/arena/bg_tiaozhanchishu_0${left ? 1 : 2}`, w: size, h: size })
}

function arena(): Node {
  const refreshItems = counter('refreshItems', 'item/10053', {})
  refreshItems.count.text = '1'
  const { root } = fullScreen(
    'arenaBuildWin',
    '竞技场',
    ...offers.map(offer),
    ...deckRow(),
    run(),
    commonButton('confirm', { text: '加入卡组', w: 270, h: 92, size: 34, x: 640, y: -382 }),
    sprite(
      'title',
      { picture: 'kit/ribbon', w: 480, h: 100, y: 312 },
      label('text', {
        text: words_ch.arena_selectcard,
        font: 'serif',
        bold: true,
        size: 33,
        gradient: gold,
        outline: 2.5,
        y: 16,
      }),
      label('prompt', { text: words_ch.arena_selectcard_prompt, size: 17, color: color.ice, y: -22 }),
    ),
    layout('counters', { gapX: 8, anchorX: 1, x: 784, y: 406 }, refreshItems.root, currencyBar()),
  )
  return node('page', { w: 1600, h: 900 }, sprite('bg', { picture: 'popup/bg_battle', w: 2000, h: 900 }), root)
}

export default [page('arena', arena)]
