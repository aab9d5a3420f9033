import type { TodayVariant } from '@/core/feature/todayVariant';

import type { TodayData } from './todayData';

export type SectionId =
  | 'header'
  | 'status'
  | 'outbox'
  | 'signature_setup'
  | 'owner_sign'
  | 'owner_payroll'
  | 'kpi'
  | 'tasks'
  | 'pulse'
  | 'team_kpi'
  | 'team_pieces'
  | 'team_sales'
  | 'sales_error'
  | 'cm_progress'
  | 'my_team'
  | 'my_targets'
  | 'my_sales'
  | 'my_visits'
  | 'flags_mine'
  | 'team_flags'
  | 'payroll'
  | 'my_requests'
  | 'hr_today'
  | 'owner_sales'
  | 'designer'
  | 'news';

export interface TodaySection {
  readonly id: SectionId;
  /** Of the payroll card. */
  readonly size?: 'compact' | 'full';
}

/** What decides on sections and is not in the bootstrap. */
export interface SectionExtras {
  /** Samples, incentives and the like that wait for the owner: the bootstrap does not list them. */
  readonly ownerDecisions?: number;
  /** Changes that came back. */
  readonly outboxProblems?: number;
  /** Requests that are still on the phone. */
  readonly queuedRequests?: number;
  readonly designer?: boolean;
  readonly tasks?: boolean;
  readonly teamKpi?: boolean;
  readonly myTargets?: boolean;
  readonly cmProgress?: boolean;
  readonly ownFlags?: number;
  readonly teamFlags?: number;
}

type Conditional = Exclude<SectionId, 'header' | 'status' | 'outbox' | 'tasks'>;

const BY_VARIANT: Readonly<Record<TodayVariant, readonly Conditional[]>> = {
  rep: [
    'kpi',
    'pulse',
    'team_kpi',
    'my_targets',
    'my_sales',
    'my_visits',
    'flags_mine',
    'payroll',
    'my_requests',
    'team_flags',
    'news',
  ],
  team_leader: [
    'kpi',
    'pulse',
    'team_kpi',
    'team_pieces',
    'sales_error',
    'my_team',
    'payroll',
    'flags_mine',
    'team_flags',
  ],
  manager: ['kpi', 'pulse', 'team_kpi', 'my_targets', 'my_team', 'payroll', 'flags_mine', 'team_flags', 'news'],
  country_manager: [
    'kpi',
    'pulse',
    'team_sales',
    'sales_error',
    'team_kpi',
    'cm_progress',
    'my_team',
    'team_flags',
    'news',
  ],
  hr: ['signature_setup', 'kpi', 'pulse', 'hr_today', 'payroll'],
  owner: ['signature_setup', 'owner_sign', 'owner_payroll', 'kpi', 'pulse', 'owner_sales', 'payroll', 'news'],
  none: ['kpi', 'pulse', 'my_targets', 'payroll', 'flags_mine', 'my_requests', 'news'],
};

export const hasPlaceFor = (variant: TodayVariant, id: Conditional): boolean => BY_VARIANT[variant].includes(id);

/** Whose day begins with what the team sells. */
export const isSalesVariant = (variant: TodayVariant): boolean =>
  variant === 'country_manager' || variant === 'team_leader';

/** The server had no figures for somebody who should have them. */
export const salesUnavailable = ({ variant, performance }: Pick<TodayData, 'variant' | 'performance'>): boolean =>
  isSalesVariant(variant) && performance.kind !== 'team_status';

export const eventsVisible = ({ flags, events }: Pick<TodayData, 'flags' | 'events'>): boolean =>
  events.length > 0 && (flags.includes('events.view') || flags.includes('*'));

type Condition = (today: TodayData, extras: SectionExtras) => boolean;

const CONDITIONS: Readonly<Record<Conditional, Condition>> = {
  signature_setup: ({ signer }) => signer?.saved === false,
  owner_sign: ({ ownerWaiting }, { ownerDecisions = 0 }) => ownerWaiting.length + ownerDecisions > 0,
  owner_payroll: ({ variant }) => variant === 'owner',
  kpi: ({ kpi }) => kpi !== null,
  pulse: ({ needsYou }) => needsYou.length > 0,
  team_kpi: (_, { teamKpi = false }) => teamKpi,
  team_pieces: ({ performance }) => performance.kind === 'team_status' && performance.data.team_pieces !== null,
  team_sales: (today) =>
    today.variant === 'country_manager' &&
    (salesUnavailable(today) || (today.performance.kind === 'team_status' && today.performance.data.net !== null)),
  sales_error: salesUnavailable,
  cm_progress: ({ variant }, { cmProgress = false }) => variant === 'country_manager' && cmProgress,
  my_team: ({ performance }) =>
    performance.kind === 'team_status' && (Boolean(performance.data.week?.length) || performance.data.team_size > 0),
  my_targets: (_, { myTargets = false }) => myTargets,
  my_sales: ({ variant, performance }) => variant === 'rep' && performance.kind === 'rep_sales',
  my_visits: ({ variant, kpi }) =>
    variant === 'rep' && (kpi?.visits?.target ?? 0) > 0 && typeof kpi?.visits?.done === 'number',
  flags_mine: (_, { ownFlags = 0 }) => ownFlags > 0,
  team_flags: (_, { teamFlags = 0 }) => teamFlags > 0,
  payroll: ({ payslip }) => payslip !== null,
  my_requests: ({ openRequests }, { queuedRequests = 0 }) => openRequests.length > 0 || queuedRequests > 0,
  hr_today: ({ performance }) => performance.kind === 'hr_queue' && performance.data.company !== null,
  owner_sales: ({ variant, performance }) => variant === 'owner' && performance.kind === 'owner_sales',
  designer: (_, { designer = false }) => designer,
  news: (today) => today.news.length > 0 || eventsVisible(today),
};

/** A designer's own queue comes right after what waits for an answer. */
function withDesigner(order: readonly Conditional[]): readonly Conditional[] {
  const first: readonly Conditional[] = ['pulse', 'designer', ...order.filter((id) => id === 'my_requests')];
  return [...first, ...order.filter((id) => !first.includes(id))];
}

/** What an employee's day consists of, in order. */
export function todaySections(today: TodayData, extras: SectionExtras = {}): readonly TodaySection[] {
  const { variant } = today;
  const { outboxProblems = 0, designer = false, tasks = false } = extras;
  const order = designer ? withDesigner(BY_VARIANT[variant]) : BY_VARIANT[variant];
  const top: readonly SectionId[] = ['header', 'status', ...(outboxProblems > 0 ? (['outbox'] as const) : [])];
  const shown = order.filter((id) => CONDITIONS[id](today, extras));
  const ids: SectionId[] = [...top, ...shown];
  if (tasks) ids.splice(shown.includes('kpi') ? ids.indexOf('kpi') + 1 : top.length, 0, 'tasks');
  return ids.map((id) => (id === 'payroll' ? { id, size: variant === 'none' ? 'full' : 'compact' } : { id }));
}

const designerOnToday = (designerMode?: string | null): boolean => Boolean(designerMode) && designerMode !== 'off';

/** `forced`: a section has something to show that the state of the screen does not know of. */
export function todayFace(
  screen: string,
  forced: boolean,
  designerMode?: string | null,
): 'sections' | 'empty' | 'first_today' {
  if (forced || designerOnToday(designerMode)) return 'sections';
  return screen === 'empty' || screen === 'first_today' ? screen : 'sections';
}
