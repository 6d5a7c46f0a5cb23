import { spawnSync } from 'node:child_process'
import { needBrowser } from './browser'

needBrowser()

const steps = [
  ['format', 'npm', 'run', '-s', 'format:check'],
  ['lint', 'npm', 'run', '-s', 'lint'],
  ['types', 'npm', 'run', '-s', 'types'],
  ['build', 'npm', 'run', '-s', 'build', '--', '--logLevel', 'warn'],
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
