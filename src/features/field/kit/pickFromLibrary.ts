import { translate } from '@/core/lang/i18n';
import { pickers } from '@/platform/pickers/pickers';

import { tell } from './failureText';

const MOST_PHOTOS = 10;

/** The addresses of the chosen photos; none when the user cancels or refuses. */
export async function pickFromLibrary({ multiple = true, quality = 0.7 } = {}): Promise<string[]> {
  if (!(await pickers.allowLibrary())) {
    tell(translate('signPhoto.libraryNeeded'));
    return [];
  }
  return (await pickers.choosePhotos({ limit: multiple ? MOST_PHOTOS : 1, quality })).map(({ uri }) => uri);
}
