/*
 * Reads the start scripts that earlier builds left under `dist` and reports their sizes; it builds
 * nothing itself. A build that is absent gives NaN instead of an error, so the other sizes are
 * still reported.
 */
import { existsSync, readdirSync, readFileSync } from 'node:fs';
import path from 'node:path';
import { gzipSync } from 'node:zlib';

import { type Figure, pair } from '../measure';

/** The file of a build that is loaded at the start. */
function entryOf(build: string, platform: string): Buffer | null {
  const folder = path.join(build, '_expo/static/js', platform);
  // This is false without the folder and undefined without a matching file; both end as null.
  const name = existsSync(folder) && readdirSync(folder).find((file) => /^entry-\w+\.(js|hbc)$/.test(file));
  return name ? readFileSync(path.join(folder, name)) : null;
}

/**
 * Decimal megabytes: 2,500,000 bytes give 2.5.
 */
const megabytes = (bytes: Buffer | null): number => (bytes ? bytes.length / 1e6 : NaN);

export function figures(): Figure[] {
  const app = entryOf('dist/bench/app', 'web');
  const empty = entryOf('dist/bench/empty', 'web');
  const android = entryOf('dist/android', 'android');
  return [
    ...pair('MB', ['browser script of the empty app', 'browser script of Tarvo'], [empty, app].map(megabytes)),
    { label: 'the same, compressed', value: megabytes(app && gzipSync(app)), unit: 'MB' },
    { label: 'Android bundle, as `npm run build:android` left it', value: megabytes(android), unit: 'MB' },
  ];
}
