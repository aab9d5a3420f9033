import type { Ask } from '../../area';
import { filesOf, lastingLink, storeFile } from '../../core/files';

const SAMPLE = 'f-sample-sign';
const DRAWN = `<svg xmlns="http://www.w3.org/2000/svg" width="480" height="640" viewBox="0 0 48 64">
  <path d="M0 0h48v64H0z" fill="#D9CDB8"/><path d="M0 56h48v8H0z" fill="#8D8A84"/>
  <path d="M4 10h40v13H4z" fill="#1F6E5C"/><path d="M9 13h3v2h2v3h-2v2H9v-2H7v-3h2zM18 14h22v2H18zM24 18h16v1H24z" fill="#fff"/>
  <path d="M6 28h21v20H6zM31 28h11v28H31z" fill="#7FA3B5"/></svg>`;

/** The address of an uploaded photo; the samples, which have no file, share a drawn shop front. */
export function pictureLink(ask: Pick<Ask, 'state' | 'origin'>, fileId: string | null): string {
  if (!filesOf(ask.state).has(SAMPLE))
    storeFile(ask.state, { id: SAMPLE, mime: 'image/svg+xml', bytes: Buffer.from(DRAWN), readers: [] });
  return lastingLink(ask, fileId ?? SAMPLE);
}
