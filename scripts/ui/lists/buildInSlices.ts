import type { Component } from '#engine'

const milliseconds = 1

/** Runs the steps frame by frame, so long in each that nobody notices; ends with its owner. */
export function buildInSlices(owner: Component, steps: Iterator<unknown>): void {
  const end = performance.now() + milliseconds
  do {
    if (steps.next().done) return
  } while (performance.now() <= end)
  owner.nextFrame(() => buildInSlices(owner, steps))
}
