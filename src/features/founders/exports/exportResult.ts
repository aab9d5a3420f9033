import { type FoundersCopy, type FoundersWord, msg } from '../copy/copy';

/** How the making and sharing of a file ended. */
export type ExportResult =
  | {
      readonly kind:
        | 'shared'
        /** Its screen was left, or the phone locked, before there was anything to share. */
        | 'closed'
        | 'offline'
        | 'not_served'
        | 'expired'
        /** It is still being made. */
        | 'timeout'
        | 'pdf_failed'
        | 'failed';
    }
  | { readonly kind: 'rate_limited'; readonly retryAfterS: number };

const MESSAGE = {
  offline: 'export_offline',
  not_served: 'export_not_served',
  expired: 'file_expired',
  timeout: 'export_still_working',
  pdf_failed: 'pdf_failed',
  failed: 'export_failed',
} as const satisfies Readonly<Record<string, FoundersWord>>;

/** What has to be told of it; null for an end that needs no words. */
export function exportMessage(result: ExportResult): FoundersCopy | null {
  if (result.kind === 'shared' || result.kind === 'closed') return null;
  if (result.kind === 'rate_limited')
    return msg('export_wait', { count: String(result.retryAfterS) }, result.retryAfterS);
  return msg(MESSAGE[result.kind]);
}
