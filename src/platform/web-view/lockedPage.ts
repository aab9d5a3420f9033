import type { PageSettings } from './port';

/** For pages that the app writes itself: they run their scripts, and reach neither files nor other windows. */
export const LOCKED_PAGE = {
  originWhitelist: ['*'], // whoever shows the page decides on each address; what is not listed here would open outside
  javaScriptEnabled: true,
  allowFileAccess: false,
  allowFileAccessFromFileURLs: false,
  allowUniversalAccessFromFileURLs: false,
  setSupportMultipleWindows: false,
  javaScriptCanOpenWindowsAutomatically: false,
  mixedContentMode: 'never',
  geolocationEnabled: false,
  allowsLinkPreview: false,
  dataDetectorTypes: 'none',
} as const satisfies PageSettings;
