import { createHash, createHmac } from 'node:crypto';

import { type Answer, type Ask, type State, perState } from '../area';
import { secret } from '../auth/session';
import { refuse } from '../http/refuse';
import { open, signedIn } from '../http/route';
import { type Person, type Who, idOf } from '../people';

/** Employees by number or id, or a rule. */
export type Readers = readonly Who[] | ((person: Person) => boolean);

export interface StoredFile {
  readonly id: string;
  readonly owner: string;
  readonly purpose: string;
  readonly mime: string;
  /** As announced; 0 when the phone did not know. */
  readonly size: number;
  bytes: Buffer | null;
  complete: boolean;
  /** Who may ask for its link, beside the owner. */
  readers: Readers;
}

interface Link {
  readonly file: string;
  readonly use: 'upload' | 'download';
  readonly until: number;
}

const LASTING = secret();

export const filesOf = perState(() => new Map<string, StoredFile>());
const linksOf = perState(() => new Map<string, Link>());

const isReader = (readers: Readers, person: Person) =>
  typeof readers === 'function' ? readers(person) : readers.some((who) => idOf(who) === person.id);

/** Puts a finished file on the server, for samples and for what the server makes itself. */
export function storeFile(
  state: State,
  { id, mime, bytes, readers }: Pick<StoredFile, 'id' | 'mime' | 'readers'> & { readonly bytes: Buffer },
): void {
  filesOf(state).set(id, {
    id,
    mime,
    bytes,
    readers,
    owner: '',
    purpose: 'library',
    size: bytes.length,
    complete: true,
  });
}

/** An upload is its owner's alone until the record that it was attached to lets others read it. */
export function shareFile(state: State, id: string, readers: Readers): void {
  const file = filesOf(state).get(id);
  if (!file) return;
  const earlier = file.readers;
  file.readers = (person) => isReader(earlier, person) || isReader(readers, person);
  file.complete ||= file.bytes !== null; // an intent's upload has no step that completes it
}

/** An address that stays the same and never expires, for pictures and videos that a page shows. */
export function lastingLink({ state, origin }: Pick<Ask, 'state' | 'origin'>, file: string): string {
  const key = createHmac('sha256', LASTING).update(file).digest('base64url');
  linksOf(state).set(key, { file, use: 'download', until: Infinity });
  return `${origin}/storage/v1/download/${key}`;
}

export function makeLink({ state, origin }: Ask, file: string, use: Link['use']): string {
  const key = secret();
  const { uploadLinkMs, downloadLinkMs } = state.settings;
  linksOf(state).set(key, { file, use, until: state.now() + (use === 'upload' ? uploadLinkMs : downloadLinkMs) });
  return `${origin}/storage/v1/${use}/${key}`;
}

/** The file behind a signed link; the link is all that the caller has to show. */
function fileByLink(state: State, key: string, use: Link['use']): StoredFile {
  const link = linksOf(state).get(key);
  const file = link?.use === use && link.until > state.now() ? filesOf(state).get(link.file) : undefined;
  return file ?? refuse(403, 'link_expired');
}

function announce(ask: Ask, owner: string): Answer {
  const { client_uuid: uuid, purpose, mime, size } = ask.body;
  if (typeof uuid !== 'string' || typeof purpose !== 'string' || typeof mime !== 'string' || typeof size !== 'number')
    return refuse(400, 'bad_request', {}, 'client_uuid, purpose, mime and size are needed');
  const files = filesOf(ask.state);
  const id = `f-${createHash('sha256').update(`${owner}/${uuid}`).digest('hex').slice(0, 16)}`;
  if (!files.has(id)) files.set(id, { id, owner, purpose, mime, size, bytes: null, complete: false, readers: [] });
  return { body: { file_id: id, upload_url: makeLink(ask, id, 'upload') } };
}

function finish(state: State, id: string, owner: string): Answer {
  const file = filesOf(state).get(id);
  if (!file || file.owner !== owner) return refuse(404, 'not_found');
  if (!file.bytes) return refuse(400, 'bad_request', { reason: 'not_uploaded' });
  if (file.size > 0 && file.bytes.length !== file.size) return refuse(400, 'bad_request', { reason: 'size_differs' });
  file.complete = true;
  return { body: { file_id: id, sha256: createHash('sha256').update(file.bytes).digest('hex') } };
}

/** The whole file, or the part that a Range header names. */
export function fileAnswer(headers: Ask['headers'], bytes: Buffer, mime: string): Answer {
  const common = { 'content-type': mime, 'accept-ranges': 'bytes' };
  const [, from = '', to = ''] = /^bytes=(\d*)-(\d*)$/.exec(headers['range'] ?? '') ?? [];
  if (!from && !to) return { headers: common, body: bytes };
  // "-500" is the last 500 bytes
  const start = from ? Number(from) : Math.max(0, bytes.length - Number(to));
  const end = Math.min(from && to ? Number(to) : Infinity, bytes.length - 1);
  if (start > end)
    return { status: 416, headers: { 'content-range': `bytes */${bytes.length}` }, body: Buffer.alloc(0) };
  return {
    status: 206,
    headers: { ...common, 'content-range': `bytes ${start}-${end}/${bytes.length}` },
    body: bytes.subarray(start, end + 1),
  };
}

export const fileRoutes = [
  signedIn('POST', '/files', (ask) => announce(ask, ask.caller.person.id)),
  open('PUT', '/storage/v1/upload/:key', ({ state, bytes }, { key }) => {
    fileByLink(state, key, 'upload').bytes = bytes;
    return { body: {} };
  }),
  signedIn('POST', '/files/:id/complete', ({ state, caller }, { id }) => finish(state, id, caller.person.id)),
  signedIn('GET', '/files/:id/url', (ask, { id }) => {
    const file = filesOf(ask.state).get(id);
    const { person } = ask.caller;
    if (!file?.complete || (file.owner !== person.id && !isReader(file.readers, person))) refuse(404, 'not_found');
    return { body: { url: makeLink(ask, id, 'download') } };
  }),
  open('GET', '/storage/v1/download/:key', ({ state, headers }, { key }) => {
    const { bytes, mime } = fileByLink(state, key, 'download');
    return fileAnswer(headers, bytes ?? Buffer.alloc(0), mime);
  }),
];
