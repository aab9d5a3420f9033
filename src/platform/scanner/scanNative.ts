import { pickers } from '../pickers/pickers';
import { getScanner } from './getScanner';
import type { GetScanner } from './port';

export const SCAN_MAX_PAGES = 20;

export type ScanOutcome =
  | { readonly kind: 'unavailable' | 'cancelled' }
  | { readonly kind: 'pages'; readonly uris: readonly string[] };

export interface ScannerDeps {
  readonly getModule: GetScanner;
  requestCamera(): Promise<boolean>;
}

export const realScannerDeps: ScannerDeps = { getModule: getScanner, requestCamera: () => pickers.allowCamera() };

export const toFileUri = (path: string): string => (/^[a-z][a-z\d+.-]*:/i.test(path) ? path : `file://${path}`);

/** Never rejects: the scanner also fails on a phone without the services that it runs on. */
export async function scanNative(deps: ScannerDeps = realScannerDeps): Promise<ScanOutcome> {
  try {
    const scanner = deps.getModule();
    if (!scanner || !(await deps.requestCamera())) return { kind: 'unavailable' };
    const { status, scannedImages = [] } = await scanner.scan({ maxPages: SCAN_MAX_PAGES, quality: 90 });
    const uris = scannedImages.flatMap((path) => (typeof path === 'string' && path ? [toFileUri(path)] : []));
    return status === 'cancel' || uris.length === 0 ? { kind: 'cancelled' } : { kind: 'pages', uris };
  } catch {
    return { kind: 'unavailable' };
  }
}
