// @vitest-environment node
import { execFileSync } from 'node:child_process'
import { mkdirSync, mkdtempSync, readFileSync, rmSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { join, resolve } from 'node:path'
import { expect, it, onTestFinished } from 'vitest'
import { android } from '../../../scripts/phone/android'

it("turns the template's backups off, and asks for the Android that the web view needs", () => {
  // Must be resolved before the change of folder, since the path is relative to the repository.
  const template = resolve('node_modules/@capacitor/cli/assets/android-template.tar.gz')
  const [home, folder] = [process.cwd(), mkdtempSync(join(tmpdir(), 'tenvara-'))]
  process.chdir(folder)
  // Leaves the folder before deleting it, and also runs when an assertion fails, so later tests
  // find their paths again.
  onTestFinished(() => {
    process.chdir(home)
    rmSync(folder, { recursive: true })
  })
  // The tar option -C needs an existing folder. configure() takes no path and finds android/
  // through the current directory.
  mkdirSync('android')
  execFileSync('tar', ['-xzf', template, '-C', 'android'])

  android.configure()
  expect(readFileSync('android/app/src/main/AndroidManifest.xml', 'utf8')).toContain('android:allowBackup="false"')
  expect(readFileSync('android/variables.gradle', 'utf8')).toContain('minSdkVersion = 26')
})
