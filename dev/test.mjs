// `npm test`: types, lint, tests, and journeys through a browser build.
import { checkNode, findChromium, installPackages, run } from './setup.mjs';

checkNode();
const chromium = findChromium();
installPackages();

run('Types of the app', 'tsc', ['--noEmit']);
run('Types of the tools', 'tsc', ['--noEmit', '-p', 'dev']);
run('Lint', 'oxlint', ['--type-aware', 'src', 'dev', 'e2e']);
run('Format', 'oxfmt', ['--check', 'src', 'dev', 'e2e']);
// one module graph for all files is three times as fast; a build server takes the slower way, where none meets another
run('Tests', 'vitest', process.env.CI ? ['run', '--isolate'] : ['run']);
run(
  'Browser build with the development pages',
  'expo',
  ['export', '--platform', 'web', '--output-dir', 'dist/journeys'],
  {
    env: {
      CI: '1',
      EXPO_PUBLIC_DEV_PAGES: '1',
      EXPO_PUBLIC_APP_API_URL: '/servers',
      EXPO_PUBLIC_BACKEND_URL: '/servers',
      EXPO_PUBLIC_DOWNLOADS_URL: '/servers',
    },
  },
);
run('Journeys', 'vitest', ['run', '--config', 'e2e/vitest.config.mts'], { env: { CHROMIUM: chromium } });
