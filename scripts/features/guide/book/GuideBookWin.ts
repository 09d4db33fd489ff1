/*
 * Shows numbered pictures a page at a time under chapter tabs. A tab change reaches open, which
 * stores the chapter, sizes the row of page marks and goes to page 1; the arrow handlers pass
 * through turnTo as well. turnTo derives the arrows, the mark and the picture from the stored
 * chapter and leaf, so the chapter has to be set before it runs.
 */
import { words_ch } from '#common/texts/words_ch'
import type { Node } from '#engine'
import { clamp } from '#engine'
import type { TabGroup } from '#ui/controls/choices/TabGroup'
import type { PageComp } from '#ui/lists/PageComp'
import type { RuntimeImg } from '#ui/runtime/RuntimeImg'
import { BaseWindow } from '#ui/windows/BaseWindow'

/**
 * Counts from 1: the values serve as indexes into guideImgCount, whose slot 0 is a filler, and as
 * the first number in the picture names.
 */
enum Chapter {
  BASE = 1,
  ATTACK,
  COMBO,
  SPELL,
  ATTRI,
}

/** Pages by chapter. */
export const guideImgCount = [0, 3, 1, 1, 1, 3]

/** Above each name stands a sign. */
const tab = (label: string, value: Chapter, glyph: string) => ({
  label: `\n${label}`,
  value,
  sign: `kit/glyph_${glyph}`,
})

/** The rules of the game, one idea on each page. */
export class GuideBookWin extends BaseWindow {
  override isFullScreen = true
  override black = 'popup/bg/bg/spriteFrame'
  override hideBanner = true
  tabGroup!: TabGroup
  prevNode!: Node
  nextNode!: Node
  img!: RuntimeImg
  pageComp!: PageComp
  private chapter = 0
  private leaf = 1

  override show(): void {
    super.show()
    this.pageComp.enableTouch = false
    this.tabGroup.node.on('onTabChanged', this.open, this)
    this.tabGroup.init([
      tab(words_ch.guideBook_tab_1, Chapter.BASE, 'rule-book'),
      tab(words_ch.guideBook_tab_2, Chapter.ATTACK, 'crossed-swords'),
      tab(words_ch.guideBook_tab_3, Chapter.COMBO, 'lightning-trio'),
      tab(words_ch.guideBook_tab_4, Chapter.SPELL, 'magic-swirl'),
      tab(words_ch.guideBook_tab_5, Chapter.ATTRI, 'upgrade'),
    ])
  }

  private get count(): number {
    return guideImgCount[this.chapter] ?? 0
  }

  private open(chapter: number): void {
    this.chapter = chapter
    this.pageComp.node.active = this.count > 1
    this.pageComp.max = this.count
    this.turnTo(1)
  }

  private turnTo(leaf: number): void {
    // Leaves count from 1, page marks from 0. In a chapter of 3 pages, leaf 3 hides the next arrow
    // and sets mark 2; in chapter 1 it loads guidebook/book_1_3.
    this.leaf = clamp(leaf, 1, this.count)
    this.prevNode.active = this.leaf > 1
    this.nextNode.active = this.leaf < this.count
    this.pageComp.setPageIndex(this.leaf - 1)
    this.img.load(`guidebook/book_${this.chapter}_${this.leaf}`, true)
  }

  clickPrev(): void {
    this.turnTo(this.leaf - 1)
  }

  clickNext(): void {
    this.turnTo(this.leaf + 1)
  }
}

declare module '#ui/windows/WindowKeys' {
  interface WindowArgs {
    'prefabs/win/guide/guideBookWin': Parameters<GuideBookWin['show']>
  }
}
