import { lookUp } from '@/core/feature/lookUp';
import { isolate, isolateNumber } from '@/core/format/bidi';
import { monthYear } from '@/core/format/figures';
import { joined } from '@/core/format/joined';
import type { ViewContext } from '@/core/format/viewContext';
import type { PillRecord } from '@/ui/status/Pill';

import type { EgoRun } from '../data/answers';
import { day, fmt } from './formats';

const STATUSES = {
  held: { key: 'ego.status_held', tone: 'amber' },
  sent: { key: 'ego.status_sent', tone: 'green' },
  failed: { key: 'ego.status_failed', tone: 'red' },
  send_failed: { key: 'ego.status_send_failed', tone: 'red' },
  sending: { key: 'ego.status_sending', tone: 'blue' },
} as const;

function statusPill(ctx: ViewContext, status: string): PillRecord {
  const known = lookUp(STATUSES, status);
  // a word that is newer than this build says more than nothing
  return known ? { label: ctx.t(known.key), tone: known.tone } : { label: isolate(status || '—'), tone: 'stone' };
}

export function runVM(ctx: ViewContext, run: EgoRun) {
  const { id, kind, files, errors, status, sentAt, totals } = run;
  const month = run.periodFrom.slice(0, 7);
  const date = day(run.reportDate);
  const isMonth = kind === 'lm';
  const period = ctx.t('ego.period_line', { from: day(run.periodFrom), to: day(run.periodTo) });
  const sums = ctx.t('ego.totals_line', {
    invoices: isolateNumber(fmt(totals.invoices)),
    returns: isolateNumber(fmt(totals.returns)),
    foc: isolateNumber(fmt(totals.foc)),
  });
  return {
    id,
    title: isMonth
      ? ctx.t('ego.kind_lm', { month: monthYear(ctx, month) ?? isolate(month) })
      : ctx.t('ego.kind_daily', { date }),
    shortTitle: isMonth ? ctx.t('ego.kind_lm_short', { month: isolate(month) }) : ctx.t('ego.kind_daily_short'),
    date,
    status: statusPill(ctx, status),
    line: joined(period, sums) ?? '',
    /** None can be taken of a run that was not prepared, whatever it lists. */
    files: (status === 'failed' ? [] : files).map(({ name, rows }) => ({
      name,
      rows: ctx.t('ego.file_rows', { rows: isolateNumber(fmt(rows)) }),
    })),
    filesText: ctx.t('ego.files_count', { count: files.length }),
    errors,
    sentText: sentAt ? ctx.t('ego.sent_at', { date: day(sentAt) }) : null,
  };
}

export type RunView = ReturnType<typeof runVM>;
