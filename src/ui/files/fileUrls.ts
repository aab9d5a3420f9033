import { lastValue } from '@/core/feature/lastValue';
import { fetchFileUrl } from '@/core/net/fetchFileUrl';
import { getOfflineOwner } from '@/core/storage/offlineOwner';
import { clock } from '@/platform/clock/clock';

/** The server's links live a little longer. */
export const FILE_URL_TTL_MS = 240_000;

interface Ports {
  fetchFileUrl(fileId: string): Promise<string | null>;
  /** The next employee on this phone must not open the links of the one before. */
  owner(): string | null;
  now(): number;
}

/** Remembers where files can be downloaded, so that a strip of photos does not ask again at every visit. */
export function createFileUrls({ fetchFileUrl: fetch, owner, now }: Ports) {
  const knownTo = lastValue(
    (_owner: string | null) => new Map<string, { readonly url: string; readonly at: number }>(),
  );
  return async (fileId: string): Promise<string | null> => {
    const known = knownTo(owner());
    const kept = known.get(fileId);
    if (kept && now() - kept.at < FILE_URL_TTL_MS) return kept.url;
    const url = await fetch(fileId);
    if (url) known.set(fileId, { url, at: now() });
    return url;
  };
}

export const cachedFileUrl = createFileUrls({ fetchFileUrl, owner: getOfflineOwner, now: clock.now });
