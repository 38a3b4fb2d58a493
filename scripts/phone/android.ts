import { copyFileSync, cpSync, mkdirSync, readdirSync, rmSync, writeFileSync } from 'node:fs'
import { addOnce, edit, version, versionCode } from './project'

const RESOURCES = 'android/app/src/main/res'
const CODE = 'android/app/src/main/java'

/** Android 8, required by the plugin that opens the phone's browser. */
const MIN_SDK = 26

const PERMISSIONS = [
  'ACCESS_NETWORK_STATE',
  'CAMERA',
  'RECORD_AUDIO',
  'MODIFY_AUDIO_SETTINGS',
  'ACCESS_COARSE_LOCATION',
  'ACCESS_FINE_LOCATION',
]

const MANIFEST_ENTRIES = [
  ...PERMISSIONS.map((name) => `<uses-permission android:name="android.permission.${name}" />`),
  // Mark the hardware as optional. Otherwise the permissions and the fixed orientation would exclude some devices.
  ...['camera', 'microphone', 'location', 'location.gps', 'screen.portrait'].map(
    (name) => `<uses-feature android:name="android.hardware.${name}" android:required="false" />`,
  ),
  // Without these entries Android hides the phone's browsers and camera apps from the app.
  '<queries><intent><action android:name="android.intent.action.VIEW" /><data android:scheme="https" /></intent></queries>',
  ...['IMAGE_CAPTURE', 'VIDEO_CAPTURE'].map(
    (name) => `<queries><intent><action android:name="android.media.action.${name}" /></intent></queries>`,
  ),
]

/** Keeps the app's data on the phone. Since Android 12 backups and moves to a new phone have separate settings. */
const NO_BACKUP = 'android:allowBackup="false" android:dataExtractionRules="@xml/data_extraction_rules"'

const EXTRACTION_RULES = `<?xml version="1.0" encoding="utf-8"?>
<data-extraction-rules>
    <device-transfer>
${['root', 'file', 'database', 'sharedpref', 'external'].map((domain) => `        <exclude domain="${domain}" path="." />`).join('\n')}
    </device-transfer>
</data-extraction-rules>
`

/** Before Android 11, Capacitor does not tell the page how high the navigation bar is. The app must end above it there. */
const SINCE_ANDROID_11 = 'if (android.os.Build.VERSION.SDK_INT >= 30) '

/** Extends the app below the system bars. Android 15 always does this; earlier versions need this code. */
const UNDER_BARS = `{

    @Override
    protected void onCreate(android.os.Bundle savedInstanceState) {
        ${SINCE_ANDROID_11}androidx.activity.EdgeToEdge.enable(this);
        super.onCreate(savedInstanceState);
    }
}`

/**
 * Removes Capacitor's listener for the system bars and the keyboard before Android 11. Android itself keeps the app clear
 * of them there, so the listener would make room for the keyboard a second time.
 */
const REMOVE_INSETS_LISTENER = `
        if (android.os.Build.VERSION.SDK_INT < 30) {
            androidx.core.view.ViewCompat.setOnApplyWindowInsetsListener(getWindow().getDecorView(), null);
        }`

/**
 * The bars' background where the app ends at the bars: before Android 11, and with web views before version 140. White,
 * also in the phone's dark mode, because `setStatusBar` in the app then chooses dark text.
 */
const BAR_COLOURS = ['windowBackground', 'statusBarColor', 'navigationBarColor']

/**
 * Deletes the photos that users have taken in the app, for example of identity cards. Until Android 10, other apps can
 * read them. Runs when the app starts, but not when the user returns from the camera.
 */
const DELETE_PHOTOS = `@Override
    protected void onPostCreate(android.os.Bundle savedInstanceState) {
        super.onPostCreate(savedInstanceState);
        java.io.File folder = getExternalFilesDir(android.os.Environment.DIRECTORY_PICTURES);
        java.io.File[] photos = folder == null ? null : folder.listFiles();
        if (photos != null) for (java.io.File photo : photos) photo.delete();
    }`

/**
 * Shows videos in full screen, which Capacitor does not support. A dialog shows the video, so the app's own window does
 * not change. Android remembers the orientation even if it ends the app during a video, so `load` resets the orientation.
 */
