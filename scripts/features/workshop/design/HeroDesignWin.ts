/*
 * Runs the window in which a god is designed, with one page for his values and one for each skill.
 * Skill pages are numbered from 0 like the skills themselves and the values have page -1, so the
 * tab of a page stands at page + 1. `show` hands the hero to both controllers, and `open` switches
 * between them and recolours the tabs and wires. The window closes itself once the design is
 * submitted, learnt either from the answer to the request or from the changed state.
 */
import { BannerItemType } from '#common/GameEnum'
import { GameStyles } from '#common/GameStyles'
import { StringUtils } from '#common/texts/StringUtils'
import { words_ch } from '#common/texts/words_ch'
import { GameCore } from '#core/GameCore'
import { escapeText, Label, type Node, Sprite } from '#engine'
import { ActivityWindow } from '#features/workshop/ActivityWindow'
import { isBegun } from '#features/workshop/data/LocalHeroDesign'
import { WorkShopDataMgr } from '#features/workshop/data/WorkShopDataMgr'
import type { HeroDesignSpellCtrl } from '#features/workshop/spell/HeroDesignSpellCtrl'
import { ProtoBufId } from '#network/ProtoBufId'
import { WebSocketMgr } from '#network/WebSocketMgr'
import type { cmsg } from '#schema/messages'
import { WinMgr } from '#ui/windows/WinMgr'
import type { HeroDesignAttriCtrl } from './HeroDesignAttriCtrl'

/** The page of the god's values, before those of his skills. */
const attributesPage = -1

/** Designs a god: his values first, then one or two skills. */
export class HeroDesignWin extends ActivityWindow {
  override isFullScreen = true
  override black = 'popup/bg/bg/spriteFrame'
  override banner_itemTypes = [BannerItemType.workshopScoreDesign, BannerItemType.workshopScoreVip]
  attriCtrl!: HeroDesignAttriCtrl
  spellCtrl!: HeroDesignSpellCtrl
  /** Of the values and of each skill. */
  tabs!: Node[]
  /** The wire to the tab of each skill; lit when the player has come that far. */
  lines!: Sprite[]
  private _heroId = 0
  private page = attributesPage

  override show(heroId: number): void {
    super.show()
    this.spellCtrl.node.on('submitted', this.onSubmitted, this)
    this._heroId = heroId
    // Hides the tabs of skills that do not exist. It goes before `attriCtrl.heroId`, which shows
    // the first skill's tab again if the values are complete; the other way round that tab would
    // be hidden.
    this.updateTabs()
    this.spellCtrl.heroId = heroId
    this.attriCtrl.heroId = heroId
    this.open(attributesPage)
    this.redrawOn(GameCore.WORKSHOP_CHANGED)
    this.redrawSoon()
  }

  /** Closes when there is nothing to design any more. The answer to what was handed in may be lost with the line. */
  protected override redraw(): void {
    // `heroIsSubmit` reads the server's record, so this also works when the answer itself never
    // came.
    if (WorkShopDataMgr.instance.heroIsSubmit(this._heroId)) this.handleClose()
  }

  private onSubmitted(): void {
    WebSocketMgr.instance.hearAnswer(ProtoBufId.CMSG_CRESPWORKSHOPSAVEHERODESIGNDATA, this.onSaved, this)
  }

  private onSaved({ error_code }: cmsg.CRespWorkshopSaveHeroDesignData): void {
    // After an error the window stays open, so the player can try again.
    if (!error_code) this.handleClose()
  }

  private updateTabs(): void {
    const { spells } = WorkShopDataMgr.instance.getDesignHeroData(this._heroId)
    this.lines.forEach((line, i) => {
      // Wire i belongs to tab i + 1, because tab 0 is that of the values. With one skill, tabs 0
      // and 1 are shown and tab 2 is hidden.
      line.node.active = i < spells.length
      this.tabs[i + 1]!.active = i < spells.length
    })
  }

  private open(page: number): void {
    this.page = page
    this.attriCtrl.node.active = page === attributesPage
    this.spellCtrl.node.active = page !== attributesPage
    this.tabs.forEach((tab, i) => {
      const isSelected = i === page + 1
      tab.need(Sprite).picture = isSelected ? 'kit/tab_selected' : 'kit/tab_off'
      tab.child('text')!.need(Label).color = isSelected ? GameStyles.color_white_pure : GameStyles.color_label_normal
    })
    this.lines.forEach((line, i) => {
      // On page 1 both wires 0 and 1 are gold; on the page of the values none is.
      line.picture = i <= page ? 'kit/bar_gold' : 'kit/bar'
    })
    if (page === attributesPage) this.spellCtrl.addSpellNode.active = false
    else this.spellCtrl.spellIndex = page
  }

  clickAttri(): void {
    this.open(attributesPage)
  }

  clickSpell(_event: unknown, index: number | string): void {
    // The button may give its index as text, while pages are compared as numbers.
    this.checkPoints(() => this.open(Number(index)))
  }

  clickPrev(): void {
    // From the second skill it goes to the first, and from the first to the values.
    if (this.page > 0) this.checkPoints(() => this.open(this.page - 1))
    else this.open(attributesPage)
  }

  clickAddSpell(): void {
    this.checkPoints(() => {
      this.open(1)
      // Counts the skills of the design, so it runs after the page of the new one has been opened.
      this.updateTabs()
    })
  }

  clickRemoveSpell(): void {
    // Taken now, because the player's answer may come later and must remove the skill he was asked
    // about.
    const { _heroId, page } = this
    const shop = WorkShopDataMgr.instance
    const spell = shop.getDesignHeroSpell(_heroId, page)
    const remove = () => {
      shop.removeDesignHeroSpell(_heroId, page)
      this.updateTabs()
      // Page 0 is right whichever skill went: if it was the first, the second has moved into its
      // place.
      this.open(0)
    }
    // A skill that has not been begun holds nothing to lose, so it goes without a question.
    if (!isBegun(spell)) remove()
    else {
      WinMgr.ask(
        StringUtils.Format(words_ch.workshop_remove_skill, escapeText(spell.name || words_ch.workshop_skills[page]!)),
        remove,
      )
    }
  }

  /** Points that are left are lost. */
  private checkPoints(goOn: () => void): void {
    const { pointRemain } = this.attriCtrl
    if (this.page !== attributesPage || !pointRemain) goOn()
    else {
      WinMgr.ask(StringUtils.Format(words_ch.herodesign_point_remain_prompt, pointRemain), goOn)
    }
  }
}

/**
 * Ties the window's path to the parameters of `show`, so a change there is checked wherever the
 * window's arguments are typed by this interface.
 */
declare module '#ui/windows/WindowKeys' {
  interface WindowArgs {
    'workshop/prefabs/heroDesignWin': Parameters<HeroDesignWin['show']>
  }
}
