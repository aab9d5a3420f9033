import { type Json, type State, perState } from '../area';
import { notify } from '../inbox/notify';
import { isHr, type Person, personOf } from '../people';
import type { Audience } from './audience';

export interface Meeting {
  readonly date: string;
  readonly start_time: string;
  readonly end_time: string | null;
  readonly place: string | null;
  readonly link: string | null;
}

/** What an edit can change. */
export interface Content {
  readonly title: Json;
  readonly body: Json | null;
  readonly meeting: Meeting | null;
  readonly reminder_due_at: string | null;
  readonly reminders_enabled: boolean;
}

export interface Post extends Content {
  readonly id: string;
  readonly version: number;
  readonly kind: string;
  readonly category: string | null;
  readonly status: 'published' | 'cancelled' | 'archived';
  readonly author: Person;
  readonly audience: Audience;
  /** Settled when it is published. */
  readonly members: readonly string[];
  readonly published_at: string;
  readonly cancelled_at: string | null;
  readonly cancelled_by: Person | null;
  readonly attachments: readonly { readonly id: string; readonly mime: string; readonly name: string | null }[];
  readonly contact: Json | null;
}

/** Every member is there, also as null: the phone lays a result over what it has. */
export const BLANK = {
  version: 1,
  category: null,
  status: 'published',
  body: null,
  meeting: null,
  reminder_due_at: null,
  reminders_enabled: false,
  cancelled_at: null,
  cancelled_by: null,
  attachments: [],
  contact: null,
} as const;

export const postsOf = perState(() => new Map<string, Post>());

export const mayEdit = (post: Post, person: Person): boolean => post.author.id === person.id || isHr(person);

/** It stands in the reader's own copy. */
export const readAt = ({ collections }: State, post: Post, reader: string): unknown =>
  collections.get('news', reader, post.id)?.data['read_at'] ?? null;

const startsAt = ({ meeting, reminder_due_at: due }: Content): string | null =>
  meeting ? new Date(`${meeting.date}T${meeting.start_time}:00+03:00`).toISOString() : due;

const signature = (person: Person): Json =>
  isHr(person)
    ? { employee_id: person.id, name: person.name, job_title: null, display: 'tarvo_hr', photo_v: null }
    : { employee_id: person.id, name: person.name, job_title: person.job, display: null, photo_v: person.photoVersion };

export function copyFor(state: State, post: Post, reader: Person): Json {
  const { members: _members, author, cancelled_by: canceller, ...shown } = post;
  return {
    ...shown,
    author: signature(author),
    cancelled_by: canceller && signature(canceller),
    starts_at: startsAt(post),
    read_at: readAt(state, post, reader.id),
    is_author: author.id === reader.id,
    can_edit: mayEdit(post, reader),
  };
}

/** Stores a post, and a copy of that version for its author and each member. */
export function putPost(state: State, post: Post, at = state.now()): Post {
  postsOf(state).set(post.id, post);
  for (const id of [post.author.id, ...post.members])
    state.collections.put('news', id, post.id, copyFor(state, post, personOf(state, id)), {
      version: post.version,
      at,
    });
  return post;
}

export const changePost = (state: State, post: Post, change: Partial<Post>): Post =>
  putPost(state, { ...post, ...change, version: post.version + 1 });

export function tell(state: State, post: Post, kind: string, members = post.members, more: Json = {}): void {
  const params = { news_kind: post.kind, title: post.title, starts_at: startsAt(post), ...more };
  for (const id of members)
    notify(state, id, { kind, category: 'announcements', entity_ref: `news:${post.id}`, params });
}
