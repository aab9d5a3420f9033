/*
 * Supplies the pictures, the video and the web page that lesson cards and covers refer to. The
 * files are made or read once, when the module loads, and kept in `LESSON_FILES` under the names
 * that course content uses. `storeLessonFiles` puts them into the storage of one state, and
 * `mediaUrl` gives the address under which the phone then fetches them. Both build the same path,
 * so they have to change together.
 */
import { readFileSync } from 'node:fs';
import path from 'node:path';

import type { Ask, State } from '../area';
import { bucketsOf, objectsOf } from '../hosted/storage';

const BUCKET = 'brand-assets';

/**
 * Only joins the parts; it does not check that the file exists.
 */
export const mediaUrl = ({ origin }: Pick<Ask, 'origin'>, file: string): string =>
  `${origin}/storage/v1/object/public/${BUCKET}/training/${file}`;

/**
 * Draws a gradient between the two colours with a pale circle and a white pulse line over it. The
 * drawing area of 360 by 400 is shown at twice that size, so the proportions stay.
 */
const cover = (from: string, to: string) =>
  Buffer.from(
    '<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 360 400" width="720" height="800">' +
      `<defs><linearGradient id="g" x2="1" y2="1"><stop stop-color="${from}"/><stop offset="1" stop-color="${to}"/></linearGradient></defs>` +
      '<rect width="360" height="400" fill="url(#g)"/><circle cx="292" cy="86" r="120" fill="#FFF" opacity=".14"/>' +
      '<path d="M40 210h70l24-62 38 124 26-62h122" fill="none" stroke="#FFF" stroke-width="9" stroke-linejoin="round" opacity=".85"/></svg>',
  );

/** Three drawers to open. Then it tells the app that the learner is done. */
const DRAWERS = `<!doctype html>
<html><head><meta charset="utf-8"><meta name="viewport" content="width=device-width, initial-scale=1">
<style>
body { margin: 0; padding: 16px; font: 17px/1.5 sans-serif; background: #FBF8F3; color: #17181B }
button { display: block; width: 100%; min-height: 64px; margin: 0 0 12px; border: 0; border-radius: 18px; background: #17566E; color: #FFF; font: inherit }
button.open { background: #E4F2EA; color: #1B6443 }
</style></head><body><script>
var arabic = window.__CARD_LANG !== 'en';
document.documentElement.dir = arabic ? 'rtl' : 'ltr';
var texts = arabic
  ? [['لمن؟', 'للكبار بضغط مرتفع'], ['شكد؟', 'نبدي بـ5 ملغ'], ['شنو الفرق؟', 'حباية وحدة باليوم']]
  : [['For whom?', 'Adults with high pressure'], ['How much?', 'Begin with 5 mg'], ['What is different?', 'One tablet a day']];
var left = texts.length;
texts.forEach(function (pair) {
  var drawer = document.createElement('button');
  drawer.textContent = pair[0];
  drawer.onclick = function () {
    if (drawer.className) return;
    drawer.className = 'open';
    drawer.textContent = pair[1];
    left -= 1;
    if (left === 0 && window.ReactNativeWebView) window.ReactNativeWebView.postMessage('{"type":"card_done"}');
  };
  document.body.appendChild(drawer);
});
</script></body></html>`;

/**
 * Sizes and `seconds` are optional, as the web page has neither.
 */
interface File {
  readonly kind: 'image' | 'video' | 'html';
  readonly mime: string;
  readonly bytes: Buffer;
  readonly width?: number;
  readonly height?: number;
  readonly seconds?: number;
}
/**
 * Width and height repeat those written into the SVG by `cover`; the lesson package passes them on
 * to the phone.
 */
const image = (from: string, to: string): File => ({
  kind: 'image',
  mime: 'image/svg+xml',
  bytes: cover(from, to),
  width: 720,
  height: 800,
});
/**
 * Read while the module loads, so a missing video stops the server at its start and not at the
 * first request.
 */
const video = readFileSync(path.join(import.meta.dirname, '../me/guideVideo.webm'));

/**
 * The keys are what a card's `media` or a course's `cover` holds, without the "training/" folder
 * in front.
 */
export const LESSON_FILES: ReadonlyMap<string, File> = new Map([
  ['cardeva/cover.svg', image('#2A7C9C', '#0F3D4F')],
  ['cardeva/patients.svg', image('#76B7D2', '#17566E')],
  ['cardeva/talk.webm', { kind: 'video', mime: 'video/webm', bytes: video, width: 360, height: 640, seconds: 6 }],
  // the real storage sends pages as plain text too
  ['cardeva/drawers.html', { kind: 'html', mime: 'text/plain', bytes: Buffer.from(DRAWERS) }],
]);

/**
 * Has to run for each state before its files can be fetched. The bucket is open to read, while
 * `mayWrite` turns down every upload; the files are put straight into the store and do not pass
 * that check.
 */
export function storeLessonFiles(state: State): void {
  bucketsOf(state).set(BUCKET, { isPublic: true, mayWrite: () => false });
  for (const [file, { bytes, mime }] of LESSON_FILES)
    objectsOf(state).set(`${BUCKET}/training/${file}`, { bytes, mime });
}
