/** What a socket client tells of each frame it receives. */
export class ProtoDataEvent {
  static readonly ON_DATA = 'on_data'

  constructor(
    readonly ProtoID: number,
    readonly ProtoData: Uint8Array,
  ) {}
}
