/*
 * Shows a small HTML page inside a lesson card. The page is fetched as text, given the card
 * scripts and put into a locked web view; until then a Shimmer covers the space. Messages from the
 * page are parsed and reach the parent as onDone or onSwipe. No web view, a failed fetch and a
 * load error all set the same failed flag, which brings up the fallback and calls onFail.
 */
import { type ReactElement, useEffect, useEffectEvent, useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { getWebView } from '@/platform/web-view/getWebView';
import { LOCKED_PAGE } from '@/platform/web-view/lockedPage';
import { Text } from '@/ui/text/Text';
import { tokens } from '@/ui/theme/tokens';

import type { HtmlMedia } from '../model/cardsVM';
import { allowNavigation, parsePageMessage, withCardScripts } from './cardScripts';
import { fetchCardHtml } from './fetchCardHtml';
import { Shimmer } from './Shimmer';

interface Props {
  media: HtmlMedia;
  /** In place of a page that did not load. */
  fallback: ReactElement;
  height: number;
  /** The learner has done what the page asks. */
  onDone: () => void;
  /** There is no page, and nothing to wait for. */
  onFail: () => void;
  onSwipe: (dx: number) => void;
}

/** A small page of a lesson. It gets no token, and can say only that it is done, or that somebody swiped over it. */
export function HtmlCard({ media, fallback, height, onDone, onFail, onSwipe }: Props) {
  // Passed as an initialiser, so it runs for the first render and the component it returns stays
  // the same; another one later would remount the page.
  const [WebView] = useState(getWebView);
  const [html, setHtml] = useState<string | null>(null);
  // With no web view the card starts out failed: nothing is fetched, and onFail is called after
  // the first render.
  const [failed, setFailed] = useState(WebView === null);
  const { src, base, lang, origin, labels } = media;

  useEffect(() => {
    if (failed) return undefined;
    // Cleared on unmount or when the source changes, so a late reply to an older request sets
    // neither html nor failed.
    let isWanted = true;
    fetchCardHtml(src).then(
      (text) => isWanted && setHtml(withCardScripts(text, { base, lang })),
      () => isWanted && setFailed(true),
    );
    return () => void (isWanted = false);
  }, [failed, src, base, lang]);
  // Calls the latest onFail without making it a dependency. Otherwise a parent passing a new
  // function on each render would be told of the same failure again. Nothing sets failed back, so
  // it is reported once per mount.
  const release = useEffectEvent(onFail);
  useEffect(() => {
    if (failed) release();
  }, [failed]);

  // Has to come after all the hooks. The test of WebView also tells the compiler that it is not
  // null below.
  if (failed || !WebView) {
    return (
      <View style={{ gap: 14 }}>
        {fallback}
        <Text variant="note" accessibilityRole="alert" style={styles.error}>
          {labels.error}
        </Text>
      </View>
    );
  }
  // Text that does not parse to one of the two known types is dropped without a sign.
  function hear(text: string): void {
    const message = parsePageMessage(text);
    if (message?.type === 'card_done') onDone();
    if (message?.type === 'swipe') onSwipe(message.dx);
  }
  return (
    <View style={[styles.page, { height }]}>
      {html !== null && (
        <WebView
          {...LOCKED_PAGE}
          source={{ html, baseUrl: base }}
          nestedScrollEnabled
          onShouldStartLoadWithRequest={({ url }) => allowNavigation(url, origin)}
          onMessage={({ nativeEvent }) => hear(nativeEvent.data)}
          onError={() => setFailed(true)}
          style={{ flex: 1, backgroundColor: 'transparent' }}
        />
      )}
      {html === null && <Shimmer label={labels.loading} />}
    </View>
  );
}

const styles = StyleSheet.create({
  page: { borderRadius: 28, overflow: 'hidden', backgroundColor: tokens.surfaces.card },
  error: {
    borderRadius: 14,
    padding: 12,
    color: tokens.status.offline.ink,
    backgroundColor: tokens.status.offline.fill,
  },
});
