import { clock as realClock, type Clock } from '@/platform/clock/clock';
import type { Reporter } from '@/platform/reporter/port';
import { reporter as realReporter } from '@/platform/reporter/reporter';

import { boxRecord } from './blackbox';
import { msBucket } from './msBucket';

type Data = Readonly<Record<string, unknown>>;

interface StallPorts {
  reporter: Reporter;
  clock: Clock;
  /** Writes the launch tape. */
  record(event: string, data: Data): void;
}

const TICK_MS = 1000;
const BLOCKED_MS = 2000;
const SLOW_RESUME_MS = 2000;
const REPORT_EVERY_MS = 10 * 60_000;

export function createStallReports({ reporter, clock, record }: StallPorts) {
  let screen = 'launch';
  const lastAt = new Map<string, number>();

  function reportStall(kind: string, data: Data): void {
    record('stall', { kind });
    if (reporter.enabled) {
      reporter.message(`stall.${kind}`, {
        level: 'warning',
        fingerprint: ['stall', kind],
        tags: { stall: kind },
        extra: data,
      });
    }
  }

  function reportSlowness(kind: string, ms: number, now: number): void {
    const last = lastAt.get(kind);
    if (last !== undefined && now - last < REPORT_EVERY_MS) return;
    lastAt.set(kind, now);
    reportStall(kind, { ms_bucket: msBucket(ms), screen });
  }

  return {
    reportStall,
    /** The route as it is written in the code, without ids. */
    setReporterScreen(name: string): void {
      screen = name;
    },
    /** The time from the return to the app until something was drawn. */
    reportResumeFirstFrame(ms: number, now = clock.now()): void {
      if (!reporter.enabled) return;
      const data = { ms: Math.round(ms) };
      reporter.breadcrumb({ category: 'lifecycle', message: 'resume_first_frame_ms', data, level: 'info' });
      if (ms >= SLOW_RESUME_MS) reportSlowness('resume.slow', ms, now);
    },
    /** Notices when the script thread could not run for a while. */
    startJsStallWatchdog(isActive: () => boolean) {
      let expected = clock.now() + TICK_MS;
      let paused = !isActive();
      let cancel: (() => void) | null = null;

      function tick(): void {
        const now = clock.now();
        const late = now - expected;
        expected = now + TICK_MS;
        const wasPaused = paused;
        paused = !isActive();
        // a phone stops the timers of an app that is not seen
        if (!paused && !wasPaused && late >= BLOCKED_MS) reportSlowness('js.blocked', late, now);
      }
      function stop(): void {
        cancel?.();
        cancel = null;
      }
      function start(): void {
        cancel ??= clock.every(TICK_MS, tick);
      }
      start();
      return {
        stop,
        /** To be called when the app comes to the front or leaves it. */
        resync(): void {
          expected = clock.now() + TICK_MS;
          paused = true; // until the first tick after the return, which tells nothing
          if (isActive()) start();
          else stop();
        },
      };
    },
  };
}

export const { reportStall, setReporterScreen, reportResumeFirstFrame, startJsStallWatchdog } = createStallReports({
  reporter: realReporter,
  clock: realClock,
  record: boxRecord,
});
