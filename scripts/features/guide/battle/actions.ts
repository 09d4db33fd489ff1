/*
 * Changes the table for a single step of a lesson and then, in most cases, asks the scene to go
 * on. The functions take the GuideScene, read the cards of the current step from it and act on its
 * table; the battle maps tie them to step ids. The move to the next step comes at once, after a
 * delay, or from the callback of an effect, so it has to be the last thing that happens on a path.
 * Functions that never call next, such as guideSelfDrawCard, leave the step standing.
 */
import { CardComp } from '#battle/table/card/CardComp'
import { AudioMgr } from '#core/AudioMgr'
import { loop } from '#engine'
import { gameconf, logicmsg } from '#schema/messages'
import { playOnce } from '#ui/runtime/playOnce'
import { WinMgr } from '#ui/windows/WinMgr'
import type { GuideScene } from './GuideScene'

// What the scripts of the three battles are made of. Each action goes on to the next step, unless a tap does.

const { DTSpell } = gameconf.DamageType
const staffCard = 134
/** The enemy never takes so long. */
const enemySeconds = 10
/** The card that a judgement turns up: a red nine. */
const judgedCard = 162

export const guideWaitAndNext = (scene: GuideScene) => scene.next(0.5)

// The hand

export const guideCardHighlightEnable = ({ table }: GuideScene) => table.highlight(true)
export function guideCardHighlightDisable(scene: GuideScene): void {
  scene.table.highlight(false)
  scene.next()
}
export const guideBuildCardHighlightEnable = ({ table }: GuideScene) => table.highlight(true, true)
export function guideBuildCardHighlightDisable(scene: GuideScene): void {
  scene.table.highlight(false)
  guideWaitAndNext(scene)
}

export const guideSelfDrawCard = ({ table, stepCards }: GuideScene) => table.dealOwn(stepCards)
/**
 * Under ends nothing else moves the lesson on, so this variant adds the next that
 * guideSelfDrawCard lacks.
 */
export function guideSelfDrawBuildCard(scene: GuideScene): void {
  guideSelfDrawCard(scene)
  guideWaitAndNext(scene)
}

export const showButtonBar = (scene: GuideScene) => scene.showButtons(0.03)

export function guideAddCard(scene: GuideScene): void {
  scene.table.takeFromEnemy(scene.step?.cardId ?? 0)
  WinMgr.clear()
  guideWaitAndNext(scene)
}

// The enemy

export function guideEnemyDrawCards({ table, stepCards }: GuideScene): void {
  // The wait that starts here is ended by guideShowDiscard, which guideEnemyAttack also runs
  // through.
  table.enemy.startWait(enemySeconds)
  table.dealEnemy(stepCards)
  table.highlight(false)
}

export function guideShowDiscard(scene: GuideScene): void {
  const { table, step, stepCards } = scene
  table.enemy.endWait()
  // The step's own card, if it has one, goes before the others: cardId 5 with stepCards [7, 8]
  // plays [5, 7, 8]. A cardId of 0 counts as none.
  table.play([...(step?.cardId ? [step.cardId] : []), ...stepCards], table.enemy)
  WinMgr.clear()
  guideWaitAndNext(scene)
}

export function guideEnemyAttack(scene: GuideScene): void {
  const { table } = scene
  table.aim(table.seatOf(table.enemy), table.seatOf(table.self))
  // guideShowDiscard calls next itself, so a second call here would move the lesson on twice.
  guideShowDiscard(scene)
}

export function guideFangshouMoveCard(scene: GuideScene): void {
  scene.table.play(scene.stepCards)
  scene.next(0.3)
}

// Blows

/** Thor's hammer: the first blow of the first battle. */
export function suioerJingong(scene: GuideScene): void {
  const { table, stepCards } = scene
  table.play(stepCards)
  playOnce(scene.cardMove, 'battle/card/suoer/suoer')
  // The blow lands 0.133 after the effect starts, and the lesson goes on 0.3 after that, 0.433 in
  // all.
  scene.later(0.133, () => {
    playOnce(table.seatOf(table.enemy), 'battle/card/card_38/card_38small', 'suoer_hit')
    table.guideAttack(table.self.atk)
    scene.later(0.3, () => {
      table.showCombo(0)
      scene.next()
    })
  })
}

export function guideJinGong(scene: GuideScene): void {
  const { table, stepCards } = scene
  table.play(stepCards)
  table.guideAttack(table.self.atk)
  table.showCombo(0)
  guideWaitAndNext(scene)
}

export function showComboAnimate(scene: GuideScene): void {
  const { table } = scene
  table.showCombo(table.combo + 1)
  table.guideAttack(1)
  scene.next()
}

/** The staff hits for each point by which its bearer is quicker. */
export function guideJGBAnimate(scene: GuideScene): void {
  const { table } = scene
  const { self, enemy, effects } = table
  const hit = () => {
    // Enemy minus own speed is negative, a loss, while the bearer is quicker. In the third battle
    // own speed is 8 and the enemy drops from 4 to 1, a change of -3.
    table.change(enemy, enemy.speed - self.speed, DTSpell)
    scene.next()
  }
  effects.playDynamicUseCard(staffCard, hit)
}

// Attributes

export function addSpeedAttri(scene: GuideScene): void {
  scene.table.self.speed += 2
  scene.choice.play()
  guideWaitAndNext(scene)
}

/** A card is turned up: red is good. */
export function guideResolveJudge(scene: GuideScene): void {
  const { table, stackCardContainer } = scene
  const card = table.lay(judgedCard, stackCardContainer.node)
  // If no view is found, just the turning of the card is left out; the verdict and the next step
  // still come.
  const view = stackCardContainer.getCardById(card.id)?.need(CardComp)
  if (view) view.isOpen = false
  scene.later(0.3, () => {
    if (view) view.isOpen = true
    const result = logicmsg.JudgeResultType.JudgeResultTypeSuccess
    // The verdict follows half a second later.
    stackCardContainer.openCard(new logicmsg.CNotifyJudgeResult({ card: { id: card.id }, result }))
    // With the verdict at 0.5, this leaves about 0.6 to look at it.
    scene.next(1.1)
  })
}

export function guideResolveFHL(scene: GuideScene): void {
  // The speed is set, not added to, so the staff's blow later in the battle has a known size.
  scene.table.self.speed = 8
  scene.next()
}

/** A legendary card strikes from a friend's seat. */
export function strikeWithLegend(scene: GuideScene, friend: 0 | 1, card: number, path: string, sound: string): void {
  const seat = scene.friends[friend]
  // A seat is null when its prefab could not be created. The lesson then goes on without the
  // strike instead of stopping here.
  if (!seat) {
    scene.next()
    return
  }
  scene.table.aim(seat, scene.table.seatOf(scene.table.enemy))
  scene.table.lay(card, seat)
  AudioMgr.inst.playDub('usecard_legend')
  loop.after(0.3, () => {
    // This timer belongs to the loop and not to the scene, so it can still fire when the scene is
    // gone.
    if (!scene.alive) return
    AudioMgr.inst.playUIEffect(sound)
    playOnce(scene.cardMove, path, 'animation', () => scene.next())
  })
}
