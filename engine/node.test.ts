/*
 * Checks the order of component hooks and the change marks of drawn fields on a stage node built
 * by hand. Each hook of Speaker writes a line into a shared list, which is emptied before every
 * test and compared after a tree is added or the loop has stepped.
 */
import { beforeEach, expect, test } from 'vitest'
import { Component, drawn, loop, Node, node } from '#engine'

const said: string[] = []

class Speaker extends Component {
  override onLoad() {
    said.push(`${this.node.name} load`)
  }
  override onEnable() {
    said.push(`${this.node.name} enable`)
  }
  override start() {
    said.push(`${this.node.name} start`)
  }
  override onDisable() {
    said.push(`${this.node.name} disable`)
  }
  override onDestroy() {
    said.push(`${this.node.name} destroy`)
  }
}

function speaker(name: string, ...kids: Node[]): Node {
  const made = node(name, {}, ...kids)
  made.add(Speaker)
  return made
}

let stage: Node

beforeEach(() => {
  loop.reset()
  said.length = 0
  stage = new Node('stage')
  stage.putOnStage(true)
})

test('hooks run parents first, start children first and in the next step', () => {
  stage.addChild(speaker('a', speaker('b', speaker('c'))))
  expect(said).toEqual(['a load', 'b load', 'c load', 'a enable', 'b enable', 'c enable'])
  said.length = 0
  // Two steps, so that a start called a second time would show up in the list.
  loop.step()
  loop.step()
  expect(said).toEqual(['c start', 'b start', 'a start'])
})

test('drawn fields react', () => {
  class Spot extends drawn({ color: 1, share: 1 }) {}
  const spot = stage.add(Spot, { color: 3 })
  // Adding the component has marked the node already; cleared, the bits show only what the next
  // writes cause.
  stage.changes = 0
  spot.color = 3
  expect(stage.changes).toBe(0)
  spot.share = 0.5
  expect(stage.changes).not.toBe(0)
  expect(spot.color).toBe(3)
})
