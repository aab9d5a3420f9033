/*
 * Gives a manager the team's month: a ring of who keeps pace with the target, then two lists of
 * the same representatives, one for visits and one for attendance. Everything is worked out from
 * the one roster handed over by the page around it, and the rows open the representative's page.
 */
import { useT } from '@/core/lang/useT';
import { bidiLTR } from '@/ui/looks/glass/figures';
import { GX } from '@/ui/looks/glass/gx';

import { FileCard } from '../../kit/FileCard';
import { countUnderCalling, countWithTarget } from '../../visitTargets';
import type { RosterRow } from '../data/useTeamRoster';
import { DonutChart } from '../parts/DonutChart';
import { RepRow } from '../parts/RepRow';
import { RosterPage } from './RosterPage';

function Overview({ roster }: { roster: readonly RosterRow[] }) {
  const t = useT();
  const [withTarget, behind] = [countWithTarget(roster), countUnderCalling(roster)];
  // The three parts add up to the whole roster. With 10 people, 8 with a target and 3 of them
  // behind, they are 5, 3 and 2.
  const segments = [
    { label: t('roster.onPace'), value: withTarget - behind, color: GX.green },
    { label: t('roster.behind'), value: behind, color: GX.red },
    { label: t('roster.noTarget'), value: roster.length - withTarget, color: GX.beige },
  ];
  // Without a target the wording changes to the bare number of visits, so no one is shown as
  // having done some of 0.
  const visitsOf = ({ actual_visits: done, expected_visits: target }: RosterRow) =>
    t(target > 0 ? 'roster.ofVisits' : 'roster.visits', { done, target });
  // A null percentage means no tag at all, while 0 would still show one; 87.6 is rounded to 88%.
  return (
    <>
      <FileCard>
        <DonutChart data={segments} />
      </FileCard>
      <FileCard icon="walk-outline" title={t('home.visits')}>
        {roster.map((rep) => (
          <RepRow
            key={rep.rep_id}
            rep={rep}
            sub={visitsOf(rep)}
            tag={
              rep.achievement_pct === null
                ? null
                : { tone: 'red', label: bidiLTR(`${Math.round(rep.achievement_pct)}%`) }
            }
          />
        ))}
      </FileCard>
      <FileCard icon="time-outline" title={t('roster.attendance')}>
        {roster.map((rep) => (
          <RepRow
            key={rep.rep_id}
            rep={rep}
            sub={t('roster.days', { days: rep.days_worked, shifts: rep.total_shifts })}
            tag={rep.hasOpenDay ? { tone: 'amber', label: t('roster.open') } : null}
          />
        ))}
      </FileCard>
    </>
  );
}

/**
 * The overview is rendered as a component and not called as a function: it uses a hook, and the
 * page calls this callback just when there is a roster.
 */
export const TeamOverviewScreen = () => (
  <RosterPage title={useT()('roster.overview')}>{(roster) => <Overview roster={roster} />}</RosterPage>
);
