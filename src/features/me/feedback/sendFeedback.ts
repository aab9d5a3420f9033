import { bffFetch } from '@/core/net/bff';
import { isBffError } from '@/core/net/BffError';
import { sessionGeneration } from '@/core/session/tokens/credentialLock';
import { postToBff } from '@/core/sync/outbox/postToBff';
import { putMediaWithProgress } from '@/core/sync/uploads/mediaPut';
import { files } from '@/platform/files/files';
import { installedRuntimeVersion } from '@/platform/updates/installedRuntimeVersion';

import { type FeedbackKind, type FeedbackMedia, type MyFeedbackItem, parseMyFeedback } from './feedbackRules';

export type FeedbackOutcome =
  | { readonly kind: 'done'; readonly id: string }
  | { readonly kind: 'offline' | 'too_many' | 'media_refused' | 'upload_failed' | 'error' };

export interface OutgoingFeedback {
  /** The same when it is sent again, so that the office gets it once. */
  readonly clientUuid: string;
  readonly kind: FeedbackKind;
  readonly body: string;
  readonly media: readonly FeedbackMedia[];
}

interface Ports {
  bffFetch: typeof bffFetch;
  putMediaWithProgress: typeof putMediaWithProgress;
  /** In bytes; null for a file that is gone. */
  sizeOfUri(uri: string): number | null;
  runtimeVersion(): string | null;
  /** Another number once the session is another one. */
  generation(): number;
}

/** Ends the sending with this outcome. */
class Stopped extends Error {
  constructor(readonly outcome: FeedbackOutcome) {
    super(outcome.kind);
  }
}
const stop = (kind: Exclude<FeedbackOutcome['kind'], 'done'>): never => {
  throw new Stopped({ kind });
};

function outcomeOf(error: unknown): FeedbackOutcome {
  if (error instanceof Stopped) return error.outcome;
  if (!isBffError(error)) return { kind: 'error' };
  if (error.kind !== 'http') return { kind: 'offline' };
  if (error.status === 429) return { kind: 'too_many' };
  return { kind: error.status === 422 ? 'media_refused' : 'error' };
}

const weightOf = ({ size }: FeedbackMedia) => Math.max(1, size);

export function createFeedbackSender({ bffFetch: fetch, putMediaWithProgress: put, ...ports }: Ports) {
  /** Answers where the storage has it. */
  async function upload(file: FeedbackMedia, onProgress: (share: number) => void): Promise<string> {
    const { kind, mime, uri, size } = file;
    // without the file the upload would fail as if there were no network, and so for ever
    if (ports.sizeOfUri(uri) === null) return stop('upload_failed');
    const { upload_url: url, path } = await postToBff<{ upload_url: string; path: string }>(fetch, '/feedback/intent', {
      kind,
      mime,
      size: Math.max(1, Math.round(size)),
    });
    if (!url || !path) return stop('error');
    const status = await put(url, { uri, mime }, { onProgress }).catch(() => stop('offline'));
    return status >= 200 && status < 300 ? path : stop('upload_failed');
  }

  async function send({ clientUuid, kind, body, media }: OutgoingFeedback, onProgress: (share: number) => void) {
    const total = media.reduce((sum, file) => sum + weightOf(file), 0);
    const session = ports.generation();
    let finished = 0;
    const sent: { readonly kind: string; readonly path: string }[] = [];
    for (const file of media) {
      const path = await upload(file, (share) => onProgress((finished + share * file.size) / total));
      // an upload takes minutes, and the rest must not go out in the name of whoever has the phone by then
      if (ports.generation() !== session) return stop('error');
      finished += weightOf(file);
      onProgress(finished / total);
      sent.push({ kind: file.kind, path });
    }
    const { id } = await postToBff<{ id: string }>(fetch, '/feedback', {
      client_uuid: clientUuid,
      kind,
      body: body.trim(),
      media: sent,
      platform: 'android',
      runtime: ports.runtimeVersion(),
    });
    return id ?? stop('error');
  }

  return {
    /** Sends the files one after the other, then the words. `onProgress` runs from 0 to 1. Never fails. */
    async sendFeedback(feedback: OutgoingFeedback, onProgress: (share: number) => void): Promise<FeedbackOutcome> {
      try {
        return { kind: 'done', id: await send(feedback, onProgress) };
      } catch (error) {
        return outcomeOf(error);
      }
    },
    /** What the employee has sent so far. Throws a `BffError`. */
    loadMyFeedback: async (): Promise<readonly MyFeedbackItem[]> => parseMyFeedback((await fetch('/feedback')).body),
  };
}

export const { sendFeedback, loadMyFeedback } = createFeedbackSender({
  bffFetch,
  putMediaWithProgress,
  sizeOfUri: (uri) => files.sizeOfUri(uri),
  runtimeVersion: installedRuntimeVersion,
  generation: sessionGeneration,
});
