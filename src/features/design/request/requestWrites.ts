import { type JsonRecord, listOf, recordOf, textOf } from '@/core/feature/parse';
import { getQueued } from '@/core/feature/queued';
import { realWritePorts } from '@/core/feature/writePorts';
import { cut } from '@/core/format/cut';
import type { ViewContext } from '@/core/format/viewContext';
import { serverFileIdOfUpload, type UploadSpec } from '@/core/sync/uploads/uploadQueue';

import { type DesignWriteResult, type LocalDesignRow, queueAndSettle } from '../desk/designOutbox';
import { ATTACHMENT_PURPOSE, type KeyedFile } from '../desk/fileLimits';
import { uploadAll } from '../desk/uploads';
import { type FormValues, present } from '../form/fieldRules';
import { COMMENT_MUTATION, REQUEST_MUTATION } from '../links';

export const BODY_MAX = 4000;
const PRODUCTS_MAX = 50;

export interface RequestValues {
  readonly brand_id: string;
  readonly category: string;
  readonly description: string;
  readonly requested_by_date: string;
  readonly product_ids: readonly string[];
  readonly brand_level: boolean;
  readonly field_values: FormValues;
}

const requestPayload = ({
  brand_id,
  category,
  description,
  requested_by_date,
  ...form
}: RequestValues): JsonRecord => ({
  brand_id,
  category,
  description: description.trim(),
  requested_by_date,
  ...(form.brand_level
    ? { brand_level: true, product_ids: [] }
    : { product_ids: form.product_ids.slice(0, PRODUCTS_MAX) }),
  ...(present(form.field_values) && { field_values: form.field_values }),
});

/** The files of a form, by the key of their field. */
export type FieldFiles = Readonly<Record<string, readonly KeyedFile[]>>;

const specOf = ({ uri, mime, name }: KeyedFile, slot: UploadSpec['slot']): UploadSpec => ({
  uri,
  mime,
  name,
  slot,
  purpose: ATTACHMENT_PURPOSE,
});

/** Uploads the files as one batch, and gives their ids by field. */
export async function uploadByField(byField: FieldFiles, onProgress?: (share: number) => void) {
  const slots = Object.entries(byField).filter(([, list]) => list.length > 0);
  const uploaded = await uploadAll(
    slots.flatMap(([, list]) => list),
    onProgress,
  );
  if (uploaded.kind !== 'ok') return uploaded;
  const ids = [...uploaded.ids];
  const attachments = Object.fromEntries(slots.map(([key, list]) => [key, ids.splice(0, list.length)]));
  return { kind: 'ok', body: slots.length > 0 ? { attachments } : {} } as const;
}

/** `extra`: the ids of files that are on the server already, and for whom a designer files. */
export function createRequest(
  values: RequestValues,
  queued: FieldFiles,
  extra: JsonRecord,
): Promise<DesignWriteResult> {
  const specs = Object.entries(queued).flatMap(([key, list]) => list.map((file) => specOf(file, `attachments.${key}`)));
  return queueAndSettle(() =>
    realWritePorts.enqueue({ type: REQUEST_MUTATION, payload: { ...requestPayload(values), ...extra }, files: specs }),
  );
}

/** The ids in a row's body that its own uploads will not put there again. */
function foreignIds({ payload, uploads }: LocalDesignRow): Record<string, string[]> {
  const own = new Set(uploads.map((upload) => serverFileIdOfUpload(upload)));
  const lists = Object.entries(recordOf(payload['attachments'])).map(
    ([key, ids]) => [key, listOf(ids, textOf).filter((each) => !own.has(each))] as const,
  );
  return Object.fromEntries(lists.filter(([, ids]) => ids.length > 0));
}

/** The files that travel with a row that came back, each with its field. */
export function storedFiles({ t }: ViewContext, row: LocalDesignRow) {
  const queued = row.uploads.map((upload) => {
    const { slot, name, mime } = recordOf(getQueued(upload)?.payload);
    return {
      field: textOf(slot)?.replace('attachments.', '') ?? '',
      name: textOf(name) ?? t('design.file'),
      mime: textOf(mime) ?? '',
    };
  });
  return [
    ...queued,
    ...Object.entries(foreignIds(row)).flatMap(([field, ids]) =>
      ids.map(() => ({ field, name: t('design.video'), mime: 'video/mp4' })),
    ),
  ];
}

/** The row, if it can be corrected. Its files answer the questions of its own type, so another type is a new request. */
export const correctable = (cameBack: LocalDesignRow | null, category: string | null | undefined) =>
  cameBack && cameBack.payload['category'] === category ? cameBack : null;

/** Lays the corrected form over the stored body. */
export const resendRequest = (row: LocalDesignRow, values: RequestValues): Promise<DesignWriteResult> =>
  queueAndSettle(() => {
    // the form leaves the flag out when it is off, so a stored one would outlive its correction
    const { brand_level: _flag, attachments: _ids, ...stored } = row.payload;
    const attachments = foreignIds(row);
    return realWritePorts.resubmit(
      row.id,
      { ...stored, ...requestPayload(values), ...(present(attachments) && { attachments }) },
      null,
    );
  });

export function createComment(
  requestId: string,
  typed: string,
  photos: readonly KeyedFile[],
): Promise<DesignWriteResult> {
  const body = cut(typed.trim(), BODY_MAX);
  return queueAndSettle(() =>
    realWritePorts.enqueue({
      type: COMMENT_MUTATION,
      payload: { request_id: requestId, ...(body && { body }) },
      files: photos.map((photo) => specOf(photo, 'attachments')),
    }),
  );
}
