import { type ComponentType, useState } from 'react';
import type * as Native from 'react-native-webview';

import type { PageProps, PageView } from './port';

let known: PageView | null = null;

function load(): PageView | null {
  try {
    const { WebView } = require('react-native-webview') as typeof Native;
    const View = WebView as ComponentType<PageProps & Pick<Native.WebViewProps, 'onRenderProcessGone'>>;
    return function Page({ onShouldStartLoadWithRequest: mayLoad, ...page }: PageProps) {
      const [ended, setEnded] = useState(0);
      return (
        <View
          key={ended}
          {...page}
          // Android calls every navigation "other", a tapped link too, so the kind is left out
          onShouldStartLoadWithRequest={mayLoad && (({ url, isTopFrame }) => mayLoad({ url, isTopFrame }))}
          // short of memory, Android ends what draws the page, and the view stays empty: the page loads anew in another
          onRenderProcessGone={({ nativeEvent }) => nativeEvent.didCrash || setEnded(ended + 1)}
        />
      );
    };
  } catch {
    return null;
  }
}

/** The view that shows a page of HTML, loaded on first use; null in a build of the app without one. */
export function getWebView(): PageView | null {
  known ??= load();
  return known;
}
