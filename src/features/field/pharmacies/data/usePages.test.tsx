import { act, renderHook } from '@testing-library/react';
import { expect, test, vi } from 'vitest';

import type { ReadOutcome } from '@/core/sync/pull/readState';

import { FieldEnvContext, type FieldSource } from '../../reading/fieldSource';
import { usePages } from './usePages';

interface Body {
  readonly rows: readonly number[];
  readonly next_cursor: string | null;
}

/** A list whose first page holds 1, and whose later ones end as they are told to. */
function list() {
  const load = vi.fn<(path: string) => Promise<ReadOutcome>>();
  const refresh = vi.fn();
  const first: Body = { rows: [1], next_cursor: '2' };
  const { result, rerender } = renderHook(
    (data: Body) =>
      usePages<Body>({
        read: { data, status: 'ready', dimmed: false, refresh },
        path: '/list',
        pagePath: (cursor) => `/list?cursor=${cursor}`,
        parse: (body) => body as Body,
        append: (held, page) => ({ ...page, rows: [...held.rows, ...page.rows] }),
      }),
    {
      initialProps: first,
      wrapper: ({ children }) => (
        <FieldEnvContext value={{ source: { load } as unknown as FieldSource }}>{children}</FieldEnvContext>
      ),
    },
  );
  return {
    load,
    refresh,
    show: rerender,
    now: () => result.current,
    async more(outcome: ReadOutcome['kind'] | Body, force = false) {
      const answer = typeof outcome === 'string' ? { kind: outcome } : { kind: 'fresh', body: outcome, receivedAt: '' };
      load.mockResolvedValueOnce(answer as ReadOutcome);
      await act(async () => void (await Promise.all([result.current.loadMore(force), result.current.loadMore(force)])));
      return result.current.body?.rows;
    },
  };
}

test('a failed page keeps the rows and waits to be asked for again', async () => {
  const pages = list();
  expect(await pages.more('error')).toEqual([1]);
  expect(pages.now().failed).toBe(true);
  await pages.more('error');
  expect(pages.load).toHaveBeenCalledTimes(1);
  pages.load.mockReset();
  expect(await pages.more({ rows: [2], next_cursor: '3' }, true)).toEqual([1, 2]);
  expect(pages.load.mock.calls.map(([path]) => path)).toEqual(['/list?cursor=2']);
  // read again, the same first page keeps the others; another one does not
  pages.show({ rows: [1], next_cursor: '2' });
  expect(pages.now().body?.rows).toEqual([1, 2]);
  pages.show({ rows: [0], next_cursor: '2' });
  expect(pages.now().body?.rows).toEqual([0]);
});

test('a refused cursor has the first page read again, once', async () => {
  const pages = list();
  await pages.more('invalid');
  expect([pages.refresh.mock.calls.length, pages.now().failed]).toEqual([1, false]);
  await pages.more('invalid');
  await pages.more({ rows: [2], next_cursor: null }, true);
  expect([pages.refresh.mock.calls.length, pages.load.mock.calls.length]).toEqual([1, 2]);
});
