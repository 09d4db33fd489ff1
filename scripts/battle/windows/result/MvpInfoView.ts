/*
 * Fills in five battle figures and up to three title pictures on nodes that the layout hands over.
 * setData finds its labels by walking the tree below mvpInfo, parents before children, so the
 * order of the nodes decides where each figure lands. Until it gets a result, the layout's own
 * texts stay.
 */
import { AudioMgr } from '#core/AudioMgr'
import { Component, Label, type Node } from '#engine'
import { type cmsg, gameconf } from '#schema/messages'
import { RuntimeImg } from '#ui/runtime/RuntimeImg'

const { GSDTKillEnemy, GSDTDamage, GSDTAddHp, GSDTPKWin, GSDTMaxDamage } = gameconf.GameStatisticsDataType

export type GameResult = cmsg.CNotifyGameOver.Result

/** What a player did in a battle, and the titles that it earned him. */
export class MvpInfoView extends Component {
  /** Captions and values in turn. */
  mvpInfo!: Node
  mvpSpLayout!: Node

  setData(result: GameResult | null): void {
    if (!result) return
    const values = [GSDTKillEnemy, GSDTDamage, GSDTAddHp, GSDTPKWin, GSDTMaxDamage]
    const labels = labelsBelow(this.mvpInfo)
    for (const [i, kind] of values.entries()) {
      // Odd places hold the values: figure 0 goes to label 1, figure 2 to label 5.
      const label = labels[2 * i + 1]
      if (label) label.text = String(Number(result.statistics_datas[kind]) || 0)
    }
    for (const [i, title] of result.game_title.slice(0, 3).entries()) {
      this.mvpSpLayout.children[i]?.get(RuntimeImg)?.load(`mvp/${title}`)
    }
  }

  override onDestroy(): void {
    AudioMgr.inst.stopEffect()
  }
}

const labelsBelow = (node: Node): Label[] => [
  ...(node.get(Label) ? [node.need(Label)] : []),
  ...node.children.flatMap(labelsBelow),
]
