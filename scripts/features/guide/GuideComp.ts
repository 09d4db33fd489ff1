import { Component, register } from '#engine'

/** The steps of the tutorial that point at this node. */
export class GuideComp extends Component {
  guideIds: number[] = []
}
register('GuideComp', GuideComp)
