import { localFailure } from '@/core/feature/failureOf';
import type { OnlineWrite } from '@/core/feature/onlineWrite';
import { cut } from '@/core/format/cut';

import { requestRead } from '../desk/apiPaths';
import type { DesignSource } from '../desk/designSource';
import type { KeyedFile } from '../desk/fileLimits';
import { afterUpload, uploadAll } from '../desk/uploads';
import type { FormValues } from '../form/fieldRules';
import { BODY_MAX, type FieldFiles, uploadByField } from './requestWrites';

// What a requester does to a filed request. None of it is queued: the request may have moved on meanwhile.

export const REVISION_MIN = 5;
export const CANCEL_REASON_MAX = 500;

const act = (source: DesignSource, id: string, action: string, body: object): OnlineWrite => ({
  method: 'POST',
  path: requestRead(id, action),
  body,
  repeat: 'harmless', // each of them ends the status in which it can be done
  via: source.write,
});

export const approve = (source: DesignSource, id: string) => act(source, id, 'approve', {});

export const repickDate = (source: DesignSource, id: string, day: string) =>
  act(source, id, 'repick', { requested_by_date: day });

export function cancelRequest(source: DesignSource, id: string, typed: string): OnlineWrite {
  const reason = cut(typed.trim(), CANCEL_REASON_MAX);
  return act(source, id, 'cancel', reason ? { reason } : {});
}

function mayUpload(source: DesignSource): boolean {
  const context = source.context();
  return !context.gated && context.served.requests;
}

export const requestRevision = (
  source: DesignSource,
  id: string,
  typed: string,
  picked: readonly KeyedFile[],
): OnlineWrite => ({
  ...act(source, id, 'revision', { body: cut(typed.trim(), BODY_MAX) }),
  via: afterUpload(source.write, async () => {
    const uploaded = mayUpload(source) ? await uploadAll(picked) : localFailure('gated');
    if (uploaded.kind !== 'ok') return uploaded;
    return { kind: 'ok', body: picked.length > 0 ? { attachments: uploaded.ids } : {} };
  }),
});

/** A field that is null is left unchanged. */
interface Changes {
  readonly description: string | null;
  readonly field_values: FormValues | null;
  readonly add: FieldFiles;
}

export function editRequest(
  source: DesignSource,
  id: string,
  { description, field_values, add }: Changes,
  onProgress?: (share: number | null) => void,
): OnlineWrite {
  const patch = afterUpload(source.write, async () => {
    const uploaded = mayUpload(source) ? await uploadByField(add, onProgress) : localFailure('gated');
    onProgress?.(null);
    return uploaded;
  });
  return {
    method: 'PATCH',
    path: requestRead(id),
    body: { ...(description !== null && { description: description.trim() }), ...(field_values && { field_values }) },
    repeat: 'harmless',
    async via(...sent) {
      const outcome = await patch(...sent);
      const isThere = outcome.kind === 'conflict' && outcome.details['reason'] === 'nothing_changed';
      return isThere ? { kind: 'ok', body: null } : outcome;
    },
  };
}
