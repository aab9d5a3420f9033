/*
 * Asks the server for audience options, pickable people, read counts and the readers of a post,
 * and parses the loose JSON into typed values. Options and counts are also remembered for the
 * current owner, so `lastAudience` and `lastReceipts` can answer without a request. People and
 * readers are asked for each time and give null when no usable answer comes, while `audience` and
 * `receipts` fall back on what is remembered.
 */
import { lastValue } from '@/core/feature/lastValue';
import { isRecord, listOf, numberOf, recordOf, textOf, wordsOf } from '@/core/feature/parse';
import type { BilingualName } from '@/core/format/names';
import { pathOf } from '@/core/net/paths';

import type { NewsPaths } from './newsPaths';
import { NO_WORDS } from './post';

export const RECEIPTS_MAX_IDS = 50;

interface Group {
  readonly name: BilingualName;
  readonly size: number;
}

export interface AudienceOptions {
  readonly company_size: number;
  /** Null when nobody reports to the author. */
  readonly tree: { readonly size: number } | null;
  readonly teams: readonly (Group & { readonly label: string })[];
  readonly brands: readonly (Group & { readonly id: string })[];
  /** Null when the author may not pick people. */
  readonly people: { readonly max: number | null } | null;
}

export interface PickablePerson {
  readonly id: string;
  readonly name: BilingualName;
  readonly jobTitle: BilingualName | null;
  readonly team: BilingualName | null;
}

export interface NewsReceipt {
  readonly read_count: number;
  readonly audience_size: number;
}
export type Receipts = ReadonlyMap<string, NewsReceipt>;

export type NewsReader = PickablePerson & { readonly read_at: string | null };
export type NewsReaders = Readonly<Record<'read' | 'unread', readonly NewsReader[]>>;

/**
 * Teams are known by a label and brands by an id, so the one word fills both fields and the result
 * fits either type. An entry without it is dropped; one without a name or size stays, with
 * NO_WORDS or 0.
 */
function groupsOf(value: unknown, key: 'label' | 'id') {
  return listOf(value, (entry) => {
    const { [key]: word, name, size } = recordOf(entry);
    const id = textOf(word);
    return id ? { id, label: id, name: wordsOf(name) ?? NO_WORDS, size: numberOf(size) ?? 0 } : null;
  });
}

function parseAudience(body: unknown): AudienceOptions | null {
  const { company_size: company, tree, teams, brands, people } = recordOf(body);
  const size = numberOf(company);
  // The company size decides whether the body counts as an answer. Without it `audience` keeps the
  // last known options, where the other fields merely fall back to null or empty lists.
  if (size === null) return null;
  return {
    company_size: size,
    tree: isRecord(tree) ? { size: numberOf(tree['size']) ?? 0 } : null,
    teams: groupsOf(teams, 'label'),
    brands: groupsOf(brands, 'id'),
    people: isRecord(people) ? { max: numberOf(people['max']) } : null,
  };
}

/**
 * Parses pickable people as well as readers; PickablePerson simply does not show the `read_at`.
 */
function readerOf(value: unknown): NewsReader | null {
  const { id: key, name, job_title: job, team, read_at: at } = recordOf(value);
  const id = textOf(key);
  if (!id) return null;
  return { id, name: wordsOf(name) ?? NO_WORDS, jobTitle: wordsOf(job), team: wordsOf(team), read_at: textOf(at) };
}

const parseReceipts = (body: unknown) =>
  Object.entries(recordOf(recordOf(body)['receipts'])).flatMap(([id, receipt]): [string, NewsReceipt][] => {
    const [read, size] = [numberOf(recordOf(receipt)['read_count']), numberOf(recordOf(receipt)['audience_size'])];
    // A receipt that lacks a number is left out and not set to 0, so a count known from before
    // survives the merge in `receipts`.
    return read === null || size === null ? [] : [[id, { read_count: read, audience_size: size }]];
  });

/** What only authors ask for. None of it is stored, and none of it fails. */
export function createAuthorReads(paths: Pick<NewsPaths, 'context' | 'load'>) {
  const blank = () => ({ options: null as AudienceOptions | null, receipts: new Map() as Receipts });
  const memoryOf = lastValue((_owner: string | null) => blank());
  function memory() {
    const context = paths.context();
    // The same owner has to get the same object back, since `audience` and `receipts` write into
    // it. While gated, each call gets a new blank one, so nothing remembered is shown and nothing
    // written is kept.
    return context.gated ? blank() : memoryOf(context.owner);
  }
  // an answer that comes after the phone has changed hands is not "fresh"
  const load = (path: string) => paths.load(path, { cache: false });
  async function get(path: string): Promise<unknown> {
    const outcome = await load(path);
    return outcome.kind === 'fresh' ? outcome.body : null;
  }

  return {
    lastAudience: (): AudienceOptions | null => memory().options,
    /** The last known ones when the server cannot be asked. */
    async audience(): Promise<AudienceOptions | null> {
      const options = parseAudience(await get('/news/audience'));
      // `memory()` is called after the await, so the answer goes to whoever is the owner by then.
      return options ? (memory().options = options) : memory().options;
    },
    async people(): Promise<readonly PickablePerson[] | null> {
      const body = await get('/news/people');
      // Takes a bare list or one under `items`. Anything else is null, which is not the same as an
      // empty list of people.
      const items = Array.isArray(body) ? body : recordOf(body)['items'];
      return Array.isArray(items) ? listOf(items, readerOf) : null;
    },
    lastReceipts: (): Receipts => memory().receipts,
    /** All that are known, with these brought up to date. */
    async receipts(ids: readonly string[]): Promise<Receipts> {
      // Of 60 ids the first 50 are asked for, and the other 10 keep the count already known, if
      // there is one. Each id is encoded before the join, so a comma inside an id cannot split it.
      const asked = ids.slice(0, RECEIPTS_MAX_IDS).map(encodeURIComponent).join(',');
      const fresh = asked ? parseReceipts(await get(`/news/receipts?ids=${asked}`)) : [];
      // Read after the request, so that two overlapping calls add to each other's counts instead
      // of overwriting them.
      const known = memory();
      // Later entries win: a known 3 for one post and 1 for another, with a fresh 4 for the first,
      // give 4 and 1. The new Map leaves those handed out earlier unchanged.
      if (fresh.length > 0) known.receipts = new Map([...known.receipts, ...fresh]);
      return known.receipts;
    },
    async readers(postId: string): Promise<NewsReaders | 'not_found' | null> {
      const outcome = await load(pathOf('/news', postId, 'readers'));
      // Null means that no usable answer came, so asking again may help. Any other outcome that is
      // not fresh is told as 'not_found'.
      if (outcome.kind === 'offline' || outcome.kind === 'error' || outcome.kind === 'invalid') return null;
      if (outcome.kind !== 'fresh') return 'not_found';
      const { read, unread } = recordOf(outcome.body);
      // A missing list must not pass for an empty one, which would claim that nobody has read the
      // post.
      if (!Array.isArray(read) || !Array.isArray(unread)) return null;
      return { read: listOf(read, readerOf), unread: listOf(unread, readerOf) };
    },
  };
}
