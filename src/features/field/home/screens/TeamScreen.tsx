/*
 * Shows the team's present day: how many people there are, how many are on shift, today's visits
 * added up, and a row for each person with their last visit. The counts and rows come from the
 * same roster, so they agree with one another.
 */
import { useNow } from '@/core/feature/useNow';
import { useT } from '@/core/lang/useT';

import { CountStrip } from '../../kit/CountStrip';
import { FileCard } from '../../kit/FileCard';
import { relDay } from '../model/dayWords';
import { RepRow } from '../parts/RepRow';
import { RosterPage } from './RosterPage';

export function TeamScreen() {
  const t = useT();
  const now = useNow();
  // Sorting makes a copy, which leaves the roster shared with other readers as it was. True counts
  // as 1, so people on shift come first; the sort is stable, so off, on, off becomes on, off, off
  // with the two others in their former order.
  return (
    <RosterPage title={t('roster.title')} of="day">
      {(roster) => (
        <>
          <CountStrip
            counts={[
              { label: t('roster.reps'), value: roster.length },
              { label: t('roster.onShift'), value: roster.filter(({ on_shift }) => on_shift).length },
              { label: t('roster.today'), value: roster.reduce((total, rep) => total + rep.visits_today, 0) },
            ]}
          />
          <FileCard>
            {roster
              .toSorted((a, b) => Number(b.on_shift) - Number(a.on_shift))
              .map((rep) => (
                <RepRow
                  key={rep.rep_id}
                  rep={rep}
                  sub={relDay(t, rep.last_visit_at, now)}
                  tag={rep.on_shift ? { tone: 'blue', label: t('roster.onShift') } : null}
                />
              ))}
          </FileCard>
        </>
      )}
    </RosterPage>
  );
}
