import { WebSocketMgr } from '#network/WebSocketMgr'
import type { CommonBtn } from './CommonBtn'

/** Seconds after which an answer counts as lost */
export const patience = 3

/**
 * Keeps a second tap from sending, and paying, twice. A refusal ends the rest of the button, and so does the answer; `wake`
 * does so when none comes, and is missing where the button is always on.
 */
export function sendOnce(button: CommonBtn, wake?: () => void): void {
  const socket = WebSocketMgr.instance
  const end = () => {
    socket.off('refused', end, button)
    button.stopTimers()
    if (wake) wake()
    else button.interactable = true
  }
  socket.removeAll(button)
  button.interactable = false
  button.stopTimers()
  button.after(patience, end)
  socket.on('refused', end, button)
}
