/** So much fits into the line below a prompt. */
const maxLength = 47
/** Nobody who uses it needs to be told. */
const onlyFor = /^[^，。；]+专属[。；：\n]/
const whenUsable = /^((装备后|限定技|出牌阶段|出牌阶段限一次|连击阶段限一次)，)+/

/** What a spell does, in one line: as many whole sentences as fit, or whole clauses of the first one. */
export function briefOf(description: string): string {
  const text = description.replace(/<[^>]+>/g, '').replace(onlyFor, '')
  const does = text
    .replace(whenUsable, '')
    .replace(/\n/g, '')
    .replace(/[。；]$/, '')
  if (does.length <= maxLength) return does
  const start = does.slice(0, maxLength + 1)
  const sentence = Math.max(start.lastIndexOf('。'), start.lastIndexOf('；'))
  if (sentence > 0) return start.slice(0, sentence)
  // Of a list that breaks off nobody knows what is missing.
  const list = start.indexOf('：')
  if (list > 0) return start.slice(0, list)
  const clause = start.lastIndexOf('，')
  return `${start.slice(0, clause > 0 ? clause : maxLength)}…`
}
