/*
 * Shows one god with his story, the state of the player's design of him and the way into the
 * editor. show() fills in what stays fixed, then redraw() derives buttons and status from the
 * shared WorkShopDataMgr, at once and again on each WORKSHOP_CHANGED. drawPage() switches between
 * story and design without touching the status. Starting a new design only sends a request from
 * here; the editor is opened by WorkShopScene once the server agrees.
 */
import { HeroDataMgr } from '#common/tables/HeroDataMgr'
import { StringUtils } from '#common/texts/StringUtils'
import { words_ch } from '#common/texts/words_ch'
import { AudioMgr } from '#core/AudioMgr'
import { GameCore } from '#core/GameCore'
import { UserDataMgr } from '#core/player/UserDataMgr'
import { escapeText, type Label, type Node, type RichText, type Sprite } from '#engine'
import type { DesignValues } from '#features/workshop/card/DesignValues'
import { WorkShopConfMgr } from '#features/workshop/data/WorkShopConfMgr'
import { WorkShopDataMgr } from '#features/workshop/data/WorkShopDataMgr'
import { WebSocketMgr } from '#network/WebSocketMgr'
import { gamedef } from '#schema/messages'
import type { CommonBtn } from '#ui/controls/buttons/CommonBtn'
import type { RuntimeImg } from '#ui/runtime/RuntimeImg'
import { BaseWindow } from '#ui/windows/BaseWindow'
import { WinMgr } from '#ui/windows/WinMgr'

const { STATUS_SUBMITTED, STATUS_AUDIT_SUCCESS } = gamedef.UserWorkshopHeroDesignInfo.Status

/** A god who may be designed: his story, and the player's design of him. */
export class HeroDesignInfoWin extends BaseWindow {
  override updateCurrency = false
  override openingSound = ''
  heroImg!: RuntimeImg
  force!: Sprite
  heroName!: Label
  story!: RichText
  design!: Node
  values!: DesignValues
  spells!: RichText
  statusLabel!: Label
  startBtn!: CommonBtn
  previewBtn!: CommonBtn
  private _heroId = 0
  /**
   * False shows the story, true the design.
   */
  private _showPreview = false

  override show(heroId: number): void {
    super.show()
    this._heroId = heroId
    const hero = HeroDataMgr.getHeroCard(heroId)
    // Picture and story both follow the skin the player has for this god, not the bare hero id.
    const skinId = UserDataMgr.heroData.getHeroSkinId(heroId)
    this.heroImg.loadFullSkinById(skinId, true)
    this.force.picture = `base/baseui/force_${hero?.Force ?? 0}`
    this.heroName.text = hero?.Name ?? ''
    this.story.text = HeroDataMgr.getHeroSkinData(skinId)?.Story ?? ''
    AudioMgr.inst.playDub(`${UserDataMgr.heroData.getDubHeroId(heroId)}_start`, null, true)
    // The event covers later changes only, so the first drawing is asked for by hand.
    this.redrawOn(GameCore.WORKSHOP_CHANGED)
    this.redraw()
  }

  protected override redraw(): void {
    const shop = WorkShopDataMgr.instance
    const status = shop.getDesignHeroStatu(this._heroId)
    const isWaiting = status === STATUS_SUBMITTED
    const isApproved = status === STATUS_AUDIT_SUCCESS
    // Only a designer may press it, and only while the design is neither waiting nor approved.
    this.startBtn.interactable = !isWaiting && !isApproved && shop.isDesigner
    this.startBtn.labelstring = words_ch.herodesign_enter
    this.statusLabel.text = shop.isDesigner ? '' : words_ch.notDesigner
    // These texts overwrite the defaults set above, so the order counts: someone who is no
    // designer but has a submitted design reads that it is being examined.
    if (isWaiting) {
      this.startBtn.labelstring = words_ch.herodesign_submited
      this.statusLabel.text = words_ch.heroDesign_examing
    }
    if (isApproved) {
      this.startBtn.labelstring = words_ch.herodesign_admited
      this.statusLabel.text = words_ch.heroDesign_admit
    }
    // Only a submitted or approved design can be looked at from here.
    this.previewBtn.node.active = isWaiting || isApproved
    // Without its button nothing leads back to the story.
    this._showPreview &&= this.previewBtn.node.active
    this.drawPage()
  }

  private drawPage(): void {
    const { _heroId, _showPreview } = this
    this.previewBtn.labelstring = _showPreview ? words_ch.heroDesign_preview_label1 : words_ch.heroDesign_preview_label2
    this.story.node.active = !_showPreview
    this.design.active = _showPreview
    // The design is fetched and drawn only while its page is open.
    if (!_showPreview) return
    const shop = WorkShopDataMgr.instance
    const { hero_base_data, spells } = shop.getDesignHeroData(_heroId)
    this.values.show(hero_base_data)
    // The target is rich text, so a name is escaped first; otherwise a name holding tags would be
    // read as markup.
    this.spells.text = spells
      .map(spell =>
        StringUtils.Format(words_ch.heroinfo_spell_desc, escapeText(spell.name), shop.getSpellEcaDesc(spell)),
      )
      .join('')
  }

  clickPreview(): void {
    this._showPreview = !this._showPreview
    this.drawPage()
  }

  /**
   * Three ways: a design already begun opens at no further price; enough score asks for
   * confirmation; too little gives a message and closes the window. With a price of 100, a score
   * of 100 still suffices and 99 does not.
   */
  clickStart(): void {
    const shop = WorkShopDataMgr.instance
    const price = WorkShopConfMgr.heroDesignData?.DesignHeroNeedScore ?? 0
    if (shop.heroIsDesigning(this._heroId)) {
      WinMgr.showWin(WinMgr.HeroDesign, WinMgr.Hide, this._heroId)
      this.handleClose()
    } else if ((shop.baseInfo?.design_score ?? 0) >= price) {
      // Request and closing both sit in the callback handed to ask, so this branch by itself
      // neither sends nor closes anything.
      const start = () => {
        WebSocketMgr.instance.ReqWorkShopDesignHero(this._heroId)
        this.handleClose()
      }
      WinMgr.ask(StringUtils.Format(words_ch.herodesign_confirm, price), start)
    } else {
      GameCore.addActionInfo(words_ch.herodesign_score_notenough)
      this.handleClose()
    }
  }

  override onDestroy(): void {
    AudioMgr.inst.stopEffect()
    super.onDestroy()
  }
}

/**
 * The arguments are taken from show, so a changed signature is checked wherever this key is
 * opened; now it is a single number.
 */
declare module '#ui/windows/WindowKeys' {
  interface WindowArgs {
    'workshop/prefabs/heroDesignInfoWin': Parameters<HeroDesignInfoWin['show']>
  }
}
