import { startExchange } from '@/core/net/exchange';
import { servers } from '@/core/net/servers';
import { appFacts } from '@/platform/app-facts/appFacts';
import type { AppFacts } from '@/platform/app-facts/port';
import { clock, type Clock } from '@/platform/clock/clock';

import { decide, NOT_BLOCKED, parseConfig, type UpdateDecision } from './updateRules';

/** Says which installed builds are too old. Whoever publishes the app keeps it. */
export const UPDATE_CONFIG_URL = `${servers.downloads}/app-update.json`;
export const CHECK_TIMEOUT_MS = 6000;

interface Ports {
  fetch(url: string, request: RequestInit): Promise<Response>;
  clock: Pick<Clock, 'now' | 'after'>;
  facts: AppFacts;
}

export function createCheck({ fetch: get, clock: time, facts }: Ports) {
  async function readConfig(signal: AbortSignal) {
    const answer = await get(`${UPDATE_CONFIG_URL}?t=${time.now()}`, {
      headers: { 'Cache-Control': 'no-cache' },
      credentials: 'omit',
      signal,
    });
    return answer.ok ? parseConfig(await answer.json()) : null;
  }

  /** Whether the installed build may still be used. Only a clear no is one: whatever goes wrong blocks nobody. */
  return async function check(): Promise<UpdateDecision> {
    const { signal, within } = startExchange(time);
    try {
      const config = await within(CHECK_TIMEOUT_MS, readConfig(signal), () => new Error('timeout'));
      return decide(config, { platform: 'android', ...facts });
    } catch {
      return NOT_BLOCKED;
    }
  };
}

export const check = createCheck({ fetch: (url, request) => fetch(url, request), clock, facts: appFacts });
