/*
 * Registers each feature found one folder down as soon as it is imported; './first' stands ahead
 * of the rest.
 */
import './first'
import './requests'
import { type Feature, features } from '#core/Feature'
import { UserDataMgr } from '#core/player/UserDataMgr'

const found = import.meta.glob<Feature>('./*/feature.ts', { eager: true, import: 'default' })

for (const feature of Object.values(found)) {
  features.push(feature)
  UserDataMgr.addParts(feature.parts ?? {})
  feature.listen?.()
}
