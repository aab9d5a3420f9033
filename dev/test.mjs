// `npm test`: types, lint, tests, and journeys through a browser build.
import { buildForBrowser, checkNode, findChromium, installPackages, run } from './setup.mjs';

checkNode();
const chromium = findChromium();
installPackages();

run('Types of the app', 'tsc', ['--noEmit']);
run('Types of the tools', 'tsc', ['--noEmit', '-p', 'dev']);
run('Lint', 'oxlint', ['--type-aware', 'src', 'dev', 'e2e']);
run('Format', 'oxfmt', ['--check', 'src', 'dev', 'e2e']);
// one module graph for all files is three times as fast; a build server takes the slower way, where none meets another
run('Tests', 'vitest', process.env.CI ? ['run', '--isolate'] : ['run']);
buildForBrowser('Browser build with the development pages', 'dist/journeys', { EXPO_PUBLIC_DEV_PAGES: '1' });
run('Journeys', 'vitest', ['run', '--config', 'e2e/vitest.config.mts'], { env: { CHROMIUM: chromium } });
