import type { TodayVariant } from '@/core/feature/todayVariant';
import { baghdadDay, dateRange, weekdayName, weekdayOf } from '@/core/format/days';
import { type BilingualName, initials, pick, run } from '@/core/format/names';
import type { ViewContext } from '@/core/format/viewContext';
import { flagLevel } from '@/features/field/flagPills';
import { reasonText } from '@/features/field/flagReason';
import type { VisitFlag } from '@/features/field/visitFlag';

/** On a card that leads to all of them. */
const TEAM_FLAGS_PREVIEW = 3;

type Flag = Pick<VisitFlag, 'flag_id' | 'rep_name' | 'tier' | 'rule_code' | 'business_day' | 'visit_ids'> & {
  readonly employee_id: string | null;
};

/** A flag that names nobody can only be the reader's: those of a team come with the person. */
function isOwnFlag({ employee_id: id, tier, rep_name: name }: Flag, me: string | null): boolean {
  return !id || id === me || (!tier && !pick(name, 'ar'));
}

const thisMonth = ({ now }: ViewContext, { business_day: day }: Flag): boolean =>
  day !== null && day.slice(0, 7) === baghdadDay(now).slice(0, 7);

/** How many of the employee's own visits the rules found doubtful this month. */
export function ownFlagsVM(ctx: ViewContext, flags: readonly Flag[], me: string | null) {
  const own = flags.filter((flag) => isOwnFlag(flag, me) && thisMonth(ctx, flag));
  const visits = new Set(own.flatMap(({ visit_ids }) => visit_ids));
  // about a whole day
  const others = new Set(own.filter(({ visit_ids }) => visit_ids.length === 0).map(({ flag_id }) => flag_id));
  const count = visits.size + others.size;
  if (count === 0) return null;
  const title = others.size > 0 ? 'kpi.flags_on_visits_month' : 'kpi.flagged_visits_month';
  return { title: ctx.t(title, { count }), meta: ctx.t('kpi.info_only'), count };
}

function rowOf(ctx: ViewContext, flag: Flag, teams: ReadonlyMap<string, BilingualName>) {
  const { flag_id, employee_id, rep_name, rule_code, visit_ids } = flag;
  const day = flag.business_day ?? '';
  const level = flagLevel(flag);
  const team = employee_id ? run(teams.get(employee_id), ctx.lang) : '';
  return {
    key: flag_id,
    flagId: flag_id,
    employeeId: employee_id,
    /** The one that the row can lead to. */
    visitId: visit_ids.length === 1 ? (visit_ids[0] ?? null) : null,
    initials: initials(rep_name, ctx.lang),
    name: run(rep_name, ctx.lang),
    team: team || null,
    meta: `${reasonText(ctx, rule_code)} · ${weekdayName(ctx.t, weekdayOf(day))} ${dateRange(ctx.t, day, day)}`,
    pill: level && {
      tone: level === 'strong' ? ('red' as const) : ('amber' as const),
      label: ctx.t(level === 'strong' ? 'kpi.tier_strong' : 'kpi.tier_review'),
    },
  };
}

const NO_TEAMS: ReadonlyMap<string, BilingualName> = new Map();

/** This month's flags on the visits of a leader's people, the newest first. */
export function teamFlagsVM(ctx: ViewContext, flags: readonly Flag[], me: string | null, teams = NO_TEAMS) {
  const list = flags
    .filter((flag) => !isOwnFlag(flag, me) && thisMonth(ctx, flag))
    .toSorted((a, b) => (b.business_day ?? '').localeCompare(a.business_day ?? ''));
  if (list.length === 0) return null;
  return {
    header: ctx.t('kpi.team_flags'),
    scope: ctx.t('kpi.this_month'),
    rows: list.slice(0, TEAM_FLAGS_PREVIEW).map((flag) => rowOf(ctx, flag, teams)),
    all: ctx.t('kpi.all_flags', { count: list.length }),
    count: list.length,
  };
}

const SEES_TEAM: ReadonlySet<TodayVariant> = new Set(['team_leader', 'country_manager', 'manager', 'owner'] as const);
/** `leadsReps`: a representative who has people of their own. */
export const showsTeamFlags = (variant: TodayVariant, leadsReps = false): boolean =>
  SEES_TEAM.has(variant) || (variant === 'rep' && leadsReps);

/** A list of visits, showing only the flagged ones. */
export const withFlagged = (route: string): string => `${route}${route.includes('?') ? '&' : '?'}flagged=1`;
