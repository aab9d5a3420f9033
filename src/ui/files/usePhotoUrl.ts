import { useEffect, useState } from 'react';

export type LoadUrl = (fileId: string) => Promise<string | null>;

/** Where a photo can be loaded from: undefined while nobody knows, null when nowhere. */
export function usePhotoUrl(fileId: string, load: LoadUrl): string | null | undefined {
  const [found, setFound] = useState<{ readonly fileId: string; readonly url: string | null } | null>(null);
  useEffect(() => {
    if (!fileId) return undefined;
    let isWanted = true;
    const store = (url: string | null) => isWanted && setFound({ fileId, url });
    void load(fileId).then(store, () => store(null));
    return () => {
      isWanted = false;
    };
  }, [fileId, load]);
  // the one of the photo before must not show for a moment
  return found?.fileId === fileId ? found.url : undefined;
}