const FULL_SCREEN = `@Override
    protected void load() {
        super.load();
        setRequestedOrientation(android.content.pm.ActivityInfo.SCREEN_ORIENTATION_PORTRAIT);
        bridge.getWebView().setWebChromeClient(new com.getcapacitor.BridgeWebChromeClient(bridge) {
            private androidx.activity.ComponentDialog player;

            @Override
            public void onShowCustomView(android.view.View video, CustomViewCallback callback) {
                player = new androidx.activity.ComponentDialog(
                    MainActivity.this, android.R.style.Theme_Black_NoTitleBar_Fullscreen);
                player.setContentView(video);
                player.getOnBackPressedDispatcher().addCallback(new androidx.activity.OnBackPressedCallback(true) {
                    @Override
                    public void handleOnBackPressed() {
                        callback.onCustomViewHidden();
                    }
                });
                android.view.Window window = player.getWindow();
                if (android.os.Build.VERSION.SDK_INT >= 28) {
                    // Otherwise the app remains visible beside the camera.
                    window.getAttributes().layoutInDisplayCutoutMode =
                        android.view.WindowManager.LayoutParams.LAYOUT_IN_DISPLAY_CUTOUT_MODE_SHORT_EDGES;
                }
                var bars = androidx.core.view.WindowCompat.getInsetsController(window, window.getDecorView());
                bars.setSystemBarsBehavior(
                    androidx.core.view.WindowInsetsControllerCompat.BEHAVIOR_SHOW_TRANSIENT_BARS_BY_SWIPE);
                bars.hide(androidx.core.view.WindowInsetsCompat.Type.systemBars());
                player.show();
                setRequestedOrientation(android.content.pm.ActivityInfo.SCREEN_ORIENTATION_SENSOR);
            }

            @Override
            public void onHideCustomView() {
                setRequestedOrientation(android.content.pm.ActivityInfo.SCREEN_ORIENTATION_PORTRAIT);
                player.dismiss();
            }
        });
    }`

export const android = {
  nextStep: 'Open that folder in Android Studio.',

  /** Replaces the template's icon and start screen. */
  brand() {
    for (const path of readdirSync(RESOURCES, { recursive: true, encoding: 'utf8' })) {
      if (/(splash|ic_launcher\w*)\.png$/.test(path)) rmSync(`${RESOURCES}/${path}`)
    }
    cpSync('resources/android', RESOURCES, { recursive: true })
    mkdirSync(`${RESOURCES}/mipmap-xxxhdpi`, { recursive: true })
    for (const name of ['ic_launcher', 'ic_launcher_round', 'ic_launcher_foreground']) {
      copyFileSync('resources/icon.png', `${RESOURCES}/mipmap-xxxhdpi/${name}.png`)
    }
  },

  configure() {
    edit('android/app/src/main/AndroidManifest.xml', (manifest) =>
      MANIFEST_ENTRIES.reduce((text, entry) => addOnce(text, '</manifest>', entry), manifest)
        .replace(/android:allowBackup="\w+"(?!\s+android:dataExtractionRules)/, NO_BACKUP)
        // Until Android 10, another app could otherwise show its own login page in place of this app.
        .replace(/<activity(?=[^>]*MainActivity)(?![^>]*taskAffinity)/, '<activity android:taskAffinity=""')
        // The app has no layouts for a phone that is held sideways.
        .replace(
          /<activity(?=[^>]*MainActivity)(?![^>]*screenOrientation)/,
          '<activity android:screenOrientation="portrait"',
        ),
    )
    writeFileSync(`${RESOURCES}/xml/data_extraction_rules.xml`, EXTRACTION_RULES)
    const activity = readdirSync(CODE, { recursive: true, encoding: 'utf8' }).find((path) =>
      path.endsWith('MainActivity.java'),
    )
    edit(`${CODE}/${activity}`, (java) =>
      addOnce(
        java
          .replace(/(?<=extends BridgeActivity )\{\s*\}/, UNDER_BARS)
          // Older projects call this method on all versions of Android.
          .replace(/^ *(?=androidx\.activity\.EdgeToEdge)/m, `$&${SINCE_ANDROID_11}`),
        '}',
        DELETE_PHOTOS,
        'DIRECTORY_PICTURES',
      ),
    )
    edit(`${CODE}/${activity}`, (java) => addOnce(java, '}', FULL_SCREEN, 'setWebChromeClient'))
    edit(`${CODE}/${activity}`, (java) =>
      java.includes('setOnApplyWindowInsetsListener')
        ? java
        : java.replace('super.load();', `$&${REMOVE_INSETS_LISTENER}`),
    )
    edit(`${RESOURCES}/values/styles.xml`, (styles) =>
      styles.replace(/<style name="AppTheme\.NoActionBar"[^]*?(?=\s*<\/style>)/, (theme) =>
        BAR_COLOURS.filter((name) => !theme.includes(`android:${name}`)).reduce(
          (text, name) => `${text}\n        <item name="android:${name}">@android:color/white</item>`,
          theme,
        ),
      ),
    )
    edit('android/variables.gradle', (gradle) =>
      gradle.replace(/(?<=minSdkVersion = )\d+/, (level) => String(Math.max(Number(level), MIN_SDK))),
    )
    edit('android/app/build.gradle', (gradle) =>
      gradle
        .replace(/versionCode \d+/, `versionCode ${versionCode}`)
        .replace(/versionName ".*"/, `versionName "${version}"`),
    )
  },
}
