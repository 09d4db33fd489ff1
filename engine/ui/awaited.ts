import { drawn } from '#engine/nodes/component'

/** Something that comes from elsewhere, such as an answer of the server: what appears together with it waits for it. */
export class Awaited extends drawn({ isLate: false }) {}
