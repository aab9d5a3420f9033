import { files } from '../files/files';
import { keepPicked } from '../pickers/keepPicked';
import type { Images } from './port';

/** Tests: the same bytes in a new file, said to be a square of the largest size allowed. */
export const images: Images = {
  toJpeg: async (uri, edge) => ({ uri: keepPicked(await files.readUri(uri), 'jpg'), width: edge, height: edge }),
};
