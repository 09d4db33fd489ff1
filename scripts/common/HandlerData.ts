/** A callback that somebody is waiting for; it runs once. */
export class HandlerData {
  constructor(
    private handler: ((...args: never[]) => void) | null,
    private thisArg: unknown = null,
    private args: unknown[] = [],
  ) {}

  run(): void {
    const { handler, thisArg, args } = this
    this.handler = null
    this.thisArg = null
    this.args = []
    handler?.apply(thisArg, args as never[])
  }
}

/** What is called at the end of something that takes time. */
export type Done = HandlerData | (() => void) | null

export function finish(done: Done): void {
  if (typeof done === 'function') done()
  else done?.run()
}
