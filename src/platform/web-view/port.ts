import type { ComponentType, Ref } from 'react';
import type { WebViewProps } from 'react-native-webview';

/** What a page in a web view may do. The names are the phone's own; a setting that a browser lacks does nothing there. */
export type PageSettings = Pick<
  WebViewProps,
  | 'allowFileAccess'
  | 'allowFileAccessFromFileURLs'
  | 'allowsLinkPreview'
  | 'allowUniversalAccessFromFileURLs'
  | 'dataDetectorTypes'
  | 'geolocationEnabled'
  | 'javaScriptCanOpenWindowsAutomatically'
  | 'javaScriptEnabled'
  | 'mixedContentMode'
  | 'nestedScrollEnabled'
  | 'originWhitelist'
  | 'scalesPageToFit'
  | 'scrollEnabled'
  | 'setSupportMultipleWindows'
  | 'textZoom'
  | 'userAgent'
>;

export interface PageRequest {
  readonly url: string;
  /** False when it is known to come from a frame inside the page. */
  readonly isTopFrame?: boolean;
  /** "click" for a link that was tapped; absent where the phone cannot tell. */
  readonly navigationType?: string;
}

export interface PageHandle {
  /** The page hears it as a `message` event, on its window or on its document. */
  postMessage(text: string): void;
  injectJavaScript(script: string): void;
}

export interface PageProps extends PageSettings, Pick<WebViewProps, 'style'> {
  ref?: Ref<PageHandle>;
  source: { readonly html: string; readonly baseUrl?: string };
  /** What the page sent with `window.ReactNativeWebView.postMessage`. */
  onMessage?: (event: { readonly nativeEvent: { readonly data: string } }) => void;
  /** Whether the page may go to another address. */
  onShouldStartLoadWithRequest?: (request: PageRequest) => boolean;
  onError?: () => void;
}

export type PageView = ComponentType<PageProps>;
