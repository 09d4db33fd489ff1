import { CardDataMgr } from '#common/tables/CardDataMgr'

/** The deck with cards by chance in its free places, never two of a kind. */
export function fillByChance(deck: readonly number[], offered: readonly number[], size: number): number[] {
  const full = [...deck]
  const kinds = new Set(deck.map(id => CardDataMgr.getCardTmplIdBy(id)))
  const left = offered.filter(id => !deck.includes(id))
  while (full.length < size && left.length) {
    const [id] = left.splice(Math.floor(Math.random() * left.length), 1)
    const kind = CardDataMgr.getCardTmplIdBy(id!)
    if (kinds.has(kind)) continue
    kinds.add(kind)
    full.push(id!)
  }
  return full
}
