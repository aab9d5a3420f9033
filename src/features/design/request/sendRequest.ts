import { recordOf, textOf } from '@/core/feature/parse';
import { realReadPorts } from '@/core/feature/readPorts';
import { realWritePorts } from '@/core/feature/writePorts';
import type { InvalidField } from '@/core/sync/pull/readState';
import { saveVoiceNote, type VoiceFile } from '@/ui/voice/voiceNote';

import { requestVoiceBase, studioVoiceBase } from '../desk/apiPaths';
import type { DesignCategory } from '../desk/catalog';
import { type DesignWriteResult, type LocalDesignRow, localRows } from '../desk/designOutbox';
import { isVideoMime } from '../desk/fileLimits';
import type { DesignBase } from '../desk/useBase';
import { dateRefusal } from '../form/dayReason';
import { cleanValues } from '../form/fieldRules';
import { REQUEST_MUTATION } from '../links';
import { descriptionWithVoice, type RequestForm } from './requestForm';
import {
  correctable,
  createRequest,
  type FieldFiles,
  type RequestValues,
  resendRequest,
  uploadByField,
} from './requestWrites';

interface Sending {
  readonly base: Pick<DesignBase, 'ctx' | 'source' | 'acting'>;
  readonly form: RequestForm;
  readonly category: DesignCategory;
  readonly voice: VoiceFile | null;
  /** The row that came back. It is corrected, or goes once another has taken its place. */
  readonly cameBack: LocalDesignRow | null;
  readonly onProgress: (share: number | null) => void;
}

export type SendEnd =
  /** `id` is null when the server's answer cannot be read. */
  | { readonly kind: 'done'; readonly id: string | null; readonly voiceFailed: boolean }
  | { readonly kind: 'queued' }
  /** `row` stays in the queue, and is the one to correct. */
  | { readonly kind: 'refused'; readonly fields: readonly InvalidField[]; readonly row: LocalDesignRow | null }
  | { readonly kind: 'no_video'; readonly offline: boolean };

const only = (byField: FieldFiles, videos: boolean): FieldFiles =>
  Object.fromEntries(
    Object.entries(byField).map(([key, list]) => [key, list.filter(({ mime }) => isVideoMime(mime) === videos)]),
  );

/** Videos go first and need the network; all else waits in the queue. The voice note follows once the request has an id. */
export async function sendRequest({
  base: { ctx, source, acting },
  form,
  category,
  voice,
  cameBack,
  onProgress,
}: Sending): Promise<SendEnd> {
  const resend = acting ? null : correctable(cameBack, category.code);
  const values: RequestValues = {
    brand_id: form.brandId ?? '',
    category: category.code,
    requested_by_date: form.date ?? '',
    product_ids: form.productIds,
    brand_level: form.brandLevel,
    // without a network the note stays behind, and the description must not point at it
    description:
      voice && realReadPorts.isOnline()
        ? descriptionWithVoice(form.description, ctx.t('design.description_in_voice_note'))
        : form.description,
    field_values: cleanValues(category.field_schema.fields, form.values),
  };
  let result: DesignWriteResult;
  if (resend) result = await resendRequest(resend, values);
  else {
    const videos = await uploadByField(only(form.files, true), onProgress);
    onProgress(null);
    if (videos.kind !== 'ok') return { kind: 'no_video', offline: !realReadPorts.isOnline() };
    // the queue sends it later, when nobody adds the header
    result = await createRequest(values, only(form.files, false), {
      ...videos.body,
      ...(acting && { acting_for: acting.card }),
    });
  }

  const { rowId } = result;
  if (rowId && !resend) {
    // one whose day was refused stays in the queue, to be corrected there
    const isKept = result.kind !== 'refused' || dateRefusal(result.fields) !== null;
    const isOver = isKept ? cameBack?.id : rowId;
    if (isOver) realWritePorts.discard(isOver);
  }

  if (result.kind === 'queued') return { kind: 'queued' };
  if (result.kind === 'done') {
    const id = textOf(recordOf(result.data)['id']) ?? result.id;
    const saved =
      voice && id ? await saveVoiceNote(source.write, (acting ? studioVoiceBase : requestVoiceBase)(id), voice) : null;
    return { kind: 'done', id, voiceFailed: voice !== null && saved?.kind !== 'ok' };
  }
  const row = localRows(REQUEST_MUTATION).find(({ id }) => id === rowId) ?? cameBack;
  return { kind: 'refused', fields: result.fields, row };
}
