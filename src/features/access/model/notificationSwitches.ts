import type { TextKey } from '@/core/lang/i18n';
import { isRecord, recordOf } from '@/core/sync/record';

/** What the server sorts notifications into. */
const CATEGORIES = ['hr', 'approvals', 'payroll', 'events', 'announcements', 'system'] as const;
type Category = (typeof CATEGORIES)[number];

/** What the employee's server offers, as far as a switch depends on it. */
export interface Served {
  readonly events_view: boolean;
}

export interface SwitchDef {
  readonly key: 'approvals' | 'payroll' | 'news' | 'events';
  readonly label: TextKey;
  readonly sub: TextKey;
  readonly categories: readonly Category[];
  readonly isOn: boolean;
  readonly requires?: keyof Served;
}
type Switches = Readonly<Record<SwitchDef['key'], boolean>>;

/** One switch for what belongs together in the employee's eyes. */
const SWITCHES: readonly SwitchDef[] = [
  {
    key: 'approvals',
    label: 'login.approvals_and_requests',
    sub: 'login.when_something_changes_on_your_requests',
    categories: ['approvals', 'hr'],
    isOn: true,
  },
  {
    key: 'payroll',
    label: 'common.payroll',
    sub: 'login.payslip_ready_never_the_amount',
    categories: ['payroll'],
    isOn: true,
  },
  {
    key: 'news',
    label: 'common.company_news',
    sub: 'login.announcements_meetings_reminders',
    categories: ['announcements'],
    isOn: true,
  },
  {
    key: 'events',
    label: 'common.doctor_events',
    sub: 'common.roundtables_and_launches',
    categories: ['events'],
    isOn: false,
    requires: 'events_view',
  },
];

/** Null while there is no bootstrap to tell. */
export function bootstrapEventsView(body: unknown): Served | null {
  if (!isRecord(body)) return null;
  const capabilities = body['served_capabilities'];
  return { events_view: Array.isArray(capabilities) && capabilities.includes('events.view') };
}

const isOffered = ({ requires }: SwitchDef, served: Served | null): boolean => !requires || served?.[requires] === true;

export const visibleSwitches = (served: Served | null): readonly SwitchDef[] =>
  SWITCHES.filter((def) => isOffered(def, served));

export interface SwitchRow {
  readonly def: SwitchDef;
  /** Pending: it may still turn out to be offered. */
  readonly state: 'shown' | 'pending';
}

export const switchRows = (served: Served | null, settled: boolean): readonly SwitchRow[] =>
  SWITCHES.flatMap((def): readonly SwitchRow[] => {
    if (isOffered(def, served)) return [{ def, state: 'shown' }];
    return settled ? [] : [{ def, state: 'pending' }];
  });

/**
 * As they were left, if the set-up was interrupted. What the employee has switched off on another phone stays off: `known`
 * are the categories as the server has them.
 */
export function initialSwitches(chosen?: unknown, known?: unknown): Switches {
  const before = recordOf(chosen);
  const now = recordOf(known);
  const start = ({ key, isOn, categories }: SwitchDef) => {
    const isOff = categories.every((name) => now[name] === false);
    return [key, typeof before[key] === 'boolean' ? before[key] : isOn && !isOff];
  };
  return Object.fromEntries(SWITCHES.map(start)) as Switches;
}

/** Every category by name. Those of the system are always on. */
export function categoriesFor(switches: Switches, served: Served | null): Readonly<Record<Category, boolean>> {
  const on = visibleSwitches(served).flatMap(({ key, categories }) => (switches[key] ? categories : []));
  const chosen = new Set<Category>([...on, 'system']);
  return Object.fromEntries(CATEGORIES.map((name) => [name, chosen.has(name)])) as Record<Category, boolean>;
}
