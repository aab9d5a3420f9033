import type { Change, ChangeResult, Json, Mutation, State } from '../area';
import { filesOf } from '../core/files';
import { fault, type FieldError, refuse, refuseFields } from '../http/refuse';
import type { Person } from '../people';
import { addressesAnybody, type Audience, mayPost, membersOf, PEOPLE_MAX, pickable } from './audience';
import {
  BLANK,
  changePost,
  type Content,
  copyFor,
  mayEdit,
  type Meeting,
  type Post,
  postsOf,
  putPost,
  tell,
} from './posts';

const KINDS = new Set(['announcement', 'meeting', 'reminder']);

const recordOf = (value: unknown) => (value ?? {}) as Json;
const textOf = (value: unknown) => (typeof value === 'string' ? value : '');
const idsOf = (value: unknown) => (Array.isArray(value) ? value.map(String) : []);

const contentOf = (kind: string, payload: Json): Content => ({
  title: recordOf(payload['title']),
  body: (payload['body'] ?? null) as Json | null,
  meeting: kind === 'meeting' ? (recordOf(payload['meeting']) as unknown as Meeting) : null,
  reminder_due_at: kind === 'reminder' ? textOf(payload['reminder_due_at']) : null,
  reminders_enabled: payload['reminders_enabled'] === true,
});

const timeFaults = (text: string, field: string, now: number): FieldError[] => [
  ...fault(Number.isNaN(Date.parse(text)), field, 'required'),
  ...fault(Date.parse(text) <= now, field, 'in_past'),
];

function contentFaults({ title, body, meeting, reminder_due_at: due }: Content, needsText: boolean, now: number) {
  const sides = (words: Json | null, field: string, max: number, isNeeded: boolean) => [
    ...fault(isNeeded && !textOf(words?.['ar']) && !textOf(words?.['en']), `${field}.ar`, 'required'),
    ...['ar', 'en'].flatMap((side) => fault(textOf(words?.[side]).length > max, `${field}.${side}`, 'too_long')),
  ];
  const faults = [...sides(title, 'title', 120, true), ...sides(body, 'body', 4000, needsText)];
  if (due !== null) faults.push(...timeFaults(due, 'reminder_due_at', now));
  if (meeting)
    faults.push(
      ...timeFaults(`${meeting.date}T${meeting.start_time}:00+03:00`, 'meeting.date', now),
      ...fault(!meeting.place && !meeting.link, 'meeting.place', 'required'),
      ...fault(textOf(meeting.place).length > 200, 'meeting.place', 'too_long'),
      ...fault(meeting.link && !/^https:\/\/\S+$/i.test(meeting.link), 'meeting.link', 'invalid'),
    );
  return faults;
}

function mayAddress(state: State, author: Person, { type, ids }: Audience): boolean {
  if (type !== 'people') return type === 'reporting_tree' || addressesAnybody(author);
  const allowed = pickable(state, author);
  return ids.every((id) => allowed.some((person) => person.id === id));
}

const resultOf = (state: State, post: Post, caller: Person): ChangeResult => ({
  id: post.id,
  version: post.version,
  status: post.status,
  data: copyFor(state, post, caller),
});

const create: Mutation = ({ payload }, author, state) => {
  if (!mayPost(state, author)) refuse(403, 'forbidden');
  const kind = textOf(payload['kind']);
  const content = contentOf(kind, payload);
  const { type, ids } = recordOf(payload['audience']);
  const audience = { type: textOf(type), ids: idsOf(ids) };
  const members = membersOf(state, author, audience).map(({ id }) => id);
  const fileIds = idsOf(payload['attachments']);
  const files = fileIds
    .flatMap((id) => filesOf(state).get(id) ?? [])
    .filter((file) => file.complete && file.owner === author.id && file.purpose === 'news_attachment');
  const faults = [
    ...fault(!KINDS.has(kind), 'kind', 'invalid'),
    ...fault(!mayAddress(state, author, audience), 'audience', 'not_allowed'),
    ...fault(audience.ids.length > PEOPLE_MAX, 'audience', 'too_many'),
    ...fault(members.length === 0, 'audience', 'empty_audience'),
    ...contentFaults(content, kind === 'announcement' && fileIds.length === 0, state.now()),
    ...fault(fileIds.length > 10, 'attachments', 'too_many'),
    ...fault(files.length < fileIds.length, 'attachments', 'invalid'),
  ];
  if (faults.length > 0) refuseFields(faults);

  const post = putPost(state, {
    ...BLANK,
    ...content,
    id: `n-${100 + postsOf(state).size}`,
    kind,
    author,
    audience,
    members,
    published_at: new Date(state.now()).toISOString(),
    attachments: files.map(({ id, mime }) => ({ id, mime, name: null })),
  });
  tell(state, post, 'news.published');
  return resultOf(state, post, author);
};

/** The post that a change names, if the caller may change it and has seen it as it is. */
function openPost({ payload, expectedVersion }: Change, caller: Person, state: State): Post {
  const post = postsOf(state).get(textOf(payload['id'])) ?? refuse(404, 'not_found');
  if (!mayPost(state, caller) || !mayEdit(post, caller)) refuse(403, 'forbidden');
  if (post.version !== expectedVersion || post.status !== 'published')
    refuse(409, 'conflict', { current: copyFor(state, post, caller) });
  return post;
}

const update: Mutation = (change, caller, state) => {
  const post = openPost(change, caller, state);
  const content = contentOf(post.kind, change.payload);
  const ids = idsOf(change.payload['add_people']);
  const faults = [
    ...contentFaults(content, post.kind === 'announcement' && post.attachments.length === 0, state.now()),
    ...fault(ids.length > 500, 'add_people', 'too_many'),
    ...fault(!mayAddress(state, caller, { type: 'people', ids }), 'add_people', 'not_allowed'),
  ];
  if (faults.length > 0) refuseFields(faults);
  const added = [...new Set(ids)].filter((id) => id !== post.author.id && !post.members.includes(id));
  const edited = changePost(state, post, { ...content, members: [...post.members, ...added] });
  tell(state, edited, 'news.published', added);
  return resultOf(state, edited, caller);
};

const cancel: Mutation = (change, caller, state) => {
  const cancellation = {
    status: 'cancelled',
    cancelled_at: new Date(state.now()).toISOString(),
    cancelled_by: caller,
  } as const;
  const post = changePost(state, openPost(change, caller, state), cancellation);
  tell(state, post, 'news.cancelled');
  return resultOf(state, post, caller);
};

export const newsChanges = { 'news.create': create, 'news.update': update, 'news.cancel': cancel };
