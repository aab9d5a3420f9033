import type * as Native from 'react-native-webview';

import type { PageProps, PageView } from './port';

let known: PageView | null = null;

function load(): PageView | null {
  try {
    const { WebView } = require('react-native-webview') as typeof Native;
    const View = WebView as PageView;
    return ({ onShouldStartLoadWithRequest: mayLoad, ...page }: PageProps) => (
      <View
        {...page}
        // Android calls every navigation "other", a tapped link too, so the kind is left out
        onShouldStartLoadWithRequest={mayLoad && (({ url, isTopFrame }) => mayLoad({ url, isTopFrame }))}
      />
    );
  } catch {
    return null;
  }
}

/** The view that shows a page of HTML, loaded on first use; null in a build of the app without one. */
export function getWebView(): PageView | null {
  known ??= load();
  return known;
}
