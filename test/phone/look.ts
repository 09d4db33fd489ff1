// What every screen of a phone has to keep to.
import { expect, test } from 'vitest'
import type { Node } from '#engine'
import { endings } from './edges'
import { isWhole, isWithin, nameOf, scaleOf } from './places'
import { collisions, cutTexts, textsIn } from './texts'
import { areaOf, distance, isDoubled, isTappable } from './touches'

/** In pixels of the phone: the height of letters, the shorter side of what answers a finger, and how far it keeps from what does harm. */
const limits = { text: 11, number: 9, touch: 33, near: 4 }
type Kind = keyof typeof limits

const others: [place: RegExp, kind: Kind, limit: number, why: string][] = [
  [/buttonbar\/(cancel|confirm|endTurn)$/, 'touch', 39, 'they decide a move'],
  [/buffSelf$|buffArea$/, 'touch', 23, 'a tap on it only tells of it, and eight seats lie close'],
  [/spellAreaSelf\/spell$/, 'touch', 14, 'with those that were learned in battle they lie closer'],
  [/tabGroup\/tabs\/tab_#$/, 'touch', 30, 'eight of them stand below each other'],
  [/operateArea\/card$/, 'touch', 31, 'a full hand lies closer'],
  [/cardAttribute\/digits$/, 'number', 6.5, 'some cards are only a picture of what lies there'],
  [/body\/face\/name$/, 'text', 9, 'cards fly a little smaller'],
  [/equipAreaSelf\/\w+\/name$/, 'text', 9, 'the longest names have one line between the hero and the hand'],
  [/(player|selectHeroItem)\/nickname$/, 'text', 9, 'the longest ones have one line beside the level'],
  [/heroSkinInfoItem\/(moving\/words|ribbon\/name)$/, 'text', 9, 'at the sides of a ring the tiles are smaller'],
  [/track\/handle$/, 'touch', 0, 'a finger moves the list itself'],
  [/links\/\w+$|\/links$/, 'touch', 0, 'links within a text are as high as its lines'],
  [/cards\/buildcardview$/, 'touch', 26, 'a tap on one of eight cards in a row only tells of it'],
  [/equipAreaSelf\/\w+$/, 'touch', 27, 'three lie above one another beside the hand'],
  [/tile\/slot\/item$/, 'touch', 28, 'a tap on one of four rewards below each other only tells of it'],
  [/cupLadderItem\/rewards/, 'touch', 16, 'a tap on one of three rewards in a row only tells of it'],
]
/** A tap on them takes something away, and nothing asks first. */
const harmful = /^(endTurn|giveUp|quit\w*|leave|delete|refuse|fill|buy\w*)$/

/** The worst of each place. */
const faults = new Map<string, { share: number; text: string }>()
const collided: string[] = []
const cut = new Set<string>()
const ended: string[] = []
/** As drawn these lie on each other, under a panel or hint, or on the edge of what they name, explain or count, or move past. */
const laid =
  /^(userInfoWin|RewardTomorrowWin): buildcardview\/over\/name .* on (deckPage\/)?buildcardview|^challengeWin: .* on versus| on (guide|guidePrompt|guidePromptDialog|jolt\/body)\/|: jolt\/body\/name .* on body\/face\/|: skin_#\/ribbon\/skinName .* on content\/skin_#\/|beyond (shieldItem|bag|art|sign)$|: heroSelf\/effect\/words .* on equipAreaSelf\//

function check(screen: string, node: string, kind: Kind, size: number, what: string): void {
  const limit = others.find(([place, of]) => of === kind && place.test(node))?.[2] ?? limits[kind]
  const place = `${kind}: ${screen} ${node}`
  const share = size / limit
  // Rounding is no fault.
  if (size > limit - 0.3 || share > (faults.get(place)?.share ?? 1)) return
  faults.set(place, { share, text: `${size.toFixed(1)} of ${limit} ${place} (${what})` })
}

/** Of many alike the first few stand for all. */
const maxNamed = 4

/** Looks at all that is shown in a tree; nobody has filled it when it is as drawn. */
export function look(screen: string, top: Node, asDrawn = false): void {
  for (const { kind, name, size, words } of textsIn(top)) check(screen, name, kind, size, words.slice(0, 12))
  for (const text of cutTexts(top)) cut.add(`${screen}: ${text}`)
  collided.push(...collisions(top).flatMap(what => (laid.test(`${screen}: ${what}`) ? [] : `${screen}: ${what}`)))
  ended.push(...endings(top).map(what => `${screen}: ${what}`))
  const seen = new Map<string, number>()
  const tapped: Node[] = []
  const visit = (node: Node) => {
    if (!node.shown) return
    const own = Math.min(node.width, node.height) * scaleOf(node)
    if (isTappable(node) && own > 1 && isWhole(node) && !(asDrawn && isDoubled(node))) {
      tapped.push(node)
      const name = nameOf(node)
      const alike = seen.get(name) ?? 0
      seen.set(name, alike + 1)
      const area = alike < maxNamed ? areaOf(node, limits.touch) : null
      // As drawn it may lie below another state.
      if (area && !(asDrawn && Math.min(...area) < own - 1)) {
        check(screen, name, 'touch', Math.min(...area), area.map(Math.round).join(' x '))
      }
    }
    node.children.forEach(visit)
  }
  visit(top)
  if (asDrawn) return
  for (const node of tapped.filter(({ name }) => harmful.test(name))) {
    for (const other of tapped) {
      if (isWithin(other, node) || isWithin(node, other)) continue
      check(screen, nameOf(node), 'near', distance(node, other), `to ${other.name}`)
    }
  }
}

/** After all that was looked at. */
export function judge(): void {
  test('larger letters find the room that they need', () => {
    expect(collided).toEqual([])
  })

  test('names and explanations are whole', () => {
    expect([...cut]).toEqual([])
  })

  test('clouds and grounds reach both edges of the longest phones', () => {
    expect(ended).toEqual([])
  })

  test('all is large enough', () => {
    const worst = [...faults.values()].sort((a, b) => a.share - b.share)
    expect(worst.map(({ text }) => text)).toEqual([])
  })
}
