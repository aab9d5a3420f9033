/*
 * Keeps the link between public addresses and stored files for the social desk. The upload route
 * makes an intent and hands out the file's lasting address before the bytes exist; publicUrl
 * remembers that address, and fileAt later turns it back into a file when a post names it. Sample
 * images and a sample video are stored here too.
 */
import { readFileSync } from 'node:fs';
import path from 'node:path';

import { type Ask, perState, type State } from '../area';
import { filesOf, lastingLink, storeFile } from '../core/files';
import { makeIntent } from '../core/intent';
import { samplePhoto } from '../core/samplePhoto';
import { refuseFields } from '../http/refuse';
import { accountsOf } from './accounts';
import { socialRoute } from './socialRoute';

const MIB = 1024 * 1024;
const IMAGES = { mimes: ['image/jpeg', 'image/png', 'image/webp'], most: 10 * MIB };
const VIDEOS = { mimes: ['video/mp4', 'video/quicktime', 'video/webm'], most: 300 * MIB };

export const SAMPLE_VIDEO = 'social/video';
/**
 * The remainder keeps the result on one of the three stored images: 4 gives "social/image-1". It
 * needs a whole number from zero up.
 */
export const sampleImage = (n: number): string => `social/image-${n % 3}`;

export function storeSamples(state: State): void {
  for (const n of [0, 1, 2])
    storeFile(state, { id: sampleImage(n), mime: 'image/png', bytes: samplePhoto(n), readers: [] });
  const bytes = readFileSync(path.join(import.meta.dirname, '../me/guideVideo.webm'));
  storeFile(state, { id: SAMPLE_VIDEO, mime: 'video/webm', bytes, readers: [] });
}

const filesByUrl = perState(() => new Map<unknown, string>());

export function publicUrl(ask: Ask, file: string): string {
  const url = lastingLink(ask, file);
  filesByUrl(ask.state).set(url, file);
  return url;
}

/** The file behind an address that the desk gave out, once its bytes have arrived. */
export function fileAt(state: State, url: unknown): string | undefined {
  // An unknown address and a file with no bytes yet both give undefined, so the caller can't tell
  // them apart.
  const file = filesByUrl(state).get(url);
  return file && filesOf(state).get(file)?.bytes?.length ? file : undefined;
}

export const uploadRoute = socialRoute('POST', '/social/upload-url', (ask) => {
  if (!accountsOf(ask.state).has(ask.body['brand_id'])) refuseFields([{ field: 'brand_id', code: 'unknown' }]);
  // Whatever does not begin with "video/", even a missing mime, is handled under the image limits.
  const type = String(ask.body['mime']).startsWith('video/') ? 'video' : 'image';
  const intent = makeIntent(ask, 'social', type === 'video' ? VIDEOS : IMAGES);
  return { body: { upload_url: intent.upload_url, url: publicUrl(ask, intent.path), type } };
});
