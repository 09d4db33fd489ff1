import { words_ch } from '#common/texts/words_ch'
import { CoreState } from '#core/CoreState'
import { loop, type Node } from '#engine'

// Where to go

export function gotoLobby(): void {
  CoreState.loadScene('lobbyscene')
}

export function gotoAdventure(): void {
  CoreState.loadScene('adventurescene')
}

export function gotoWorkShop(): void {
  CoreState.loadScene('workshopscene')
}

// What the running scene does

export function showLoading(reconnecting = false, backToLobby = false, text = '', justClose = true): void {
  CoreState.currentScene?.showLoading(reconnecting, backToLobby, text, justClose)
}

export function hideLoading(): void {
  CoreState.currentScene?.hideLoading()
}

export function showGuide(step: number, node?: Node): void {
  CoreState.currentScene?.showGuide(step, node)
}

export function hideGuide(): void {
  CoreState.currentScene?.hideGuide()
}

export function playBgm(): void {
  CoreState.currentScene?.playBgm()
}

export function restartConfirm(): void {
  CoreState.currentScene?.restartConfirm(words_ch.restartConfirm_Hero)
}

export function showExitConfirm(): void {
  CoreState.currentScene?.platformExitConfirm()
}

/** The scene stands, and has done away with what the last one left. Nobody reads it before the screen shows it. */
export function arrive(): void {
  loop.whenSeen(() => {
    if (CoreState.actionInfo) for (const text of CoreState.arrivals.splice(0)) CoreState.addActionInfo(text)
  })
}

export function clearActionInfo(): void {
  CoreState.actionInfo?.clearAllBubble()
}
