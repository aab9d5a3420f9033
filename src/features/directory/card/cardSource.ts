import { createEmitter } from '@/core/async/emitter';
import { singleFlight } from '@/core/async/once';
import { failureOf, isWithdrawn } from '@/core/feature/failureOf';
import { type ReadPorts, realReadPorts } from '@/core/feature/readPorts';

import { parseDirectoryBootstrap } from '../served';
import { type EmployeeCard, parseCard, readCardAnswer } from './employeeCard';

/** At the server, and the key of the offline copy. */
const CARD_PATH_API = '/card';

export type CardFetch = 'idle' | 'in_flight' | 'ok' | 'not_found' | 'error';

export interface SavedCard {
  readonly card: EmployeeCard;
  readonly receivedAt: string;
}

type CardPorts = Pick<
  ReadPorts,
  'gate' | 'owner' | 'readStoredBootstrap' | 'onBootstrapStored' | 'readCached' | 'writeCached' | 'request' | 'isOnline'
>;

export function createCardSource(ports: CardPorts) {
  const refreshed = createEmitter();
  const bootOf = (owner: string | null) => parseDirectoryBootstrap(ports.readStoredBootstrap(owner)?.body);

  function savedOf(owner: string | null): SavedCard | null {
    const entry = ports.readCached(owner, CARD_PATH_API);
    const card = parseCard(entry?.body);
    return entry && card && { card, receivedAt: entry.received_at };
  }

  /** A card that the server has taken back must not be shown offline either; any other failure keeps the copy. */
  async function refresh(): Promise<CardFetch> {
    const owner = ports.owner();
    if (ports.gate() !== 'open' || !bootOf(owner)?.card || !ports.isOnline()) return 'idle';
    const answer = await ports
      .request('GET', CARD_PATH_API)
      .then(readCardAnswer, (error: unknown) => (isWithdrawn(failureOf(error)) ? { none: null } : null));
    if (!answer) return 'error';
    const card = 'card' in answer ? answer.card : null;
    // the vault of the next employee is no place for it
    if (owner === ports.owner()) ports.writeCached(owner, CARD_PATH_API, card);
    refreshed.emit();
    return card ? 'ok' : 'not_found';
  }

  return {
    read() {
      if (ports.gate() !== 'open') return { gated: true } as const;
      const owner = ports.owner();
      const boot = bootOf(owner);
      return { gated: false, served: boot?.card ?? false, boot, saved: boot?.card ? savedOf(owner) : null } as const;
    },
    refresh: singleFlight(refresh),
    subscribe(listener: () => void): () => void {
      const stops = [ports.onBootstrapStored(() => listener()), refreshed.on(listener)];
      return () => stops.forEach((stop) => stop());
    },
  };
}

export const cardSource = createCardSource(realReadPorts);
