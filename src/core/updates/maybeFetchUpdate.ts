import type { Updates } from '@/platform/updates/port';

/** The least time between two checks, the ones at launch aside. */
export const OTA_FOREGROUND_MIN_GAP_MS = 1_800_000;

interface CheckMoment {
  /** "launch" at the start of the app; whatever else is a later occasion. */
  readonly trigger: string;
  readonly now: number;
  readonly lastCheckAt: number | null;
  readonly online: boolean;
  readonly inFlight: boolean;
}

export function shouldCheckForUpdate({ trigger, now, lastCheckAt, online, inFlight }: CheckMoment): boolean {
  if (inFlight) return false;
  if (trigger === 'launch') return true;
  return online && (lastCheckAt === null || now - lastCheckAt >= OTA_FOREGROUND_MIN_GAP_MS);
}

interface Ports extends Pick<Updates, 'check' | 'fetch'> {
  log(event: string, data: Readonly<Record<string, unknown>>): void;
}

export function createUpdateFetcher() {
  let lastCheckAt: number | null = null;
  let inFlight = false;

  /** Downloads a newer bundle if there is one. It runs from the next start on. */
  return async function maybeFetchUpdate(
    trigger: string,
    { check, fetch, log }: Ports,
    { now, online }: Pick<CheckMoment, 'now' | 'online'>,
  ): Promise<'skipped' | 'up_to_date' | 'fetched' | 'error'> {
    if (!shouldCheckForUpdate({ trigger, now, lastCheckAt, online, inFlight })) return 'skipped';
    const previous = lastCheckAt;
    inFlight = true;
    lastCheckAt = now;
    try {
      if (!(await check()).isAvailable) return 'up_to_date';
      const { isNew } = await fetch();
      log('ota.fetched_applies_next_launch', { trigger, isNew });
      return 'fetched';
    } catch (error) {
      lastCheckAt = previous; // the next occasion may try again at once
      log('ota.check_failed', { trigger, error: error instanceof Error ? error.message.slice(0, 120) : 'unknown' });
      return 'error';
    } finally {
      inFlight = false;
    }
  };
}

export const maybeFetchUpdate = createUpdateFetcher();
