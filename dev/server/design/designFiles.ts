/*
 * Connects design work with the shared file store: it checks the uploads a caller names, turns
 * stored files into views with download links, and sets up uploads for voice notes and brands. An
 * upload begins with an intent under a folder name and is later looked up under that name again,
 * so both steps must build it alike.
 */
import { listOf, textOf } from '@/core/feature/parse';

import type { Ask, Route, State } from '../area';
import { nowOf } from '../company/calendar';
import { filesOf, makeLink } from '../core/files';
import { makeIntent, uploadedFile } from '../core/intent';
import { SOUNDS } from '../core/sound';
import { refuseFields } from '../http/refuse';
import type { Person } from '../people';
import type { Attached } from './designRequest';
import { demand, faults } from './faults';
import { brandsOf, type DeskAsk, type routeOf } from './rights';

/**
 * Types whose part after the slash would not do as the ending. Others use that part, so image/png
 * gives png.
 */
const ENDINGS: Readonly<Record<string, string>> = {
  'image/jpeg': 'jpg',
  'video/quicktime': 'mov',
  'image/svg+xml': 'svg',
  'application/postscript': 'eps',
  'image/vnd.adobe.photoshop': 'psd',
};

/** The caller's finished uploads, named after `stem`. Refuses a foreign one, and one that is named twice. */
export function attached(state: State, owner: Person, ids: unknown, field: string, stem: string): Attached[] {
  const list = listOf(ids, textOf);
  if (new Set(list).size < list.length) refuseFields([{ field, code: 'duplicate_file' }]);
  return list.map((id, at) => {
    const file = filesOf(state).get(id);
    // An unknown, unfinished or foreign upload gets the same code, so the answer does not tell
    // which it was.
    if (!file?.complete || file.owner !== owner.id) return refuseFields([{ field, code: 'invalid' }]);
    return { id, name: `${stem}-${at + 1}.${ENDINGS[file.mime] ?? file.mime.split('/')[1]}` };
  });
}

export function fileView(ask: Ask, { id, name }: Attached) {
  const file = filesOf(ask.state).get(id);
  // An id without a stored file is taken as an address elsewhere and becomes the url itself, with
  // no expiry.
  if (!file) return { id, name, url: id, expires_at: null, mime: null, size: null };
  const expires_at = new Date(ask.state.now() + ask.state.settings.downloadLinkMs).toISOString();
  return { id, name, url: makeLink(ask, id, 'download'), expires_at, mime: file.mime, size: file.bytes?.length ?? 0 };
}

export const voiceView = (ask: Ask, id: string | null) =>
  id ? [{ ...fileView(ask, { id, name: 'voice-note.m4a' }), kind: 'voice_note' }] : [];

/** The three routes of an item's one voice note. `find` refuses an item that the caller may not change. */
export function voiceRoutes(
  route: ReturnType<typeof routeOf>,
  base: string,
  find: (ask: DeskAsk, id: string) => { voice: string | null; updatedAt: string },
): Route[] {
  // `find` runs before anything is written, so its refusal leaves the item untouched. Removing a
  // note is the same step with null.
  const set = (ask: DeskAsk, id: string, voice: string | null) =>
    void Object.assign(find(ask, id), { voice, updatedAt: nowOf(ask.state) });
  return [
    route(
      'POST',
      `${base}/:id/voice-note/intent`,
      (ask, id) => find(ask, id) && makeIntent(ask, 'design-voice', SOUNDS),
    ),
    route('POST', `${base}/:id/voice-note`, (ask, id) => {
      const file = uploadedFile(ask.state, ask.caller.person, 'design-voice', ask.body['path']);
      set(ask, id, file?.id ?? refuseFields([{ field: 'path', code: 'invalid' }]));
      return {};
    }),
    route('DELETE', `${base}/:id/voice-note`, (ask, id) => set(ask, id, null) ?? {}),
  ];
}

/** An upload by intent that belongs to one of the requester's brands. */
export function brandIntent(ask: DeskAsk, folder: string, mime: string, size: unknown) {
  const brand = brandsOf(ask.state, ask.person).find(({ id }) => id === ask.body['brand_id']);
  demand(faults({ brand_id: !brand && 'not_assigned', file: !/^(image|video)\//.test(mime) && 'invalid' }));
  // The declared type is the only one this intent allows, and the brand's id becomes part of the
  // folder name.
  return makeIntent({ ...ask, body: { mime, size } }, `${folder}-${brand?.id}`, { mimes: [mime], most: 524_287_999 });
}

/**
 * The body must name the same brand as at the intent, since another brand_id gives another folder
 * name to look under.
 */
export const brandUpload = ({ state, caller, body }: DeskAsk, folder: string, path: unknown) =>
  uploadedFile(state, caller.person, `${folder}-${textOf(body['brand_id'])}`, path);
