/*
 * Runs four npm scripts side by side, then the unit tests, and sets the exit code from their
 * results.
 */
import { spawn } from 'node:child_process'
import { once } from 'node:events'
import { needBrowser } from './browser'

needBrowser()

async function run(script: string, ...args: string[]): Promise<boolean> {
  const [status] = await once(
    spawn('npm', ['run', '-s', script, '--', ...args], { stdio: 'inherit' }),
    'exit',
  )
  console.log(`— ${script} ${status === 0 ? 'passed' : 'failed'}`)
  // A script ended by a signal has the status null, so it counts as failed.
  return status === 0
}

const checks = await Promise.all([
  run('build', '--logLevel', 'warn'),
  run('format:check'),
  run('lint'),
  run('types'),
])
// One failed check skips the unit tests and gives 1.
process.exitCode = checks.every(Boolean) && (await run('unit')) ? 0 : 1
