import { Families } from '#engine/assets/families'
import type { Component } from '#engine/nodes/component'
import type { Node } from '#engine/nodes/node'
import { type Clip, Clips } from './clips'

export interface Rig {
  root: Node
  clips: Record<string, Clip>
  /** nodes that others can follow */
  bones?: Record<string, Node>
}

const families = new Families<Rig>()

/** One small node tree with clips for every path that matches. */
export function rig(paths: RegExp, make: (m: RegExpMatchArray) => Rig): void {
  families.add(paths, make)
}

function skeletonPath(path: string): string {
  return path.replace(/^(resruntime\/)?(animate\/)?/, '')
}

export function hasRig(path: string): boolean {
  return families.has(skeletonPath(path))
}

type Tinted = Component & { color: number }

function multiply(a: number, b: number): number {
  let color = 0
  for (const shift of [0, 8, 16]) {
    color |= Math.round((((a >> shift) & 255) * ((b >> shift) & 255)) / 255) << shift
  }
  return color
}

/** Shows the rig of its path and plays its clips; a path without one still takes its time. */
export class Skeleton extends Clips {
  private _path = ''
  private _color = 0xffffff
  private rig: Rig | null = null
  private tints: { part: Tinted; own: number }[] = []
  private followers: { bone: string; node: Node }[] = []

  get path(): string {
    return this._path
  }
  set path(path: string) {
    if (path === this._path) return
    this.stop()
    this._path = path
    const old = this.rig
    this.rig = path ? families.make(skeletonPath(path)) : null
    this.clips = this.rig?.clips ?? {}
    if (this.rig) this.node.addChild(this.rig.root, 0)
    for (const { bone, node } of this.followers) if (node.alive) this.socket(bone).addChild(node)
    old?.root.destroy()
    this.tints = []
    if (this.rig) this.findTints(this.rig.root)
    this.paint()
  }

  /** Tints every part. */
  get color(): number {
    return this._color
  }
  set color(color: number) {
    if (color === this._color) return
    this._color = color
    this.paint()
  }

  clear(): void {
    this.path = ''
  }

  /** The node follows the bone, also that of a later path; without such a bone, the whole figure. */
  attach(bone: string, node: Node): void {
    this.followers = this.followers.filter(f => f.node !== node && f.node.alive)
    this.followers.push({ bone, node })
    this.socket(bone).addChild(node)
  }

  private socket(bone: string): Node {
    return this.rig?.bones?.[bone] ?? this.rig?.root ?? this.node
  }

  private findTints(part: Node): void {
    if (this.followers.some(f => f.node === part)) return
    for (const component of part.components) {
      const { color } = component as Partial<Tinted>
      if (typeof color === 'number') this.tints.push({ part: component as Tinted, own: color })
    }
    for (const child of part.children) this.findTints(child)
  }

  private paint(): void {
    for (const { part, own } of this.tints) part.color = multiply(own, this._color)
  }
}
