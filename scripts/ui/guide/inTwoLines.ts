/** Letters that are read at a glance. */
const maxLineLength = 13
const lengthOf = (markup: string) => markup.replace(/<[^>]*>/g, '').length

/** A longer text parts after the comma that is nearest to its middle. */
export function inTwoLines(text: string): string {
  const length = lengthOf(text)
  if (length <= maxLineLength || text.includes('\n')) return text
  const farOff = (end: number) => Math.abs(lengthOf(text.slice(0, end)) - length / 2)
  const [end] = [...text.matchAll(/[，。：！？]/g)]
    .map(({ index }) => index + 1)
    .filter(end => lengthOf(text.slice(end)) > 0)
    .sort((a, b) => farOff(a) - farOff(b))
  return end ? `${text.slice(0, end)}\n${text.slice(end)}` : text
}
