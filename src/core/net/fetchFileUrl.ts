import { pathOf } from '@/core/net/paths';
import { textOf } from '@/core/sync/record';

import { bffFetch } from './bff';

/** An address from which a file of the server can be downloaded for a short while; null when there is none to be had. */
export async function fetchFileUrl(fileId: string): Promise<string | null> {
  try {
    const { body } = await bffFetch(pathOf('/files', fileId, 'url'));
    return textOf((body as { readonly url?: unknown } | null)?.url) || null;
  } catch {
    return null;
  }
}
