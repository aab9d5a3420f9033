import { BffError } from '@/core/net/BffError';
import { startExchange } from '@/core/net/exchange';
import { NoAnswerError } from '@/core/net/NoAnswerError';
import { clock, type Clock } from '@/platform/clock/clock';
import type { Upload, UploadOptions } from '@/platform/upload/port';
import { upload } from '@/platform/upload/upload';

const WHOLE_FILE_MS = 120_000;
export const MEDIA_PUT_DEFAULT_MS = 600_000;

/** Puts a file of the phone to a signed address. Answers whatever HTTP status came. */
export type UploadPort = (
  url: string,
  localUri: string,
  mime: string,
  options?: { timeoutMs?: number } & Pick<UploadOptions, 'isAwaited'>,
) => Promise<{ status: number }>;

/** A file that got no answer, and why. */
export class MediaPutError extends Error {
  override name = 'MediaPutError';
  constructor(readonly kind: 'aborted' | 'timeout' | 'network') {
    super(kind);
  }
}

export interface MediaPutOptions {
  /** From 0 to 1. */
  onProgress?(share: number): void;
  signal?: AbortSignal;
  timeoutMs?: number;
}

const headersFor = (mime: string) => ({ 'Content-Type': mime, 'x-upsert': 'true' });

export function createMediaPut(ports: { upload: Upload; clock: Pick<Clock, 'after'> }) {
  const defaultUploadPort: UploadPort = async (url, localUri, mime, { timeoutMs, isAwaited } = {}) => {
    const exchange = startExchange(ports.clock);
    const put = ports.upload.put(url, localUri, { headers: headersFor(mime), signal: exchange.signal, isAwaited });
    const status = await exchange.within(timeoutMs ?? WHOLE_FILE_MS, put, () =>
      // only who has set a time counts on hearing that it is over
      timeoutMs === undefined ? new NoAnswerError() : new BffError({ code: 'timeout', kind: 'timeout' }),
    );
    return { status };
  };

  return {
    defaultUploadPort,
    /** For files whose way is shown. Throws a MediaPutError when no answer came. */
    async putMediaWithProgress(
      url: string,
      { uri, mime }: { uri: string; mime: string },
      { onProgress, signal, timeoutMs = MEDIA_PUT_DEFAULT_MS }: MediaPutOptions = {},
    ): Promise<number> {
      if (signal?.aborted) throw new MediaPutError('aborted');
      const exchange = startExchange(ports.clock);
      const stop = () => exchange.cut(new MediaPutError('aborted'));
      signal?.addEventListener('abort', stop);
      try {
        const put = ports.upload.put(url, uri, {
          headers: headersFor(mime),
          signal: exchange.signal,
          isAwaited: true,
          onProgress: (sent, total) => total > 0 && onProgress?.(Math.min(1, sent / total)),
        });
        const status = await exchange.within(timeoutMs, put, () => new MediaPutError('timeout'));
        onProgress?.(1);
        return status;
      } catch (error) {
        throw error instanceof MediaPutError ? error : new MediaPutError('network');
      } finally {
        signal?.removeEventListener('abort', stop);
      }
    },
  };
}

export const { defaultUploadPort, putMediaWithProgress } = createMediaPut({ upload, clock });
