import { useMemo } from 'react';

import { type EntryLinks, type HubOffer, item } from '@/core/feature/area';
import { useInView } from '@/core/feature/useInView';
import { usePathContext } from '@/core/feature/usePathRead';
import { counted } from '@/core/format/figures';
import { currentPeriod } from '@/core/format/periods';
import type { ViewContext } from '@/core/format/viewContext';

import { MINE_PATH, parseMine } from './activities/report';
import { realEventsSources } from './kit/sources';
import { ACTIVITIES_PATH, COMPLIANCE_PATH, EVENTS_PATH } from './links';

function useEventsEntryLinks() {
  const context = usePathContext(realEventsSources().events);
  const served = context.gated ? null : context.served;
  return { events: served?.view ? EVENTS_PATH : null, compliance: served?.compliance ? COMPLIANCE_PATH : null };
}

/** From the last answer of the list, without a request. One of another month counts other reports. */
function useActivityTileMeta(ctx: ViewContext): string | null {
  useInView(); // the list may have been read while it lay on top
  const stored = realEventsSources().activities.peek(MINE_PATH);
  const isOfThisMonth = stored && currentPeriod(stored.receivedAt) === currentPeriod(ctx.now);
  return isOfThisMonth ? counted(ctx, 'events.activities_this_month', parseMine(stored.body)?.thisMonth) : null;
}

export function useEventsTodayLinks(): EntryLinks {
  const { events } = useEventsEntryLinks();
  return useMemo(() => ({ events: { events } }), [events]);
}

export function useEventsHub(ctx: ViewContext): HubOffer {
  const { events, compliance } = useEventsEntryLinks();
  const context = usePathContext(realEventsSources().activities);
  const activities = !context.gated && context.served.post ? ACTIVITIES_PATH : null;
  const meta = useActivityTileMeta(ctx);
  return useMemo(() => {
    const company = [
      ...item(ctx, { key: 'doctor_events', title: 'common.doctor_events', icon: 'cal', tone: 'blue', target: events }),
      ...item(ctx, {
        key: 'activities',
        title: 'events.my_activities',
        icon: 'camera',
        tone: 'green',
        target: activities,
        meta,
      }),
      ...item(ctx, {
        key: 'events_compliance',
        title: 'events.compliance_title',
        icon: 'check',
        tone: 'amber',
        target: compliance,
      }),
    ];
    return { rows: { company } };
  }, [ctx, events, compliance, activities, meta]);
}
