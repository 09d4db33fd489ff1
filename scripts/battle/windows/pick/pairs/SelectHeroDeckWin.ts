/*
 * Shows the brief and the spells of a hero and lists the decks he may go with, marking the one in
 * use. The caller hands over everything: the hero's own decks, the common ones and the id of the
 * deck in use. Nothing is returned to it, as a tap on a row closes the window and emits an event.
 * The hit points are optional, and without them the brief falls back on those of the table.
 */
import { showBrief } from '#battle/windows/pick/heroBrief'
import { HeroDataMgr } from '#common/tables/HeroDataMgr'
import type { Label, Node, RichText, Sprite } from '#engine'
import type { gamedef } from '#schema/messages'
import type { NumLabel } from '#ui/controls/labels/NumLabel'
import { describeSpell } from '#ui/describe/describeSpell'
import type { ListViewCtrl } from '#ui/lists/ListViewCtrl'
import { createPrefabNode } from '#ui/prefabs/createPrefabNode'
import type { RuntimeImg } from '#ui/runtime/RuntimeImg'
import { BaseWindow } from '#ui/windows/BaseWindow'
import { SelectHeroDeckItemComp } from './SelectHeroDeckItemComp'

type Decks = readonly gamedef.Deck[]

/** Another deck for the hero whom the player is about to choose. */
export class SelectHeroDeckWin extends BaseWindow {
  override hideBanner = true
  override openingSound = ''
  heroHeadImg!: RuntimeImg
  heroBorderNode!: Node
  strengthSp!: Sprite
  strengthNumLabel!: NumLabel
  intellectSp!: Sprite
  intellectNumLabel!: NumLabel
  speedSp!: Sprite
  speedNumLabel!: NumLabel
  lb_atk!: Label
  lb_hp!: Label
  lb_heroName!: Label
  spellDescText!: RichText
  ctrl!: ListViewCtrl

  override show(
    heroId: number,
    ownDecks: Decks,
    commonDecks: Decks | null,
    usedId: number,
    [hp]: [number?] = [],
  ): void {
    super.show()
    showBrief(this, this.lb_heroName, heroId, hp)
    const skills = HeroDataMgr.getHeroCard(heroId)?.SpellIds ?? []
    this.spellDescText.text = `${skills.map(id => describeSpell(id, null, '\n')).join('')}<br/>`
    const decks = [...ownDecks, ...(commonDecks ?? [])]
    const isUsed = ({ id }: gamedef.Deck) => id === Number(usedId)
    // The deck in use goes to the end and the others keep their order: own decks 5 and 6 and the
    // common 9, with 5 in use, are listed as 6, 9, 5.
    for (const deck of [...decks.filter(each => !isUsed(each)), ...decks.filter(isUsed)]) {
      const row = createPrefabNode('prefabs/win/battle/selectheroDeckItem')?.need(SelectHeroDeckItemComp)
      if (!row) return
      row.setData(deck)
      row.canUse = !isUsed(deck)
      this.ctrl.addItem(row.node)
    }
    this.ctrl.resizeContent()
  }
}

declare module '#ui/windows/WindowKeys' {
  interface WindowArgs {
    'prefabs/win/battle/selectheroDeckWin': [
      heroId: number,
      ownDecks: Decks,
      commonDecks: Decks | null,
      usedId: number,
      hp?: number,
    ]
  }
}
