import { useEffect, useEffectEvent, useMemo, useState } from 'react';

import { appendNew } from '@/core/feature/appendNew';
import { useEmployeeTurn } from '@/core/feature/perOwner';

interface Listed {
  readonly id: string;
}
interface Page<Row> {
  readonly items: readonly Row[];
  readonly next_cursor: string | null;
}

interface Held<Row> {
  readonly path: string;
  readonly turn: object;
  /** The first page that they follow. */
  readonly first: Page<Row> | null;
  readonly pages: readonly Page<Row>[];
  readonly state: 'idle' | 'loading' | 'failed';
}

const idOf = ({ id }: Listed) => id;

/** A cursor that comes again is the end. */
function nextOf<Row>(pages: readonly Page<Row>[]): string | null {
  const cursors = pages.map((page) => page.next_cursor);
  const next = cursors.pop();
  return next && !cursors.includes(next) ? next : null;
}

/**
 * A list with the pages after its first one, whose path is `path`. When that one is read again they are as well, and stay
 * meanwhile: who comes back from a post finds the place, and what was changed there.
 */
export function useLaterPages<Row extends Listed>(
  path: string,
  first: Page<Row> | null,
  load: (cursor: string) => Promise<Page<Row> | null>,
) {
  const turn = useEmployeeTurn();
  const [held, hold] = useState<Held<Row> | null>(null);
  const isOwn = held?.path === path && held.turn === turn;
  const own: Held<Row> = isOwn ? held : { path, turn, first, pages: [], state: 'idle' };
  const isOld = first !== null && own.first !== first && own.pages.length > 0;

  async function read(count: number): Promise<void> {
    if (!first) return;
    const asked: Held<Row> = { ...own, state: 'loading' };
    const end = (change: Partial<Held<Row>>) => hold((now) => (now === asked ? { ...asked, ...change } : now));
    hold(asked);
    const pages = isOld ? [] : [...own.pages];
    for (let cursor = nextOf([first, ...pages]); cursor && pages.length < count; cursor = nextOf([first, ...pages])) {
      const page = await load(cursor);
      if (!page) return end({ state: 'failed' });
      pages.push(page);
    }
    end({ first, pages, state: 'idle' });
  }

  const newFirst = isOld ? first : null;
  const readAgain = useEffectEvent(() => read(own.pages.length));
  useEffect(() => {
    if (newFirst) void Promise.resolve().then(() => readAgain());
  }, [newFirst]);

  const { pages, state } = own;
  const rows = useMemo(
    () => pages.reduce((all, page) => appendNew(all, page.items, idOf), first?.items ?? []),
    [first, pages],
  );
  const hasMore = first !== null && nextOf([first, ...pages]) !== null;
  return {
    rows,
    state,
    hasMore,
    /** At the end it changes nothing: a list asks again after every change. */
    async more(): Promise<void> {
      if (state !== 'loading' && (isOld || hasMore)) await read(pages.length + (isOld ? 0 : 1));
    },
  };
}
