import type { CommonBtn } from './CommonBtn'

/** Seconds after which an answer counts as lost */
export const patience = 3

/**
 * Keeps a second tap from sending, and paying, twice. The answer ends the rest of the button; `wake` does so when none
 * comes, and is missing where the button is always on.
 */
export function sendOnce(button: CommonBtn, wake?: () => void): void {
  button.interactable = false
  button.stopTimers()
  button.after(patience, () => {
    if (wake) wake()
    else button.interactable = true
  })
}
