import { copyFileSync, existsSync, readdirSync, writeFileSync } from 'node:fs'
import { PERMISSION_USES } from '../../src/platform/permission-uses'
import { addOnce, edit, version, versionCode } from './project'

const ASSETS = 'ios/App/App/Assets.xcassets'
const PROJECT = 'ios/App/App.xcodeproj/project.pbxproj'
const ENTITLEMENTS = 'App/App.entitlements'

/** The first version whose web view supports the build: see `target` in `vite.config.ts`. */
const MIN_IOS = '16.4'

const EMPTY_PLIST = `<?xml version="1.0" encoding="UTF-8"?>
<!DOCTYPE plist PUBLIC "-//Apple//DTD PLIST 1.0//EN" "http://www.apple.com/DTDs/PropertyList-1.0.dtd">
<plist version="1.0">
<dict>
</dict>
</plist>
`

/** The texts that iOS shows when the app first asks for a permission. */
const USAGE_TEXTS = {
  NSCameraUsageDescription: PERMISSION_USES.camera,
  NSMicrophoneUsageDescription: PERMISSION_USES.microphone,
  NSPhotoLibraryUsageDescription: '用于从相册选择房源照片、视频、头像和证件，以及在聊天中发送图片',
  NSPhotoLibraryAddUsageDescription: '用于将海报和图片保存到相册',
  NSLocationWhenInUseUsageDescription: PERMISSION_USES.location,
  NSLocationAlwaysAndWhenInUseUsageDescription: PERMISSION_USES.location,
}

/**
 * Lets the user turn a full-screen video. The app itself stays upright, because Capacitor's view controller only allows
 * the orientations in `Info.plist`.
 */
const ALL_ORIENTATIONS = `

    func application(_ application: UIApplication,
                     supportedInterfaceOrientationsFor window: UIWindow?) -> UIInterfaceOrientationMask {
        return .all
    }`

function replacePictures(folder: string, picture: string) {
  for (const name of readdirSync(folder)) {
    if (name.endsWith('.png')) copyFileSync(picture, `${folder}/${name}`)
  }
}

/** Without this entitlement iOS refuses Sign in with Apple. */
function allowAppleSignIn() {
  const [file, key] = [`ios/App/${ENTITLEMENTS}`, 'com.apple.developer.applesignin']
  if (!existsSync(file)) writeFileSync(file, EMPTY_PLIST)
  edit(file, (plist) => addOnce(plist, '</dict>', `<key>${key}</key><array><string>Default</string></array>`, key))
  edit(PROJECT, (project) =>
    project.includes('CODE_SIGN_ENTITLEMENTS')
      ? project
      : project.replaceAll(/^\s*(?=CODE_SIGN_STYLE = )/gm, `$&CODE_SIGN_ENTITLEMENTS = ${ENTITLEMENTS};\n$&`),
  )
}

export const ios = {
  nextStep: "On a Mac, open ios/App/App.xcodeproj in Xcode, which fetches the plugins' Swift packages.",

  /** Replaces the template's icon and start screen. */
  brand() {
    replacePictures(`${ASSETS}/AppIcon.appiconset`, 'resources/icon.png')
    replacePictures(`${ASSETS}/Splash.imageset`, 'resources/splash.png')
  },

  configure() {
    edit('ios/App/App/Info.plist', (plist) =>
      Object.entries(USAGE_TEXTS)
        .reduce(
          (text, [key, usage]) => addOnce(text, '</dict>', `<key>${key}</key><string>${usage}</string>`, key),
          plist,
        )
        // The app has no layouts for a phone that is held sideways. Apple requires all orientations for iPads.
        .replace(
          /(Orientations<\/key>\s*<array>\s*<string>\w+Portrait<\/string>)(\s*<string>\w+Landscape\w+<\/string>)+/,
          '$1',
        )
        // The language of the system's dialogs and choosers in the app.
        .replace(/(CFBundleDevelopmentRegion<\/key>\s*<string>)en</, '$1zh_CN<'),
    )
    edit('ios/App/App/AppDelegate.swift', (swift) =>
      swift.includes('supportedInterfaceOrientationsFor')
        ? swift
        : swift.replace(/class AppDelegate\b[^{]*\{/, `$&${ALL_ORIENTATIONS}`),
    )
    edit(PROJECT, (project) =>
      project
        .replaceAll(/CURRENT_PROJECT_VERSION = .*;/g, `CURRENT_PROJECT_VERSION = ${versionCode};`)
        .replaceAll(/MARKETING_VERSION = .*;/g, `MARKETING_VERSION = ${version};`)
        .replaceAll(/IPHONEOS_DEPLOYMENT_TARGET = .*;/g, `IPHONEOS_DEPLOYMENT_TARGET = ${MIN_IOS};`),
    )
    allowAppleSignIn()
  },
}
