import type { Touch } from '#engine/input'
import { make } from '#engine/nodes/build'
import { Component } from '#engine/nodes/component'
import type { Node } from '#engine/nodes/node'
import { Button } from './button'
import { pictured } from './sprite'

/** Emits 'toggle' (toggle) whenever it changes, by a touch or by code. */
export class Toggle extends Button {
  private _checked = false
  private _mark: Node | null = null
  private _group: ToggleGroup | null = null

  get checked(): boolean {
    return this._checked
  }
  set checked(checked: boolean) {
    this.set(checked, true)
  }

  /** shown while it is checked */
  get mark(): Node | null {
    return this._mark
  }
  set mark(mark: Node | null) {
    this._mark = mark
    if (mark) mark.active = this._checked
  }

  /** One of its own, or that of the parent. */
  get group(): ToggleGroup | null {
    return this._group ?? this.node.parent?.get(ToggleGroup) ?? null
  }
  set group(group: ToggleGroup | null) {
    this._group?.leave(this)
    this._group = group
    group?.join(this)
    if (this._checked) group?.select(this, false)
  }

  /** Tells nobody. */
  setQuietly(checked: boolean): void {
    this.set(checked, false)
  }

  protected override clicked(touch: Touch): void {
    super.clicked(touch)
    const { group } = this
    if (!this._checked || !group || group.allowNone) this.checked = !this._checked
  }

  private set(checked: boolean, tell: boolean): void {
    if (checked === this._checked) return
    this._checked = checked
    if (this._mark) this._mark.active = checked
    if (checked) this.group?.select(this, tell)
    if (tell) this.node.emit('toggle', this)
  }
}

/** At most one of its toggles is checked: those of its children and those that name it. */
export class ToggleGroup extends Component {
  /** A touch may uncheck the last one. */
  allowNone = false
  private readonly joined = new Set<Toggle>()

  get toggles(): readonly Toggle[] {
    const all = new Set<Toggle>()
    for (const child of this.node.children) {
      const toggle = child.get(Toggle)
      if (toggle?.group === this) all.add(toggle)
    }
    for (const toggle of this.joined) if (toggle.alive) all.add(toggle)
    return [...all]
  }

  /** The toggles' calls. */
  join(toggle: Toggle): void {
    this.joined.add(toggle)
  }

  leave(toggle: Toggle): void {
    this.joined.delete(toggle)
  }

  select(chosen: Toggle, tell: boolean): void {
    for (const toggle of this.toggles) {
      if (toggle === chosen) continue
      if (tell) toggle.checked = false
      else toggle.setQuietly(false)
    }
  }
}

export const toggle = pictured(make(Toggle))
export const toggleGroup = make(ToggleGroup)
