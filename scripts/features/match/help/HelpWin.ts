/*
 * Shows the rules of a mode as pictures that can be paged through. The mode picks a set of pages,
 * the boards are created from it, and a shared board also gets its signs and words written on it.
 * The arrows only move pageComp; its 'pageChanged' event then decides which board is visible, so
 * the dots and the boards keep to one page number.
 */
import { ModeDataMgr } from '#common/tables/ModeDataMgr'
import { words_ch } from '#common/texts/words_ch'
import { Align, type Label, type Node, type Sprite } from '#engine'
import type { PageComp } from '#ui/lists/PageComp'
import { createRuntimeImg } from '#ui/prefabs/widgetFactories'
import { RuntimeImg } from '#ui/runtime/RuntimeImg'
import { BaseWindow } from '#ui/windows/BaseWindow'

interface Pages {
  count: number
  /**
   * The page number is added to it, counted from 0: two pages of ".../caiquan" load caiquan0 and
   * caiquan1.
   */
  path: string
  /** Distance to the left edge; centred without one. */
  left?: number
  /** What the board that many modes share says. */
  steps?: Steps
}

interface Steps {
  signs: readonly string[]
  /** A headline and a line for each sign. */
  words: readonly string[]
}

const alone: Steps = { signs: ['spartan-helmet', 'crossed-swords', 'laurels-trophy'], words: words_ch.help_alone }
const pairs: Steps = { signs: ['duality', 'crossed-swords', 'laurels-trophy'], words: words_ch.help_pairs }
const adventure: Steps = {
  signs: ['compass', 'crossed-swords', 'open-treasure-chest'],
  words: words_ch.help_adventure,
}

/** Its map asks for help without naming a mode. */
const adventureMode = 9
const folder = 'popup/playInstructions'
/**
 * The margin beside a board of 960 in the window of 1346: (1346 - 960) / 2. It has to change
 * together with the size in the layout.
 */
const singlePageX = 193

/**
 * The first check that holds wins, so a mode with boards of its own must be asked for before the
 * general 2v2 and 1v1 checks.
 */
function pagesOf(modeId: number): Pages {
  if (ModeDataMgr.isFactionBattle(modeId)) return { count: 2, path: `${folder}/bg_bossStudy` }
  if (ModeDataMgr.isZSZB(modeId)) return { count: 2, path: `${folder}/mode_zszb` }
  if (ModeDataMgr.isBest1V1(modeId)) return { count: 1, path: `${folder}/best1v1_ladder`, left: singlePageX }
  if (ModeDataMgr.isLadder2v2(modeId)) return { count: 1, path: `${folder}/2v2_ladder`, left: singlePageX }
  if (ModeDataMgr.isCaiquan(modeId)) return { count: 2, path: `${folder}/caiquan` }
  // Whatever is neither 2v2 nor 1v1 gets the words of the adventure, an unknown mode too.
  const steps = ModeDataMgr.is2v2(modeId) ? pairs : ModeDataMgr.is1v1(modeId) ? alone : adventure
  return { count: 1, path: `${folder}/pve_map_`, left: singlePageX, steps }
}

/** A step on the shared board. */
export interface StepView {
  sign: Sprite
  headline: Label
  text: Label
}

/** The rules of a mode, on one or two boards. */
export class HelpWin extends BaseWindow {
  override hideBanner = true
  btnClose!: Node
  prevNode!: Node
  nextNode!: Node
  pageComp!: PageComp
  imgContainer!: Node
  modeName!: Label
  steps!: StepView[]

  override show(modeId = adventureMode): void {
    super.show()
    const pages = pagesOf(modeId)
    // A mode without a row leaves the heading empty.
    this.modeName.text = ModeDataMgr.getModeByid(modeId)?.Name ?? ''
    this.initPageView(pages)
    if (pages.steps) this.write(pages.steps)
  }

  private write({ signs, words }: Steps): void {
    for (const [i, { sign, headline, text }] of this.steps.entries()) {
      // Step 1 takes the second sign with words[2] as headline and words[3] as text. Missing words
      // become empty, so nothing from the layout shows through.
      sign.picture = `kit/glyph_${signs[i]}`
      headline.text = words[2 * i] ?? ''
      text.text = words[2 * i + 1] ?? ''
    }
  }

  private initPageView({ count, path, left }: Pages): void {
    // A single page needs no arrows.
    this.prevNode.active = count > 1
    this.nextNode.active = count > 1
    this.pageComp.node.on('pageChanged', this.onPagechanged, this)
    this.pageComp.max = count
    for (let i = 0; i < count; i++) {
      const board = createRuntimeImg()
      if (!board) return
      // Boards are added in the order of their pages, because onPagechanged compares a board's
      // place among the children with the page number. Another child in this container would upset
      // that.
      this.imgContainer.addChild(board)
      board.need(RuntimeImg).load(`${path}${i}`)
      // Compared with undefined, as 0 would be a real distance.
      if (left !== undefined) board.add(Align, { left }).apply()
    }
    // Called by hand for the first page, so that the right board shows before anyone has turned a
    // page.
    this.onPagechanged(this.pageComp.currentIndex)
  }

  private onPagechanged(page: number): void {
    for (const [i, board] of this.imgContainer.children.entries()) board.active = i === page
    // The name heads the first page only.
    this.modeName.node.active = page === 0
  }

  onNextClick(): void {
    // From the last page this leads back to the first.
    this.pageComp.next()
  }

  onPreClick(): void {
    this.pageComp.prev()
  }
}

/**
 * Takes the window's arguments from show itself, so callers are checked against its signature.
 */
declare module '#ui/windows/WindowKeys' {
  interface WindowArgs {
    'prefabs/win/HelpWin': Parameters<HelpWin['show']>
  }
}
