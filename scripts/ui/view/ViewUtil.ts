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

/** The small helpers of all screens under one name; each lives in the module of its kind. */
export const ViewUtil = {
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
