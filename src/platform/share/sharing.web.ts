import { files } from '../files/files';
import type { Sharing } from './port';

/** A browser saves the file. */
export const sharing: Sharing = {
  isAvailable: async () => true,
  async share(path) {
    const link = document.createElement('a');
    link.href = files.uri(path);
    link.download = path.slice(path.lastIndexOf('/') + 1);
    link.click();
  },
};
