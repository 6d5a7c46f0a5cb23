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
  return status === 0
}

// The build also writes down the types of Vant's parts.
const built = await run('build', '--logLevel', 'warn')
const checks = await Promise.all([run('format:check'), run('lint'), run('types')])
process.exitCode = built && checks.every(Boolean) && (await run('unit')) ? 0 : 1
