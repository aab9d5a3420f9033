import { useMemo, useRef, useState } from 'react';

import type { ReadState } from '@/core/feature/usePathRead';

import { useFieldSource } from '../../reading/fieldSource';
import { useDailyRead } from '../../reading/useDailyRead';

interface Paged {
  readonly next_cursor: string | null;
}

interface Options<Body extends Paged> {
  readonly read: Pick<ReadState<Body>, 'data' | 'status' | 'dimmed' | 'refresh'>;
  /** Of the first page. */
  readonly path: string | null;
  readonly pagePath: (cursor: string) => string;
  readonly parse: (body: unknown) => Body | null;
  readonly append: (held: Body, page: Body) => Body;
}

interface Held<Body> {
  readonly path: string;
  /** What the first page held when the others were added to it. */
  readonly head: string;
  readonly body: Body;
  readonly state: 'idle' | 'busy' | 'failed';
}

/** A cursor that is refused once is out of date; twice, and there is no going on. */
const MOST_REFUSALS = 2;

/** The first page of a list with the pages after it, which are not stored. They go when the first page has changed. */
export function usePages<Body extends Paged>({ read, path, pagePath, parse, append }: Options<Body>) {
  const source = useFieldSource();
  const { data: first, status, dimmed, refresh } = read;
  const head = useMemo(() => JSON.stringify(first), [first]);
  const [held, setHeld] = useState<Held<Body> | null>(null);
  const refusals = useRef(new Map<string, number>());
  // two calls can come before the next render
  const loading = useRef<string | null>(null);
  const own = held?.path === path && held?.head === head && !dimmed ? held : null;
  const body = own?.body ?? first;

  /** A failed page waits for `force`. */
  async function loadMore(force = false): Promise<void> {
    const cursor = body?.next_cursor;
    if (path === null || !cursor || dimmed || status !== 'ready' || (own?.state === 'failed' && !force)) return;
    const refused = refusals.current.get(path) ?? 0;
    const next = pagePath(cursor);
    if (refused >= MOST_REFUSALS || loading.current === next) return;
    loading.current = next;
    setHeld({ path, head, body, state: 'busy' });
    const outcome = await source.load(next, { cache: false });
    if (loading.current === next) loading.current = null;
    const page = outcome.kind === 'fresh' ? parse(outcome.body) : null;
    const settle = (end: Held<Body> | null) => setHeld((now) => (now?.path === path && now.head === head ? end : now));
    if (outcome.kind !== 'invalid')
      return settle({ path, head, body: page ? append(body, page) : body, state: page ? 'idle' : 'failed' });
    refusals.current.set(path, refused + 1);
    settle(null);
    if (refused === 0) refresh();
  }

  return { body, loadMore, busy: own?.state === 'busy', failed: own?.state === 'failed' };
}

/** Null stands for the first page. */
export type PathOf = (cursor: string | null) => string;

/** A list with its pages. While other filters are on their way, the rows of the last ones stay, dimmed. */
export function usePagedRead<Body extends Paged>(
  pathOf: PathOf | null,
  parse: Options<Body>['parse'],
  append: Options<Body>['append'],
) {
  const path = pathOf?.(null) ?? null;
  const read = useDailyRead(path, parse, { dim: true });
  const pages = usePages({ read, path, pagePath: (cursor) => pathOf?.(cursor) ?? '', parse, append });
  return { read, pages, body: pages.body };
}
