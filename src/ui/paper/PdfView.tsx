import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { ActivityIndicator, StyleSheet, View } from 'react-native';

import { getWebView } from '@/platform/web-view/getWebView';
import type { PageHandle } from '@/platform/web-view/port';
import { tokens } from '@/ui/theme/tokens';

import { hardenedWebViewProps, loadPage } from './loadPdfPage';
import { loadMessage, parsePageMessage, type PdfPageError } from './pdfMessages';

export interface PdfViewProps {
  /** Those of the first render: another document needs a view of its own, with another `key`. */
  bytes: Uint8Array;
  /** The page in the middle of the view is drawn. */
  onPage?: (page: { readonly n: number; readonly of: number }) => void;
  /** The document cannot be shown. The owner puts its own words in place of the view. */
  onError?: (code: PdfPageError | 'too_large') => void;
  onTap?: () => void;
  onScroll?: () => void;
}

/** A PDF, page below page. */
export function PdfView({ bytes, onPage, onError, onTap, onScroll }: PdfViewProps) {
  const [html, setHtml] = useState<string | null>(null);
  const page = useRef<PageHandle>(null);
  const kept = useRef<Uint8Array | null>(bytes);
  const [WebView] = useState(getWebView);

  const fail = useEffectEvent(() => onError?.('no_library'));
  const canShow = WebView !== null;
  useEffect(() => {
    let open = true;
    const pending = canShow ? loadPage() : Promise.reject(new Error('This phone shows no pages'));
    pending.then(
      (text) => open && setHtml(text),
      () => open && fail(),
    );
    return () => {
      open = false;
    };
  }, [canShow]);

  function handOver(): void {
    const message = kept.current && loadMessage(kept.current);
    kept.current = null; // a page that loads anew does not get them again
    if (message) page.current?.postMessage(message);
    else onError?.('too_large');
  }

  function hear(text: string): void {
    const message = parsePageMessage(text);
    if (message?.type === 'ready') handOver();
    else if (message?.type === 'tap') onTap?.();
    else if (message?.type === 'scroll') onScroll?.();
    else if (message?.type === 'rendered') onPage?.({ n: message.n, of: message.of });
    else if (message?.type === 'error') onError?.(message.code);
  }

  if (!WebView || !html) {
    return (
      <View style={styles.waiting}>
        <ActivityIndicator color={tokens.textColors.secondary} />
      </View>
    );
  }
  return (
    <WebView
      ref={page}
      {...hardenedWebViewProps({ html })}
      onMessage={({ nativeEvent }) => hear(nativeEvent.data)}
      style={styles.page}
    />
  );
}

const styles = StyleSheet.create({
  waiting: { flex: 1, alignItems: 'center', justifyContent: 'center' },
  page: { flex: 1, backgroundColor: 'transparent' },
});
