/** Whether a text from outside may be opened as a page; a browser would run others. */
export function isWebAddress(text: string): boolean {
  return URL.canParse(text) && /^https?:$/.test(new URL(text).protocol)
}
