import { clicks } from '#ui/nodes/clicks'
import * as geometry from '#ui/nodes/geometry'
import * as loaders from '#ui/nodes/loadPrefabNode'
import * as nodeTree from '#ui/nodes/nodeTree'
import * as tweens from '#ui/nodes/tweens'
import * as factories from '#ui/nodes/widgetFactories'
import { createPrefabNode } from '#ui/windows/createPrefabNode'
import * as attributes from './attributes'
import * as confirms from './confirms'
import * as links from './links'
import * as paths from './paths'
import * as values from './values'

/** Helpers that need what a feature keeps; it enters them itself and adds its line here. */
// biome-ignore lint/suspicious/noEmptyInterface: every line is a feature's own
export interface FeatureHelpers {}

const helpers = {
  createPrefabNode,
  ...loaders,
  ...factories,
  ...paths,
  ...geometry,
  ...nodeTree,
  ...tweens,
  ...attributes,
  ...values,
  ...links,
  ...confirms,
  ...clicks,
}

/** The small helpers of all screens under one name; each lives in the module of its kind. */
export const ViewUtil = helpers as typeof helpers & FeatureHelpers
