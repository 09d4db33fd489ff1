/** Players of seeded battles choose among these, so that a new god in the table changes none of them. */
export const gods = [4, 5, 12, 13, 20, 22, 33, 42, 52]
