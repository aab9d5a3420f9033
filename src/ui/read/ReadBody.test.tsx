import { fireEvent, render, screen } from '@testing-library/react';
import { router } from 'expo-router';
import { afterEach, beforeAll, expect, test, vi } from 'vitest';

import { viewContext } from '@/core/format/viewContext';
import { lendTexts } from '@/core/lang/testing/lendTexts';
import type { LongListProps } from '@/ui/list/LongList';

import type { ReadItem } from './cells/readItem';
import { ReadBody, type ReadFace } from './ReadBody';

beforeAll(() => {
  return lendTexts();
});
afterEach(() => void vi.restoreAllMocks());

const NOW = Date.parse('2026-04-14T12:00:00Z');
const ITEMS: ReadItem[] = [{ type: 'meta', key: 'm', text: 'figures' }];
const NOT_FOUND: ReadItem[] = [{ type: 'meta', key: 'n', text: 'no such month' }];
const nothing = () => undefined;
const handlers = { open: nothing, chip: nothing, action: nothing, toggle: nothing };
const READ: ReadFace = {
  status: 'ready',
  body: {},
  dimmed: false,
  stale: false,
  receivedAt: '2026-04-14T06:40:00Z',
  refreshing: false,
  online: true,
  refresh: nothing,
};

function show(read: Partial<ReadFace>, notFound?: ReadItem[], inert = false) {
  let settings: LongListProps<ReadItem> | undefined;
  const { unmount } = render(
    <ReadBody
      ctx={viewContext(NOW, 'en')}
      read={{ ...READ, ...read }}
      items={ITEMS}
      notFound={notFound}
      handlers={handlers}
      inert={inert}
      list={(given) => {
        settings = given;
        return (
          <>
            <div data-testid="list">{given.ListHeaderComponent as never}</div>
            {given.data.length === 0 && (given.ListEmptyComponent as never)}
          </>
        );
      }}
    />,
  );
  const header = screen.queryByTestId('list')?.textContent;
  return {
    keys: settings?.data.map(({ key }) => key),
    refresh: settings?.refreshControl,
    header,
    unmount,
  };
}

test.each([
  ['fresh', {}, ''],
  ['stale', { stale: true }, "Couldn't refresh"],
  ['offline', { online: false }, "You're offline"],
  ['offline and stale', { online: false, stale: true }, 'Updated today at 09:40'],
  ['offline since yesterday', { online: false, receivedAt: '2026-04-13T06:40:00Z' }, 'Updated yesterday at 09:40'],
  ["the screen's own", { receivedAt: null, online: false }, ''],
])('data that is %s says so above the list', (_, read, header) => {
  const shown = show(read);
  expect(shown.keys).toEqual(['m']);
  expect(header ? shown.header : shown.header === '').toEqual(header ? expect.stringContaining(header) : true);
});

test('what the server does not have is shown without any word on its age', () => {
  const none = { status: 'not_found', body: null, receivedAt: null } as const;
  expect(show(none, NOT_FOUND)).toMatchObject({ keys: ['n'], refresh: undefined, header: '' });
});

test.each(['offline_empty', 'error', 'not_found'] as const)(
  'with nothing to show, "%s" offers another try',
  (status) => {
    const refresh = vi.fn();
    expect(show({ status, body: null, refresh }).keys ?? []).toEqual([]);
    fireEvent.click(screen.getByRole('button', { name: 'Try again' }));
    expect(refresh).toHaveBeenCalledOnce();
  },
);

test('an area that is not for this employee is left, except in a preview', () => {
  const replace = vi.spyOn(router, 'replace').mockReturnValue(undefined);
  show({ status: 'gated' });
  show({ status: 'forbidden' }, undefined, true);
  expect(replace).not.toHaveBeenCalled();
  show({ status: 'forbidden' });
  show({ status: 'hidden' });
  expect(replace.mock.calls.map(([path]) => path)).toEqual(['/', '/']);
});
