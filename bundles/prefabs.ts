/**
 * Gathers the prefab modules' default exports at once, without tests and underscore files.
 */
export default import.meta.glob(['../assets/prefabs/**/*.ts', '!**/_*.ts', '!**/*.test.ts'], {
  eager: true,
  import: 'default',
})
