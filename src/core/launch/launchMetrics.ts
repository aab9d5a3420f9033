import { launchDone, todayFirstFrame } from '@/core/nav/signals';
import { clock } from '@/platform/clock/clock';
import type { Breadcrumb } from '@/platform/reporter/port';
import { reporter } from '@/platform/reporter/reporter';

/** In the order of the report. */
export const MARK_ORDER = [
  'js_start',
  'route_decided',
  'today_first_frame',
  'launch_done',
  'today_interactive',
] as const;
type LaunchMark = (typeof MARK_ORDER)[number];

interface Ports {
  now(): number;
  breadcrumb(event: Pick<Breadcrumb, 'category' | 'message' | 'data'>): void;
}

/** How long a cold start and each change of tab take. Never fails, since no figure is worth a start. */
export function createLaunchMetrics({ now, breadcrumb }: Ports) {
  const marks = new Map<LaunchMark, number>();
  let idleAt: number | null = null;
  let pressedAt: number | null = null;

  function send(message: string, data: Readonly<Record<string, unknown>>): void {
    try {
      breadcrumb({ category: 'launch', message, data });
    } catch {
      // the next figure may get through
    }
  }

  function report(): void {
    const start = marks.get('js_start');
    if (start === undefined) return;
    const known = MARK_ORDER.filter((name) => marks.has(name));
    send('cold_start', Object.fromEntries(known.map((name) => [name, Math.round((marks.get(name) ?? start) - start)])));
  }

  function complete(): void {
    const doneAt = marks.get('launch_done');
    if (doneAt === undefined || idleAt === null || marks.has('today_interactive')) return;
    marks.set('today_interactive', Math.max(doneAt, idleAt));
    report();
  }

  return {
    /** The first mark of a name counts. */
    mark(name: LaunchMark, at = now()): void {
      if (marks.has(name)) return;
      marks.set(name, at);
      if (name === 'launch_done') complete();
    },
    /** Today is drawn and nothing moves any more. */
    todayIdle(at = now()): void {
      if (idleAt !== null) return;
      idleAt = at;
      complete();
    },
    tabPress(at = now()): void {
      pressedAt = at;
    },
    /** The first frame of a tab that was pressed. */
    tabShown(tab: string, at = now()): void {
      if (pressedAt === null) return;
      const ms = Math.max(0, Math.round(at - pressedAt));
      pressedAt = null;
      send('tab_switch', { tab, tab_switch_ms: ms });
    },
    get: (name: LaunchMark): number | undefined => marks.get(name),
    snapshot: (): Partial<Record<LaunchMark, number>> => Object.fromEntries(marks),
  };
}

export const launchMetrics = createLaunchMetrics({
  now: clock.now,
  breadcrumb: (event) => reporter.breadcrumb({ ...event, level: 'info' }),
});
launchMetrics.mark('js_start');
todayFirstFrame.on(() => launchMetrics.mark('today_first_frame'));
launchDone.on(() => launchMetrics.mark('launch_done'));
