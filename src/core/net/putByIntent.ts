import { type Failure, localFailure } from '@/core/feature/failureOf';
import type { WriteOutcome } from '@/core/feature/pathSource';
import { type JsonRecord, recordOf, textOf } from '@/core/sync/record';
import { MediaPutError, type MediaPutOptions, putMediaWithProgress } from '@/core/sync/uploads/mediaPut';

export type IntentOutcome =
  /** `path` names the file in the change that follows; `intent` is the server's whole answer. */
  | { readonly kind: 'ok'; readonly path: string; readonly intent: JsonRecord }
  | { readonly kind: 'aborted' }
  /** The code is "bad_reply" for an intent without its address, and "upload_failed" when the bytes did not arrive. */
  | Failure;

interface Options extends MediaPutOptions {
  readonly put?: typeof putMediaWithProgress;
}

const ABORTED = { kind: 'aborted' } as const;

/** Asks where a file may go, and puts it there while the employee waits. `post` is a quiet write. Never fails. */
export async function putByIntent(
  post: (path: string, body: unknown) => Promise<WriteOutcome>,
  intentPath: string,
  body: unknown,
  file: { readonly uri: string; readonly mime: string },
  { put = putMediaWithProgress, ...options }: Options = {},
): Promise<IntentOutcome> {
  const isAborted = () => options.signal?.aborted === true;
  if (isAborted()) return ABORTED;
  const reply = await post(intentPath, body);
  if (isAborted()) return ABORTED;
  if (reply.kind !== 'ok') return reply;
  const intent = recordOf(reply.body);
  const [url, path] = [textOf(intent['upload_url']), textOf(intent['path'])];
  if (!url || !path) return localFailure('error', 'bad_reply');
  try {
    const status = await put(url, file, options);
    if (status >= 200 && status < 300) return { kind: 'ok', path, intent };
    return { ...localFailure('error', 'upload_failed'), status };
  } catch (error) {
    const kind = error instanceof MediaPutError ? error.kind : null;
    return kind === 'aborted' ? ABORTED : localFailure(kind === 'network' ? 'offline' : 'error', 'upload_failed');
  }
}
