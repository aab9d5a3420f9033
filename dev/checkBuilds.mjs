// Looks into what was built: the release pages, the phone's bundle and the generated Android project.
import { spawnSync } from 'node:child_process';
import { existsSync, readdirSync, readFileSync } from 'node:fs';
import path from 'node:path';

import { giveUp, root } from './setup.mjs';

const read = (file) => (existsSync(path.join(root, file)) ? readFileSync(path.join(root, file), 'latin1') : '');
const filesBelow = (folder, end) =>
  (existsSync(path.join(root, folder)) ? readdirSync(path.join(root, folder), { recursive: true }) : [])
    .filter((file) => file.endsWith(end))
    .map((file) => path.join(folder, file));

const web = filesBelow('dist/web', '.js').map(read).join('');
const scripts = filesBelow('dist/android-run/_expo', '.js');
const phone = scripts.map(read).join('');
const manifest = read('android/app/src/main/AndroidManifest.xml');
const gradle = read('android/gradle.properties');
const appGradle = read('android/app/build.gradle');
const extraction = read('android/app/src/main/res/xml/data_extraction_rules.xml');
const asked = [...manifest.matchAll(/<uses-permission android:name="([^"]+)"(?![^>]*tools:node="remove")/g)].map(
  (match) => match[1],
);
const ALLOWED = new Set([
  'INTERNET',
  'VIBRATE',
  'RECORD_AUDIO',
  'MODIFY_AUDIO_SETTINGS',
  'WRITE_EXTERNAL_STORAGE',
  'USE_BIOMETRIC',
  'USE_FINGERPRINT',
  'ACCESS_NETWORK_STATE',
  'ACCESS_WIFI_STATE',
  'ACCESS_COARSE_LOCATION',
  'ACCESS_FINE_LOCATION',
  'FOREGROUND_SERVICE',
  'FOREGROUND_SERVICE_LOCATION',
  'CAMERA',
  'BLUETOOTH',
  'BLUETOOTH_ADMIN',
  'BLUETOOTH_SCAN',
  'BLUETOOTH_CONNECT',
  'SCHEDULE_EXACT_ALARM',
  'USE_EXACT_ALARM',
]);
const foreign = asked.filter((name) => !ALLOWED.has(name.replace('android.permission.', '')));

const faces = new Set(read('src/ui/theme/tokens.ts').match(/\b[A-Za-z]+_\d00[A-Za-z]+\b/g));

const HERMESC = { linux: 'linux64-bin/hermesc', darwin: 'osx-bin/hermesc', win32: 'win64-bin/hermesc.exe' };
/** As a release build does it. Hermes refuses some syntax that Node runs. */
function compiles(script) {
  const hermesc = path.join(root, 'node_modules/hermes-compiler/hermesc', HERMESC[process.platform]);
  const how = ['-emit-binary', '-O', '-w', '-out', 'dist/android-run/app.hbc', script];
  return spawnSync(hermesc, how, { cwd: root, stdio: 'inherit' }).status === 0;
}

function excludesAll(way) {
  const [rules = ''] = new RegExp(`<${way}>[^]*</${way}>`).exec(extraction) ?? [];
  return ['root', 'file', 'database', 'sharedpref'].every((at) => rules.includes(`<exclude domain="${at}" path="."`));
}

const [, releaseType = ''] = /buildTypes \{[^]*?\brelease \{([^}]*)\}/.exec(appGradle) ?? [];
const runtimeIn = (text) => /\d+\.\d+\.\d+-native-\d+/.exec(text)?.[0];
const runtime = runtimeIn(read('android/app/src/main/res/values/strings.xml'));

const checks = [
  ['the browser build has the app in it', web.length > 500_000],
  ['the browser build has no development pages', !web.includes('./dev/kit.tsx')],
  ['the Android bundle compiles to Hermes bytecode', scripts.length === 1 && compiles(scripts[0])],
  // It replaces the phone's Promise with one that does not work there. It is known by its copyright notice.
  ['the Android bundle has no core-js in it', phone !== '' && !phone.includes('zloirock.ru')],
  [
    'LATEST_ANDROID_RUNTIME is the runtime of this build',
    runtime !== undefined && runtime === runtimeIn(read('src/core/updates/androidUpdate.ts')),
  ],
  [
    `the Android project asks for known permissions only ${foreign.join(' ')}`,
    asked.length > 0 && foreign.length === 0,
  ],
  ['the Android project keeps its data out of backups', manifest.includes('android:allowBackup="false"')],
  [
    'the Android project keeps its data out of transfers to another phone',
    manifest.includes('android:dataExtractionRules="@xml/data_extraction_rules"') &&
      ['cloud-backup', 'device-transfer'].every(excludesAll),
  ],
  [
    'the Android network layer repeats no change by itself',
    filesBelow('android/app/src/main/java', 'MainApplication.kt').some((file) =>
      read(file).includes('addInterceptor(SendOnce())'),
    ) && filesBelow('android/app/src/main/java', 'SendOnce.java').length === 1,
  ],
  ['no other app can join the task of the Android app', manifest.includes('android:taskAffinity=""')],
  [
    'a release is signed with the key of the settings, never with the debug key',
    releaseType !== '' &&
      !releaseType.includes('signingConfigs.debug') &&
      appGradle.includes("System.getenv('TARVO_KEYSTORE')"),
  ],
  [
    'the Android project holds every face of the design tokens',
    faces.size > 0 && [...faces].every((face) => read(`android/app/src/main/assets/fonts/${face}.ttf`)),
  ],
  ['SQLite is built with SQLCipher', /^expo\.sqlite\.useSQLCipher=true$/m.test(gradle)],
  ['SQLite is built with full-text search', /^expo\.sqlite\.enableFTS=true$/m.test(gradle)],
];
for (const [text, holds] of checks) console.log(`${holds ? 'ok  ' : 'FAIL'} ${text}`);
const failed = checks.filter(([, holds]) => !holds).length;
console.log(`${checks.length - failed} passed, ${failed} failed`);
if (failed > 0) giveUp('The builds are not as they should be.');
