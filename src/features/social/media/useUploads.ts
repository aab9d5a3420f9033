/*
 * Ties an upload queue to a screen: the queue is made once, yet sees the brand, list and lock of
 * the latest render through a host that is replaced after each one. It resumes when the lock is
 * lifted, and unmounting stops what still runs.
 */
import { useEffect, useLayoutEffect, useState } from 'react';

import { usePathContext } from '@/core/feature/usePathRead';

import type { PickedMedia } from '../data/mediaPorts';
import { useSocialSource } from '../data/socialEnv';
import type { UpdateMedia } from './draftMedia';
import { useSocialMedia, useSocialUpload } from './socialPorts';
import type { UploadFailure } from './uploadMedia';
import { createUploadQueue, type UploadHost } from './uploadQueue';

function hostedQueue(first: UploadHost) {
  let host = first;
  return { queue: createUploadQueue(() => host), follow: (next: UploadHost) => void (host = next) };
}

/** One queue for the life of a screen, and the last thing that went wrong in it. */
export function useUploads(brandId: string | null, update: UpdateMedia) {
  const source = useSocialSource();
  const [failure, onRefused] = useState<UploadFailure | null>(null);
  const { gated: paused } = usePathContext(source);
  const host = { brandId, source, update, onRefused, paused, up: useSocialUpload(), jpeg: useSocialMedia() };
  const [{ queue, follow }] = useState(() => hostedQueue(host));
  // Has to be a layout effect: those run before the plain effect below, so resume already finds
  // the host unpaused.
  useLayoutEffect(() => follow(host));
  useEffect(() => {
    if (!paused) queue.resume();
  }, [queue, paused]);
  useEffect(() => queue.cancelAll, [queue]);
  const [actions] = useState(() => ({
    keep: queue.keep,
    add(files: readonly PickedMedia[]): void {
      // Cleared first, because queue.add can report a refused file type at once, and a later null
      // would wipe that out.
      onRefused(null);
      queue.add(files);
    },
    cancel(key: string): void {
      onRefused(null);
      queue.cancel(key);
    },
  }));
  return { ...actions, failure };
}
export type Uploads = ReturnType<typeof useUploads>;
