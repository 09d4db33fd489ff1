import { escapeText } from '#engine'

/** What a player wrote, for a template whose label shows no markup: only the placeholders in it are taken apart. */
export function plainPlayerText(text: string | null | undefined): string {
  return (text ?? '').replace(/\{(\d+)\}/g, '｛$1｝')
}

/**
 * What a player wrote (names, chat, mail, notes), safe inside texts with markup. Every such value passes through here
 * before it enters a template; texts of the operator do not.
 */
export function playerText(text: string | null | undefined): string {
  return escapeText(plainPlayerText(text))
}
