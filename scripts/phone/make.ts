// Creates or updates the Android or iOS project with the release build. Android Studio and Xcode then compile and sign
// the app.
import { execFileSync } from 'node:child_process'
import { existsSync } from 'node:fs'
import cli from '@capacitor/cli/package.json' with { type: 'json' }
import { buildIfChanged, projectRoot } from '../build'
import { android } from './android'
import { ios } from './ios'

const platform = process.argv[2]
if (platform !== 'android' && platform !== 'ios') throw new Error('Name the platform: android or ios')
const project = { android, ios }[platform]

const node = Number.parseInt(cli.engines.node.replace(/\D+/, ''))
if (Number.parseInt(process.versions.node) < node) {
  console.error(
    `This command needs Node.js ${node} or later. Without installing it: npx -p node@${node} npm run ${platform}`,
  )
  process.exit(1)
}

process.chdir(projectRoot)
await buildIfChanged('production')

const capacitor = (command: 'add' | 'sync') =>
  execFileSync(process.execPath, ['node_modules/@capacitor/cli/bin/capacitor', command, platform], { stdio: 'inherit' })

const isNew = !existsSync(platform)
if (isNew) {
  capacitor('add')
  project.brand()
}
project.configure()
// After `configure`, because the command also writes down the oldest version of iOS that the project supports.
capacitor('sync')
console.log(`\nThe project is in ${platform}/. ${project.nextStep}`)
