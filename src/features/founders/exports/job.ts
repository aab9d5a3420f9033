import { failureOf } from '@/core/feature/failureOf';
import { recordOf, recordOrNull, trimmedOf } from '@/core/feature/parse';
import { pathOf } from '@/core/net/paths';
import type { ExportPorts } from '@/ui/paper/exportPorts';

import { idOf } from '../data/readers';

export const FOUNDERS_EXPORTS_PATH = '/founders/exports';

/** A file of the server, behind a link that does not last. */
export interface FoundersDownload {
  readonly url: string;
  readonly expiresAt: string | null;
  readonly sha256: string;
  readonly name: string | null;
  readonly mime: string | null;
}

export type FoundersJob =
  | { readonly kind: 'pending' }
  | { readonly kind: 'ready'; readonly download: FoundersDownload }
  /** `expired`: there was a file, and it is gone. */
  | { readonly kind: 'failed'; readonly expired: boolean }
  /** No usable answer came. */
  | { readonly kind: 'unknown' };

/** Of the answer to an order. The first member that is there decides, even when it is empty. */
export function jobIdOf(reply: unknown): string | null {
  const [own, job] = [recordOrNull(reply), recordOrNull(recordOf(reply)['job'])];
  return idOf(own?.['export_id'] ?? own?.['id'] ?? job?.['export_id'] ?? job?.['id']);
}

function parseFoundersJob(body: unknown): FoundersJob {
  const job = recordOrNull(body);
  if (job?.['status'] === 'pending') return { kind: 'pending' };
  const [file, download] = [recordOrNull(job?.['file']), recordOrNull(job?.['download'])];
  const [url, sha256] = [trimmedOf(download?.['url']), trimmedOf(file?.['sha256'])];
  if (job?.['status'] !== 'ready' || !url || !sha256) return { kind: 'failed', expired: false };
  const [name, mime] = [trimmedOf(file?.['name']), trimmedOf(file?.['mime'])];
  return { kind: 'ready', download: { url, sha256, name, mime, expiresAt: trimmedOf(download?.['expires_at']) } };
}

export async function foundersJob(ports: ExportPorts, id: string): Promise<FoundersJob> {
  try {
    return parseFoundersJob(await ports.get(pathOf(FOUNDERS_EXPORTS_PATH, id)));
  } catch (error) {
    const { status, code } = failureOf(error);
    const expired = status === 410 || code === 'gone';
    return expired || status === 404 ? { kind: 'failed', expired } : { kind: 'unknown' };
  }
}
