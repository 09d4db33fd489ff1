/** A button of a confirm dialog. */
export interface ConfirmBtnData {
  btnName: string
  callback?: (() => void) | null
  thisArg?: unknown
}

/** The check box of a confirm dialog. */
export interface ConfirmToggleData {
  toggleDesc: string
  callback?: (selected: boolean) => void
  thisArg?: unknown
}
