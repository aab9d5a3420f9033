/*
 * Builds the read side of the news: a snapshot source over the vault's news items and the outbox,
 * joined with the reads that only authors need. Each build of the lists takes the outbox once, and
 * both the raw rows and the local posts come from that one listing, so the two agree. While the
 * bootstrap does not serve news, no collection is asked for and the lists stay empty.
 */
import { lastValue, parseEach } from '@/core/feature/lastValue';
import { realReadPorts } from '@/core/feature/readPorts';
import { createSnapshotSource, type SnapshotPorts } from '@/core/feature/snapshotSource';
import type { OutboxRow } from '@/core/sync/outbox/outbox';

import { createAuthorReads } from './authorReads';
import { type LocalNewsRow, localNewsRows } from './localPosts';
import { newsServed, parseNewsBootstrap } from './newsBootstrap';
import { type NewsPaths, realNewsPaths } from './newsPaths';
import { type NewsPost, parsePostRow } from './post';

interface NewsLists {
  /** The last changed first. */
  readonly posts: readonly NewsPost[];
  readonly outbox: readonly OutboxRow[];
  readonly local: readonly LocalNewsRow[];
}

const NOTHING: NewsLists = { posts: [], outbox: [], local: [] };

/** The posts that are addressed to the employee, and what the employee has written since. */
export function createNewsSource(ports: SnapshotPorts, paths: NewsPaths) {
  // Made once per source and not inside `lists`, so whatever they remember lasts from one build to
  // the next.
  const postsOf = parseEach(parsePostRow);
  const localOf = lastValue(localNewsRows);
  const synced = createSnapshotSource(ports, {
    parse: parseNewsBootstrap,
    collections: (boot) => (newsServed(boot) ? ['news'] : []),
    lists(boot, owner): NewsLists {
      if (!newsServed(boot)) return NOTHING;
      const outbox = ports.listOutbox();
      return { posts: postsOf(ports.listVaultItems('news', owner)), outbox, local: localOf(outbox) };
    },
    // a post that could not be fetched must not be called gone
    pullMustWork: true,
  });
  return { ...synced, ...createAuthorReads(paths) };
}

export type NewsSource = ReturnType<typeof createNewsSource>;
export type NewsSnapshot = ReturnType<NewsSource['read']>;
export type OpenSnapshot = Extract<NewsSnapshot, { gated: false }>;

let source: NewsSource | undefined;
/**
 * Built at the first call, not at import. Later calls return the same object, on which the memo in
 * `useNews` depends.
 */
export const realNewsSource = (): NewsSource => (source ??= createNewsSource(realReadPorts, realNewsPaths()));
