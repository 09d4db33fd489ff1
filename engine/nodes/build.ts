/*
 * Builds node trees from nested calls. One props object serves both the node and its component:
 * place sets the keys listed in nodeFields on the node and hands back the rest, which make passes
 * on to the component. Children are added last, when the node has its scale already.
 */
import { Component, type Fields, type Type } from './component'
import { Node } from './node'

export interface NodeProps {
  x?: number
  y?: number
  w?: number
  h?: number
  anchorX?: number
  anchorY?: number
  scale?: number
  scaleX?: number
  scaleY?: number
  angle?: number
  layer?: number
  active?: boolean
}

export type Kid = Node | Component | null | false
export type Build<C, More = unknown> = (name: string, props?: NodeProps & Fields<C> & More, ...kids: Kid[]) => C

const nodeFields = {
  x: 'x',
  y: 'y',
  w: 'width',
  h: 'height',
  anchorX: 'anchorX',
  anchorY: 'anchorY',
  scale: 'scale',
  scaleX: 'scaleX',
  scaleY: 'scaleY',
  angle: 'angle',
  layer: 'layer',
  active: 'active',
} as const satisfies Record<keyof NodeProps, keyof Node>

/** Sets what belongs to the node and answers the rest. */
function place(target: Node, props: object): Record<string, unknown> {
  const rest: Record<string, unknown> = {}
  for (const [key, value] of Object.entries(props)) {
    if (Object.hasOwn(nodeFields, key)) {
      // So w: 40 becomes width = 40, while an undefined value leaves the node's default alone.
      if (value !== undefined) Object.assign(target, { [nodeFields[key as keyof NodeProps]]: value })
    } else rest[key] = value
  }
  return rest
}

/** Letters have to know how small they are shown. What begins at 0 grows in. */
function addKids(parent: Node, kids: Kid[]): void {
  for (const kid of kids) if (kid) parent.addChild(kid instanceof Component ? kid.node : kid)
  const scale = Math.min(Math.abs(parent.scaleX), Math.abs(parent.scaleY))
  // Inner calls have run before outer ones, and each passes on its own scale alone: two nested
  // nodes at 0.5 call seenSmaller(0.5) twice on what the inner one holds, never 0.25.
  if (scale > 0 && scale < 1) shrink(parent, scale)
}

function shrink(node: Node, scale: number): void {
  for (const component of node.components) component.seenSmaller?.(scale)
  for (const child of node.children) shrink(child, scale)
}

export function node(name: string, props: NodeProps = {}, ...kids: Kid[]): Node {
  const made = new Node(name)
  place(made, props)
  addKids(made, kids)
  return made
}

/** A builder for nodes with this component: name, fields of both, children. */
export function make<C extends Component>(type: Type<C>): Build<C> {
  return (name, props, ...kids) => {
    const made = new Node(name)
    const fields = place(made, props ?? {})
    const component = made.add(type, fields as Fields<C>)
    addKids(made, kids)
    return component
  }
}

/** '#E5CA8D' or 'e5ca8d' -> 0xe5ca8d */
export function hex(text: string): number {
  // Text that does not begin with a hex digit parses to NaN, which becomes 0.
  return Number.parseInt(text.replace('#', '').slice(0, 6), 16) || 0
}
