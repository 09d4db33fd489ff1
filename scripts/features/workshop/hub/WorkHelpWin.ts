import type { RuntimeImg } from '#ui/runtime/RuntimeImg'
import { BaseWindow } from '#ui/windows/BaseWindow'

/** Explains in one picture how a god is designed. */
export class WorkHelpWin extends BaseWindow {
  override isBlur = true
  override openingSound = ''
  picture!: RuntimeImg

  override show(): void {
    super.show()
    this.picture.load('workshop/workshop_help')
  }
}

declare module '#ui/windows/WindowKeys' {
  interface WindowArgs {
    'workshop/prefabs/workhelpWin': []
  }
}
