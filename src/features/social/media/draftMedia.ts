import type { MediaKind, PickedMedia } from '../data/mediaPorts';

export interface DraftMedia extends Pick<PickedMedia, 'width' | 'height' | 'duration'> {
  readonly key: string;
  readonly kind: MediaKind;
  /** The file as it was picked: a JPEG made of it is deleted after the upload. */
  readonly localUri: string | null;
  readonly url: string | null;
  readonly state: 'uploading' | 'done' | 'failed';
  readonly progress: number;
  readonly size: number | null;
  readonly thumbnailUrl: string | null;
  readonly coverBusy?: boolean;
}

/** Always a function of the list as it is then: progress arrives between keystrokes. */
export type UpdateMedia = (change: (media: readonly DraftMedia[]) => readonly DraftMedia[]) => void;

export const changed = (key: string, change: Partial<DraftMedia>) => (media: readonly DraftMedia[]) =>
  media.map((item) => (item.key === key ? { ...item, ...change } : item));

export const without = (key: string) => (media: readonly DraftMedia[]) => media.filter((item) => item.key !== key);

/** The list may have shrunk since the tile was picked up. */
export const moved = (from: number, to: number) => (media: readonly DraftMedia[]) => {
  const item = media[from];
  if (!item || !media[to]) return media;
  const rest = media.filter((each) => each !== item);
  return [...rest.slice(0, to), item, ...rest.slice(to)];
};

export const isReady = ({ state, url, coverBusy }: DraftMedia): boolean =>
  state === 'done' && url !== null && !coverBusy;

export function overallProgress(media: readonly DraftMedia[]): number {
  const open = media.filter((item) => !isReady(item));
  return open.reduce((sum, item) => sum + (item.coverBusy ? 0 : item.progress), 0) / Math.max(1, open.length);
}

export const pictureOfDraft = (item: DraftMedia): string | null =>
  item.kind === 'video' ? item.thumbnailUrl : (item.localUri ?? item.url);

/** As the server takes them. Only for files that are ready. */
export const mediaBody = (media: readonly DraftMedia[]) =>
  media.map(({ kind, url, thumbnailUrl, width, height, duration, size }, position) => {
    const facts = Object.entries({ thumbnail_url: thumbnailUrl, width, height, duration, size_bytes: size });
    return { type: kind, url, position, ...Object.fromEntries(facts.filter(([, value]) => value !== null)) };
  });
