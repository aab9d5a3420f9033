import { callApi } from '@/core/feature/callApi';
import { failureOf } from '@/core/feature/failureOf';
import { currentGate } from '@/core/feature/gate';
import { employeeTurn } from '@/core/feature/perOwner';
import { realReadPorts } from '@/core/feature/readPorts';
import { bffFetchBytes } from '@/core/net/bff';
import { isSafeLink } from '@/core/net/safeLinks';
import { cryptoUuid, sha256Hex } from '@/core/storage/randomValues';
import { clock } from '@/platform/clock/clock';
import { files } from '@/platform/files/files';
import type { FilePath } from '@/platform/files/port';
import { sharing } from '@/platform/share/sharing';

import { paperFile } from './paperFile';

// Files that the server makes on request: ordered, waited for, checked and shared.

export const POLL_MS = 2000;
export const POLL_MAX_MS = 60_000;
export const RATE_LIMIT_DEFAULT_S = 60;

/** The seconds to wait after a 429; null for any other failure. */
export function retryAfterOf(error: unknown): number | null {
  const { status, details } = failureOf(error);
  if (status !== 429) return null;
  const seconds = Number(details['retry_after_s']);
  return Number.isFinite(seconds) && seconds > 0 ? Math.ceil(seconds) : RATE_LIMIT_DEFAULT_S;
}

/** `isWanted`: whether the caller's screen is still there. Make the ports anew for each piece of work. */
export function realExportPorts(isWanted: () => boolean) {
  const turn = employeeTurn();
  return {
    isOnline: realReadPorts.isOnline,
    uuid: cryptoUuid,
    post: (path: string, body: unknown) => callApi('POST', path, body),
    get: (path: string) => callApi('GET', path),
    download: async (url: string): Promise<Uint8Array> => (await bffFetchBytes(url)).bytes,
    sha256: (bytes: Uint8Array) => sha256Hex(bytes),
    /** Among the papers, whatever the name holds. */
    writeTemp(bytes: Uint8Array, name: string): FilePath {
      const file = paperFile(name);
      files.write(file, bytes);
      return file;
    },
    share: (file: FilePath, mime: string) => sharing.share(file, { mime }),
    remove(file: FilePath): void {
      try {
        files.remove(file);
      } catch {
        // the folder is emptied at the next start
      }
    },
    sleep: (ms: number) => new Promise<void>((resolve) => void clock.after(ms, resolve)),
    /** A screen stays mounted behind the lock, where no share sheet may open. */
    open: (): boolean => isWanted() && currentGate() === 'open' && employeeTurn() === turn,
  };
}

export type ExportPorts = ReturnType<typeof realExportPorts>;

/**
 * Asks for a job until there is a verdict. `capMs` bounds the pauses; null waits for as long as the caller's screen is
 * there.
 */
export async function untilMade<Status extends { readonly kind: string }>(
  ports: Pick<ExportPorts, 'open' | 'sleep'>,
  look: () => Promise<Status>,
  capMs: number | null = POLL_MAX_MS,
): Promise<Exclude<Status, { kind: 'pending' }> | { readonly kind: 'timeout' | 'closed' }> {
  for (let waited = 0; ports.open(); waited += POLL_MS) {
    const status = await look();
    if (status.kind !== 'pending') return status as Exclude<Status, { kind: 'pending' }>;
    if (capMs !== null && waited >= capMs) return { kind: 'timeout' };
    await ports.sleep(POLL_MS);
  }
  return { kind: 'closed' };
}

/** The first of the server's names that is a plain one: Latin letters and digits, and not only dots. */
export const plainName = (fallback: string, ...names: readonly (string | null | undefined)[]): string =>
  names.find((name) => name && /^[\w .()-]{1,120}$/.test(name) && /[^. ]/.test(name)) ?? fallback;

/** The bytes behind a link, when they have this digest. */
export async function loadChecked(
  ports: ExportPorts,
  url: unknown,
  sha256: string,
): Promise<Uint8Array | 'closed' | 'failed'> {
  if (!isSafeLink(url)) return 'failed';
  try {
    const bytes = await ports.download(url);
    if ((await ports.sha256(bytes)).toLowerCase() !== sha256.toLowerCase()) return 'failed';
    return ports.open() ? bytes : 'closed';
  } catch {
    return 'failed';
  }
}

interface ExportFile {
  readonly url: unknown;
  readonly sha256: string;
  readonly name: string;
  readonly mime: string;
}

/** Nothing of the file stays on the phone. */
export async function shareChecked(
  ports: ExportPorts,
  { url, sha256, name, mime }: ExportFile,
): Promise<'shared' | 'closed' | 'failed'> {
  const bytes = await loadChecked(ports, url, sha256);
  if (typeof bytes === 'string') return bytes;
  let file: FilePath | null = null;
  try {
    file = ports.writeTemp(bytes, name);
    await ports.share(file, mime);
    return 'shared';
  } catch {
    return 'failed';
  } finally {
    if (file) ports.remove(file);
  }
}
