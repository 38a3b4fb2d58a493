// @vitest-environment node
import { execFileSync } from 'node:child_process'
import { mkdirSync, mkdtempSync, readFileSync, rmSync, writeFileSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { join, resolve } from 'node:path'
import { expect, it, onTestFinished } from 'vitest'
import { android } from '../../../scripts/phone/android'
import { ios } from '../../../scripts/phone/ios'

/** Changes to a temporary folder with Capacitor's template of the project. */
function unpack(project: string, name: string) {
  // An absolute path is needed because the working directory changes two lines further down, and
  // tar runs after that.
  const template = resolve(`node_modules/@capacitor/cli/assets/${name}-template.tar.gz`)
  const [home, folder] = [process.cwd(), mkdtempSync(join(tmpdir(), 'tenvara-'))]
  process.chdir(folder)
  // Registered right after the change of folder, so the old directory comes back even if unpacking
  // fails.
  onTestFinished(() => {
    process.chdir(home)
    rmSync(folder, { recursive: true })
  })
  mkdirSync(project)
  execFileSync('tar', ['-xzf', template, '-C', project])
}

const read = (path: string) => readFileSync(path, 'utf8')

const STYLES = 'android/app/src/main/res/values/styles.xml'
const ACTIVITY = 'android/app/src/main/java/com/getcapacitor/myapp/MainActivity.java'

it('the Android project has the settings and the code that the app needs, also if it is configured twice', () => {
  unpack('android', 'android')
  android.configure()
  // The second run works on files that are already changed. The exact match counts below would
  // grow if it inserted anything again.
  android.configure()
  const manifest = read('android/app/src/main/AndroidManifest.xml')
  expect(manifest).toContain('android:allowBackup="false"')
  expect(manifest.match(/dataExtractionRules="@xml\/data_extraction_rules"/g)).toHaveLength(1)
  expect(manifest.match(/ android:(taskAffinity=""|screenOrientation="portrait")/g)).toHaveLength(2)
  expect(read('android/app/src/main/res/xml/data_extraction_rules.xml')).toContain('<exclude domain="root"')
  // The whitespace after each number keeps a longer one such as 260 from matching, and [^]* spans
  // the lines between the two settings.
  expect(read('android/variables.gradle')).toMatch(/minSdkVersion = 26\s[^]*targetSdkVersion = 36\s/)
  expect(read(ACTIVITY).match(/EdgeToEdge.enable\(this\)|photo.delete\(\)|void onShowCustomView/g)).toHaveLength(3)
})

it('before Android 11, the app ends at the white system bars, also in an existing project', () => {
  unpack('android', 'android')
  android.configure()
  // These texts are the reference that the upgraded project must equal at the end.
  const [activity, styles] = [read(ACTIVITY), read(STYLES)]
  expect(activity).toContain(
    '        if (android.os.Build.VERSION.SDK_INT >= 30) androidx.activity.EdgeToEdge.enable(this);',
  )
  const theme = /<style name="AppTheme.NoActionBar"[^]*?<\/style>/.exec(styles)![0]
  // Collects the names of the theme's items whose value is white, in file order, so a missing,
  // extra or reordered one fails.
  expect(theme.match(/(?<=android:)\w+(?=">@android:color\/white<)/g)).toEqual([
    'windowBackground',
    'statusBarColor',
    'navigationBarColor',
  ])

  expect(activity).toMatch(/super.load\(\);\s*if \(\S+ < 30\) \{\s*\S+setOnApplyWindowInsetsListener\(.*, null\);\s*\}/)
  // Puts the activity back into an older shape: EdgeToEdge is enabled without a version check, and
  // the block for versions below 30 is gone. The next configure() has to recognise this shape and
  // arrive at the very same text, not add a second copy.
  writeFileSync(ACTIVITY, activity.replace(/if \(\S+ >= 30\) /, '').replace(/ *if \(\S+ < 30\) \{[^}]*\}\n/, ''))
  android.configure()
  expect([read(ACTIVITY), read(STYLES)]).toEqual([activity, styles])
})

it('the iOS project has the settings that Apple requires, also if it is configured twice', () => {
  unpack('ios', 'ios-spm')
  ios.configure()
  ios.configure()
  // One entry after two runs shows that the entitlement is not appended again.
  expect(read('ios/App/App/App.entitlements').match(/applesignin/g)).toHaveLength(1)
  expect(read('ios/App/App.xcodeproj/project.pbxproj').match(/ENTITLEMENTS = App\/App.entitlements;/g)).toHaveLength(2)
  // The set folds repeated settings together, so a single target left at another version would
  // show up as a second element.
  const targets = read('ios/App/App.xcodeproj/project.pbxproj').match(/(?<=DEPLOYMENT_TARGET = ).*(?=;)/g)
  expect([...new Set(targets)]).toEqual(['16.4'])
  // With the s flag, the dot crosses the line break between a key and its array. The phone's list
  // is expected first, with portrait alone, and the tablet's second, with four orientations.
  const [onPhones, onTablets] = read('ios/App/App/Info.plist').match(/(?<=Orientations.*<array>)[^]*?(?=<\/array>)/gs)!
  expect(onPhones!.match(/(?<=Orientation)\w+/g)).toEqual(['Portrait'])
  expect(onTablets!.match(/(?<=Orientation)\w+/g)).toHaveLength(4)
})

it('videos can be turned on an iPhone, also in an existing project with code of its own', () => {
  unpack('ios', 'ios-spm')
  const file = 'ios/App/App/AppDelegate.swift'
  // Simulates a project that its owner has edited: a different return value in the first method
  // that returns true, and an extension after the class. Inserting the new method must not rely on
  // the template's exact text.
  const own = `${read(file).replace('return true', 'return Push.start()')}\nextension AppDelegate: PushDelegate {\n}\n`
  writeFileSync(file, own)
  ios.configure()
  ios.configure()
  // Takes the first inserted method with the blank line before it.
  const [added] = read(file).match(
    /\n\n {4}func application[^}]*supportedInterfaceOrientationsFor[^}]*return \.all\s*\}/,
  )!
  // Removing one copy must give back the owner's text exactly. A second copy, or any change to
  // other code, would remain and fail here.
  expect(read(file).replace(added, '')).toBe(own)
})
