import { files } from '../files/files';
import type { FilePath } from '../files/port';
import type { ShareOptions, Sharing } from './port';

/** Tests: what another app got, the latest last. */
export const shared: (ShareOptions & { path: FilePath; bytes: Uint8Array })[] = [];
export const sharedTexts: string[] = [];

/** Tests may put another answer in place of these. */
export const sharing: Sharing = {
  isAvailable: async () => true,
  async share(path, options) {
    shared.push({ ...options, path, bytes: files.read(path) });
  },
  shareText: async (text) => void sharedTexts.push(text),
};
