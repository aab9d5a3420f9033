import { type Ask, perState } from '../area';
import { callerOf, mayWrite } from '../auth/caller';
import { secret } from '../auth/session';
import { fileAnswer } from '../core/files';
import { refuse } from '../http/refuse';
import { open, signedIn } from '../http/route';

interface StoredObject {
  readonly bytes: Buffer;
  readonly mime: string;
}

/** Objects by "<bucket>/<path>". */
export const objectsOf = perState(() => new Map<string, StoredObject>());
const tokensOf = perState(() => new Map<string, { readonly object: string; readonly until: number }>());

const BASE = '/storage/v1/object';

function sendObject({ state, headers }: Ask, name: string) {
  const object = objectsOf(state).get(name) ?? refuse(404, 'object_not_found');
  return fileAnswer(headers, object.bytes, object.mime);
}

export const storageRoutes = [
  signedIn(
    'POST',
    `${BASE}/sign/:bucket`,
    ({ state, body }, { bucket }) => {
      const { paths, expiresIn } = body;
      if (!Array.isArray(paths) || typeof expiresIn !== 'number') return refuse(400, 'paths and expiresIn are needed');
      const links = paths.map(String).map((path) => {
        const object = `${bucket}/${path}`;
        if (!objectsOf(state).has(object)) return { path, signedURL: null, error: 'object_not_found' };
        const token = secret();
        tokensOf(state).set(token, { object, until: state.now() + expiresIn * 1000 });
        return { path, signedURL: `/object/sign/${object}?token=${token}`, error: null };
      });
      return { body: links };
    },
    { reads: true },
  ),
  open('GET', `${BASE}/sign/:object*`, (ask, { object }) => {
    const link = tokensOf(ask.state).get(ask.query.get('token') ?? '');
    if (link?.object !== object || link.until <= ask.state.now()) return refuse(400, 'link_expired');
    return sendObject(ask, object);
  }),
  /** Guides and other things that anybody may load. */
  open('GET', `${BASE}/public/:object*`, (ask, { object }) => sendObject(ask, object)),
  open('POST', `${BASE}/:object*`, (ask, { object }) => {
    mayWrite(callerOf(ask));
    const objects = objectsOf(ask.state);
    if (objects.has(object) && ask.headers['x-upsert'] !== 'true') return refuse(409, 'object_exists');
    objects.set(object, { bytes: ask.bytes, mime: ask.headers['content-type'] ?? 'application/octet-stream' });
    return { body: { Key: object } };
  }),
];
