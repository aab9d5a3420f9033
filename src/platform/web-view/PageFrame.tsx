import { type SyntheticEvent, useEffect, useEffectEvent, useImperativeHandle, useRef, useState } from 'react';
import { View } from 'react-native';

import type { PageProps } from './port';

/** What the frame and its page say to each other, beside the page's own texts. */
interface FrameCall {
  readonly inject?: string;
  readonly open?: string;
}

/** Gives the page the phone's message channel, runs injected scripts, and asks before a link is followed. */
const CHANNEL = `<script>(() => {
  window.ReactNativeWebView = { postMessage: (text) => parent.postMessage(String(text), '*') };
  addEventListener('message', ({ source, data }) => {
    if (source === parent && data && data.inject) (0, eval)(data.inject);
  });
  addEventListener('click', (event) => {
    const link = event.target.closest && event.target.closest('a[href]');
    if (!link || link.getAttribute('href').startsWith('#')) return;
    event.preventDefault();
    parent.postMessage({ open: link.href }, '*');
  });
})()</script>`;

const withChannel = (html: string): string =>
  /<head[^>]*>/i.test(html) ? html.replace(/<head[^>]*>/i, (head) => head + CHANNEL) : CHANNEL + html;

/** The layout width that a page asks for, as phones read it. Browsers on a desk don't. */
const widthOf = (html: string): number => Number(/<meta name="viewport" content="width=(\d+)/.exec(html)?.[1] ?? 0);

/** A browser's web view: a frame with an origin of its own, which reaches neither the app nor its stores. */
export function PageFrame(props: PageProps) {
  const { ref, source, javaScriptEnabled = true, scalesPageToFit, onMessage, onError, style } = props;
  const { onShouldStartLoadWithRequest: mayLoad } = props;
  const frame = useRef<HTMLIFrameElement>(null);
  const [room, setRoom] = useState(0);
  const wanted = scalesPageToFit ? widthOf(source.html) : 0;
  const scale = wanted && room ? room / wanted : 1;

  const send = (message: string | FrameCall) => frame.current?.contentWindow?.postMessage(message, '*');
  useImperativeHandle(ref, () => ({ postMessage: send, injectJavaScript: (script) => send({ inject: script }) }), []);

  const hear = useEffectEvent(({ source: sender, data }: MessageEvent<string | FrameCall>) => {
    if (sender !== frame.current?.contentWindow) return;
    if (typeof data === 'string') onMessage?.({ nativeEvent: { data } });
    else if (data.open) mayLoad?.({ url: data.open, isTopFrame: true, navigationType: 'click' });
  });
  useEffect(() => {
    const listener = (event: MessageEvent<string | FrameCall>) => hear(event);
    window.addEventListener('message', listener);
    return () => window.removeEventListener('message', listener);
  }, []);

  return (
    <View
      style={[{ flex: 1, overflow: 'hidden', direction: 'ltr' }, style]}
      onLayout={(event) => setRoom(event.nativeEvent.layout.width)}
    >
      <iframe
        ref={frame}
        title="page"
        sandbox={javaScriptEnabled ? 'allow-scripts' : ''}
        srcDoc={javaScriptEnabled ? withChannel(source.html) : source.html}
        onError={(_event: SyntheticEvent) => onError?.()}
        style={{
          border: 0,
          width: `${100 / scale}%`,
          height: `${100 / scale}%`,
          transform: `scale(${scale})`,
          transformOrigin: '0 0',
        }}
      />
    </View>
  );
}
