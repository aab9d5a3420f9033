import type { BffOptions, BffResponse } from '@/core/net/bffClient';
import { BffError } from '@/core/net/BffError';

import type { MutationRequest } from '../outbox/mutationQueue';
import { type JsonRecord, recordOf } from '../record';

/** A change as the test's employee means it. */
export interface Change {
  /** Which of the employee's wishes it is; a corrected change is the same wish. */
  readonly wish: number;
  readonly edit: number;
  /** How the server takes it. */
  readonly fate: 'taken' | 'conflict' | 'invalid' | 'forbidden' | 'gone';
  /** Wishes that must have come true before. */
  readonly after: readonly number[];
  /** What is in its files, in their order. */
  readonly photos: readonly string[];
  readonly receipt_file_ids?: readonly string[];
}

const refuse = (status: number, code: string, details = {}): never => {
  throw new BffError({ status, code, details, kind: 'http' });
};

const REFUSALS = {
  taken: () => undefined,
  conflict: () => refuse(409, 'conflict', { current: { version: 2 } }),
  invalid: () => refuse(422, 'invalid', { fields: [{ field: 'from', code: 'past' }] }),
  forbidden: () => refuse(403, 'forbidden'),
  gone: () => refuse(404, 'not_found'),
};

interface StoredFile {
  bytes: string | null;
  isComplete: boolean;
}

/**
 * Tests: the least that the app API does with changes and files. `onApply` hears of every change that is applied, and
 * may throw when it must not be; `others` answers what it knows of the other paths.
 */
export function createModelServer(
  onApply: (change: Change, request: MutationRequest) => void,
  others: (path: string, body: JsonRecord) => object | null = () => null,
) {
  const applied = new Map<string, { readonly said: string; readonly result: { readonly id: string } }>();
  const files = new Map<string, StoredFile>();
  const unserved = new Set(['news.create']);

  function change(request: MutationRequest) {
    const { client_uuid: uuid, type, payload } = request;
    const said = JSON.stringify([type, request.expected_version, payload]);
    const known = applied.get(uuid);
    if (known) return known.said === said ? known : refuse(400, 'bad_request', { reason: 'client_uuid_reused' });
    if (unserved.has(type)) refuse(400, 'type_not_supported');
    const body = payload as unknown as Change;
    REFUSALS[body.fate]();
    const received = (body.receipt_file_ids ?? []).map((id) => files.get(id));
    if (!received.every((file) => file?.isComplete)) refuse(422, 'file_missing');
    const photos = received.map((file) => file?.bytes);
    if (JSON.stringify(photos) !== JSON.stringify(body.photos)) refuse(422, 'wrong_files');
    onApply(body, request);
    const answer = { said, result: { id: `item-${body.wish}`, version: 1, data: {}, status: 'open' } };
    applied.set(uuid, answer);
    return answer;
  }

  function answerTo(path: string, body: unknown): object {
    if (path === '/mutations') return { result: change(body as MutationRequest).result };
    if (path === '/files') {
      const { client_uuid: id } = body as { client_uuid: string };
      if (!files.has(id)) files.set(id, { bytes: null, isComplete: false });
      return { file_id: id, upload_url: id };
    }
    const answer = others(path, recordOf(body));
    if (answer) return answer;
    const file = files.get(decodeURIComponent(path.split('/')[2] ?? ''));
    if (!file?.bytes) return refuse(400, 'not_uploaded');
    file.isComplete = true;
    return {};
  }

  return {
    post: (path: string, { body }: BffOptions): BffResponse => ({
      status: 200,
      headers: {},
      body: answerTo(path, body),
    }),
    put(fileId: string, bytes: string): { readonly status: number } {
      const file = files.get(fileId);
      if (file) file.bytes = bytes;
      return { status: file ? 200 : 404 };
    },
    bytesOf: (fileId: string): string | null => files.get(fileId)?.bytes ?? null,
    /** The server learns the types that it did not know. */
    serveAll: () => unserved.clear(),
  };
}
