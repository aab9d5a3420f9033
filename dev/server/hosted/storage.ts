import { type Ask, type State, perState } from '../area';
import { secret } from '../auth/session';
import { fileAnswer } from '../core/files';
import { refuse } from '../http/refuse';
import { open, signedIn } from '../http/route';
import { type Person, below } from '../people';

interface StoredObject {
  readonly bytes: Buffer;
  readonly mime: string;
}

/** Objects by "<bucket>/<path>". */
export const objectsOf = perState(() => new Map<string, StoredObject>());
const tokensOf = perState(() => new Map<string, { readonly object: string; readonly until: number }>());

/** Where a bucket differs from the rule: one writes below one's own id, and one's managers see it too. */
interface Bucket {
  /** Anybody may load its objects, without a token. */
  readonly isPublic?: boolean;
  readonly shows?: (path: string, person: Person) => boolean;
  readonly mayWrite?: (path: string, person: Person) => boolean;
}
export const bucketsOf = perState(() => new Map<string, Bucket>());

const isOwn = (path: string, { id, legacyIds }: Person) => [id, ...legacyIds].some((own) => path.startsWith(`${own}/`));

function maySee(state: State, bucket: string, path: string, person: Person): boolean {
  const shows = bucketsOf(state).get(bucket)?.shows;
  return shows ? shows(path, person) : [person, ...below(state.people, person)].some((each) => isOwn(path, each));
}

const BASE = '/storage/v1/object';

function sendObject({ state, headers }: Ask, name: string) {
  const object = objectsOf(state).get(name) ?? refuse(404, 'object_not_found');
  return fileAnswer(headers, object.bytes, object.mime);
}

export const storageRoutes = [
  signedIn(
    'POST',
    `${BASE}/sign/:bucket`,
    ({ state, body, caller }, { bucket }) => {
      const { paths, expiresIn } = body;
      if (!Array.isArray(paths) || typeof expiresIn !== 'number') return refuse(400, 'paths and expiresIn are needed');
      const links = paths.map(String).map((path) => {
        const object = `${bucket}/${path}`;
        if (!objectsOf(state).has(object) || !maySee(state, bucket, path, caller.person))
          return { path, signedURL: null, error: 'object_not_found' };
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
  open('GET', `${BASE}/public/:bucket/:path*`, (ask, { bucket, path }) =>
    bucketsOf(ask.state).get(bucket)?.isPublic ? sendObject(ask, `${bucket}/${path}`) : refuse(404, 'object_not_found'),
  ),
  signedIn('POST', `${BASE}/:bucket/:path*`, (ask, { bucket, path }) => {
    const mayWrite = bucketsOf(ask.state).get(bucket)?.mayWrite ?? isOwn;
    if (!mayWrite(path, ask.caller.person)) refuse(403, 'forbidden');
    const object = `${bucket}/${path}`;
    const objects = objectsOf(ask.state);
    if (objects.has(object) && ask.headers['x-upsert'] !== 'true') return refuse(409, 'object_exists');
    objects.set(object, { bytes: ask.bytes, mime: ask.headers['content-type'] ?? 'application/octet-stream' });
    return { body: { Key: object } };
  }),
];
