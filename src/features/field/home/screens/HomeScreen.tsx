/*
 * Puts together the field home: shift and coaching parts for field staff, the month, links to
 * other screens, and the visit figures of a chosen range. The preset and the stored days are
 * resolved against the current time into one range, which is what the metrics are read for and
 * what the picker shows. Changing either one renders the screen again with a new range and so a
 * new read.
 */
import { useState } from 'react';
import { createStore, useStore } from 'zustand';

import { perOwner } from '@/core/feature/perOwner';
import { useNav } from '@/core/feature/useNav';
import { useNow } from '@/core/feature/useNow';
import { useT } from '@/core/lang/useT';
import { isFieldUser } from '@/core/session/roles';
import { useAuthStore } from '@/core/session/sessionStore';

import { CountStrip } from '../../kit/CountStrip';
import { CrmPage, CrmScroll } from '../../kit/CrmPage';
import { FileCard } from '../../kit/FileCard';
import { IconRow } from '../../kit/IconRow';
import { Onward } from '../../kit/Onward';
import { QueryNotice } from '../../kit/QueryNotice';
import { CALLS_PATH, CLIENT_MAP_PATH, NEXT_ACTIONS_PATH, PLAN_PATH, REP_TASKS_PATH, SNAPSHOT_PATH } from '../../links';
import { useMetrics } from '../data/useMetrics';
import { datedRange } from '../model/dayWords';
import { type DateRangePreset, type DayPair, resolveRange } from '../model/resolveRange';
import { CoachingTip } from '../parts/CoachingTip';
import { CrmHomeMonth } from '../parts/CrmHomeMonth';
import { CrmHomeShift } from '../parts/CrmHomeShift';
import { DateRangePicker } from '../parts/DateRangePicker';
import { HeroMetricCard } from '../parts/HeroMetricCard';

/**
 * The rows appear in this order. The first entry is both the translation key of the title and the
 * React key, so it has to stay unique.
 */
const WAYS = [
  ['call.hub', 'walk-outline', CALLS_PATH],
  ['plan.title', 'calendar-outline', PLAN_PATH],
  ['repTasks.title', 'checkbox-outline', REP_TASKS_PATH],
  ['nba.title', 'bulb-outline', NEXT_ACTIONS_PATH],
  ['map.title', 'map-outline', CLIENT_MAP_PATH],
  ['snapshot.title', 'stats-chart-outline', SNAPSHOT_PATH],
] as const;

/** The days that were picked last. They outlast the screen. */
const pickedDays = perOwner(() => createStore<{ readonly days?: DayPair }>(() => ({})));

export function HomeScreen() {
  const t = useT();
  const nav = useNav();
  const now = useNow();
  // Decides on the shift and coaching parts; other roles get the rest of the page unchanged.
  const isFieldStaff = useAuthStore(({ user }) => isFieldUser(user?.role));
  // The preset lives in the component, so a newly mounted screen starts at this month again, even
  // though the picked days are still in their store.
  const [preset, setPreset] = useState<DateRangePreset>('this_month');
  // The store is asked for through the function on each render and not kept in a variable, so that
  // the one belonging to the present owner is used. Subscribing to its days is what makes a new
  // pick render the screen. Until something is picked the days are undefined.
  const range = resolveRange(preset, now, useStore(pickedDays()).days);
  const query = useMetrics(range);
  const metrics = query.data;
  // The picker gets the resolved days, so it shows the span of a preset as well as a picked one.
  // Its new days go into the store, while the preset is set separately. The metric cards wait for
  // data, with the notice speaking for the query until then; a missing average is shown as a dash,
  // but an average of 0 stays 0.
  return (
    <CrmPage title={t('home.title')}>
      <CrmScroll refresh>
        {isFieldStaff && <CrmHomeShift />}
        <CrmHomeMonth />
        {isFieldStaff && <CoachingTip />}
        <FileCard>
          {WAYS.map(([key, icon, path]) => (
            <IconRow key={key} icon={icon} tone="blue" title={t(key)} end={<Onward />} onPress={() => nav.open(path)} />
          ))}
        </FileCard>
        <DateRangePicker
          preset={preset}
          days={range.days}
          onPreset={setPreset}
          onDays={(days) => pickedDays().setState({ days })}
        />
        <QueryNotice query={query} />
        {metrics && <HeroMetricCard metrics={metrics} period={datedRange(t, range.days, now)} />}
        {metrics && (
          <CountStrip
            counts={[
              { label: t('home.clients'), value: metrics.clients_visited },
              { label: t('home.atPlace'), value: metrics.in_fence },
              { label: t('home.minutes'), value: metrics.avg_minutes ?? '—' },
            ]}
          />
        )}
      </CrmScroll>
    </CrmPage>
  );
}
