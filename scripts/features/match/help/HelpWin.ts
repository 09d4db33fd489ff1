import { ModeDataMgr } from '#common/tables/ModeDataMgr'
import { Align, type Label, type Node } from '#engine'
import type { PageComp } from '#ui/lists/PageComp'
import { createRuntimeImg } from '#ui/prefabs/widgetFactories'
import { RuntimeImg } from '#ui/runtime/RuntimeImg'
import { BaseWindow } from '#ui/windows/BaseWindow'

interface Pages {
  count: number
  path: string
  /** Distance to the left edge; centred without one. */
  left?: number
  /** The first board says itself what it is about. */
  hasTitle?: true
}

const folder = 'popup/playInstructions'
const left = 193

function pagesOf(modeId: number): Pages {
  if (ModeDataMgr.isFactionBattle(modeId)) return { count: 2, path: `${folder}/bg_bossStudy` }
  if (ModeDataMgr.isZSZB(modeId)) return { count: 2, path: `${folder}/mode_zszb` }
  if (ModeDataMgr.isBest1V1(modeId)) return { count: 1, path: `${folder}/best1v1_ladder`, left }
  if (ModeDataMgr.isLadder2v2(modeId)) return { count: 1, path: `${folder}/2v2_ladder`, left }
  if (ModeDataMgr.isCaiquan(modeId)) return { count: 2, path: `${folder}/caiquan` }
  if (ModeDataMgr.is2v2(modeId)) return { count: 1, path: `${folder}/normal_2v2`, left }
  if (ModeDataMgr.is1v1(modeId)) return { count: 1, path: `${folder}/normal_1v1`, left }
  return { count: 1, path: `${folder}/pve_map_`, left, hasTitle: true }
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

  override show(modeId = 0): void {
    super.show()
    const pages = pagesOf(modeId)
    this.modeName.text = pages.hasTitle ? '' : (ModeDataMgr.getModeByid(modeId)?.Name ?? '')
    this.initPageView(pages)
  }

  private initPageView({ count, path, left }: Pages): void {
    this.prevNode.active = count > 1
    this.nextNode.active = count > 1
    this.pageComp.node.on('pageChanged', this.onPagechanged, this)
    this.pageComp.max = count
    for (let i = 0; i < count; i++) {
      const board = createRuntimeImg()
      if (!board) return
      this.imgContainer.addChild(board)
      board.need(RuntimeImg).load(`${path}${i}`)
      if (left !== undefined) board.add(Align, { left }).apply()
    }
    this.onPagechanged(this.pageComp.currentIndex)
  }

  private onPagechanged(page: number): void {
    for (const [i, board] of this.imgContainer.children.entries()) board.active = i === page
    this.modeName.node.active = page === 0
  }

  onNextClick(): void {
    this.pageComp.next()
  }

  onPreClick(): void {
    this.pageComp.prev()
  }
}

declare module '#ui/windows/WindowKeys' {
  interface WindowArgs {
    'prefabs/win/HelpWin': Parameters<HelpWin['show']>
  }
}
