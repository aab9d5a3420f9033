import type { Clipboard } from './port';

export const clipboard: Clipboard & { text: string | null; works: boolean } = {
  text: null,
  works: true,
  async write(text) {
    if (clipboard.works) clipboard.text = text;
    return clipboard.works;
  },
};
