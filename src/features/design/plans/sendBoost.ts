import { localFailure } from '@/core/feature/failureOf';
import type { WriteOutcome } from '@/core/feature/pathSource';

import { BOOSTS_READ } from '../desk/apiPaths';
import type { DesignSource } from '../desk/designSource';
import { isHidden } from '../desk/failureText';
import { putLargeFile } from '../desk/uploads';
import { boostBody, boostBrandId, type BoostDraft } from './boostRules';
import type { BoostsBody } from './planSchemas';

/** The pictures that are on the server already, by card. */
export type UploadedImages = Map<string, { readonly uri: string; readonly path: string }>;

/** Uploads the pictures that are missing, and then sends the boost. */
export async function sendBoost(
  source: DesignSource,
  draft: BoostDraft,
  data: BoostsBody,
  uploaded: UploadedImages,
): Promise<WriteOutcome> {
  for (const { key, source: from, image } of draft.target === 'campaign' ? [] : draft.items) {
    if (from !== 'image' || !image || uploaded.get(key)?.uri === image.uri) continue;
    const put = await putLargeFile(
      source,
      BOOSTS_READ,
      { brand_id: boostBrandId(draft, data), file_name: image.name },
      image,
    );
    if (put.kind === 'ok') uploaded.set(key, { uri: image.uri, path: put.path });
    else
      return put.kind !== 'aborted' && (put.kind === 'offline' || isHidden(put))
        ? localFailure(put.kind)
        : localFailure('error', 'upload_failed');
  }
  return source.write(
    'POST',
    BOOSTS_READ,
    boostBody(draft, data, Object.fromEntries([...uploaded].map(([key, { path }]) => [key, path]))),
  );
}
