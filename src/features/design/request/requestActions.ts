import { localFailure } from '@/core/feature/failureOf';
import type { WriteOutcome } from '@/core/feature/pathSource';
import { cut } from '@/core/format/cut';
import type { ViewContext } from '@/core/format/viewContext';

import { requestRead } from '../desk/apiPaths';
import type { DesignSource } from '../desk/designSource';
import { failureText, refusedField } from '../desk/failureText';
import type { KeyedFile } from '../desk/fileLimits';
import { codePoints } from '../desk/requestTexts';
import { uploadAll } from '../desk/uploads';
import type { FormValues } from '../form/fieldRules';
import { BODY_MAX, type FieldFiles, uploadByField } from './requestWrites';

// What a requester does to a filed request. None of it is queued: the request may have moved on meanwhile.

const REVISION_MIN = 5;
export const CANCEL_REASON_MAX = 500;

export const approve = (source: DesignSource, id: string) => source.write('POST', requestRead(id, 'approve'), {});

export const repickDate = (source: DesignSource, id: string, day: string) =>
  source.write('POST', requestRead(id, 'repick'), { requested_by_date: day });

export function cancelRequest(source: DesignSource, id: string, typed: string): Promise<WriteOutcome> {
  const reason = cut(typed.trim(), CANCEL_REASON_MAX);
  return source.write('POST', requestRead(id, 'cancel'), reason ? { reason } : {});
}

function mayUpload(source: DesignSource): boolean {
  const context = source.context();
  return !context.gated && context.served.requests;
}

export async function requestRevision(
  source: DesignSource,
  id: string,
  typed: string,
  picked: readonly KeyedFile[],
): Promise<WriteOutcome> {
  const body = typed.trim();
  if (codePoints(body) < REVISION_MIN) return refusedField('body', 'too_short');
  const uploaded = mayUpload(source) ? await uploadAll(picked) : localFailure('gated');
  if (uploaded.kind !== 'ok') return uploaded;
  return source.write('POST', requestRead(id, 'revision'), {
    body: cut(body, BODY_MAX),
    ...(picked.length > 0 && { attachments: uploaded.ids }),
  });
}

/** A field that is null is left unchanged. */
interface Changes {
  readonly description: string | null;
  readonly field_values: FormValues | null;
  readonly add: FieldFiles;
}

export async function editRequest(
  source: DesignSource,
  id: string,
  { description, field_values, add }: Changes,
  onProgress?: (share: number) => void,
): Promise<WriteOutcome> {
  const uploaded = mayUpload(source) ? await uploadByField(add, onProgress) : localFailure('gated');
  if (uploaded.kind !== 'ok') return uploaded;
  return source.write('PATCH', requestRead(id), {
    ...(description !== null && { description: description.trim() }),
    ...(field_values && { field_values }),
    ...uploaded.body,
  });
}

export function actionMessage(ctx: ViewContext, outcome: WriteOutcome): string | null {
  if (outcome.kind === 'ok') return null;
  return outcome.fields.some(({ field }) => field === 'body')
    ? ctx.t('design.min_chars', { min: REVISION_MIN })
    : failureText(ctx, outcome);
}
