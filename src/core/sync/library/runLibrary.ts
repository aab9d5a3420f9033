import { singleFlight } from '@/core/async/once';
import { MIB } from '@/core/format/formatBytes';
import { isBffError } from '@/core/net/BffError';
import { type LibraryState, useVaultStatus } from '@/core/session/vaultStatus';
import { isViewingAs } from '@/core/session/view-as/viewAs';
import { readStoredBootstrap } from '@/core/storage/storedBootstrap';
import { type Vault, vault } from '@/core/storage/vault';
import { files } from '@/platform/files/files';
import { network } from '@/platform/network/network';

import { recordOf } from '../record';
import { hasCellularConsent } from './cellularConsent';
import { downloadEntry } from './downloadEntry';
import { freedFiles } from './freedFiles';
import { completeFiles, evictTo, storedBytes } from './libraryFiles';
import { buildManifest, type LibraryEntry } from './libraryManifest';

/** With less room than this on the phone nothing is fetched, */
export const STORAGE_LOW_BYTES = 500 * MIB;
/** and with less than this the library gives some back. */
export const STORAGE_CRITICAL_BYTES = 200 * MIB;

interface LibraryRun {
  readonly state: LibraryState;
  readonly downloaded: number;
  readonly pendingBytes: number;
  readonly evictedBytes: number;
}

interface LibraryEnv {
  network(): Promise<{ readonly online: boolean; readonly unmetered: boolean }>;
  freeBytes(): number;
}

interface Ports extends Pick<Vault, 'vaultWritable' | 'owner'> {
  env: LibraryEnv;
  readStoredBootstrap: typeof readStoredBootstrap;
  buildManifest(ownerId: string): readonly LibraryEntry[];
  completeFiles: typeof completeFiles;
  freedFiles: typeof freedFiles;
  storedBytes: typeof storedBytes;
  evictTo: typeof evictTo;
  downloadEntry: typeof downloadEntry;
  hasCellularConsent(): boolean;
  publish(library: LibraryState, libraryPendingBytes: number): void;
}

/** How many bytes the owner's files may take. Whoever answers for others needs more of them. */
export function libraryCaps(employee: unknown): { readonly soft: number; readonly hard: number } {
  const { is_manager: isManager, is_hr: isHr } = recordOf(employee);
  return isManager === true || isHr === true
    ? { soft: 400 * MIB, hard: 600 * MIB }
    : { soft: 250 * MIB, hard: 400 * MIB };
}

/** Then no other file would come either. */
const endsRun = (error: unknown): boolean => isBffError(error) && (error.kind !== 'http' || error.terminal);

const versionOf = ({ collection, itemId, updatedAt }: LibraryEntry) => `${collection}:${itemId}:${updatedAt}`;

export function createLibrary({ vaultWritable, owner, publish, ...ports }: Ports) {
  let { env } = ports;
  /** Files that the server describes wrongly: each try costs the employee the whole file twice. */
  const broken = new Set<string>();

  async function fetchAll(ownerId: string, entries: readonly LibraryEntry[], mostBytes: number): Promise<number> {
    let downloaded = 0;
    for (const entry of entries) {
      if (ports.storedBytes(ownerId) + entry.size > mostBytes) break;
      try {
        await ports.downloadEntry(entry, { owner: ownerId });
        downloaded++;
      } catch (error) {
        if (endsRun(error)) break;
        if (error instanceof Error && error.message === 'sha_mismatch') broken.add(versionOf(entry));
      }
    }
    return downloaded;
  }

  async function run(): Promise<LibraryRun> {
    const ownerId = owner();
    const idle: LibraryRun = { state: 'idle', downloaded: 0, pendingBytes: 0, evictedBytes: 0 };
    if (!ownerId || !vaultWritable()) return idle;
    const end = (result: LibraryRun): LibraryRun => {
      publish(result.state, result.state === 'idle' ? 0 : result.pendingBytes);
      return result;
    };

    const { soft, hard } = libraryCaps(recordOf(ports.readStoredBootstrap(ownerId)?.body)['employee']);
    const free = env.freeBytes();
    const evictedBytes = free < STORAGE_CRITICAL_BYTES ? ports.evictTo(ownerId, soft) : 0;
    if (free < STORAGE_LOW_BYTES) return end({ ...idle, evictedBytes, state: 'storage_low' });

    const [isComplete, isFreed] = [ports.completeFiles(ownerId), ports.freedFiles()];
    const missing = ports
      .buildManifest(ownerId)
      .filter((entry) => !isComplete(entry) && !isFreed(entry) && !broken.has(versionOf(entry)));
    const pendingBytes = missing.reduce((sum, { size }) => sum + size, 0);
    if (missing.length === 0) return end(idle);
    const { online, unmetered } = await env.network();
    if (!online) return { ...idle, pendingBytes };
    if (!unmetered && !ports.hasCellularConsent()) return end({ ...idle, pendingBytes, state: 'waiting_wifi' });

    publish('downloading', pendingBytes);
    const downloaded = await fetchAll(ownerId, missing, hard);
    return end({ ...idle, pendingBytes, downloaded });
  }

  return {
    /** Fetches what the offline library lacks, as far as the network, the phone's space and the employee allow. */
    runLibrary: singleFlight(run),
    /** Without one, the phone's own. */
    setLibraryEnv(next: LibraryEnv = ports.env): void {
      env = next;
    },
  };
}

export const { runLibrary } = createLibrary({
  ...vault,
  // what belongs to somebody whom an owner looks at would only fill the phone's memory
  vaultWritable: () => !isViewingAs() && vault.vaultWritable(),
  env: {
    async network() {
      const { connected, type, expensive } = await network.refresh();
      return { online: connected, unmetered: (type === 'wifi' || type === 'ethernet') && !expensive };
    },
    freeBytes: () => files.freeBytes(),
  },
  readStoredBootstrap,
  buildManifest,
  completeFiles,
  freedFiles,
  storedBytes,
  evictTo,
  downloadEntry,
  hasCellularConsent,
  publish: (library, libraryPendingBytes) => useVaultStatus.setState({ library, libraryPendingBytes }),
});
