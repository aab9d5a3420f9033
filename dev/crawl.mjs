// `npm run crawl -- [area …]`: opens the pages of `e2e/pages` in both languages. BUILD names a build that is there already.
import { buildForBrowser, checkNode, findChromium, installPackages, run } from './setup.mjs';

checkNode();
findChromium();
await installPackages();

if (!process.env.BUILD) buildForBrowser('Browser build', 'dist/journeys', { EXPO_PUBLIC_DEV_PAGES: '1' });
run('Crawl', 'vitest', ['run', '--config', 'e2e/vitest.config.mts', 'crawl.journey'], {
  env: { AREAS: process.argv.slice(2).join(' ') },
});
