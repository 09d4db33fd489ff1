import { Component, type Label } from '#engine'

/** A story under its title. */
export class StoryViewComp extends Component {
  title!: Label
  content!: Label

  show(title = '', content = ''): void {
    this.title.text = title
    this.content.text = content
  }
}
