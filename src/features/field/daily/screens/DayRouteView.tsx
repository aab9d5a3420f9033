import type { ViewContext } from '@/core/format/viewContext';
import { DockScrollView } from '@/ui/dock/DockScrollView';
import { PullToRefresh } from '@/ui/list/PullToRefresh';

import { FieldAge } from '../../reading/FieldAge';
import { StateCell } from '../../reading/StateCell';
import { errorItem, goneItem, skeletonItem } from '../../reading/stateItem';
import { useDailyRead } from '../../reading/useDailyRead';
import { dayRoutePath } from '../data/dayPaths';
import { parseDayRoute } from '../data/dayRoute';
import { DayRouteSection } from '../parts/DayRouteSection';

/** The map side of a representative's day. The route is read only once it is asked for. */
export function DayRouteView({ ctx, employeeId, day }: { ctx: ViewContext; employeeId: string; day: string }) {
  const read = useDailyRead(dayRoutePath(employeeId, day), parseDayRoute);
  const { data, refresh } = read;
  const { state } = read.section;
  const missing = state === 'gone' ? goneItem(ctx) : errorItem(state);
  return (
    <DockScrollView refreshControl={<PullToRefresh />}>
      <FieldAge ctx={ctx} reads={[read]} />
      {data ? (
        <DayRouteSection ctx={ctx} route={data} />
      ) : (
        <StateCell item={state === 'loading' ? skeletonItem(state, 4) : missing} onRetry={refresh} />
      )}
    </DockScrollView>
  );
}
