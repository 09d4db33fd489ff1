import { label, layout, node, sprite } from '#engine'

/** Up to three attributes with their values. */
export default () =>
  layout(
    'requirements',
    { gapX: 24, anchorX: 0, anchorY: 1, y: -14 },
    ...[0, 1, 2].map(place =>
      node(
        `place${place}`,
        { w: 130, h: 40 },
        sprite('icon', { w: 34, h: 34, x: -44 }),
        label('value', { size: 20, anchorX: 0, x: -20 }),
      ),
    ),
  ).node
