import { useEffect, useMemo, useState } from 'react';

import { useIsLookedAt } from '@/core/feature/useInView';
import type { Point } from '@/core/format/metresBetween';

import { useFieldUser } from '../../base/fieldUser';
import { listPosition } from '../../clientbook/listPosition';
import { useDayPlan } from '../../workday/dayPlan';
import { clearPlanOrder, orderPlan, readPlanOrder, writePlanOrder } from '../../workday/planOrder';
import { readVisitTimes, setVisitTime } from '../../workday/visitTimes';

/** Where the phone is, looked up at every return to the screen. It asks for no permission. */
function usePosition(): Point | null {
  const [position, setPosition] = useState<Point | null>(null);
  const isLookedAt = useIsLookedAt();
  useEffect(() => {
    let isCurrent = isLookedAt;
    if (isLookedAt) void listPosition().then((found) => isCurrent && setPosition(found));
    return () => {
      isCurrent = false;
    };
  }, [isLookedAt]);
  return position;
}

const readOwn = (id: string, day: string) => ({
  id,
  day,
  order: readPlanOrder(id, day),
  times: readVisitTimes(id, day),
});

/** Today's plan with the order and the times that the employee has given it on this phone. */
export function useOrderedPlan() {
  const { id } = useFieldUser();
  const position = usePosition();
  const { data: plan, isError, refetch } = useDayPlan(position);
  const day = plan?.date ?? '';
  const [own, setOwn] = useState(() => readOwn(id, day));
  if (own.id !== id || own.day !== day) setOwn(readOwn(id, day));
  // from the store, which takes nothing from somebody who only looks
  const readAgain = () => setOwn(readOwn(id, day));

  return {
    rows: useMemo(() => plan && orderPlan(plan.items, position, own.order), [plan, position, own.order]),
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
