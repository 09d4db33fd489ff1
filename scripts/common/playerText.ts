import { escapeText } from '#engine'

/**
 * Makes what a player wrote (names, chat, mail, notes) safe inside texts with markup and placeholders. Every such value
 * passes through here before it enters a template; texts of the operator do not.
 */
export function playerText(text: string | null | undefined): string {
  return escapeText(text ?? '').replace(/\{(\d+)\}/g, '｛$1｝')
}
