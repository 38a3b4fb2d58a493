// @vitest-environment node
import { execFileSync } from 'node:child_process'
import { mkdirSync, mkdtempSync, readFileSync, rmSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { join, resolve } from 'node:path'
import { expect, it, onTestFinished } from 'vitest'
import { android } from '../../../scripts/phone/android'
import { ios } from '../../../scripts/phone/ios'

/** Goes to an empty folder that holds only Capacitor's template of that project. */
function unpack(project: string, name: string) {
  const template = resolve(`node_modules/@capacitor/cli/assets/${name}-template.tar.gz`)
  const [home, folder] = [process.cwd(), mkdtempSync(join(tmpdir(), 'tenvara-'))]
  process.chdir(folder)
  onTestFinished(() => {
    process.chdir(home)
    rmSync(folder, { recursive: true })
  })
  mkdirSync(project)
  execFileSync('tar', ['-xzf', template, '-C', project])
}

const read = (path: string) => readFileSync(path, 'utf8')

it("turns the template's backups off, and asks for the Android that the web view needs", () => {
  unpack('android', 'android')
  android.configure()
  expect(read('android/app/src/main/AndroidManifest.xml')).toContain('android:allowBackup="false"')
  expect(read('android/variables.gradle')).toContain('minSdkVersion = 26')
})

it('entitles the debug and the release build for iOS to sign in with Apple, once however often it runs', () => {
  unpack('ios', 'ios-pods')
  ios.configure()
  ios.configure()
  expect(read('ios/App/App/App.entitlements').match(/applesignin/g)).toHaveLength(1)
  expect(read('ios/App/App.xcodeproj/project.pbxproj').match(/ENTITLEMENTS = App\/App.entitlements;/g)).toHaveLength(2)
})
