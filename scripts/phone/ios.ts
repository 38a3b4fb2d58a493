import { copyFileSync, existsSync, readdirSync, writeFileSync } from 'node:fs'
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

const LOCATION_USAGE = '用于在报备带看时记录您所在的位置'

/** The texts that iOS shows when the app first asks for a permission. */
const USAGE_TEXTS = {
  NSCameraUsageDescription: '用于拍摄房源照片、视频和头像',
  NSMicrophoneUsageDescription: '用于发送语音消息，以及在拍摄房源视频时录制声音',
  NSPhotoLibraryUsageDescription: '用于从相册选择房源照片、视频和头像',
  NSPhotoLibraryAddUsageDescription: '用于将海报和图片保存到相册',
  NSLocationWhenInUseUsageDescription: LOCATION_USAGE,
  NSLocationAlwaysAndWhenInUseUsageDescription: LOCATION_USAGE,
}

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
    edit(PROJECT, (project) =>
      project
        .replaceAll(/CURRENT_PROJECT_VERSION = .*;/g, `CURRENT_PROJECT_VERSION = ${versionCode};`)
        .replaceAll(/MARKETING_VERSION = .*;/g, `MARKETING_VERSION = ${version};`)
        .replaceAll(/IPHONEOS_DEPLOYMENT_TARGET = .*;/g, `IPHONEOS_DEPLOYMENT_TARGET = ${MIN_IOS};`),
    )
    allowAppleSignIn()
  },
}
