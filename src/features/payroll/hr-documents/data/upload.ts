import { type AttachedFile, fileError } from '@/core/feature/fileError';
import { oneOf } from '@/core/feature/parse';
import type { WritePorts } from '@/core/feature/writePorts';
import { errorOf } from '@/core/sync/outbox/mutationQueue';

import { UPLOAD_MUTATION } from '../../usePayrollLinks';
import type { LocalDocumentUpload } from './documentsSource';

export const UPLOAD_CATEGORIES = ['certificate', 'other'] as const;
export const TITLE_MAX = 200;

export interface UploadForm {
  readonly category: (typeof UPLOAD_CATEGORIES)[number] | null;
  readonly title: string;
  /** Picked now. It takes the place of `kept`. */
  readonly file: AttachedFile | null;
  /** The file of an upload that came back. */
  readonly kept: LocalDocumentUpload['file'];
}

export type UploadField = 'category' | 'title' | 'file';

export interface UploadError {
  readonly field: UploadField;
  readonly code: string;
}

export const EMPTY_UPLOAD: UploadForm = { category: null, title: '', file: null, kept: null };

export const uploadFromLocal = ({ body, file }: LocalDocumentUpload): UploadForm => ({
  category: oneOf(body.category, UPLOAD_CATEGORIES),
  title: body.title ?? '',
  file: null,
  kept: file,
});

export function checkUpload({ category, title, file, kept }: UploadForm): UploadError[] {
  const { length } = title.trim();
  const codes = [
    ['category', !category && 'required'],
    ['title', length === 0 ? 'required' : length > TITLE_MAX && 'too_long'],
    ['file', file ? fileError(file) : !kept && 'required'],
  ] as const;
  return codes.flatMap(([field, code]) => (code ? [{ field, code }] : []));
}

/** The server's faults, by the form's names for its fields. */
export const uploadFieldErrors = (fields: LocalDocumentUpload['fields']): UploadError[] =>
  fields.flatMap(({ field: sent, code }) => {
    const field = sent === 'file_id' ? 'file' : oneOf(sent, ['category', 'title'] as const);
    return field ? [{ field, code }] : [];
  });

type Sent = { ok: true; rowId: string } | { ok: false; error: 'busy' | 'invalid' | 'vault_unavailable' | 'failed' };

/** Queues one document, however often it is asked to. */
export function createDocumentSender(ports: Pick<WritePorts, 'enqueue' | 'resubmit' | 'drainSoon'>) {
  let isSent = false;

  function queue({ category, title, file, kept }: UploadForm, editedRow?: string) {
    const payload = { category, title: title.trim() };
    const files = file
      ? [{ uri: file.uri, mime: file.mime, purpose: 'document' as const, ...(file.name && { name: file.name }) }]
      : [];
    // never undefined: the queue would keep the old file beside the new one
    const keepDependsOn = kept && !file ? [kept.rowId] : [];
    return editedRow
      ? ports.resubmit(editedRow, payload, null, { keepDependsOn, files })
      : ports.enqueue({ type: UPLOAD_MUTATION, payload, expectedVersion: null, files });
  }

  return function send(form: UploadForm, editedRow?: string): Sent {
    if (isSent) return { ok: false, error: 'busy' };
    if (checkUpload(form).length > 0) return { ok: false, error: 'invalid' };
    let rowId: string | null = null;
    try {
      rowId = queue(form, editedRow).id;
      isSent = true;
      ports.drainSoon();
    } catch (error) {
      // once it is in the queue it goes with the next sync, whatever fails after that
      if (rowId === null) return { ok: false, error: errorOf(error) };
    }
    return { ok: true, rowId };
  };
}

/** Whether the row is gone: the queue keeps one that is being sent. */
export function discardUpload(ports: Pick<WritePorts, 'discard' | 'statusOf'>, rowId: string): boolean {
  ports.discard(rowId);
  return ports.statusOf(rowId) === null;
}
