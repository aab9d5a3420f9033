import { lastValue, parseEach } from '@/core/feature/lastValue';
import { realReadPorts } from '@/core/feature/readPorts';
import { createSnapshotSource } from '@/core/feature/snapshotSource';
import { useSnapshot } from '@/core/feature/useSnapshot';
import type { VaultItem } from '@/core/storage/vaultItems';

import { parseFieldBootstrap } from './reading/fieldBootstrap';
import { fieldServed } from './reading/fieldServed';
import { parseFlag, type VisitFlag } from './visitFlag';

/** The open flags on the employee's own visits, and on those of everybody below. */
export interface FlagStore {
  readonly rows: readonly VisitFlag[];
  readonly byId: ReadonlyMap<string, VisitFlag>;
}

const NO_FLAGS: FlagStore = { rows: [], byId: new Map() };
const parseFlagRows = parseEach(({ data }: VaultItem) => parseFlag(data));
const storeOf = lastValue((rows: readonly VisitFlag[]): FlagStore => ({
  rows,
  byId: new Map(rows.map((flag) => [flag.flag_id, flag])),
}));

const source = createSnapshotSource(realReadPorts, {
  parse: (body) => fieldServed(parseFieldBootstrap(body)),
  collections: ({ flags }) => (flags ? ['visit_flags'] : []),
  lists: (served, owner) => ({
    store: served?.flags ? storeOf(parseFlagRows(realReadPorts.listVaultItems('visit_flags', owner))) : NO_FLAGS,
  }),
});

const UNREAD = { ...source, read: () => ({ gated: true }) as const };

/** The same record until a flag changes. Until it is `wanted`, nothing is read. */
export function useFlagStore(wanted = true): FlagStore {
  const { snapshot } = useSnapshot('flags', wanted ? source : UNREAD, null);
  return snapshot.gated ? NO_FLAGS : snapshot.store;
}

/** For a pull to refresh. Never fails. */
export async function pullFlags(): Promise<void> {
  const now = source.read();
  if (!now.gated && now.data?.flags && realReadPorts.isOnline()) await source.pull('visit_flags');
}
