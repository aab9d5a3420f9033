import { localFailure } from '@/core/feature/failureOf';
import type { IntentOutcome } from '@/core/net/putByIntent';
import type { MediaPutOptions } from '@/core/sync/uploads/mediaPut';

const READY_UPLOAD_CONCURRENCY = 3;

export type ReadyUploadEvent =
  | { readonly kind: 'start' }
  | { readonly kind: 'progress'; readonly fraction: number }
  | { readonly kind: 'end'; readonly result: IntentOutcome };

type Upload = (options: MediaPutOptions) => Promise<IntentOutcome>;

/** Runs three uploads at a time, in the order in which they came. One that is dropped stops, and tells nothing more. */
export function createReadyUploadQueue(onEvent: (key: string, event: ReadyUploadEvent) => void) {
  const waiting = new Map<string, Upload>();
  const running = new Map<string, AbortController>();

  async function start(key: string, upload: Upload): Promise<void> {
    const controller = new AbortController();
    const { signal } = controller;
    const tell = (event: ReadyUploadEvent) => signal.aborted || onEvent(key, event);
    waiting.delete(key);
    running.set(key, controller);
    tell({ kind: 'start' });
    const result = await upload({ signal, onProgress: (fraction) => tell({ kind: 'progress', fraction }) }).catch(() =>
      localFailure('error'),
    );
    if (signal.aborted) return;
    running.delete(key);
    tell({ kind: 'end', result });
    pump();
  }

  function pump(): void {
    for (const [key, upload] of waiting) if (running.size < READY_UPLOAD_CONCURRENCY) void start(key, upload);
  }

  function drop(...keys: readonly string[]): void {
    for (const key of keys) {
      running.get(key)?.abort();
      running.delete(key);
      waiting.delete(key);
    }
    pump();
  }

  return {
    /** Takes the place of an earlier upload under this key. */
    add(key: string, upload: Upload): void {
      drop(key);
      waiting.set(key, upload);
      pump();
    },
    drop,
    stop: (): void => drop(...waiting.keys(), ...running.keys()),
  };
}
