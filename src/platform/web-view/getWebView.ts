import type * as Native from 'react-native-webview';

import type { PageView } from './port';

let known: PageView | null | undefined;

function load(): PageView | null {
  try {
    return (require('react-native-webview') as typeof Native).WebView as PageView;
  } catch {
    return null;
  }
}

/** The view that shows a page of HTML, loaded on first use; null in a build of the app without one. */
export function getWebView(): PageView | null {
  known ??= load();
  return known;
}
