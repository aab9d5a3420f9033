// `npm test`: types, lint, tests, and journeys through a browser build. `--release` also builds and tries what ships.
import { BROWSER_SETTINGS, checkNode, findChromium, installPackages } from './setup.mjs';
import { sideBySide, step } from './steps.mjs';

checkNode();
findChromium();
await installPackages();

const forRelease = (...steps) => (process.argv.includes('--release') ? steps : []);
const browserBuild = (title, folder, settings) =>
  step(title, 'expo', ['export', '--platform', 'web', '--output-dir', folder], { settings, quiet: true });

await sideBySide(
  step('Types of the app', 'tsc', ['--noEmit']),
  step('Types of the tools', 'tsc', ['--noEmit', '-p', 'dev']),
  step('Lint', 'oxlint', ['--type-aware', 'src', 'dev', 'e2e']),
  step('Format', 'oxfmt', ['--check', 'src', 'dev', 'e2e']),
  forRelease(
    step('Android project', 'expo', ['prebuild', '--platform', 'android', '--no-install', '--clean'], { quiet: true }),
  ),
);

// a build spends half of its time on one core, so builds share the machine well
await sideBySide(
  browserBuild('Browser build with the development pages', 'dist/journeys', {
    ...BROWSER_SETTINGS,
    EXPO_PUBLIC_DEV_PAGES: '1',
  }),
  forRelease(browserBuild('Browser build', 'dist/web')),
  forRelease(step('Android build', 'node', ['dev/android-run/build.mjs'], { quiet: true })),
);

// Each of the next three fills the machine and has time limits, so they take turns.
await sideBySide(
  // one module graph for all files is three times as fast; a build server takes the slower way, where none meets another
  step('Tests', 'vitest', process.env.CI ? ['run', '--isolate'] : ['run']),
  forRelease(step('What was built', 'node', ['dev/checkBuilds.mjs'])),
);
await sideBySide(
  forRelease(step('Android run', 'tsx', ['dev/android-run/run.ts'], { settings: { BUILD: 'dist/android-run' } })),
);
await sideBySide(step('Journeys', 'vitest', ['run', '--config', 'e2e/vitest.config.mts']));
