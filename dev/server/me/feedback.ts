import { type Area, type Ask, type Json, type Route, perState } from '../area';
import { makeIntent, uploadedFile } from '../core/intent';
import { refuse, refuseFields } from '../http/refuse';
import { signedIn } from '../http/route';
import { type Person, idOf } from '../people';
import { isoAt } from '../sampleTime';

interface Feedback {
  readonly id: string;
  readonly employee: string;
  readonly client_uuid: string;
  readonly kind: string;
  readonly body: string;
  readonly created_at: string;
  readonly images: number;
  readonly videos: number;
  status: string;
  note: string | null;
  decided_at: string | null;
}

const FORMATS: Readonly<Record<string, { readonly mimes: readonly string[]; readonly most: number }>> = {
  image: { mimes: ['image/jpeg', 'image/png', 'image/webp'], most: 10_485_760 },
  video: { mimes: ['video/mp4', 'video/quicktime', 'video/3gpp', 'video/webm'], most: 49_000_000 },
};

const feedbackOf = perState((state): Feedback[] => [
  {
    id: 'fb-1',
    employee: idOf(1003),
    client_uuid: '',
    kind: 'idea',
    status: 'will_do',
    body: 'لو تضيفون رقم الصيدلية يم اسمها، حتى نتصل بيها قبل ما نروح.',
    note: 'فكرة حلوة، تجي بالتحديث الجاي.',
    created_at: isoAt(state, -12, '11:20'),
    decided_at: isoAt(state, -9, '10:00'),
    images: 1,
    videos: 0,
  },
]);

function take({ state, body: sent }: Ask, person: Person) {
  const employee = person.id;
  const { client_uuid: uuid, kind, body, media = [] } = sent;
  const all = feedbackOf(state);
  const known = all.find((one) => one.employee === employee && one.client_uuid === uuid);
  if (known) return { id: known.id };

  const length = typeof body === 'string' ? Array.from(body.trim()).length : 0;
  if (typeof uuid !== 'string' || !Array.isArray(media)) return refuse(400, 'bad_request');
  if (kind !== 'idea' && kind !== 'problem') refuseFields([{ field: 'kind', code: 'invalid' }]);
  if (length < 1 || length > 2000) refuseFields([{ field: 'body', code: 'invalid' }]);
  if (!(media as readonly Json[]).every(({ path }) => uploadedFile(state, person, 'feedback', path)))
    refuseFields([{ field: 'media', code: 'missing' }]);

  const countOf = (wanted: string) => (media as readonly Json[]).filter((one) => one['kind'] === wanted).length;
  const id = `fb-${all.length + 1}`;
  all.unshift({
    id,
    employee,
    client_uuid: uuid,
    kind,
    body: String(body),
    created_at: new Date(state.now()).toISOString(),
    images: countOf('image'),
    videos: countOf('video'),
    status: 'new',
    note: null,
    decided_at: null,
  });
  return { id };
}

export const feedbackRoutes: readonly Route[] = [
  signedIn('POST', '/feedback/intent', (ask) => ({
    body: makeIntent(ask, 'feedback', FORMATS[String(ask.body['kind'])] ?? { mimes: [], most: 0 }),
  })),
  signedIn('POST', '/feedback', (ask) => ({ body: take(ask, ask.caller.person) })),
  signedIn('GET', '/feedback', ({ state, caller }) => ({
    body: {
      items: feedbackOf(state)
        .filter(({ employee }) => employee === caller.person.id)
        .map(({ employee: _employee, client_uuid: _uuid, ...item }) => item),
    },
  })),
];

export const feedbackControls: NonNullable<Area['controls']> = {
  /** What the owners think of it: will_do or not_doing. */
  decideFeedback(state, { id, status, note = null }) {
    const item = feedbackOf(state).find((one) => one.id === id);
    if (!item) throw new Error(`no feedback ${String(id)}`);
    const decided_at = new Date(state.now()).toISOString();
    Object.assign(item, { status, note, decided_at });
  },
};
