export default import.meta.glob(['../assets/adventure/**/*.ts', '!**/_*.ts', '!**/*.test.ts'], {
  eager: true,
  import: 'default',
})
