import { num } from '@/core/format/figures';
import type { ViewContext } from '@/core/format/viewContext';
import type { TabChip } from '@/ui/form/FlatChipRow';

import { flagLevel } from '../../flagPills';
import { visitPath } from '../../links';
import type { FieldServed } from '../../reading/fieldServed';
import type { FieldViewer } from '../../reading/fieldViewer';
import { emptyItem, goneItem } from '../../reading/stateItem';
import type { DailyReadState } from '../../reading/useDailyRead';
import type { VisitListRow } from '../../reading/visitList';
import { dayTitle, visitRowVM } from '../../reading/visitRow';
import type { VisitsSummary } from '../../reading/visitsSummary';
import type { FlagStore } from '../../useFlagStore';
import type { VisitFlag } from '../../visitFlag';
import type { VisitsWindow } from '../dateWindow';
import { dayFlagRow, flagRow, isDayFlag } from './flagItems';
import { paceVM, selfPaceVM } from './paceVM';
import { chipWindow, inWindow, type PeriodChip, periodChips } from './periodChips';
import { chipsItem, flagKpis, type Row, sectionItems, titledRun, type VisitsItem } from './visitsItem';

export interface PersonInput {
  /** Null on one's own list. */
  readonly employeeId: string | null;
  readonly chip: PeriodChip;
  /** The company's days, which replace the chips. */
  readonly window: VisitsWindow | null;
  readonly filter: string;
  readonly summary: DailyReadState<VisitsSummary>;
  readonly list: DailyReadState<readonly VisitListRow[]>;
  readonly flags: FlagStore;
  readonly viewer: FieldViewer;
  readonly served: FieldServed;
}

const isFlagged = ({ flag_ids }: VisitListRow): boolean => flag_ids.length > 0;
const newestFirst = (a: string | null, b: string | null): number => (a === b ? 0 : (a ?? '') < (b ?? '') ? 1 : -1);

function flagFilterChips(
  ctx: ViewContext,
  input: PersonInput,
  counts: { all: number; flagged: number } | null,
): TabChip[] {
  const { employeeId, served, filter } = input;
  const labels: [key: string, label: string][] = [];
  if (counts && (counts.all > 0 || counts.flagged > 0 || filter !== 'all'))
    labels.push(
      ['all', ctx.t('field.all_n1', { n1: num(ctx, counts.all) })],
      ['flagged', ctx.t('field.flagged_n1', { n1: num(ctx, counts.flagged) })],
    );
  if (employeeId && served.flags)
    labels.push(['strong', ctx.t('field.chip_strong')], ['review', ctx.t('field.to_review')]);
  // a choice that has no chip filters nothing
  const shown = labels.some(([key]) => key === filter) ? filter : 'all';
  return labels.map(([key, label]) => ({ key, label, selected: key === shown }));
}

function noVisits(ctx: ViewContext, { employeeId, chip }: PersonInput, onlyFlagged: boolean): VisitsItem {
  if (onlyFlagged) return emptyItem('visits:empty', ctx.t('field.none_flagged_in_period'), { tone: 'green' });
  if (employeeId) return emptyItem('visits:empty', ctx.t('field.no_visits_in_period'));
  const title = ctx.t(chip === 'month' ? 'field.no_visits_this_month_yet' : 'field.no_visits_in_period');
  return emptyItem('visits:empty', title, { tone: 'green', body: ctx.t('field.your_visits_show_up_here_after') });
}

/** A section a day, newest first: its own flags, then its visits. */
function visitItems(
  ctx: ViewContext,
  { employeeId, flags }: PersonInput,
  visits: readonly VisitListRow[],
  dayFlags: readonly VisitFlag[],
) {
  const days = new Map<string | null, Row[]>();
  const add = (day: string | null, row: Row) => days.get(day)?.push(row) ?? days.set(day, [row]);
  for (const flag of dayFlags) add(flag.business_day, dayFlagRow(ctx, flag));
  for (const visit of visits) {
    const vm = visitRowVM(ctx, visit, { flags: flags.byId, target: visitPath(visit.visit_id, employeeId) });
    add(visit.business_day, { type: 'visit', key: `v:${visit.visit_id}`, vm });
  }
  return [...days]
    .toSorted(([a], [b]) => newestFirst(a, b))
    .flatMap(([day, rows]) => titledRun(`day:${day ?? ''}`, dayTitle(ctx, day), rows));
}

function levelItems(
  ctx: ViewContext,
  level: 'strong' | 'review',
  own: readonly VisitFlag[],
  viewer: FieldViewer,
): VisitsItem[] {
  const flags = own
    .filter((flag) => flagLevel(flag) === level)
    .toSorted((a, b) => newestFirst(a.business_day, b.business_day));
  const [title, none] =
    level === 'strong'
      ? (['field.strong_flags_2', 'field.none_flagged_in_period'] as const)
      : (['field.to_review', 'field.none_to_review_in_period'] as const);
  if (flags.length === 0) return [emptyItem('flags:empty', ctx.t(none), { tone: 'green' })];
  return titledRun(
    'flags',
    ctx.t(title),
    flags.map((flag) => flagRow(ctx, flag, viewer)),
  );
}

/** One's own visits, or one representative's as a manager sees them. */
export function personItems(ctx: ViewContext, input: PersonInput): readonly VisitsItem[] {
  const { employeeId, chip, window, summary, list, viewer } = input;
  const head = window ? [] : chipsItem('period', periodChips(ctx, chip));
  if (employeeId && (summary.state === 'gone' || list.state === 'gone')) return [goneItem(ctx)];
  if (summary.state === 'ready' && !summary.body.linked) {
    const body = employeeId ? null : ctx.t('field.when_hr_links_your_card_to');
    return [...head, emptyItem('unlinked', ctx.t('field.no_repzo_account_linked_yet'), { icon: 'person', body })];
  }

  const days = window ?? chipWindow(chip, ctx.now);
  const rows =
    list.state === 'ready' ? list.body.filter(({ business_day }) => window || inWindow(business_day, days)) : null;
  const flags = input.flags.rows.filter(
    ({ employee_id, business_day }) =>
      employee_id === (employeeId ?? viewer.employeeId) && inWindow(business_day, days),
  );
  const dayFlags = flags.filter(isDayFlag);
  const flagged = rows?.filter(isFlagged) ?? [];
  const chips = flagFilterChips(ctx, input, rows && { all: rows.length, flagged: flagged.length + dayFlags.length });
  const filter = chips.find(({ selected }) => selected)?.key;

  const pace = sectionItems(summary, 'summary', 1, (body) => {
    // a day and a week are counted from the list: until that is there, no figure is better than a zero
    const done = window ? body.done.total : rows?.length;
    const vm = days.targetShown ? selfPaceVM(ctx, body, days.current) : done !== undefined && paceVM(ctx, { done });
    return [
      ...(vm ? [{ type: 'pace', key: 'pace', vm, scope: null } as const] : []),
      ...(employeeId ? [flagKpis(ctx, body.flags)] : []),
    ];
  });
  const visits = () => {
    const kept = filter === 'flagged' ? flagged : (rows ?? []);
    if (kept.length + dayFlags.length === 0) return [noVisits(ctx, input, filter === 'flagged')];
    return visitItems(ctx, input, kept, dayFlags);
  };
  return [
    ...head,
    ...pace,
    ...chipsItem('filter', chips),
    ...(filter === 'strong' || filter === 'review'
      ? levelItems(ctx, filter, flags, viewer)
      : sectionItems(list, 'list', 2, visits)),
  ];
}
