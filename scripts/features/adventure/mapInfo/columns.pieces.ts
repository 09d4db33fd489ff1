/** The middles of the columns in which zones are told. */
export const columns = { name: -560, monsters: -80, places: 330, state: 640 }
