import { type JsonRecord, recordOf } from '../record';

/** What a file is for. The server checks it, and it decides where the file's id goes in the change that brings it. */
export type UploadPurpose =
  | 'activity_photo'
  | 'avatar'
  | 'design_attachment'
  | 'design_delivery_photo'
  | 'design_version'
  | 'document'
  | 'news_attachment'
  | 'receipt'
  | 'task_proof'
  | 'visit_photo';

/** A file that the server has. */
export interface UploadedFile {
  readonly fileId: string;
  readonly purpose: UploadPurpose;
  /** Of a design attachment: `attachments`, or `attachments.<key>` for one field of the form. */
  readonly slot?: string;
}

const DOCUMENT_FIELD: Readonly<Record<string, string>> = {
  'leave.create': 'medical_report_file_id',
  'hr_request.create': 'passport_file_id',
};
const LIST_FIELD: Readonly<Partial<Record<UploadPurpose, string>>> = {
  activity_photo: 'file_ids',
  task_proof: 'file_ids',
  news_attachment: 'attachments',
};
const KEYED_SLOT = 'attachments.';

const withOneMore = (list: unknown, fileId: string): unknown[] => [...(Array.isArray(list) ? list : []), fileId];

function withDesignFile(attachments: unknown, { fileId, slot = '' }: UploadedFile): unknown {
  if (!slot.startsWith(KEYED_SLOT)) return withOneMore(attachments, fileId);
  const fields = recordOf(attachments);
  const key = slot.slice(KEYED_SLOT.length);
  return { ...fields, [key]: withOneMore(fields[key], fileId) };
}

/** The body of a change of this type with its files' ids in the places where the server looks for them. */
export function withFileIds(type: string, body: JsonRecord, files: readonly UploadedFile[]): JsonRecord {
  const lists: Record<string, string[]> = {};
  const documents: Record<string, string> = {};
  for (const { purpose, fileId } of files) {
    if (purpose === 'document') documents[DOCUMENT_FIELD[type] ?? 'file_id'] = fileId;
    else if (purpose !== 'design_attachment') (lists[LIST_FIELD[purpose] ?? 'receipt_file_ids'] ??= []).push(fileId);
  }
  const filled: JsonRecord = { ...body, ...lists, ...documents };
  const designFiles = files.filter(({ purpose }) => purpose === 'design_attachment');
  if (designFiles.length === 0) return filled;
  return { ...filled, attachments: designFiles.reduce(withDesignFile, filled['attachments']) };
}
