export default import.meta.glob('../scripts/battle/**/*.layout.ts', { eager: true, import: 'default' })
