import skillsItem from './heroSpiritSkillsItem.layout'

/** What a level-up has made of a skill. */
export default () => Object.assign(skillsItem(), { name: 'heroUpgradeItem' })
