/*
 * Keeps a whole number between min and max and shows it in an input box with buttons around it.
 * Button clicks and typed text both end in the num setter, which cuts the value to the bounds,
 * redraws and then emits the change. Lowering max changes the number silently.
 */
import { AudioMgr } from '#core/AudioMgr'
import { Button, clamp, type EditBox, Label, type Node } from '#engine'
import { BaseComponent } from '#ui/controls/BaseComponent'

/** Picks a whole number between two bounds. 'valueChanged' (number) on its node. */
export class CountSelect extends BaseComponent {
  countInput!: EditBox
  addNode!: Node
  reduceNode!: Node
  maxNode!: Node
  minNode!: Node
  addStepNode!: Node
  reduceStepNode!: Node
  min = 1
  private current = 1
  private most = Number.POSITIVE_INFINITY
  private step = 1

  get max(): number {
    return this.most
  }
  /** Lowers the number without telling anybody. */
  set max(max: number) {
    this.most = max
    this.current = Math.min(this.current, max)
    this.updateView()
  }

  get num(): number {
    return this.current
  }
  set num(wanted: number) {
    // With bounds 1 and 10, a wanted 12.7 becomes 12 and then 10.
    const allowed = clamp(Math.trunc(wanted), this.min, this.most)
    // The finite check stops NaN from unreadable text, and infinity while no max is set.
    if (wanted === this.current || !Number.isFinite(allowed)) {
      // Redrawn even without a change, so that rejected text in the box gives way to the current
      // number.
      this.updateView()
      return
    }
    this.current = allowed
    this.updateView()
    this.node.emit('valueChanged', this.current)
  }

  set numStep(step: number) {
    this.step = step
    // Expects a label somewhere under each step node.
    this.addStepNode.getDeep(Label)!.text = `+${step}`
    this.reduceStepNode.getDeep(Label)!.text = `-${step}`
  }

  set showMax(shown: boolean) {
    this.maxNode.active = shown
    this.minNode.active = shown
  }

  set showStep(shown: boolean) {
    this.addStepNode.active = shown
    this.reduceStepNode.active = shown
  }

  set stepBtnActive(shown: boolean) {
    this.showStep = shown
  }

  private updateView(): void {
    const { current, min, most } = this
    this.countInput.text = String(current)
    // With both bounds equal to the number there is nothing to type.
    this.countInput.readOnly = current === min && current === most
    const { addNode, addStepNode, maxNode, reduceNode, reduceStepNode, minNode } = this
    for (const node of [addNode, addStepNode, maxNode]) node.need(Button).interactable = current !== most
    for (const node of [reduceNode, reduceStepNode, minNode]) node.need(Button).interactable = current !== min
  }

  private press(wanted: number): void {
    AudioMgr.inst.playClick()
    // Cut to the bounds beforehand, so a press at a bound equals the current number and emits
    // nothing. From 95 with step 10 and max 100, 105 becomes 100.
    this.num = clamp(wanted, this.min, this.most)
  }

  addClick(): void {
    this.press(this.current + 1)
  }
  reduceClick(): void {
    this.press(this.current - 1)
  }
  addStepClick(): void {
    this.press(this.current + this.step)
  }
  reduceStepClick(): void {
    this.press(this.current - this.step)
  }
  maxClick(): void {
    this.press(this.most)
  }
  minClick(): void {
    this.press(this.min)
  }

  /** What is no number leaves the old one. */
  inputChanged(): void {
    const { text } = this.countInput
    // Number('') would give 0, so blank text is turned into NaN, which the setter rejects.
    this.num = text.trim() === '' ? Number.NaN : Number(text)
  }
}
