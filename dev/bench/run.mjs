// `npm run bench -- [area …]`: measures the files of `figures/` whose names begin so, or all.
import { readdirSync } from 'node:fs';
import path from 'node:path';

import { buildForBrowser, checkNode, findChromium, giveUp, installPackages, root, run } from '../setup.mjs';

checkNode();
findChromium();
await installPackages();

const areas = process.argv.slice(2);
const all = readdirSync(path.join(root, 'dev/bench/figures'));
const files = all.filter((file) => areas.length === 0 || areas.includes(file.split('.')[0]));
if (files.length === 0) giveUp(`Nothing is measured for ${areas.join(', ')}. There are: ${all.join(', ')}`);

// a file named `.browser.ts` measures the running app
if (files.some((file) => file.endsWith('.browser.ts')))
  buildForBrowser('Browser build', 'dist/bench/app', { EXPO_PUBLIC_BENCH: '1' });
if (files.some((file) => /^(start|sizes)\./.test(file))) {
  buildForBrowser('Browser build of the empty app', 'dist/bench/empty', {
    EXPO_OVERRIDE_METRO_CONFIG: path.join(root, 'dev/bench/empty/metro.config.js'),
  });
}
run('Measuring', 'vitest', ['run', '--config', 'dev/bench/vitest.config.mts'], {
  env: { FIGURES: files.join(' ') },
});
