import * as attributes from './view/attributes'
import * as confirms from './view/confirms'
import * as geometry from './view/geometry'
import * as links from './view/links'
import * as paths from './view/paths'
import * as tweens from './view/tweens'
import * as values from './view/values'
import * as factories from './view/widgetFactories'

/** The small helpers of all screens under one name; each lives in the module of its kind. */
export const ViewUtil = {
  ...factories,
  ...paths,
  ...geometry,
  ...tweens,
  ...attributes,
  ...values,
  ...links,
  ...confirms,
}
