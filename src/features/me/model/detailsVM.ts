import { recordOf, textOf } from '@/core/feature/parse';
import { isolate, stripIsolates } from '@/core/format/bidi';
import { monthKey } from '@/core/format/calendarKeys';
import { pick } from '@/core/format/names';
import { dayParts } from '@/core/format/periods';
import { tx, type ViewContext } from '@/core/format/viewContext';
import type { TextKey } from '@/core/lang/i18n';

import type { MeBootstrap } from '../data/meBootstrap';
import { correctionServed, myDetailsServed } from '../data/served';
import { CORRECT_DETAILS_PATH } from '../links';

const FIELDS = ['primary_phone', 'whatsapp', 'email', 'emergency_name', 'emergency_phone', 'started_on'] as const;

/** What HR has on file. A field that is missing is not kept there; a null one is empty. */
type MyDetails = Readonly<Partial<Record<(typeof FIELDS)[number], string | null>>>;

export function parseDetails(body: unknown): MyDetails {
  const record = recordOf(body);
  return Object.fromEntries(
    FIELDS.filter((field) => record[field] !== undefined).map((field) => [field, textOf(record[field])]),
  );
}

export interface DetailsFacts {
  readonly boot: MeBootstrap | null;
  readonly fallbackName: string | null;
  /** How the read of the details goes; any other state counts as read. */
  readonly fetch: string;
  readonly details: MyDetails | null;
  readonly online: boolean;
}

export interface DetailsRow {
  readonly key: string;
  readonly label: string;
  readonly value: string;
  readonly sub: string | null;
  readonly a11y: string;
}

export interface DetailsView {
  readonly state: 'loading' | 'ready';
  readonly title: string | null;
  readonly rows: readonly DetailsRow[];
  readonly pending: boolean;
  readonly error: { readonly title: string | null; readonly action: string | null } | null;
  readonly offlineNote: string | null;
  readonly note: string | null;
  readonly correct: { readonly label: string; readonly target: string } | null;
}

/** `value` is undefined for a field that HR does not keep. */
interface Candidate {
  readonly key: string;
  readonly label: TextKey;
  readonly value: string | null | undefined;
  readonly sub?: string | null;
}

const isolated = <Value extends string | null | undefined>(text: Value) => (text ? isolate(text.trim()) : text);

function dateText(ctx: ViewContext, day: string | null): string | null {
  const parts = dayParts(day);
  const month = parts && tx(ctx, monthKey(parts.month));
  return month ? tx(ctx, 'me.day_month_year', { day: parts.day, month, year: parts.year }) : null;
}

/** A name with the number under it, or whatever there is of the two. */
function emergencyOf({ emergency_name: name, emergency_phone: phone }: MyDetails): Candidate {
  const row = { key: 'emergency', label: 'me.emergency_contact' } as const;
  if (name === undefined && phone === undefined) return { ...row, value: undefined };
  const number = isolated(phone) || null;
  return name?.trim() ? { ...row, value: name, sub: number } : { ...row, value: number };
}

const candidatesOf = (ctx: ViewContext, details: MyDetails): readonly Candidate[] => [
  { key: 'phone', label: 'me.phone', value: isolated(details.primary_phone) },
  { key: 'whatsapp', label: 'field.whatsapp', value: isolated(details.whatsapp) },
  { key: 'email', label: 'me.email', value: isolated(details.email) },
  emergencyOf(details),
  {
    key: 'started_on',
    label: 'me.start_date',
    value: details.started_on === undefined ? undefined : dateText(ctx, details.started_on),
  },
];

function rowOf(ctx: ViewContext, { key, label: labelKey, value: given, sub = null }: Candidate): DetailsRow | null {
  const label = tx(ctx, labelKey);
  if (given === undefined || !label) return null;
  const value = given && stripIsolates(given).trim() ? given.trim() : (tx(ctx, 'me.not_on_file') ?? '');
  const spoken = sub ? `${value}, ${sub}` : value;
  return {
    key,
    label,
    value,
    sub,
    a11y: tx(ctx, 'me.hr_field_a11y', { label, value: spoken }) ?? `${label}, ${spoken}`,
  };
}

/** The employee's card at HR. */
export function detailsVM(ctx: ViewContext, { boot, fallbackName, fetch, details, online }: DetailsFacts): DetailsView {
  const title = tx(ctx, 'me.my_details');
  const nothing = { title, rows: [], pending: false, error: null, offlineNote: null, note: null, correct: null };
  if (!boot && !fallbackName) return { state: 'loading', ...nothing };

  const isServed = myDetailsServed(boot) && fetch !== 'not_served';
  const known = isServed ? details : null;
  const name = pick(boot?.employee.name, ctx.lang) || fallbackName;
  const candidates: readonly Candidate[] = [
    { key: 'full_name', label: 'me.full_name', value: name },
    ...(known ? candidatesOf(ctx, known) : []),
  ];
  const rows = candidates.flatMap((candidate) => rowOf(ctx, candidate) ?? []);
  const correct = correctionServed(boot) ? tx(ctx, 'me.ask_hr_to_correct_my_details') : null;
  return {
    state: 'ready',
    title,
    rows,
    pending: isServed && !known && fetch === 'loading',
    error:
      isServed && !known && fetch === 'error'
        ? { title: tx(ctx, 'today.not_loaded'), action: tx(ctx, 'today.try_again') }
        : null,
    offlineNote: known && !online ? tx(ctx, 'me.offline_showing_saved') : null,
    note: rows.length > 0 ? tx(ctx, 'me.these_come_from_your_hr_card') : null,
    correct: correct ? { label: correct, target: CORRECT_DETAILS_PATH } : null,
  };
}
