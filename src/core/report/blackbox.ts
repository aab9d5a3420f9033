import type { KvStore } from '@/core/storage/memoryKv';
import { bootKv } from '@/core/storage/storage';
import { clock } from '@/platform/clock/clock';
import type { Reporter } from '@/platform/reporter/port';
import { reporter } from '@/platform/reporter/reporter';

export interface BlackboxEvent {
  /** Epoch ms. */
  t: number;
  e: string;
  d?: Readonly<Record<string, string | number | boolean>>;
}
type EventData = Readonly<Record<string, unknown>>;

export const BLACKBOX_KEY = 'tarvo-launch-blackbox';
const STALL_SENT_KEY = 'tarvo-launch-blackbox-stall-sent';
export const MAX_EVENTS = 80;
export const STALL_EVERY_MS = 6 * 3_600_000;

const TROUBLE = new Set(['route.loop_breaker', 'stall', 'root.remount_in_runtime_loop']);
const DRAWING = new Set(['frame.first', 'frame.auth_first', 'frame.settled']);

function clean(data: EventData): BlackboxEvent['d'] {
  const kept: Record<string, string | number | boolean> = {};
  for (const [key, value] of Object.entries(data)) {
    if (typeof value === 'string') kept[key] = value.slice(0, 80);
    if (typeof value === 'number' || typeof value === 'boolean') kept[key] = value;
  }
  return Object.keys(kept).length > 0 ? kept : undefined;
}

const isEvent = (value: unknown): value is BlackboxEvent =>
  typeof value === 'object' && value !== null && 'e' in value && typeof value.e === 'string';

/** Why a launch is worth a report, or null when it went well. */
export function troubleOf(events: readonly BlackboxEvent[]): string | null {
  const names = events.map(({ e }) => e);
  // a loop must not hide behind a stall, which is reported only now and then
  if (names.includes('route.loop_breaker')) return 'route.loop_breaker';
  const trouble = names.find((name) => TROUBLE.has(name));
  if (trouble) return trouble;
  const mount = names.lastIndexOf('root.mount');
  if (mount < 0) return null;
  const since = names.slice(mount);
  if (since.some((name) => DRAWING.has(name))) return null;
  return events[mount]?.d?.['app'] === 'active' || since.includes('app.active') ? 'never_drew' : null;
}

/** A short tape of launch events that outlives the process, so that the next start can tell how this one ended. */
export function createBlackbox(kv: Pick<KvStore, 'getString' | 'set'>, now: () => number = clock.now) {
  let tape: BlackboxEvent[] | null = null;

  function stored(): BlackboxEvent[] {
    try {
      const value: unknown = JSON.parse(kv.getString(BLACKBOX_KEY) ?? '[]');
      return Array.isArray(value) ? value.filter(isEvent) : [];
    } catch {
      return [];
    }
  }

  function write(key: string, text: string): void {
    try {
      kv.set(key, text);
    } catch {
      // a launch goes on without its tape
    }
  }

  function stallWasSent(): boolean {
    const sent = Number(kv.getString(STALL_SENT_KEY) ?? Number.NaN);
    if (Math.abs(now() - sent) < STALL_EVERY_MS) return true;
    write(STALL_SENT_KEY, String(now()));
    return false;
  }

  return {
    record(event: string, data: EventData = {}): void {
      const d = clean(data);
      tape = [...(tape ?? stored()), { t: now(), e: event.slice(0, 60), ...(d ? { d } : {}) }].slice(-MAX_EVENTS);
      write(BLACKBOX_KEY, JSON.stringify(tape));
    },
    /** The tape so far, when it shows trouble. The tape is empty afterwards. */
    takePrevious(): { reason: string; events: BlackboxEvent[] } | null {
      const events = stored();
      tape = [];
      write(BLACKBOX_KEY, '[]');
      const reason = troubleOf(events);
      return !reason || (reason === 'stall' && stallWasSent()) ? null : { reason, events };
    },
    events: (): BlackboxEvent[] => [...(tape ?? [])],
  };
}

const box = createBlackbox(bootKv);
export const blackbox = () => box;

export function boxRecord(event: string, data?: EventData): void {
  try {
    box.record(event, data);
  } catch {
    // the tape is never worth a crash
  }
}

/** Crash services blank every value that mentions "auth". */
const unblanked = (text: string) => text.replace(/auth/gi, 'signin');

export function reportBlackbox(reason: string, events: readonly BlackboxEvent[], to: Reporter = reporter): void {
  if (!to.enabled) return;
  const start = Number(events[0]?.t) || 0; // the tape may be damaged
  const lines = events.map(({ t, e, d }, at) => {
    const seconds = ((t - start) / 1000).toFixed(2);
    return [`l${String(at).padStart(2, '0')}`, unblanked(`+${seconds}s ${e}${d ? ` ${JSON.stringify(d)}` : ''}`)];
  });
  to.message('launch.blackbox', {
    level: 'warning',
    tags: { blackbox: reason, events: String(events.length) },
    contexts: { launch_tape: { started_at: new Date(start).toISOString(), ...Object.fromEntries(lines) } },
  });
}

/** Once a start, before this run records anything. */
export function reportPreviousLaunch(): void {
  const previous = box.takePrevious();
  if (previous) reportBlackbox(previous.reason, previous.events);
}
