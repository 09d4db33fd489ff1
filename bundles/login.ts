import type { Prefab } from './byName'

// What the login opens, and what any scene may open at once.
export default import.meta.glob<Prefab>(
  [
    '../scripts/features/{announce,login}/*.layout.ts',
    '../scripts/ui/{runtime,scene,windows}/*.layout.ts',
    '!**/*scene.layout.ts',
  ],
  {
    eager: true,
    import: 'default',
  },
)
