/**
 * The time limit for a double tap, in seconds.
 */
export const doubleTapSeconds = 0.3
