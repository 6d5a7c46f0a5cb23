export default import.meta.glob('./pages/**/*.vue', { import: 'default' })
