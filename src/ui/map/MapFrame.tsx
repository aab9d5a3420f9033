import { type Ref, useEffect, useEffectEvent, useState } from 'react';

import { clock } from '@/platform/clock/clock';
import { openLink } from '@/platform/links/openLink';
import { getWebView } from '@/platform/web-view/getWebView';
import type { PageHandle } from '@/platform/web-view/port';

import { createMapNavigationGuard } from './mapNavigation';
import { MAP_PAGE_BASE, MAP_USER_AGENT, MAP_WEBVIEW_PROPS } from './mapSettings';
import { type LiveMapMessage, parseLiveMapMessage } from './parseLiveMapMessage';

interface Props {
  /** Of `mapPageHtml` or `liveMapPageHtml`. Another text loads the map anew. */
  html: string;
  ref?: Ref<PageHandle>;
  onMessage?: (message: Exclude<LiveMapMessage, { type: 'error' }>) => void;
  /** There is no map: no library, no web view, or no word from the page in time. */
  onError?: () => void;
}

/** How long a page may take, on a slow line. */
const READY_MS = 10_000;

const guard = createMapNavigationGuard(openLink);

/** Shows a map page, and fills its parent. Its drags and pinches stay with the map inside a scrolling screen. */
export function MapFrame({ html, ref, onMessage, onError }: Props) {
  const [WebView] = useState(getWebView);
  const [readyPage, setReadyPage] = useState<string | null>(null);
  const isReady = readyPage === html;
  const canShow = WebView !== null;

  const fail = useEffectEvent(() => onError?.());
  useEffect(() => (isReady ? undefined : clock.after(canShow ? READY_MS : 0, fail)), [isReady, canShow]);

  function hear(text: string): void {
    const message = parseLiveMapMessage(text);
    if (message?.type === 'ready') setReadyPage(html);
    if (message?.type === 'error') onError?.();
    else if (message) onMessage?.(message);
  }
  return (
    WebView && (
      <WebView
        ref={ref}
        {...MAP_WEBVIEW_PROPS}
        source={{ html, baseUrl: MAP_PAGE_BASE }}
        userAgent={MAP_USER_AGENT}
        nestedScrollEnabled
        scrollEnabled={false}
        onShouldStartLoadWithRequest={guard}
        onMessage={({ nativeEvent }) => hear(nativeEvent.data)}
        onError={onError}
        style={{ flex: 1, backgroundColor: '#EDE8DF' }}
      />
    )
  );
}
