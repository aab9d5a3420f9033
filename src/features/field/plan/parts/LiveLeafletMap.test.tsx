import { act, render } from '@testing-library/react';
import { afterEach, expect, test, vi } from 'vitest';

import { setWebView } from '@/platform/web-view/getWebView.node';
import type { PageProps } from '@/platform/web-view/port';
import { liveSetPinsScript, liveSetUserScript } from '@/ui/map/liveMapScripts';

import { LiveLeafletMap } from './LiveLeafletMap';

afterEach(() => setWebView(null));

test('a page that the phone has loaded anew gets the pins and the own place again', () => {
  const run = vi.fn();
  let page: PageProps | null = null;
  setWebView((props) => {
    page = props;
    if (props.ref && 'current' in props.ref) props.ref.current = { postMessage: vi.fn(), injectJavaScript: run };
    return null;
  });
  const pins = [{ id: 'a', lat: 33.3, lng: 44.4, title: 'A', color: '#000000' }];
  const user = { lat: 33.31, lng: 44.41, accuracy: 10, at: 0 };
  const ignore = () => undefined;
  render(
    <LiveLeafletMap
      ref={null}
      initialRegion={{ lat: 33.3, lng: 44.4, delta: 0.04 }}
      pins={pins}
      user={user}
      onRegion={ignore}
      onSelect={ignore}
      onError={ignore}
    />,
  );
  expect(run).not.toHaveBeenCalled();
  const load = () => act(() => page?.onMessage?.({ nativeEvent: { data: '{"type":"ready"}' } }));
  const scripts = [liveSetPinsScript(pins), liveSetUserScript(user.lat, user.lng, user.accuracy)];
  load();
  expect(run.mock.calls.flat()).toEqual(scripts);
  load();
  expect(run.mock.calls.flat()).toEqual([...scripts, ...scripts]);
});
