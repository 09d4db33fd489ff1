import type { Component } from '#engine'

const sliceMs = 1

/** Runs the steps frame by frame, so long in each that nobody notices; ends with its owner. */
export function buildInSlices(owner: Component, steps: Iterator<unknown>): void {
  const end = performance.now() + sliceMs
  do {
    if (steps.next().done) return
  } while (performance.now() <= end)
  owner.nextFrame(() => buildInSlices(owner, steps))
}
