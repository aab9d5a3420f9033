import { lastValue } from '@/core/feature/lastValue';
import { realReadPorts } from '@/core/feature/readPorts';
import { createSnapshotSource, type SnapshotPorts } from '@/core/feature/snapshotSource';

import { type LocalRequestRow, localRows, withArrived } from './data/localRequests';
import { type OwnRequestRow, ownRequestsReader } from './ownRequests';
import { parseServicesBootstrap } from './requestsBootstrap';

interface RequestLists {
  /** As the server has them. */
  readonly requests: readonly OwnRequestRow[];
  /** What the phone has done about them, newest first. */
  readonly local: readonly LocalRequestRow[];
}

const NOTHING: RequestLists = { requests: [], local: [] };

/** The employee's own requests: those that the server has, and those on their way to it. */
export function createServicesSource(ports: SnapshotPorts) {
  const requestsOf = ownRequestsReader();
  const localOf = lastValue(localRows);
  const knownOf = lastValue(withArrived);
  return createSnapshotSource(ports, {
    parse: parseServicesBootstrap,
    collections: () => ['requests'],
    lists(data, owner): RequestLists {
      if (!data) return NOTHING;
      const requests = requestsOf(ports.listVaultItems('requests', owner));
      return { requests, local: knownOf(localOf(ports.listOutbox()), requests) };
    },
  });
}

export type ServicesSource = ReturnType<typeof createServicesSource>;
export type ServicesSnapshot = ReturnType<ServicesSource['read']>;
export type OpenSnapshot = Extract<ServicesSnapshot, { gated: false }>;

let source: ServicesSource | undefined;
/** One for the process, made on first use. */
export const realServicesSource = (): ServicesSource => (source ??= createServicesSource(realReadPorts));
