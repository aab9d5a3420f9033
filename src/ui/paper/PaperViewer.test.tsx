import { act, fireEvent, render, screen } from '@testing-library/react';
import { afterEach, expect, test, vi } from 'vitest';

import { setWebView } from '@/platform/web-view/getWebView.node';
import type { PageProps } from '@/platform/web-view/port';

import { PaperViewer } from './PaperViewer';

afterEach(() => setWebView(null));

const labels = { close: 'Close', share: 'Share', failed: 'Not shared' };

test('a phone that shows no pages shares at once, and closes however it ends', async () => {
  const onClose = vi.fn();
  const onShare = vi.fn(async () => 'failed' as const);
  await act(async () => void render(<PaperViewer html="<p>" onShare={onShare} labels={labels} onClose={onClose} />));
  expect([onShare, onClose].map(({ mock }) => mock.calls.length)).toEqual([1, 1]);
});

test('a failed share stays open and says so, until the next try', async () => {
  let page: PageProps | null = null;
  setWebView((props) => {
    page = props;
    return null;
  });
  const ends: ((outcome: 'shared' | 'failed') => void)[] = [];
  const onShare = vi.fn(() => new Promise<'shared' | 'failed'>((resolve) => ends.push(resolve)));
  const onClose = vi.fn();
  render(<PaperViewer html="<p>paper</p>" onShare={onShare} labels={labels} onClose={onClose} />);
  expect(page).toMatchObject({ source: { html: '<p>paper</p>' }, javaScriptEnabled: false, allowFileAccess: false });

  const share = () => fireEvent.click(screen.getByRole('button', { name: 'Share' }));
  share();
  share();
  expect(onShare).toHaveBeenCalledTimes(1);
  await act(async () => ends[0]?.('failed'));
  expect(screen.getByRole('alert').textContent).toBe('Not shared');
  share();
  expect(screen.queryByRole('alert')).toBeNull();
  await act(async () => ends[1]?.('shared'));
  expect([screen.queryByRole('alert'), onClose.mock.calls.length]).toEqual([null, 0]);
});
