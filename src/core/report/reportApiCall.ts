import { clock } from '@/platform/clock/clock';
import type { Reporter } from '@/platform/reporter/port';
import { reporter as realReporter } from '@/platform/reporter/reporter';

import { msBucket } from './msBucket';

export interface ApiCallSample {
  method: string;
  /** `/storage` for addresses outside the app API. */
  path: string;
  /** 0 when no answer came. */
  status: number;
  ms: number;
  timedOut?: boolean;
}

const SLOW_MS = 5000;
/** One slow call is the line's fault; this many of one route within the window may be the server's. */
const SLOW_CALLS = 5;
const SLOW_WINDOW_MS = 10 * 60_000;
const REPORT_EVERY_MS = 30 * 60_000;

function kindOf({ status, ms, timedOut }: ApiCallSample): 'timeout' | 'server' | 'slow' | null {
  if (timedOut) return 'timeout';
  if (status >= 500) return 'server';
  return status > 0 && ms >= SLOW_MS ? 'slow' : null;
}

/** The path without ids and searches: those hold names and phone numbers. */
function routeOf(path: string): string {
  const segments = path.replace(/[?#].*$/s, '').split('/');
  return segments.map((segment) => (/^([a-z][a-z_-]{0,31}|v\d)?$/.test(segment) ? segment : ':id')).join('/');
}

/** Answers whether a report was sent. */
export function createApiCallReports(reporter: Reporter) {
  const slowCalls = new Map<string, number[]>();
  const reportedAt = new Map<string, number>();

  function isSlowOften(endpoint: string, now: number): boolean {
    const recent = (slowCalls.get(endpoint) ?? []).filter((at) => now - at < SLOW_WINDOW_MS);
    recent.push(now);
    const often = recent.length >= SLOW_CALLS;
    slowCalls.set(endpoint, often ? [] : recent);
    return often;
  }

  return (sample: ApiCallSample, now = clock.now()): boolean => {
    const kind = kindOf(sample);
    if (!kind) return false;
    const endpoint = `${sample.method.toUpperCase()} ${routeOf(sample.path)}`;
    const ms = Math.round(sample.ms);
    if (kind === 'slow' && !isSlowOften(endpoint, now)) {
      if (reporter.enabled) {
        reporter.breadcrumb({ category: 'api.slow', level: 'info', message: endpoint, data: { ms } });
      }
      return false;
    }
    const pair = `${kind} ${endpoint}`;
    const last = reportedAt.get(pair);
    if (last !== undefined && now - last < REPORT_EVERY_MS) return false;
    reportedAt.set(pair, now);
    if (!reporter.enabled) return false;
    reporter.message(`api.${pair}`, {
      level: kind === 'slow' ? 'info' : 'warning',
      fingerprint: ['api', kind, endpoint],
      tags: { api_kind: kind, endpoint, status: String(sample.status), ms_bucket: msBucket(sample.ms) },
      extra: { ms },
    });
    return true;
  };
}

export const reportApiCall = createApiCallReports(realReporter);
