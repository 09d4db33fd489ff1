/** A row of the list of members, and where its columns lie. */
export const memberRow = { w: 1072, h: 84 }
export const columns = { role: -490, head: -408, name: -352, active: -72, week: 98, total: 262, status: 438 }
