import type { Area, Json, State } from '../area';
import { makeLink } from '../core/files';
import { markRead } from '../core/markRead';
import { refuse } from '../http/refuse';
import { signedIn } from '../http/route';
import { type Person, personOf } from '../people';
import { audienceOptions, authorsOf, mayPost, pickable } from './audience';
import { newsChanges } from './changes';
import { changePost, mayEdit, type Post, postsOf, readAt, tell } from './posts';
import { seedPosts } from './samplePosts';

const postOf = (state: State, id: unknown): Post => postsOf(state).get(String(id)) ?? refuse(404, 'not_found');
const author = (state: State, person: Person): Person => (mayPost(state, person) ? person : refuse(403, 'forbidden'));
const shown = ({ id, name, job, team }: Person): Json => ({ id, name, job_title: job, team });

const routes = [
  signedIn('GET', '/news/audience', ({ state, caller }) => ({
    body: audienceOptions(state, author(state, caller.person)),
  })),
  signedIn('GET', '/news/people', ({ state, caller }) => ({
    body: { items: pickable(state, author(state, caller.person)).map(shown) },
  })),
  signedIn('GET', '/news/receipts', ({ state, caller, query }) => {
    const ids = (query.get('ids') ?? '').split(',').slice(0, 50);
    const posts = ids.flatMap((id) => postsOf(state).get(id) ?? []).filter((post) => mayEdit(post, caller.person));
    const receiptOf = (post: Post) => ({
      read_count: post.members.filter((id) => readAt(state, post, id)).length,
      audience_size: post.members.length,
    });
    return { body: { receipts: Object.fromEntries(posts.map((post) => [post.id, receiptOf(post)])) } };
  }),
  signedIn('GET', '/news/:id/readers', ({ state, caller }, { id }) => {
    const post = postOf(state, id);
    if (!mayEdit(post, caller.person)) refuse(403, 'forbidden');
    const readerOf = (member: string) => ({ ...shown(personOf(state, member)), read_at: readAt(state, post, member) });
    const all = post.members.map(readerOf);
    return { body: { read: all.filter((each) => each.read_at), unread: all.filter((each) => !each.read_at) } };
  }),
  signedIn('GET', '/news/:id/attachments/:file/url', (ask, { id, file }) => {
    const post = postOf(ask.state, id);
    const reader = ask.caller.person.id;
    const maySee = post.author.id === reader || (post.status === 'published' && post.members.includes(reader));
    if (!maySee || !post.attachments.some((each) => each.id === file)) refuse(404, 'not_found');
    return { body: { url: makeLink(ask, file, 'download') } };
  }),
];

function isOver(meeting: Post['meeting'], now: number): boolean {
  if (!meeting) return false;
  const { date, start_time: start, end_time: end } = meeting;
  return Date.parse(`${date}T${end ?? start}:00+03:00`) < now;
}

const newest = ({ collections, now }: State, reader: string): readonly Json[] =>
  collections
    .list('news', reader)
    .map(({ data }) => data)
    .filter(({ status, kind }) => status === 'published' || (status === 'cancelled' && kind !== 'announcement'))
    .filter((post) => !isOver(post['meeting'] as Post['meeting'], now()))
    .toSorted((a, b) => Date.parse(String(b['published_at'])) - Date.parse(String(a['published_at'])))
    .slice(0, 3);

/** What the company tells its people. */
export const newsArea: Area = {
  name: 'news',
  assumed: { fields: ['/news/people', '/news/receipts'] },
  routes,
  collections: () => ['news'],
  mutations: { ...newsChanges, 'news.mark_read': markRead('news') },
  bootstrap: (person, state) => ({
    permissions: { flags: mayPost(state, person) ? ['news.post'] : [] },
    today: { news: newest(state, person.id) },
  }),
  seed: seedPosts,
  controls: {
    allow(state, { employee, post = true, people = true }) {
      const { no } = personOf(state, String(employee));
      if (post) authorsOf(state).set(no, { people: people === true });
      else authorsOf(state).delete(no);
    },
    /** HR edits it, as far as the version tells. */
    change: (state, { id }) => void changePost(state, postOf(state, id), {}),
    archive: (state, { id }) => void changePost(state, postOf(state, id), { status: 'archived' }),
    remind: (state, { id, slot = 'soon' }) => tell(state, postOf(state, id), 'news.reminder', undefined, { slot }),
  },
};
