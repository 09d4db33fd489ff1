/** Enters or crosses out one of the chosen. One too many makes room by giving up the oldest: the answer says which. */
export function choose(chosen: number[], id: number, isChosen: boolean, most: number): number | undefined {
  if (isChosen) {
    chosen.push(id)
    return chosen.length > most ? chosen.shift() : undefined
  }
  const place = chosen.indexOf(id)
  if (place >= 0) chosen.splice(place, 1)
}
