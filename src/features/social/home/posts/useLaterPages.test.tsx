/*
 * Runs `useLaterPages` against a small list in memory whose rows and availability can change
 * between reads. The helpers boil a screen down to its joined ids and its state, so a test reads
 * as a series of loads and what is seen after each. Covered are reading again, failure, a change
 * of path and a repeated cursor.
 */
import { act, renderHook } from '@testing-library/react';
import { expect, test } from 'vitest';

import { useLaterPages } from './useLaterPages';

/** A list on a server, two rows to a page. */
function createList(...rows: string[]) {
  // Tests change this object in place, and both `load` and `first` read it anew on each call.
  const list = { rows, isDown: false };
  // The cursor is the offset of the next row as a string: five rows give pages at 0, 2 and 4, the
  // last with a null cursor.
  const pageAt = (at: number) => ({
    items: list.rows.slice(at, at + 2).map((id) => ({ id })),
    next_cursor: at + 2 < list.rows.length ? String(at + 2) : null,
  });
  const load = async (cursor: string) => (list.isDown ? null : pageAt(Number(cursor)));
  return { list, load, first: () => pageAt(0) };
}

function open({ load, first }: ReturnType<typeof createList>) {
  const initialProps = { path: '/posts', first: first() };
  const screen = renderHook((props) => useLaterPages(props.path, props.first, load), { initialProps });
  const now = () => [screen.result.current.rows.map(({ id }) => id).join(''), screen.result.current.state];
  const more = () => act(() => screen.result.current.more());
  // `first()` builds a new object each time, which is how the hook notices that the first page was
  // read again. The async `act` lets the reading that follows finish.
  return { now, more, again: (path = '/posts') => act(async () => screen.rerender({ path, first: first() })) };
}

test('later pages stay when the first one is read again, and are read again with it', async () => {
  const server = createList('a', 'b', 'c', 'd', 'e');
  const { now, more, again } = open(server);
  await more();
  expect(now()).toEqual(['abcd', 'idle']);

  // The new first page is `na`, but the held page `cd` stays while the server is down, hence
  // `nacd`. The retry reads offset 2 again and gets `bd`.
  server.list.rows = ['n', 'a', 'b', 'd', 'e'];
  server.list.isDown = true;
  await again();
  expect(now()).toEqual(['nacd', 'failed']);
  server.list.isDown = false;
  await more();
  expect(now()).toEqual(['nabd', 'idle']);

  await again('/posts?brand=1');
  expect(now()).toEqual(['na', 'idle']);
});

// The second page brings back cursor `1`, so nothing is left to ask for. A further `more` sets no
// state, and the result stays the very same object.
test('a cursor that comes again ends the list', async () => {
  const load = async () => ({ items: [{ id: 'b' }], next_cursor: '1' });
  const first = { items: [{ id: 'a' }], next_cursor: '1' };
  const { result } = renderHook(() => useLaterPages('/posts', first, load));
  await act(() => result.current.more());
  expect(result.current).toMatchObject({ rows: [{ id: 'a' }, { id: 'b' }], hasMore: false });
  const ended = result.current;
  await act(() => ended.more());
  expect(result.current).toBe(ended);
});
