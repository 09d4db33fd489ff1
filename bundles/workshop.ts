export default import.meta.glob(['../assets/workshop/**/*.ts', '!**/_*.ts', '!**/*.test.ts'], {
  eager: true,
  import: 'default',
})
