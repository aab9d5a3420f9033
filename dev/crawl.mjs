// `npm run crawl -- [area …]` opens the pages of `e2e/pages` in both languages, `npm run reads -- [area …]` on bad days.
// BUILD names a build that is there already.
import { buildForBrowser, checkNode, findChromium, installPackages, run } from './setup.mjs';

const [journey, ...areas] = process.argv.slice(2);
checkNode();
findChromium();
await installPackages();

if (!process.env.BUILD) buildForBrowser('Browser build', 'dist/journeys', { EXPO_PUBLIC_DEV_PAGES: '1' });
run('Pages', 'vitest', ['run', '--config', 'e2e/vitest.config.mts', `${journey}.journey`], {
  env: { AREAS: areas.join(' '), ALL_PAGES: '1' },
});
