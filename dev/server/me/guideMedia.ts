import { readFileSync } from 'node:fs';
import path from 'node:path';

import type { State } from '../area';
import { bucketsOf, objectsOf } from '../hosted/storage';

/** Six seconds of the logo, in place of every video. */
const VIDEO = readFileSync(path.join(import.meta.dirname, 'guideVideo.webm'));
const COLOURS = ['#1F6E8C', '#806B4C', '#1E7A50', '#6A3D63', '#9A5F08'];
/** The app's guide has no video with a higher number. */
const LAST = 35;

const poster = (n: number) =>
  Buffer.from(
    '<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 90 160" width="360" height="640">' +
      `<rect width="90" height="160" fill="${COLOURS[n % COLOURS.length]}"/>` +
      '<circle cx="78" cy="18" r="46" fill="#FFF" opacity=".12"/><circle cx="8" cy="150" r="58" fill="#FFF" opacity=".08"/>' +
      '<rect x="14" y="118" width="62" height="7" rx="3.5" fill="#FFF" opacity=".75"/>' +
      '<rect x="14" y="131" width="40" height="5" rx="2.5" fill="#FFF" opacity=".45"/></svg>',
  );

/** The videos of the app's guide, and their pictures. */
export function seedGuideMedia(state: State): void {
  bucketsOf(state).set('app-guide', { isPublic: true, mayWrite: () => false });
  const objects = objectsOf(state);
  for (let n = 1; n <= LAST; n++) {
    const folder = `app-guide/${n <= 2 ? 'v1' : 'v2'}`;
    for (const language of ['ar', 'en']) {
      objects.set(`${folder}/poster-${n}-${language}.jpg`, { bytes: poster(n), mime: 'image/svg+xml' });
      objects.set(`${folder}/guide-${n}-${language}.mp4`, { bytes: VIDEO, mime: 'video/webm' });
    }
  }
}
