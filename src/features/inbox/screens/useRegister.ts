import { useCallback, useEffect, useState } from 'react';

import { isBffError } from '@/core/net/BffError';

import { fetchRegister, type RegisterEntry } from '../model/register';

interface Found {
  readonly of: string;
  /** `refused`: the register is not open to the employee. `unreachable`: the server could not be asked. */
  readonly entries: readonly RegisterEntry[] | 'refused' | 'unreachable';
}

const faultOf = (error: unknown) => (isBffError(error) && error.status === 403 ? 'refused' : 'unreachable');

/** What the register has for a search and a year. Earlier results stay in view while the next ones are on their way. */
export function useRegister(search: string, year: number | null) {
  const [found, setFound] = useState<Found | null>(null);
  const [refreshing, setRefreshing] = useState(false);
  const wanted = `${year}|${search}`;

  const read = useCallback(
    async (): Promise<Found> => ({ of: wanted, entries: await fetchRegister(search, year).catch(faultOf) }),
    [search, year, wanted],
  );

  useEffect(() => {
    let isWanted = true;
    void read().then((result) => isWanted && setFound(result));
    return () => {
      isWanted = false;
    };
  }, [read]);

  async function refresh(): Promise<void> {
    setRefreshing(true);
    const result = await read();
    // a failed refresh takes nothing away, and one of an earlier search comes too late
    setFound((now) => (now?.of === result.of && typeof result.entries !== 'string' ? result : now));
    setRefreshing(false);
  }
  return {
    /** Null while the first answer is awaited. */
    entries: found?.entries ?? null,
    refreshing,
    refresh: (): void => void refresh(),
  };
}
