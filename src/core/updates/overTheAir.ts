import { deadline } from '@/core/async/deadline';
import { updates } from '@/platform/updates/updates';

/** A check that never answers would keep all later ones out. */
const PATIENCE_MS = 60_000;

const patient = <T>(work: Promise<T>): Promise<T> =>
  deadline(work, PATIENCE_MS, () => {
    throw new Error('timeout');
  });

/** New script bundles for the installed build. Each call ends, with an error if need be. */
export const overTheAir = {
  enabled: (): boolean => updates.enabled,
  check: () => patient(updates.check()),
  fetch: () => patient(updates.fetch()),
};
