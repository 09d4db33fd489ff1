/*
 * Builds a window of two pages, a fanned deck and a row of gods, with one button for both.
 * deckPage() and godsPage() return their root along with the labels whose text changes;
 * RewardTomorrowWn writes these and shows one page at a time. The order of the pages counts: the
 * first opens the deck's introduction on a click, the second the gods' journey.
 */
import { HeroDataMgr } from '#common/tables/HeroDataMgr'
import { words_ch } from '#common/texts/words_ch'
import { Button, label, layout, type Node, node, Opacity, sprite } from '#engine'
import { commonButton, letters, ribbon, scrim, tileName, windowRoot } from '#ui/look/look'
import { createBuildcard } from '#ui/prefabs/widgetFactories'
import { BuildCardComp } from '#ui/tiles/cards/BuildCardComp'
import { deckOfTomorrow, RewardTomorrowWn } from './RewardTomorrowWn'

/** The middle of the fan lies below the page. */
const fan = { y: -346, r: 440, step: 9, scale: 0.86 }
const tile = { w: 186, h: 259 }

/**
 * Puts a card on a circle round the middle of the fan and tilts it by the same angle. It is passed
 * straight to map(), so the third parameter is the whole array, of which only the length is used.
 */
function fanned(cardId: number, i: number, { length }: readonly number[]): Node | null {
  const card = createBuildcard()
  if (!card) return null
  Object.assign(card.need(BuildCardComp), { showOwnstatu: false, enableTip: false, cardId, seenAt: fan.scale })
  // Spreads the cards evenly about the upright: five cards get -18, -9, 0, 9 and 18 degrees, four
  // get -13.5, -4.5, 4.5 and 13.5.
  const turn = (i - (length - 1) / 2) * fan.step
  // Math.sin and Math.cos want radians, while the node itself is given the turn in degrees.
  const angle = (turn * Math.PI) / 180
  // The angle is measured from straight up, hence sine for x. A card at 0 degrees lies at x 0, y
  // -346 + 440 = 94; one at 18 degrees at about x 136, y 72.
  const place = { x: Math.sin(angle) * fan.r, y: fan.y + Math.cos(angle) * fan.r }
  return Object.assign(card, place, { angle: turn, scale: fan.scale })
}

function paged(made: Node): Node {
  made.add(Button, { zoom: 1 })
  made.add(Opacity)
  return made
}

/**
 * The cards are made once, while the window is built; later redraws change only the labels
 * returned here.
 */
function deckPage() {
  const name = ribbon('name', { y: 236 })
  const when = label('when', { size: 22, bold: true, outline: 2, y: -172 })
  const root = paged(
    node(
      'deckPage',
      { w: 760, h: 480, y: 10 },
      sprite('glow', { picture: 'gifts/glow', w: 818, h: 538 }),
      sprite('ground', { picture: 'rewardTomorrow/deck' }),
      ...deckOfTomorrow().map(fanned),
      sprite('clouds', { picture: 'rewardTomorrow/clouds', y: -132 }),
      name.root,
      label('deck', { text: words_ch.mrfl_deck_name, ...letters, outline: 4, size: 60, y: -118 }),
      when,
      sprite('look', { picture: 'kit/round_expand', w: 50, h: 50, x: 328, y: -186 }),
    ),
  )
  return { root, heading: name.words, when }
}

/**
 * Gives null instead of a tile when the hero has no card.
 */
function god({ HeroId }: { HeroId: number }): Node | null {
  const hero = HeroDataMgr.getHeroCard(HeroId)
  if (!hero) return null
  const name = tileName('name', { size: 26, y: -100 })
  name.text = hero.Name
  return node(
    hero.Name,
    tile,
    sprite('god', { picture: `hero/${hero.OriginSkin}`, ...tile }),
    sprite('frame', { picture: `kit/quality_${hero.Quality}`, ...tile }),
    name,
  )
}

/** The gods of whom one joins the player after seven days. */
function godsPage() {
  const promise = label('promise', { ...letters, outline: 4, size: 38, y: -150 })
  const root = paged(
    node(
      'godsPage',
      { w: 1240, h: 560, y: 50 },
      sprite('glow', { picture: 'gifts/glow', w: 1298, h: 618 }),
      sprite('ground', { picture: 'rewardTomorrow/gods' }),
      ribbon('name', { text: words_ch.newbie_tab_2, y: 276 }).root,
      layout('gods', { gapX: 12, y: 50 }, ...HeroDataMgr.heroJourney.map(god)),
      promise,
    ),
  )
  return { root, promise }
}

export default () => {
  const { root: deck, heading, when } = deckPage()
  const { root: gods, promise } = godsPage()
  // A tuple, so the compiler knows that pages[0] and pages[1] exist below.
  const pages = [deck, gods] as const
  const btnGet = commonButton('btnGet', { w: 300, h: 76, size: 30, y: -232 })
  const root = windowRoot('RewardTomorrowWin', { w: 1240, h: 720 }, scrim(), ...pages, btnGet)
  const window = root.add(RewardTomorrowWn, { btnGet, heading, when, promise, pages })
  btnGet.node.on('click', window.clickGet, window)
  pages[0].on('click', window.clickIntro, window)
  pages[1].on('click', window.clickHeroInfo, window)
  return root
}
