import type { Component } from '#engine'
import { isAwaited } from '#network/Claims'
import { WebSocketMgr } from '#network/WebSocketMgr'
import type { CommonBtn } from './CommonBtn'

/** In seconds */
const between = 0.1

/** Runs it once what was asked last is answered, or will not be any more. `stopTimers` ends the wait. */
export function whenAnswered(waiting: Component, then: () => void): void {
  const socket = WebSocketMgr.instance
  const { question } = socket
  const look = waiting.schedule(() => {
    if (socket.isBehind || (question && isAwaited(question))) return
    look.stop()
    then()
  }, between)
}

/**
 * Keeps a second tap from sending, and paying, twice, however slow the line is. Called once it is sent; `wake` is
 * missing where the button is always on.
 */
export function sendOnce(button: CommonBtn, wake?: () => void): void {
  button.interactable = false
  button.stopTimers()
  whenAnswered(button, () => {
    if (wake) wake()
    else button.interactable = true
  })
}
