// Looks into what was built: the release pages, the phone's bytecode and the generated Android project.
import { existsSync, readdirSync, readFileSync } from 'node:fs';
import path from 'node:path';

import { giveUp, root } from './setup.mjs';

const read = (file) => (existsSync(path.join(root, file)) ? readFileSync(path.join(root, file), 'latin1') : '');
const filesBelow = (folder, end) =>
  (existsSync(path.join(root, folder)) ? readdirSync(path.join(root, folder), { recursive: true }) : [])
    .filter((file) => file.endsWith(end))
    .map((file) => path.join(folder, file));

const web = filesBelow('dist/web', '.js').map(read).join('');
const bytecode = filesBelow('dist/android', '.hbc').map(read);
const manifest = read('android/app/src/main/AndroidManifest.xml');
const gradle = read('android/gradle.properties');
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
]);
const foreign = asked.filter((name) => !ALLOWED.has(name.replace('android.permission.', '')));

const faces = new Set(read('src/ui/theme/tokens.ts').match(/\b[A-Za-z]+_\d00[A-Za-z]+\b/g));

const checks = [
  ['the browser build has the app in it', web.length > 500_000],
  ['the browser build has no development pages', !web.includes('./dev/kit.tsx')],
  [
    'the Android bundle is Hermes bytecode',
    bytecode.length === 1 && bytecode[0].startsWith('\xc6\x1f\xbc\x03\xc1\x03\x19\x1f'),
  ],
  [
    `the Android project asks for known permissions only ${foreign.join(' ')}`,
    asked.length > 0 && foreign.length === 0,
  ],
  ['the Android project keeps its data out of backups', manifest.includes('android:allowBackup="false"')],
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
