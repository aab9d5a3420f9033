import { lastValue } from '@/core/feature/lastValue';
import { recordOf, textOf } from '@/core/feature/parse';
import { realReadPorts } from '@/core/feature/readPorts';
import { createSnapshotSource, type SnapshotPorts } from '@/core/feature/snapshotSource';
import { todayKv } from '@/core/feature/todayKv';
import { realWritePorts, type WritePorts } from '@/core/feature/writePorts';
import { parseJson } from '@/core/storage/vault';
import type { OutboxRow } from '@/core/sync/outbox/outbox';
import { parseServicesBootstrap } from '@/features/requests/requestsBootstrap';

import { type HomeExtras, parseHomeExtras, SHORTCUTS_MUTATION } from '../home';
import { cleanKeys, type LocalPins, pickPins } from '../slots';

const PINS_KEY = 'home.shortcuts';
const LONG_AGO = new Date(0).toISOString();

type PinsKv = Pick<typeof todayKv, 'get' | 'set'>;
type PinsWrites = Pick<WritePorts, 'enqueue' | 'discard' | 'outbox' | 'changed'>;

/** By the server's clock: when it took the phone's last choice. A bootstrap that was already on its way is older. */
function takenAt(rows: readonly OutboxRow[]): string | null {
  const answer = rows.findLast(({ entity, status }) => entity === SHORTCUTS_MUTATION && status === 'done')?.result_json;
  return textOf(recordOf(recordOf(answer && parseJson(answer))['data'])['updated_at']);
}

function localPinsOf(stored: string | null, taken: string | null): LocalPins | null {
  const { keys, at } = recordOf(stored && parseJson(stored));
  const since = textOf(at);
  if (!since) return null;
  return { keys: cleanKeys(keys) ?? [], at: taken && Date.parse(taken) > Date.parse(since) ? taken : since };
}

const UNSENT: ReadonlySet<OutboxRow['status']> = new Set(['pending', 'inflight', 'parked']);
const isUnsent = ({ entity, status }: OutboxRow): boolean => entity === SHORTCUTS_MUTATION && UNSENT.has(status);

function dataOf(body: unknown) {
  const services = parseServicesBootstrap(body);
  return services && { services, home: parseHomeExtras(body) };
}

/** The first screen reads it, so it has the bootstrap and no list of requests. */
export function createPinsSource(ports: SnapshotPorts, kv: PinsKv) {
  const localOf = lastValue(localPinsOf);
  return createSnapshotSource(ports, {
    parse: dataOf,
    collections: () => [],
    lists() {
      const rows = ports.listOutbox();
      return { local: localOf(kv.get(PINS_KEY), takenAt(rows)), isUnsent: rows.some(isUnsent) };
    },
  });
}

let source: ReturnType<typeof createPinsSource> | undefined;
/** One for the process, made on first use. */
export const realPinsSource = () => (source ??= createPinsSource(realReadPorts, todayKv));

const NONE: readonly string[] = [];

/** What the employee has chosen. Until the server has the phone's own choice, that one counts. */
export const pinnedKeys = (local: LocalPins | null, unsent: boolean, home: HomeExtras): readonly string[] =>
  (unsent && local ? local.keys : pickPins(local, home)) ?? NONE;

/** Throws when nothing can be stored now. */
export function savePins(
  keys: readonly string[],
  { canSave, savedAt }: HomeExtras,
  writes: PinsWrites = realWritePorts,
  kv: PinsKv = todayKv,
): void {
  if (canSave) {
    const older = writes.outbox().filter((row) => row.entity === SHORTCUTS_MUTATION && row.status === 'pending');
    writes.enqueue({ type: SHORTCUTS_MUTATION, payload: { keys } });
    for (const { id } of older) writes.discard(id);
  }
  kv.set(PINS_KEY, JSON.stringify({ keys, at: savedAt ?? LONG_AGO } satisfies LocalPins));
  writes.changed();
}
