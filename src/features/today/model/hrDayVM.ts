/*
 * Turns HR's daily company figures into two stats, people on leave and new requests, each with a
 * sheet that lists who is behind the number. `hrTodayVM` builds both stats and hands each person
 * to `awayLine` or `requestLine`, which share the naming and joining helpers. All dates are judged
 * by the `now` of the context.
 */
import { lookUp } from '@/core/feature/lookUp';
import { baghdadDay, clock, monthName } from '@/core/format/days';
import { run } from '@/core/format/names';
import { dayParts } from '@/core/format/periods';
import { serverText, type ViewContext } from '@/core/format/viewContext';
import type { TextKey } from '@/core/lang/i18n';
import { approvalPath, approvalsListPath, isApprovalType } from '@/features/inbox/links';

import type { CompanyDay, NewRequest, PersonOnLeave } from './performance';

interface SheetLine {
  readonly key: string;
  readonly title: string;
  readonly meta: string | null;
  readonly target: string | null;
}

export interface StatSheet {
  readonly title: string;
  readonly rows: readonly SheetLine[];
  readonly empty: string;
  readonly more: { readonly label: string; readonly target: string } | null;
}

export interface DayStat {
  readonly key: 'on_leave' | 'new_requests';
  readonly label: string;
  readonly value: number;
  readonly sub: string;
  /** Who is behind the number; null when the server does not name them. */
  readonly sheet: StatSheet | null;
}

export interface HrDayVM {
  readonly header: string;
  readonly stats: readonly DayStat[];
}

/**
 * Nulls and empty strings both drop out, so no stray dot appears: ['Leave', null] gives 'Leave',
 * and a list with nothing left gives null.
 */
const joined = (parts: readonly (string | null)[]): string | null => parts.filter(Boolean).join(' · ') || null;

/**
 * The plain `name` stands in only for a missing English name; the Arabic side stays empty and
 * `run` chooses between the two.
 */
function nameOf({ lang }: ViewContext, person: PersonOnLeave | NewRequest): string {
  const { name_ar: ar, name_en: en, name } = person;
  return run({ ar: ar ?? '', en: en ?? name ?? '' }, lang);
}

/**
 * A leave whose last day is today in Baghdad reads as back tomorrow. A missing or unreadable day
 * gives null, which `joined` then leaves out.
 */
function untilText(ctx: ViewContext, to: string | null): string | null {
  const parts = dayParts(to);
  if (!parts) return null;
  if (to === baghdadDay(ctx.now)) return ctx.t('today.leave_back_tomorrow');
  return ctx.t('today.leave_until', { date: `${parts.day} ${monthName(ctx.t, parts.month)}` });
}

const awayLine = (ctx: ViewContext, person: PersonOnLeave): SheetLine => ({
  key: person.employee_id,
  title: nameOf(ctx, person),
  meta: joined([person.kind && serverText(ctx, `common.leave_kind_${person.kind}`), untilText(ctx, person.to)]),
  target: null,
});

/**
 * Types and stages without an entry here add no words to the line, so an unknown value from the
 * server does not stop it from being shown.
 */
const TYPES: Readonly<Record<string, TextKey | undefined>> = {
  leave: 'inbox.filter_leave',
  reimbursement: 'inbox.filter_claims',
  hr_request: 'inbox.filter_hr_requests',
};
const STAGES: Readonly<Record<string, TextKey | undefined>> = {
  pending_hr: 'today.waiting_for_hr',
  pending_manager: 'today.with_the_manager',
};

/**
 * Only a request that waits for HR and has an approval type can be opened; the others are plain
 * lines. Type and id together, as in 'leave:17', serve both as the row key and as the reference in
 * the path.
 */
function requestLine(ctx: ViewContext, request: NewRequest): SheetLine {
  const { id, type, status, submitted_at: at } = request;
  const ref = `${type}:${id}`;
  const words = [lookUp(TYPES, type), lookUp(STAGES, status)].map((key) => (key ? ctx.t(key) : null));
  return {
    key: ref,
    title: nameOf(ctx, request),
    meta: joined([...words, clock(at)]),
    target: status === 'pending_hr' && isApprovalType(type) ? approvalPath(ref) : null,
  };
}

/** The company today, as HR counts it. */
export function hrTodayVM(ctx: ViewContext, company: CompanyDay | null): HrDayVM | null {
  if (!company) return null;
  const { t } = ctx;
  // An empty list is still truthy and gives a sheet with its `empty` text; only an absent list
  // gives no sheet. The number shown comes from the server's count, not from the length of the
  // list.
  const { on_leave_people: away, new_requests_people: asked } = company;
  return {
    header: t('today.today_at_tarvo'),
    stats: [
      {
        key: 'on_leave',
        label: t('today.on_leave'),
        value: company.on_leave_today,
        sub: t('today.of_n_employees', { count: company.headcount }),
        sheet: away
          ? {
              title: t('today.on_leave_today_title'),
              rows: away.map((person) => awayLine(ctx, person)),
              empty: t('today.nobody_on_leave'),
              more: null,
            }
          : null,
      },
      {
        key: 'new_requests',
        label: t('today.new_requests'),
        value: company.new_requests_today,
        sub: t('today.since_this_morning'),
        sheet: asked
          ? {
              title: t('today.new_requests_today_title'),
              rows: asked.map((request) => requestLine(ctx, request)),
              empty: t('today.no_new_requests'),
              more: { label: t('today.open_incoming_requests'), target: approvalsListPath() },
            }
          : null,
      },
    ],
  };
}
