import assert from 'node:assert/strict';
import { cpSync, globSync, mkdtempSync, readFileSync, rmSync, symlinkSync, writeFileSync } from 'node:fs';
import { tmpdir } from 'node:os';
import path from 'node:path';
import { getConfig } from 'expo/config';

import { run } from './shell.ts';

const MANIFEST = 'AndroidManifest.xml';
const APPLICATION = 'java/app/ralvo/mobile/MainApplication.kt';
const ACTIVITY = 'java/app/ralvo/mobile/MainActivity.kt';
const LIBRARY_MANIFESTS = `node_modules/{*,@*/*}/android/src/main/${MANIFEST}`;

// A new one may come with any package, and each that Android asks about has to be explained to an app store.
const PERMISSIONS = [
  'ACCESS_COARSE_LOCATION',
  'ACCESS_FINE_LOCATION',
  'ACCESS_NETWORK_STATE',
  'CAMERA',
  'INTERNET',
  'MODIFY_AUDIO_SETTINGS',
  'POST_NOTIFICATIONS',
  'READ_EXTERNAL_STORAGE',
  'RECORD_AUDIO',
  'WRITE_EXTERNAL_STORAGE',
];

const iconFamily = /createIconSet\(glyphMap, '(\w+)'/.exec(
  readFileSync('node_modules/@expo/vector-icons/build/Ionicons.js', 'utf8'),
)?.[1];

/** What stands in the project's files, and what happens on a phone without it. */
const NEEDS = [
  [MANIFEST, 'observe.CONSENT" android:value="not-granted"', 'metrics do not wait for the consent'],
  [MANIFEST, 'messaging_auto_init_enabled" android:value="false"', 'Firebase does not wait for the consent'],
  [
    MANIFEST,
    'CHECK_ON_LAUNCH" android:value="ERROR_RECOVERY_ONLY"',
    'updates do not wait for the consent, or a faulty one stays',
  ],
  [MANIFEST, 'default_notification_icon" android:resource="@drawable/', 'notifications have a blank icon'],
  [MANIFEST, '|fontScale|', 'another font size ends what is open'],
  [MANIFEST, 'taskAffinity=""', 'another app can slip a window of its own into this one'],
  [MANIFEST, 'CODE_SIGNING_CERTIFICATE" android:value="(certificate)"', 'updates run unsigned'],
  [ACTIVITY, 'setIntent(Intent(Intent.ACTION_MAIN))', 'whoever returns gets the push of another day'],
  [ACTIVITY, 'setIntent(intent)', 'a link that is pressed after the app was ended opens the home'],
  ['../../../gradle.properties', 'UPDATES_ANDROID_DELAY_LOAD_APP=false', 'it does, and so does a push'],
  ['res/values/styles.xml', 'forceDarkAllowed" tools:targetApi="29">false<', 'dark mode recolours the app'],
  ['res/mipmap-anydpi-v26/ic_launcher.xml', '<monochrome ', 'there is no themed icon'],
  [APPLICATION, `addCustomFont(this, "${iconFamily}"`, 'icons come late'],
] as const;

/** Generates the native project in a scratch folder, and shows how to read its files. */
async function withProject(apiBase: string, check: (read: (file: string) => string) => void) {
  const scratch = mkdtempSync(path.join(tmpdir(), 'ralvo-prebuild-'));
  try {
    for (const entry of ['package.json', 'app.config.ts', 'assets']) {
      cpSync(entry, path.join(scratch, entry), { recursive: true });
    }
    symlinkSync(path.resolve('node_modules'), path.join(scratch, 'node_modules'), 'junction');
    writeFileSync(path.join(scratch, 'certificate.pem'), '(certificate)');
    await run('expo prebuild --platform android --no-install', {
      cwd: scratch,
      env: { EXPO_PUBLIC_API_BASE: apiBase, UPDATES_CERTIFICATE: 'certificate.pem' },
      quiet: true,
    });
    check((file) => readFileSync(path.join(scratch, 'android/app/src/main', file), 'utf8'));
  } finally {
    rmSync(scratch, { recursive: true, force: true });
  }
}

/** Those of the app and its libraries, without the ones that it takes out again. */
function permissionsOf(manifest: string): string[] {
  const inLibraries = globSync(LIBRARY_MANIFESTS).map((file) => readFileSync(file, 'utf8'));
  const named = [manifest, ...inLibraries].join().matchAll(/<uses-permission android:name="[\w.]+\.(\w+)"/g);
  const all = new Set(Array.from(named, ([, name = '']) => name));
  return [...all].filter((name) => !manifest.includes(`.${name}" tools:node="remove"`)).sort();
}

/** No test runs the app's native half. This reads off its project what a phone would miss. */
export async function checkAndroidProject(): Promise<void> {
  const { extra } = getConfig('.', { isPublicConfig: true }).exp;
  assert.equal(
    typeof extra?.eas?.projectId,
    'string',
    'Without a project id, be it empty, the app ends as it starts',
  );

  for (const [apiBase, cleartext] of [
    ['https://api.example.com', 'false'],
    ['http://192.168.1.20:4000', 'true'],
  ] as const) {
    await withProject(apiBase, (read) => {
      assert.match(read(MANIFEST), new RegExp(`usesCleartextTraffic="${cleartext}"`), `With ${apiBase}`);
      assert.deepEqual(permissionsOf(read(MANIFEST)), PERMISSIONS);
      for (const [file, text, otherwise] of NEEDS) {
        assert(read(file).includes(text), `${file} lacks ${text}: ${otherwise}`);
      }
      assert.match(
        read(APPLICATION),
        /onApplicationCreate\([^]*setOkHttpClientFactory[^]*isOneShot\(\) = true/,
        'The metrics replace the client that sends nothing twice, or it is missing',
      );
    });
  }
}
