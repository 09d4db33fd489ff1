import { createPrefabNode } from '#ui/windows/createPrefabNode'
import * as attributes from './attributes'
import { clicks } from './clicks'
import * as confirms from './confirms'
import * as geometry from './geometry'
import * as links from './links'
import * as loaders from './loadPrefabNode'
import * as nodeTree from './nodeTree'
import * as paths from './paths'
import * as tweens from './tweens'
import * as values from './values'
import * as factories from './widgetFactories'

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
