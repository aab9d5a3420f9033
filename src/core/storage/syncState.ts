import { type Vault, vault as phone } from './vault';

/** How far something was pulled from a server. */
interface SyncState {
  readonly domain: string;
  readonly last_pulled_at: string | null;
  readonly cursor: string | null;
  readonly epoch: number | null;
}

export function createSyncState({ getDb }: Pick<Vault, 'getDb'>) {
  const getSyncState = (domain: string): SyncState | null =>
    getDb().first<SyncState>('SELECT * FROM sync_state WHERE domain = ?', [domain]) ?? null;

  return {
    getSyncState,
    /** What is not given stays as it was. */
    setSyncState(
      domain: string,
      next: { lastPulledAt?: string | null; cursor?: string | null; epoch?: number | null },
    ): void {
      const known = getSyncState(domain);
      const { lastPulledAt = known?.last_pulled_at, cursor = known?.cursor, epoch = known?.epoch } = next;
      getDb().run('INSERT OR REPLACE INTO sync_state (domain, last_pulled_at, cursor, epoch) VALUES (?, ?, ?, ?)', [
        domain,
        lastPulledAt ?? null,
        cursor ?? null,
        epoch ?? null,
      ]);
    },
  };
}

export const { getSyncState } = createSyncState(phone);
