/** Halftones of seven steps. */
export const major = [0, 2, 4, 5, 7, 9, 11]
export const minor = [0, 2, 3, 5, 7, 8, 10]
/** Minor with a light in it: Greece, and the first look at the night sky. */
export const dorian = [0, 2, 3, 5, 7, 9, 10]
/** The step above the keynote is close enough to threaten. */
export const phrygian = [0, 1, 3, 5, 7, 8, 10]
/** Major with the theme's own seventh: what was dark stands in the light. */
export const bright = [0, 2, 4, 5, 7, 9, 10]
/** Egypt. */
export const hijaz = [0, 1, 4, 5, 7, 8, 10]

/**
 * The eight notes that every piece comes back to: up like the sun, and down again. They keep to steps that all scales of
 * the game share.
 */
export const theme = '1:2 5:2 | 7:1.5 8:.5 5:2 | 4:2 3:2 | 1:4'
