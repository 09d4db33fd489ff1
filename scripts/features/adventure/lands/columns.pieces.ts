/** Where the columns of a land's ranking stand. */
export const columns = { rank: -118, name: -82, map: 132 }
