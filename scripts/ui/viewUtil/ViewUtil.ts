import * as attributes from '#ui/describe/attributes'
import * as paths from '#ui/describe/paths'
import * as values from '#ui/describe/values'
import * as geometry from '#ui/motion/geometry'
import * as tweens from '#ui/motion/tweens'
import { createPrefabNode } from '#ui/prefabs/createPrefabNode'
import * as loaders from '#ui/prefabs/loadPrefabNode'
import * as factories from '#ui/prefabs/widgetFactories'
import { clicks } from '#ui/viewUtil/clicks'
import * as nodeTree from '#ui/viewUtil/nodeTree'
import * as confirms from '#ui/ways/confirms'
import * as links from '#ui/ways/links'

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
