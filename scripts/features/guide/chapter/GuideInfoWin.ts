/*
 * Introduces a battle of the tutorial: teacher, voice, picture and text, together with the state
 * of the tabs and prizes, all follow from one guideId. onLoad starts the idle loop of the start
 * animation, show fills in the content, and clickStart plays the entry, then closes the window and
 * announces the battle. Once isStarted is set, hovering, the prompt and further starts have no
 * effect.
 */
import { GuideConf } from '#common/tables/GuideConf'
import { AudioMgr } from '#core/AudioMgr'
import { GameCore } from '#core/GameCore'
import { UserDataMgr } from '#core/player/UserDataMgr'
import { type Label, label, Node, Skeleton } from '#engine'
import { color } from '#ui/look/look'
import type { RuntimeImg } from '#ui/runtime/RuntimeImg'
import type { RuntimeSpine } from '#ui/runtime/RuntimeSpine'
import { BaseWindow } from '#ui/windows/BaseWindow'
import { WinMgr } from '#ui/windows/WinMgr'
import { teacherOf } from './chapterInReserve'
import type { GuideTabItem } from './GuideTabItem'

const startPath = 'UI/xsgq/kstz'
/** He speaks in his new clothes. */
const voiceOfNezha = 10057001

/** What the next battle of the tutorial teaches, and the way into it. */
export class GuideInfoWin extends BaseWindow {
  override isEntrance = true
  override isFullScreen = true
  override hideBanner = true
  override openingSound = ''
  heroSpine!: RuntimeSpine
  tab_1!: GuideTabItem
  tab_2!: GuideTabItem
  tab_3!: GuideTabItem
  infoImg!: RuntimeImg
  lbtitle!: Label
  introNode!: Node
  prizes: { chapter: number; number: Label; tick: Node }[] = []
  startSpine!: RuntimeSpine
  skipNode!: Node
  /** Made when somebody taps beside the way into the battle. */
  private focus: Skeleton | null = null
  private isStarted = false

  override onLoad(): void {
    const { node } = this.startSpine
    this.idle()
    // On native builds the mouse listeners are left out, and the plain idle loop goes on.
    if (GameCore.isNative) return
    node.on('mouse-enter', () => this.idle('hover'), this)
    node.on('mouse-leave', () => this.idle(), this)
  }

  private idle(animation = 'animation'): void {
    // The entry animation leads to the callback in clickStart, so a mouse that moves on or off
    // must not replace it with a loop.
    if (!this.isStarted) this.startSpine.loadAndPlay(startPath, animation, true)
  }

  override show(guideId: number): void {
    super.show()
    this.skipNode.active = GameCore.isDebug
    for (const { guideId: id } of GuideConf.BattleGuideDatas) {
      // Finds the field by the id of the row, so each id in the table needs a tab of that number.
      // With guideId 2, tab 1 gets true and false, tab 2 false twice, tab 3 false and true.
      this[`tab_${id}` as 'tab_1'].setData(id, id < guideId, id > guideId)
    }
    for (const { chapter, number, tick } of this.prizes) {
      // Gold marks the prize of the present chapter, a tick those of earlier ones; later chapters
      // get neither.
      number.color = chapter === guideId ? color.gold : color.label
      tick.active = chapter < guideId
    }
    const row = GuideConf.getBattleGuideData(guideId)
    // For an id without a row the tabs and prizes are already set, but teacher, voice and text
    // stay untouched.
    if (!row) return
    const { selfHeroId, guideTitle, guideIntro } = row
    this.heroSpine.loadAndPlay(teacherOf(guideId), 'animation', true)
    // Hero 57 has a fixed voice, giving 10057001_start; for the others heroData names the voice.
    const voice = selfHeroId === 57 ? voiceOfNezha : UserDataMgr.heroData.getDubHeroId(selfHeroId)
    AudioMgr.inst.playDub(`${voice}_start`)
    this.infoImg.load(`guide/guideinfo_${guideId}`)
    this.lbtitle.text = guideTitle
    this.introNode.destroyChildren()
    for (const [i, text] of guideIntro.entries()) {
      // The story leads up to what is learned.
      const isLesson = i === guideIntro.length - 1
      const look = isLesson ? { size: 25, bold: true, color: color.gold } : { size: 21, color: color.text }
      // Lines go down in steps of 33, and the lesson lies 4 lower still: three texts stand at 0,
      // -33 and -70.
      this.introNode.addChild(label('labelItem', { text, ...look, anchorX: 0, y: (isLesson ? -4 : 0) - i * 33 }).node)
    }
  }

  clickStart(): void {
    // A second tap during the entry would play it again and could announce the battle twice.
    if (this.isStarted) return
    this.isStarted = true
    this.startSpine.loadAndPlay(startPath, 'enter', false, () => {
      this.handleClose()
      GameCore.emit(GameCore.INIT_BATTLE_GUIDE)
    })
  }

  showPrompt(): void {
    if (this.isStarted) return
    // Made at the first tap and kept, so later taps replay the same node instead of adding more.
    // Each plays animation2 once and then loops the other.
    this.focus ??= this.startSpine.node.addChild(new Node('focus')).add(Skeleton, { path: 'UI/ydts/ydts' })
    const { focus } = this
    focus.play('animation2', { done: () => focus.play('animation', { loop: true }) })
  }

  clickShowSetting(): void {
    WinMgr.showWin(WinMgr.SETTING)
  }

  clickSkip(): void {
    UserDataMgr.guideData.skipGuide()
  }
}

declare module '#ui/windows/WindowKeys' {
  interface WindowArgs {
    'prefabs/win/guide/guideInfoWin': Parameters<GuideInfoWin['show']>
  }
}
