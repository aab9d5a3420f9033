import { type QueryClient } from '@tanstack/react-query';

import { createSender, type OnlineWrite } from '@/core/feature/onlineWrite';
import { dayOf, listOf, numberOf, oneOf, recordOf, textOf } from '@/core/feature/parse';
import { useQueryRead } from '@/core/feature/useQueryRead';
import { baghdadDay } from '@/core/format/days';
import type { Point } from '@/core/format/metresBetween';
import { queryClient } from '@/core/storage/queryCache';
import { clock } from '@/platform/clock/clock';

import { crmBff } from '../base/crmBff';
import { useFieldUser } from '../base/fieldUser';
import { invalidate } from '../base/invalidate';
import { orOffline } from '../base/requestErrors';
import { MY_DAY_KEYS } from './myDayKeys';

const REASONS = ['picked', 'picked_overdue', 'overdue', 'new', 'flagged', 'added', 'carried'] as const;
export type PlanReason = (typeof REASONS)[number];

export interface PlanRow {
  readonly client_id: string;
  readonly name: string | null;
  readonly arabic_name: string | null;
  readonly client_type: string;
  readonly lat: number | null;
  readonly lng: number | null;
  /** Nobody has visited the client yet. */
  readonly first_visit: boolean;
  /** From the position that the server was told. */
  readonly distance_m: number | null;
  /** The place in the server's order. */
  readonly ord: number;
  readonly done: boolean;
  /** Null for one that this version does not know. */
  readonly reason: PlanReason | null;
}

export interface DayPlan {
  /** By Baghdad's calendar. */
  readonly date: string;
  readonly items: readonly PlanRow[];
  /** The server could not be asked, and this is its last answer. */
  readonly isKept?: boolean;
}

function parseRow(value: unknown): PlanRow | null {
  const row = recordOf(value);
  const id = textOf(row['client_id']);
  if (!id) return null;
  return {
    client_id: id,
    name: textOf(row['name']),
    arabic_name: textOf(row['arabic_name']),
    client_type: textOf(row['client_type']) ?? 'other',
    lat: numberOf(row['lat']),
    lng: numberOf(row['lng']),
    first_visit: row['first_visit'] === true,
    distance_m: numberOf(row['distance_m']),
    ord: numberOf(row['ord']) ?? 0,
    done: row['done'] === true,
    reason: oneOf(row['reason'], REASONS),
  };
}

/** An answer that cannot be read must not look like a day without visits. */
function parsePlan(body: unknown): DayPlan {
  const { date, items } = recordOf(body);
  const day = dayOf(date);
  if (!day || !Array.isArray(items)) throw new Error('unreadable');
  return { date: day, items: listOf(items, parseRow) };
}

export const baghdadToday = (now = clock.now()): string => baghdadDay(now);

/** About 100 m: each position has an answer of its own, and a phone at rest must not ask again and again. */
const nearParam = (position: Point | null): string =>
  position ? `?near=${position.lat.toFixed(3)},${position.lng.toFixed(3)}` : '';

/** The newest plan of today that the phone has, from whatever position. */
function cachedTodayPlan(cache: QueryClient, employeeId: string | null, now = clock.now()): DayPlan | undefined {
  if (!employeeId) return undefined;
  const [newest] = cache
    .getQueryCache()
    .findAll({ queryKey: [...MY_DAY_KEYS.plan, employeeId] })
    .map(({ state }) => ({ plan: state.data as DayPlan | undefined, at: state.dataUpdatedAt }))
    .filter(({ plan }) => plan?.date === baghdadToday(now))
    .toSorted((a, b) => b.at - a.at);
  return newest?.plan;
}

export function fetchDayPlan(employeeId: string, near: string): Promise<DayPlan> {
  const kept = () => {
    const plan = cachedTodayPlan(queryClient, employeeId);
    return plan && { ...plan, isKept: true };
  };
  return orOffline(crmBff(`/field/plan${near}`), parsePlan, kept, { alsoBusy: true });
}

/** Today's plan, also from a busy server or without a network. `data` is never the plan of an earlier day. */
export function useDayPlan(position: Point | null) {
  const user = useFieldUser();
  const near = nearParam(position);
  const query = useQueryRead(
    {
      queryKey: [...MY_DAY_KEYS.plan, user.id, near],
      queryFn: () => fetchDayPlan(user.id, near),
      enabled: user.enabled,
      staleTime: 60_000,
    },
    // one that came today counts whatever its date: the phone's clock may be wrong
    { of: 'day', isFromPhone: ({ isKept }) => isKept === true },
  );
  const { data: own, isError, isFetching, error, refetch } = query;
  const data = own ?? cachedTodayPlan(queryClient, user.id);
  return { data, isLoading: !data && !isError, isError, isFetching, error, refetch };
}

const planEdit = (edit: { readonly action: 'add'; readonly client_id: string }): OnlineWrite => ({
  method: 'POST',
  path: '/field/plan/edit',
  body: edit,
  repeat: 'harmless',
  after: () => invalidate(MY_DAY_KEYS.plan),
});
/** Sends a change of the plan; nobody waits for the answer. */
export const editPlan = (edit: Parameters<typeof planEdit>[0]): Promise<unknown> => createSender()(planEdit(edit));
