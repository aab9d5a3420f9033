import { randomUUID } from 'node:crypto';

import type { Ask, State } from '../area';
import type { Caller } from '../auth/caller';
import { refuseFields } from '../http/refuse';
import type { Person } from '../people';
import { type StoredFile, filesOf, makeLink } from './files';

interface Allowed {
  readonly mimes: readonly string[];
  /** Bytes. */
  readonly most: number;
}

/** The answer to an intent `{mime, size}`: where the phone puts the bytes, and the path by which it names them later. */
export function makeIntent(ask: Ask & { readonly caller: Caller }, folder: string, { mimes, most }: Allowed) {
  const [mime, size] = [String(ask.body['mime']), Number(ask.body['size'])];
  if (!mimes.includes(mime)) refuseFields([{ field: 'mime', code: 'not_allowed' }]);
  if (!(size >= 1 && size <= most)) refuseFields([{ field: 'size', code: 'too_large' }]);
  const owner = ask.caller.person.id;
  const id = `${folder}/${owner}/${randomUUID()}`;
  filesOf(ask.state).set(id, { id, owner, purpose: folder, mime, size, bytes: null, complete: false, readers: [] });
  return { upload_url: makeLink(ask, id, 'upload'), path: id };
}

/** The file behind such a path, if it is this employee's, lies in this folder and has its bytes. */
export function uploadedFile(state: State, person: Person, folder: string, path: unknown): StoredFile | undefined {
  const file = filesOf(state).get(String(path));
  return file?.owner === person.id && file.purpose === folder && file.bytes?.length ? file : undefined;
}
