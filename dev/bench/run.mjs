// `npm run bench`: builds the app and an empty one of the same stack, then measures.
import path from 'node:path';

import { buildForBrowser, checkNode, findChromium, installPackages, root, run } from '../setup.mjs';

checkNode();
const chromium = findChromium();
installPackages();

buildForBrowser('Browser build', 'dist/bench/app');
buildForBrowser('Browser build of the empty app', 'dist/bench/empty', {
  EXPO_OVERRIDE_METRO_CONFIG: path.join(root, 'dev/bench/empty/metro.config.js'),
});
run('Measuring', 'vitest', ['run', '--config', 'dev/bench/vitest.config.mts'], { env: { CHROMIUM: chromium } });
