import { useCallback, useEffect, useState } from 'react';

import { fetchRegister, type RegisterEntry } from '../model/register';

interface Found {
  readonly of: string;
  /** Null: the server could not be asked. */
  readonly entries: readonly RegisterEntry[] | null;
}

/** What the register has for a search and a year. Earlier results stay in view while the next ones are on their way. */
export function useRegister(search: string, year: number | null) {
  const [found, setFound] = useState<Found | null>(null);
  const [refreshing, setRefreshing] = useState(false);
  const wanted = `${year}|${search}`;

  const read = useCallback(async (): Promise<Found> => {
    const entries = await fetchRegister(search, year).catch(() => null);
    return { of: wanted, entries };
  }, [search, year, wanted]);

  useEffect(() => {
    let isWanted = true;
    void read().then((result) => isWanted && setFound(result));
    return () => {
      isWanted = false;
    };
  }, [read]);

  async function refresh(): Promise<void> {
    setRefreshing(true);
    const next = await read();
    setFound((now) => (next.entries ? next : now));
    setRefreshing(false);
  }
  return {
    /** Null while nothing was found out. */
    entries: found?.entries ?? null,
    isLoading: found?.of !== wanted,
    refreshing,
    refresh: (): void => void refresh(),
  };
}
