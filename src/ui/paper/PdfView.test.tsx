import { act, render } from '@testing-library/react';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';

import { missing, packaged } from '@/platform/packaged/packaged.node';
import { setWebView } from '@/platform/web-view/getWebView.node';
import type { PageProps } from '@/platform/web-view/port';

import { createLoadPage } from './loadPdfPage';
import { PdfView, type PdfViewProps } from './PdfView';

const posted = vi.fn();
let page: PageProps | null = null;

/** A page whose words the test says. */
function FakePage(props: PageProps) {
  page = props;
  if (props.ref && 'current' in props.ref) props.ref.current = { postMessage: posted, injectJavaScript: posted };
  return null;
}
const say = (message: object) => act(() => page?.onMessage?.({ nativeEvent: { data: JSON.stringify(message) } }));

beforeEach(() => {
  page = null;
  posted.mockClear();
  setWebView(FakePage);
});
afterEach(() => {
  setWebView(null);
  missing.clear();
});

async function open(bytes = new Uint8Array([1, 2, 3])) {
  const heard = {
    onPage: vi.fn(),
    onError: vi.fn(),
    onTap: vi.fn(),
    onScroll: vi.fn(),
  } satisfies Partial<PdfViewProps>;
  await act(async () => void render(<PdfView bytes={bytes} {...heard} />));
  return heard;
}

test('a missing renderer is told, and the next view looks for it again', async () => {
  const load = createLoadPage(packaged); // other tests have loaded the one that all views share
  missing.add('pdf-worker');
  await expect(load()).rejects.toThrow();
  missing.clear();
  await expect(load()).resolves.toContain('<script');

  setWebView(null);
  expect((await open()).onError).toHaveBeenCalledExactlyOnceWith('no_library');
  expect(page).toBeNull();
  setWebView(FakePage);
  expect((await open()).onError).not.toHaveBeenCalled();
  expect(page).not.toBeNull();
});

test('the document goes over once, and the page tells of it', async () => {
  const { onPage, onError, onTap, onScroll } = await open();
  say({ type: 'ready', x: 1 });
  expect(posted).not.toHaveBeenCalled();
  say({ type: 'ready' });
  expect(posted).toHaveBeenCalledExactlyOnceWith('{"type":"load","base64":"AQID"}');
  say({ type: 'rendered', n: 2, of: 3 });
  say({ type: 'rendered', n: 4, of: 3 });
  say({ type: 'tap' });
  say({ type: 'scroll' });
  expect(onPage).toHaveBeenCalledExactlyOnceWith({ n: 2, of: 3 });
  expect([onTap, onScroll, onError].map(({ mock }) => mock.calls.length)).toEqual([1, 1, 0]);

  say({ type: 'error', code: 'password' });
  say({ type: 'error', code: 'other' });
  say({ type: 'ready' }); // the page was loaded anew
  expect(onError.mock.calls).toEqual([['password'], ['too_large']]);
});

test('nothing to hand over, and no page to hand it to', async () => {
  const { onError } = await open(new Uint8Array());
  say({ type: 'ready' });
  expect(onError).toHaveBeenCalledExactlyOnceWith('too_large');
  setWebView(null);
  expect((await open()).onError).toHaveBeenCalledExactlyOnceWith('no_library');
});

test('the page stays where it is', async () => {
  await open();
  const asks = (url: string) => page?.onShouldStartLoadWithRequest?.({ url });
  expect(['about:blank', 'https://tarvo.example', 'file:///data', 'javascript:1'].map(asks)).toEqual([
    true,
    false,
    false,
    false,
  ]);
});
