import { storeVaultKey, readVaultKey } from '@/core/storage/keyStore';
import {
  closeVaultKv,
  currentInstallId,
  getOpenVaultKey,
  getVaultKv,
  kvMode,
  openVaultKv,
} from '@/core/storage/storage';
import { parseJson } from '@/core/storage/vault';

export const MIGRATION_MARKER_KEY = 'auth.migration.v1';

/** Brings an older session back when the app is killed while a card session takes its place. */
export interface MigrationMarker {
  readonly legacyId: string;
  readonly employeeId: string;
  readonly legacyToken: string | null;
}

export function writeMigrationMarker({ legacyId, employeeId, legacyToken }: MigrationMarker): void {
  // only an encrypted store may hold a token
  const marker = { legacyId, employeeId, legacyToken: kvMode() === 'encrypted' ? legacyToken : null };
  getVaultKv()?.set(MIGRATION_MARKER_KEY, JSON.stringify(marker));
}

export function readMigrationMarker(): MigrationMarker | null {
  const marker = parseJson(getVaultKv()?.getString(MIGRATION_MARKER_KEY)) as Partial<Record<string, unknown>> | null;
  const { legacyId, employeeId, legacyToken } = marker ?? {};
  if (typeof legacyId !== 'string' || typeof employeeId !== 'string') return null;
  return { legacyId, employeeId, legacyToken: typeof legacyToken === 'string' ? legacyToken : null };
}

export function clearMigrationMarker(): void {
  try {
    getVaultKv()?.remove(MIGRATION_MARKER_KEY);
  } catch {
    // the next start reads a marker of nobody who is signed in
  }
}

/** Makes an older account's data the employee's own: the same key under another owner. */
export function reownLegacyVault(legacyId: string, employeeId: string): boolean {
  const installId = currentInstallId();
  const key = installId ? (getOpenVaultKey() ?? readVaultKey(installId)) : null;
  if (!installId || key?.ownerId !== legacyId) return false;
  storeVaultKey(installId, { kvKey: key.kvKey, dbKey: key.dbKey, ownerId: employeeId });
  closeVaultKv();
  openVaultKv(employeeId);
  return true;
}
