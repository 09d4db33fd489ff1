import { GuideConf } from '#common/tables/GuideConf'
import { HeroDataMgr } from '#common/tables/HeroDataMgr'
import { AudioMgr } from '#core/AudioMgr'
import { GameCore } from '#core/GameCore'
import { UserDataMgr } from '#core/player/UserDataMgr'
import { type EditBox, type Node, Opacity, scenes, type Timer, tween } from '#engine'
import { ProtoBufId } from '#network/ProtoBufId'
import { WebSocketMgr } from '#network/WebSocketMgr'
import type { cmsg } from '#schema/messages'
import type { CommonBtn } from '#ui/controls/buttons/CommonBtn'
import { restUntilAnswered } from '#ui/controls/buttons/restUntilAnswered'
import type { RuntimeImg } from '#ui/runtime/RuntimeImg'
import type { RuntimeSpine } from '#ui/runtime/RuntimeSpine'
import { BaseWindow } from '#ui/windows/BaseWindow'
import { fittingName } from './nameRules'
import type { VideoPlayerCtrl } from './VideoPlayerCtrl'

/** The god whose head and sex every newcomer begins with. */
const firstGod = 24
/** Two taps within this time skip the film. */
const secondsForSecondTap = 0.5
/** So long a tap is answered with how to skip it. */
const secondsOfHint = 2.5
/** The film's last light goes, and the gods stand in it. */
const secondsToForm = 0.5
const gods = 'UI/chuangjue/chuangjue'
const call = 'UI/chuangjue/chuangjue_qr'

/** A newcomer sees how it all began, and gives himself a name. */
export class CreateroleWin extends BaseWindow {
  override isEntrance = true
  override isFullScreen = true
  override hideBanner = true
  override openingSound = ''
  nicknameEdit!: EditBox
  createBtn!: CommonBtn
  /** All that lies behind the film. */
  scenery!: Node
  /** The form with the name. */
  content!: Node
  /** All that goes when the name is taken. */
  uiContainer!: Opacity
  /** The gods; their light fills the screen when they have heard the name. */
  spineComp!: RuntimeSpine
  createSpine!: RuntimeSpine
  titleBgSpine!: RuntimeSpine
  spineMaskImg!: RuntimeImg
  ctrl!: VideoPlayerCtrl
  vedioContent!: Node
  skipHint!: Node
  private taps = 0
  private tapsEnd: Timer | null = null
  private hintEnd: Timer | null = null

  override onLoad(): void {
    super.onLoad()
    this.spineComp.loadAndPlay(gods, 'loop', true)
    this.createSpine.loadAndPlay(call, 'loop', true)
    this.titleBgSpine.loadAndPlay('UI/chuangjue/chuangjue_zi', 'animation', true)
  }

  override show(): void {
    super.show()
    this.spineMaskImg.load('guide/createrole_mask')
    WebSocketMgr.instance.on(ProtoBufId.CMSG_CRESPCOMPLETEUSERINFO, this.onAnswer, this)
    this.nicknameEdit.node.on('changed', this.onEditChanged, this)
    this.randomNameClick()
    this.startVideo()
  }

  // The film

  private startVideo(): void {
    AudioMgr.inst.pause()
    this.leadsOn = true
    this.content.active = false
    // Painted meanwhile, but not drawn: the window covers the scene's layer.
    this.scenery.layer = scenes.root.layer
    this.ctrl.node.on('complete', this.skip, this)
    this.ctrl.node.on('clicked', this.onVideoClicked, this)
    this.ctrl.playLocalVideo('guide/createrole_story')
  }

  private onVideoClicked(): void {
    this.tapsEnd?.stop()
    this.taps++
    if (this.taps > 1) this.skip()
    else {
      this.tapsEnd = this.after(secondsForSecondTap, () => {
        this.taps = 0
      })
      this.skipHint.active = true
      this.hintEnd?.stop()
      this.hintEnd = this.after(secondsOfHint, () => {
        this.skipHint.active = false
      })
    }
  }

  /** The back key passes over the film. */
  override goOn(): void {
    this.skip()
  }

  private skip(): void {
    if (this.content.active) return
    this.leadsOn = false
    this.content.active = true
    this.scenery.layer = 0
    this.ctrl.onClear()
    this.skipHint.active = false
    AudioMgr.inst.resume()
    const hide = () => {
      this.vedioContent.active = false
    }
    tween(this.vedioContent.need(Opacity)).to(secondsToForm, { value: 0 }).call(hide).start()
  }

  // The name

  randomNameClick(): void {
    this.nicknameEdit.suggest(GuideConf.getRandomName())
  }

  onEditChanged(): void {
    const { text } = this.nicknameEdit
    const name = fittingName(text)
    if (name !== text) this.nicknameEdit.text = name
  }

  createRole(): void {
    this.createBtn.interactable = false
    this.createSpine.loadAndPlay(call, 'animation', false, () => this.send(), false)
  }

  private send(): void {
    this.createSpine.loadAndPlay(call, 'loop', true)
    const god = HeroDataMgr.getHeroCard(firstGod)
    WebSocketMgr.instance.ReqCompleteUserInfo(
      this.nicknameEdit.text,
      god?.Gender ?? 0,
      god?.AvatarHeadId ?? 0,
      GameCore.globalData.DefaultAvatarBorderItem[0] ?? 0,
    )
    this.createBtn.interactable = true
    restUntilAnswered(this.createBtn.node)
  }

  private onAnswer({ error_code }: cmsg.CRespCompleteUserInfo): void {
    if (error_code) return
    GameCore.nativeAPI.createRole?.()
    this.createBtn.interactable = false
    AudioMgr.inst.pause()
    AudioMgr.inst.playUIEffect('createrole_finish')
    tween(this.uiContainer).to(0.3, { value: 0 }).start()
    const begin = () => {
      this.handleClose()
      UserDataMgr.guideData.activateGuide()
      AudioMgr.inst.resume()
    }
    this.spineComp.loadAndPlay(gods, 'animation', false, begin, false)
  }

  override onDestroy(): void {
    AudioMgr.inst.stopEffect()
    super.onDestroy()
  }
}

declare module '#ui/windows/WindowKeys' {
  interface WindowArgs {
    'prefabs/win/createrole/createroleWin': Parameters<CreateroleWin['show']>
  }
}
