import type { OnlineWrite } from '@/core/feature/onlineWrite';
import { recordOf } from '@/core/feature/parse';
import { appApi } from '@/core/feature/roads';
import { bffFetch } from '@/core/net/bff';
import { isBffError } from '@/core/net/BffError';
import { sessionGeneration } from '@/core/session/tokens/credentialLock';
import { postToBff } from '@/core/sync/outbox/postToBff';
import { putMediaWithProgress } from '@/core/sync/uploads/mediaPut';
import { files } from '@/platform/files/files';
import { installedRuntimeVersion } from '@/platform/updates/installedRuntimeVersion';

import {
  countMedia,
  type FeedbackKind,
  type FeedbackMedia,
  type MediaKind,
  type MyFeedbackItem,
  parseMyFeedback,
} from './feedbackRules';

/** Why the files did not go, and with them nothing at all. */
export const MEDIA_FAILURES = ['offline', 'too_many', 'media_refused', 'upload_failed', 'error'] as const;
type MediaFailure = (typeof MEDIA_FAILURES)[number];

/** A file in the storage. */
export interface SentMedia {
  readonly kind: MediaKind;
  readonly path: string;
  /** On the phone. The path is new at each upload. */
  readonly uri: string;
}

interface Ports {
  bffFetch: typeof bffFetch;
  putMediaWithProgress: typeof putMediaWithProgress;
  /** In bytes; null for a file that is gone. */
  sizeOfUri(uri: string): number | null;
  /** Another number once the session is another one. */
  generation(): number;
}

/** Ends the sending for this reason. */
class Stopped extends Error {
  constructor(readonly reason: MediaFailure) {
    super(reason);
  }
}
const stop = (reason: MediaFailure): never => {
  throw new Stopped(reason);
};

function reasonOf(error: unknown): MediaFailure {
  if (error instanceof Stopped) return error.reason;
  if (!isBffError(error)) return 'error';
  if (error.kind !== 'http') return 'offline';
  if (error.status === 429) return 'too_many';
  return error.status === 422 ? 'media_refused' : 'error';
}

const weightOf = ({ size }: FeedbackMedia) => Math.max(1, size);

export function createMediaUpload({ bffFetch: fetch, putMediaWithProgress: put, ...ports }: Ports) {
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

  async function uploadAll(
    media: readonly FeedbackMedia[],
    onProgress: (share: number) => void,
    arrived: Map<string, SentMedia>,
  ): Promise<readonly SentMedia[]> {
    const total = media.reduce((sum, file) => sum + weightOf(file), 0);
    const session = ports.generation();
    let finished = 0;
    const sent: SentMedia[] = [];
    for (const file of media) {
      const { kind, uri } = file;
      const there = arrived.get(uri) ?? {
        kind,
        path: await upload(file, (share) => onProgress((finished + share * file.size) / total)),
        uri,
      };
      // an upload takes minutes, and the rest must not go out in the name of whoever has the phone by then
      if (ports.generation() !== session) return stop('error');
      arrived.set(uri, there);
      finished += weightOf(file);
      onProgress(finished / total);
      sent.push(there);
    }
    return sent;
  }

  /**
   * Sends the files one after the other, without those that an earlier try has brought into `arrived`. `onProgress` runs
   * from 0 to 1. Never fails.
   */
  return (
    media: readonly FeedbackMedia[],
    onProgress: (share: number) => void,
    arrived = new Map<string, SentMedia>(),
  ): Promise<readonly SentMedia[] | MediaFailure> => uploadAll(media, onProgress, arrived).catch(reasonOf);
}

export const uploadMedia = createMediaUpload({
  bffFetch,
  putMediaWithProgress,
  sizeOfUri: (uri) => files.sizeOfUri(uri),
  generation: sessionGeneration,
});

/** What the employee has sent so far. Throws a `BffError`. */
export const loadMyFeedback = async (): Promise<readonly MyFeedbackItem[]> =>
  parseMyFeedback((await bffFetch('/feedback')).body);

interface Feedback {
  readonly kind: FeedbackKind;
  readonly body: string;
  /** They tell one try from another, and stay here. */
  readonly uris: readonly string[];
}

/** An idea or a problem, after its files. */
export const feedbackWrite = (
  kind: FeedbackKind,
  text: string,
  media: readonly SentMedia[],
): OnlineWrite<Feedback> => ({
  method: 'POST',
  path: '/feedback',
  body: { kind, body: text.trim(), uris: media.map(({ uri }) => uri) },
  along: {
    media: media.map(({ kind: type, path }) => ({ kind: type, path })),
    platform: 'android',
    runtime: installedRuntimeVersion(),
  },
  via: (method, path, sent) => appApi(method, path, { ...sent, uris: undefined }),
  repeat: {
    about: 'feedback',
    many: true,
    key: 'client_uuid',
    says: { kind, body: text.trim(), ...countMedia(media) },
    read: async (answer) => (await loadMyFeedback()).find(({ id }) => id === recordOf(answer)['id']),
  },
});
