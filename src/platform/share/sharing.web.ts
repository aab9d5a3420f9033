import { files } from '../files/files';
import type { Sharing } from './port';

const save = (href: string, download: string) => Object.assign(document.createElement('a'), { href, download }).click();

/** A browser saves the file. */
export const sharing: Sharing = {
  isAvailable: async () => true,
  share: async (path) => save(files.uri(path), path.slice(path.lastIndexOf('/') + 1)),
  async shareText(text) {
    if (!navigator.share) return save(`data:text/plain;charset=utf-8,${encodeURIComponent(text)}`, 'tarvo.txt');
    try {
      await navigator.share({ text });
    } catch (error) {
      // on the phone, closing the dialog is no failure either
      if ((error as Error).name !== 'AbortError') throw error;
    }
  },
};
