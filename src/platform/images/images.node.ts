import { files } from '../files/files';
import { keepPicked } from '../pickers/keepPicked';
import type { Images } from './port';

/** Tests: the same bytes in a new file. */
export const images: Images = {
  toJpeg: async (uri) => keepPicked(await files.readUri(uri), 'jpg'),
};
