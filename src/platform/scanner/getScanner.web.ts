import { pickers } from '../pickers/pickers';
import type { GetScanner } from './port';

/** The pictures that the user chooses are the pages. */
export const getScanner: GetScanner = () => ({
  scan: async ({ maxPages }) => ({
    scannedImages: (await pickers.choosePhotos({ limit: maxPages })).map(({ uri }) => uri),
  }),
});
