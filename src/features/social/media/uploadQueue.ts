/*
 * Takes picked files through preparation and upload, with a limit on how many run at once.
 * Accepted files go into the host's list and a waiting line, from which jobs are started; each job
 * that ends lets the next one in. The host is asked for anew at each write, so results reach its
 * current list. A key ties a job to its list item, and a stopped job writes no result.
 */
import type { PickedMedia, SocialUploadPort } from '../data/mediaPorts';
import type { SocialSource } from '../data/socialSource';
import { changed, type DraftMedia, type UpdateMedia, without } from './draftMedia';
import { bareMime, MAX_PARALLEL_UPLOADS, mediaKindOf } from './limits';
import { type JpegPort, preparePhoto } from './preparePhoto';
import { type UploadFailure, uploadMedia } from './uploadMedia';

export interface UploadHost {
  readonly brandId: string | null;
  readonly source: Pick<SocialSource, 'write'>;
  readonly up: SocialUploadPort;
  readonly jpeg: JpegPort;
  /** The app is locked, as after a long visit to the gallery: files wait, since they would only fail. */
  readonly paused?: boolean;
  readonly update: UpdateMedia;
  readonly onRefused: (failure: UploadFailure) => void;
}

interface Job {
  readonly key: string;
  readonly file: PickedMedia;
  readonly abort: AbortController;
}

const PROGRESS_STEP = 0.05;

function newItem(key: string, { uri, mime, size, width, height, duration }: PickedMedia): DraftMedia {
  const start = { url: null, state: 'uploading', progress: 0, thumbnailUrl: null } as const;
  return { key, kind: mediaKindOf(mime) ?? 'image', localUri: uri, size, width, height, duration, ...start };
}

/** Uploads two files at a time, and writes how they stand into its host's list. */
export function createUploadQueue(host: () => UploadHost) {
  // Holds jobs that wait and jobs that run. A stopped job leaves this map at once, but stays in
  // `waiting` until pump skips it, or counts in `running` until its work has ended.
  const jobs = new Map<string, Job>();
  const waiting: Job[] = [];
  let running = 0;
  // one re-encoding at a time: each needs some 50 MB
  let preparing: Promise<unknown> = Promise.resolve();

  // A refused file leaves the list; after another failure the item stays there, marked as failed.
  function fail(key: string, failure: UploadFailure): void {
    host().update(failure.kind === 'refused' ? without(key) : changed(key, { state: 'failed' }));
    host().onRefused(failure);
  }

  async function run({ key, file, abort: { signal } }: Job): Promise<void> {
    const { brandId, source, up, jpeg } = host();
    if (!brandId) return host().update(without(key));
    // The signal is read when the turn comes, not when it is queued, so a job stopped in the line
    // costs no re-encoding.
    const turn = preparing.then(() => (signal.aborted ? null : preparePhoto(file, jpeg)));
    preparing = turn;
    const prepared = await turn;
    if (prepared?.kind !== 'ok') return prepared && !signal.aborted ? fail(key, prepared) : undefined;
    let written = 0;
    function onProgress(progress: number): void {
      // Small steps are dropped: after 0.40, 0.43 is skipped and 0.46 written. A 1 is let through
      // once, even after 0.98. When a second link makes the put start over, lower values are
      // skipped too, so progress does not run backwards.
      if (progress - written < PROGRESS_STEP && (progress < 1 || written === 1)) return;
      written = progress;
      host().update(changed(key, { progress }));
    }
    const outcome = await uploadMedia(source, up, brandId, prepared.file, { signal, onProgress });
    // Comes before the outcome is looked at, so the JPEG is also discarded after a failure or a
    // cancel.
    if (prepared.converted) jpeg.discard(prepared.file.uri);
    if (outcome.kind !== 'done') return signal.aborted ? undefined : fail(key, outcome);
    const { size, width, height } = prepared.file;
    return host().update(changed(key, { state: 'done', progress: 1, url: outcome.url, size, width, height }));
  }

  function pump(): void {
    while (running < MAX_PARALLEL_UPLOADS && !host().paused) {
      const job = waiting.shift();
      if (!job) return;
      if (job.abort.signal.aborted) continue;
      running++;
      void run(job).finally(() => {
        running--;
        jobs.delete(job.key);
        pump();
      });
    }
  }

  function stop(key: string): void {
    // Leaves `running` alone: a job under way keeps its place until run has ended, so no other
    // starts early in its stead.
    jobs.get(key)?.abort.abort();
    jobs.delete(key);
  }

  /** Stops the uploads of all other keys. The list is the caller's to change, also for those. */
  function keep(keys: readonly string[]): void {
    for (const key of jobs.keys()) if (!keys.includes(key)) stop(key);
  }

  return {
    add(files: readonly PickedMedia[]): void {
      const { brandId, up, update, onRefused } = host();
      if (!brandId) return;
      for (const file of files) {
        // Any image/ type gets in, even one mediaKindOf has no kind for; preparePhoto decides on
        // it later.
        if (mediaKindOf(file.mime) || bareMime(file.mime).startsWith('image/')) {
          const job = { key: up.uuid(), file, abort: new AbortController() };
          jobs.set(job.key, job);
          waiting.push(job);
          update((media) => [...media, newItem(job.key, file)]);
        } else onRefused({ kind: 'refused', refusal: 'file_type' });
      }
      pump();
    },
    cancel(key: string): void {
      stop(key);
      host().update(without(key));
    },
    keep,
    cancelAll: (): void => keep([]),
    /** When the host is no longer paused. */
    resume: pump,
  };
}
