import { useEffect, useMemo, useState } from 'react';

import { useIsLookedAt } from '@/core/feature/useInView';
import { baghdadDay } from '@/core/format/days';
import type { Point } from '@/core/format/metresBetween';

import { useFieldUser } from '../../base/fieldUser';
import { listPosition } from '../../clientbook/listPosition';
import { useTodaysPlan } from '../../plan/useTodaysPlan';
import { type DayPlan, type PlanRow, useDayPlan } from '../../workday/dayPlan';
import { hasEnded } from '../../workday/localVisits';
import { clearPlanOrder, orderPlan, readPlanOrder, writePlanOrder } from '../../workday/planOrder';
import { useLocalVisits } from '../../workday/visitReads';
import { readVisitTimes, setVisitTime } from '../../workday/visitTimes';

/** Where the phone is, looked up at every return to the screen. It asks for no permission. */
function usePosition(isLookedAt: boolean): Point | null {
  const [position, setPosition] = useState<Point | null>(null);
  useEffect(() => {
    let isCurrent = isLookedAt;
    if (isLookedAt) void listPosition().then((found) => isCurrent && setPosition(found));
    return () => {
      isCurrent = false;
    };
  }, [isLookedAt]);
  return position;
}

const readOwn = (id: string, day: string, isLookedAt: boolean) => ({
  id,
  day,
  isLookedAt,
  order: readPlanOrder(id, day),
  times: readVisitTimes(id, day),
});

/** With the clients that this phone has visited since, or without a network. */
function useVisited(plan: DayPlan | undefined): readonly PlanRow[] | undefined {
  const visits = useLocalVisits();
  return useMemo(() => {
    const today = visits.filter((row) => hasEnded(row) && baghdadDay(row.data.started_at) === plan?.date);
    const visited = new Set(today.map(({ data }) => data.client_id));
    return plan?.items.map((row) => (row.done || !visited.has(row.client_id) ? row : { ...row, done: true }));
  }, [plan, visits]);
}

/** Today's plan with the order and the times that the employee has given it on this phone. */
export function useOrderedPlan() {
  const { id } = useFieldUser();
  const isLookedAt = useIsLookedAt();
  const position = usePosition(isLookedAt);
  useTodaysPlan();
  const { data: plan, isError, refetch } = useDayPlan(position);
  const day = plan?.date ?? '';
  const items = useVisited(plan);
  const [own, setOwn] = useState(() => readOwn(id, day, isLookedAt));
  // from the store, which takes nothing from somebody who only looks; a client's file sets times too
  const readAgain = () => setOwn(readOwn(id, day, isLookedAt));
  if (own.id !== id || own.day !== day || own.isLookedAt !== isLookedAt) readAgain();

  return {
    day,
    rows: useMemo(() => items && orderPlan(items, position, own.order), [items, position, own.order]),
    position,
    times: own.times,
    isOwnOrder: own.order !== null,
    isError,
    retry: (): void => void refetch(),
    /** Null goes back to the nearest first. */
    setOrder(clientIds: readonly string[] | null): void {
      if (clientIds) writePlanOrder(id, day, clientIds);
      else clearPlanOrder(id, day);
      readAgain();
    },
    setTime: (clientId: string, at: number | null, texts: { title: string; body: string }): Promise<void> =>
      setVisitTime(id, day, clientId, at, texts).then(readAgain),
  };
}
export type OrderedPlan = ReturnType<typeof useOrderedPlan>;
