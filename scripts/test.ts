import { spawnSync } from 'node:child_process'
import { needBrowser } from './browser'

needBrowser()

const steps = [
  ['format', 'npm', 'run', '-s', 'format:check'],
  ['lint', 'npm', 'run', '-s', 'lint'],
  // The build also writes down the types of Vant's parts.
  ['build', 'npm', 'run', '-s', 'build', '--', '--logLevel', 'warn'],
  ['types', 'npm', 'run', '-s', 'types'],
  ['tests', 'npx', 'vitest', 'run'],
]

for (const [name, command, ...args] of steps) {
  console.log(`\n— ${name}`)
  const { status } = spawnSync(command!, args, { stdio: 'inherit' })
  if (status !== 0) {
    console.error(`\n${name} failed`)
    process.exit(status ?? 1)
  }
}
