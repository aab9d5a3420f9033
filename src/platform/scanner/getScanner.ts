import type * as Native from 'react-native-document-scanner-plugin';

import type { GetScanner } from './port';

export const getScanner: GetScanner = () => {
  try {
    // the package throws as it loads when its native half is missing
    const { default: native, ResponseType } = require('react-native-document-scanner-plugin') as typeof Native;
    return {
      scan: ({ maxPages, quality }) =>
        native.scanDocument({
          maxNumDocuments: maxPages,
          croppedImageQuality: quality,
          responseType: ResponseType.ImageFilePath,
        }),
    };
  } catch {
    return null;
  }
};
